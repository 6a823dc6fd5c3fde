namespace Game.Military.War;

/// <summary>Fights the battles of the world.</summary>
public interface IWorldWarManager
{
    event Action<CountriesBattleResultData>? OnCompletedCountryBattle;

    /// <summary>A country was fought for, to be free again.</summary>
    event Action<CountriesBattleResultData>? OnCompletedLiberationBattle;
}
