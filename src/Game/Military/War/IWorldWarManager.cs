namespace Game.Military.War;

/// <summary>Fights the battles of the world.</summary>
public interface IWorldWarManager
{
    event Action<CountriesBattleResultData>? OnCompletedCountryBattle;
}
