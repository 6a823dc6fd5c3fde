namespace Engine.Widgets.Helpers;

/// <summary>Folds a part of a panel in and out.</summary>
public interface IFoldable
{
    event Action? OnContentStateChanged;
}
