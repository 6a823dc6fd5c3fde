namespace Game.World.Countries;

/// <summary>A place to hear of all changes in the countries of a player at once. Nobody reports to it yet.</summary>
public sealed class PlayerCountryUpdateHandlersDispatcher
{
    public event Action<GameArmyUpdateArgs>? OnPlayerCountryUpdate { add { } remove { } }

    public void Construct() { }

    public void Init() { }
}
