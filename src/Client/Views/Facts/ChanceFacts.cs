using Client.Views.Economy;
using Foundation.Values;
using Game.ComputerPlayers;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.World.Countries;

namespace Client.Views.Facts;

/// <summary>What can be said about a country whose army lies beaten, as long as it does.</summary>
public static class ChanceFacts
{
    /// <summary>2:31</summary>
    public static readonly Fact<IGameCountryData, string?> Time = new(
        "ChanceTime", (world, country) => Find(world, country) is null ? null : Figures.Countdown(world.Get<IChances>().SecondsLeft));

    /// <summary>It attacked Romania and lost: 1.4k of 12k are left.</summary>
    public static readonly Fact<IGameCountryData, string?> Reason = new("ChanceReason", (world, country) => Find(world, country) is not { } chance ? null : world.Say(
        chance.HasAttacked ? Terms.HasAttackedAndLost : Terms.HasHeldOutBarely,
        NameOf(world, chance.EnemyKey),
        CountryFacts.ArmyPower.Write(CountryFacts.ArmyPower.Read(world, country) ?? 0),
        Figures.Short(chance.PowerBefore)));

    /// <summary>You would win now. Or what is missing: Soldiers for 430$ would win.</summary>
    public static readonly Fact<IGameCountryData, string?> Price = new(
        "ChancePrice",
        (world, country) => world.Get<IWorldCountryShop>().Look(new DefenceShopItemData(world.Me.BaseCountryKey, country.Key, StrikesFirst: true)) switch
        {
            { State: OfferState.Open, Price: > 0 and var price } => world.Say(Terms.SoldiersWouldWin, Money.Write(price)),
            { State: OfferState.Open } => world.Say(Terms.YouWouldWinNow),
            _ => null,
        });

    /// <summary>It arms again in 2:31. Or who else wants it: Romania comes to take it in 0:45.</summary>
    public static readonly Fact<IGameCountryData, string?> End = new("ChanceEnd", (world, country) => Time.Read(world, country) is not { } time ? null
        : world.Get<IChances>().RivalKey is { } rival ? world.Say(Terms.RivalComesIn, NameOf(world, rival), time)
        : world.Say(Terms.ArmsAgainIn, time));

    private static Chance? Find(WorldSources world, IGameCountryData country) =>
        world.Get<IChances>().Current is { } chance && chance.CountryKey == country.Key ? chance : null;

    private static string? NameOf(WorldSources world, string countryKey) =>
        world.Countries.GetCountryGameData(countryKey) is { } country ? CountryFacts.NameInText.Read(world, country) : null;
}
