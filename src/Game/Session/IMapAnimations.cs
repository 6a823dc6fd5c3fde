using System.Numerics;
using Game.Military.War;

namespace Game.Session;

/// <summary>What the player may watch before the rules go on.</summary>
public interface IMapAnimations
{
    /// <summary>Whether the player has opened the menu. The battle that he was watching stands still.</summary>
    bool IsHeld => false;

    /// <summary>Shows the player's country when the world opens.</summary>
    Task FlyIn(string countryKey);

    /// <summary>Shows a battle that is decided already.</summary>
    /// <param name="flyThere">Whether the camera moves there first.</param>
    /// <param name="stop">Ends the animation at once.</param>
    Task PlayBattle(CountriesBattleResultData battle, bool flyThere, CancellationToken stop);

    /// <summary>Shows the missiles of a unit on the map that have hit already.</summary>
    Task PlayStrike(WorldUnitAttackToCountryBattleResultData strike, Vector2 place);

    /// <summary>Shows a rocket from the player's home that has hit a country already.</summary>
    Task PlayNuclearStrike(WorldUnitAttackToCountryBattleResultData strike);
}

/// <summary>A world without a screen: everything is over at once.</summary>
public sealed class NoAnimations : IMapAnimations
{
    public Task FlyIn(string countryKey) => Task.CompletedTask;

    public Task PlayBattle(CountriesBattleResultData battle, bool flyThere, CancellationToken stop) => Task.CompletedTask;

    public Task PlayStrike(WorldUnitAttackToCountryBattleResultData strike, Vector2 place) => Task.CompletedTask;

    public Task PlayNuclearStrike(WorldUnitAttackToCountryBattleResultData strike) => Task.CompletedTask;
}
