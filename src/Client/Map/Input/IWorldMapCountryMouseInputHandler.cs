namespace Client.Map.Input;

/// <summary>Tells what the mouse does with countries.</summary>
public interface IWorldMapCountryMouseInputHandler
{
    event OnCountryClickEvent? OnCountryClick;

    /// <summary>Follows <see cref="OnCountryClick"/> on the second click, and on every further quick one.</summary>
    event OnCountryClickEvent? OnCountryDoubleClick;

    event OnCountryEvent? OnCountryEnter;

    event OnCountryEvent? OnCountryExit;
}
