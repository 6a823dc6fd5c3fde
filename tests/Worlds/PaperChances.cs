using System.Globalization;
using Foundation.Services;
using Game.ComputerPlayers;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.World;
using Game.World.Countries;
using Game.World.Players;

namespace Worlds;

/// <summary>Notes which chances a player on paper hears of, what they would cost him and what becomes of them.</summary>
internal sealed class PaperChances : IInitializable
{
    private IChances _chances = null!;
    private IWorldDataManager _world = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldCountryShop _shop = null!;
    private Earnings _earnings = null!;

    public List<string> Lines { get; } = [];

    public void Construct(
        IChances chances, IWorldDataManager world, IWorldPlayersManager players, IWorldCountriesManager countries, IWorldCountryShop shop, Earnings earnings) =>
        (_chances, _world, _players, _countries, _shop, _earnings) = (chances, world, players, countries, shop, earnings);

    public void Initialize()
    {
        _chances.OnCame += chance => Write($"{Short(chance.CountryKey)}, {(chance.HasAttacked ? "beaten by" : "attacked by")} {Short(chance.EnemyKey)}: {PowerOf(chance.CountryKey):0} of {chance.PowerBefore:0} left, for {PriceOf(chance):0} of {_players.GetMyPlayerData().Balance:0} $, brings {_earnings.OfConquest(chance.CountryKey):0.0} $/s");
        _chances.OnWent += chance => Write($"  now {Short(_countries.GetCountryOwner(chance.CountryKey)!.BaseCountryKey)} rules there");
    }

    private static string Short(string countryKey) => countryKey.Replace("_country", "");

    private double PriceOf(Chance chance) => _shop.Look(new DefenceShopItemData(_players.GetMyPlayerData().BaseCountryKey, chance.CountryKey, StrikesFirst: true)).Price;

    private float PowerOf(string countryKey) => _countries.GetCountryGameData(countryKey)!.Armies.GetAllAbstractArmies().Sum(army => army.GetCurrentTotalPower());

    private void Write(FormattableString line) =>
        Lines.Add(string.Create(CultureInfo.InvariantCulture, $"{_world.GetCurrentWorldData()!.TotalTime / 60,6:0.0} min {line.ToString(CultureInfo.InvariantCulture)}"));
}
