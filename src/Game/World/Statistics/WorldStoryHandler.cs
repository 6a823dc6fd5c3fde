using Game.Military.War;
using Game.World.Countries;
using Game.World.Records;

namespace Game.World.Statistics;

/// <summary>Remembers the moments that the player will tell of: his first country, his largest battle, and who came closest to him.</summary>
public sealed class WorldStoryHandler : BaseWorldStatisticsHandler
{
    private IWorldWarManager _wars = null!;
    private IWorldCountriesManager _countries = null!;

    private PlayerStoryData Story => Statistics.Story;

    public void Construct(IWorldWarManager wars, IWorldCountriesManager countries) => (_wars, _countries) = (wars, countries);

    /// <summary>Empires may be as old as the world.</summary>
    public override void Init()
    {
        foreach (var player in Players.GetAllPlayersData())
            Measure(player);
    }

    protected override void SubscribeToEvents()
    {
        _wars.OnCompletedCountryBattle += Remember;
        _countries.OnPlayerColonizedCountry += Remember;
    }

    protected override void UnsubscribeFromEvents()
    {
        _wars.OnCompletedCountryBattle -= Remember;
        _countries.OnPlayerColonizedCountry -= Remember;
    }

    private void Remember(CountriesBattleResultData battle)
    {
        var (attacker, defender) = (battle.AttackCountryBattleResult, battle.DefenceCountryBattleResult);
        var fallen = attacker.GetTotalArmiesLosses() + defender.GetTotalArmiesLosses();
        if (fallen > Story.FallenInLargestBattle && (IsMe(attacker.OwnerPlayerKey) || IsMe(defender.OwnerPlayerKey)))
            (Story.LargestBattleKey, Story.FallenInLargestBattle) = (defender.MainCountry.Key, fallen);
    }

    private void Remember(PlayerCountryData country, PlayerData loser, PlayerData owner)
    {
        if (!IsMe(owner.Key))
            Measure(owner);
        else if (Story.FirstCountryKey.Length == 0)
            Story.FirstCountryKey = country.Key;
    }

    private void Measure(PlayerData player)
    {
        var countries = player.GetAllCountriesKeys().Count;
        if (!IsMe(player.Key) && countries > Math.Max(Story.CountriesOfGreatestRival, 1))
            (Story.GreatestRivalKey, Story.CountriesOfGreatestRival) = (player.Key, countries);
    }
}
