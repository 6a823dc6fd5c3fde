using Foundation.Services;
using Game.Economy.Productions;
using Game.Military.War;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// Remembers what was taken from the player, as long as few soldiers guard it. Whoever wins it back in that time finds his factories as he has left them.
/// </summary>
public sealed class LostCountries : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>Seconds of game time. The card of a lost country names this time, too.</summary>
    public const double TimeToReturn = 900;

    private IWorldDataManager _world = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldWarManager _wars = null!;
    private IWorldProductionsManager _productions = null!;

    public void Construct(IWorldDataManager world, IWorldCountriesManager countries, IWorldPlayersManager players, IWorldWarManager wars, IWorldProductionsManager productions) =>
        (_world, _countries, _players, _wars, _productions) = (world, countries, players, wars, productions);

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

    /// <summary>What all of them brought the player, each second.</summary>
    public double Income
    {
        get
        {
            var income = 0.0;
            foreach (var lost in World.LostCountries)
                if (World.TotalTime < lost.EndsAt)
                    income += lost.Income;

            return income;
        }
    }

    private WorldData World => _world.GetCurrentWorldData()!;

    public void Initialize() => EnsureSubscribed();

    /// <returns>None when the country was never taken from the player, or too long ago.</returns>
    public LostCountryData? Find(string countryKey)
    {
        foreach (var lost in World.LostCountries)
            if (lost.CountryKey == countryKey && World.TotalTime < lost.EndsAt)
                return lost;

        return null;
    }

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

        var countryKey = battle.DefenceCountryBattleResult.MainCountry.Key;
        World.LostCountries.Add(new LostCountryData
        {
            CountryKey = countryKey,
            WinnerKey = battle.AttackCountryBattleResult.MainCountry.Key,
            Income = battle.LostIncome,
            EndsAt = World.TotalTime + TimeToReturn,

            // A moment later the country begins anew.
            Productions = _countries.GetCountryData(countryKey)?.Productions?.Copy(),
        });
    }

    /// <summary>The player has it again, or somebody else has come with an army of his own. Of the loss itself everybody hears a moment after the battle.</summary>
    private void Forget(PlayerCountryData country, PlayerData before, PlayerData now)
    {
        if (now == _players.GetMyPlayerData() && Find(country.Key) is { Productions: { } productions })
            _productions.RestoreCountryProduction(country.Key, productions);

        World.LostCountries.RemoveAll(lost => (lost.CountryKey == country.Key && lost.WinnerKey != now.BaseCountryKey) || World.TotalTime >= lost.EndsAt);
    }
}
