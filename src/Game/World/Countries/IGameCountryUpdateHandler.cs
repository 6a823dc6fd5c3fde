namespace Game.World.Countries;

/// <summary>Keeps a part of the countries that are played in step with what is saved.</summary>
public interface IGameCountryUpdateHandler : IDisposable
{
    void Init();
}
