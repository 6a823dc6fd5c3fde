using Foundation.Services;
using Game.Military.War;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>Remembers what was taken from the player, as long as few soldiers guard it: so long he can win it back for little money.</summary>
public sealed class LostCountries : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>Seconds of game time. The card of a lost country names this time, too.</summary>
    public const double TimeToReturn = 900;

    private IWorldDataManager _world = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldWarManager _wars = null!;

    public void Construct(IWorldDataManager world, IWorldCountriesManager countries, IWorldPlayersManager players, IWorldWarManager wars) =>
        (_world, _countries, _players, _wars) = (world, countries, players, wars);

    /// <summary>The one that the player misses most. None for most of the time.</summary>
    public LostCountryData? Dearest
    {
        get
        {
            LostCountryData? dearest = null;
            foreach (var lost in World.LostCountries)
                if (World.TotalTime < lost.EndsAt && !(lost.Income <= dearest?.Income))
                    dearest = lost;

            return dearest;
        }
    }

    private WorldData World => _world.GetCurrentWorldData()!;

    public void Initialize() => EnsureSubscribed();

    public double GetSecondsLeft(LostCountryData lost) => Math.Max(lost.EndsAt - World.TotalTime, 0);

    protected override void SubscribeToEvents()
    {
        _wars.OnCompletedCountryBattleKey += Note;
        _countries.OnCountryOwnerChanged += Forget;
    }

    protected override void UnsubscribeFromEvents()
    {
        _wars.OnCompletedCountryBattleKey -= Note;
        _countries.OnCountryOwnerChanged -= Forget;
    }

    private void Note(CountriesBattleResultData battle, string loserKey)
    {
        if (!battle.AttackCountryBattleResult.IsWin || loserKey != _players.GetMyPlayerData().Key)
            return;

        World.LostCountries.Add(new LostCountryData
        {
            CountryKey = battle.DefenceCountryBattleResult.MainCountry.Key,
            WinnerKey = battle.AttackCountryBattleResult.MainCountry.Key,
            Income = battle.LostIncome,
            EndsAt = World.TotalTime + TimeToReturn,
        });
    }

    /// <summary>The player has it again, or somebody else has come with an army of his own. Of the loss itself everybody hears a moment after the battle.</summary>
    private void Forget(PlayerCountryData country, PlayerData before, PlayerData now) =>
        World.LostCountries.RemoveAll(lost => (lost.CountryKey == country.Key && lost.WinnerKey != now.BaseCountryKey) || World.TotalTime >= lost.EndsAt);
}
