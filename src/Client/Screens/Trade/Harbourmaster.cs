using Client.Hud;
using Client.Screens.Managers;
using Client.Views.Facts;
using Engine.Objects;
using Game.Configuration.Keys;
using Game.Session;
using Game.World.Records;

namespace Client.Screens.Trade;

/// <summary>
/// Lets free fleets leave by themselves when the player has said so. As long as he hasn't said anything, a manager who is good at trade does it, wherever
/// he works. Late in the game one comes home every few seconds.
/// </summary>
public sealed class Harbourmaster : Component
{
    /// <summary>The name of that manager; none where the player has to do it himself.</summary>
    public static readonly Fact<PlayerData, string?> Name = new("PlayerHarbourmaster", (world, _) => Find(world, isAtWork: true), News.Managers);

    public static readonly Fact<PlayerData, bool> IsAtWork = new(
        "FleetsGoOn", (world, me) => world.Trade.GoOnByThemselves ?? Name.Read(world, me) is not null, News.Managers | News.Trade);

    /// <summary>Who has seen a few come home knows what he would click each time.</summary>
    private const int VoyagesToGoOn = 6;

    /// <summary>Whether the player can tell them to.</summary>
    public static readonly Fact<PlayerData, bool> CanGoOn = new(
        "FleetsCanGoOn", (world, me) => IsAtWork.Read(world, me) || world.Trade.GetCompletedMissions().Count >= VoyagesToGoOn, News.Managers | News.Trade);

    /// <summary>Who would do it if he worked for the player.</summary>
    public static readonly Fact<PlayerData, string?> Candidate = new("PlayerHarbourmasterToBe", (world, _) => Find(world, isAtWork: false), News.Managers);

    private WorldSources _world = null!;
    private IGameManager _game = null!;
    private NotificationManager _notifications = null!;
    private string? _atWork;

    public void Construct(WorldSources world, IGameManager game, NotificationManager notifications) =>
        (_world, _game, _notifications) = (world, game, notifications);

    protected override void WhenCreated() => _game.OnStartedGame += Begin;

    protected override void WhenDestroyed() => _game.OnStartedGame -= Begin;

    private void Begin()
    {
        _atWork = Name.Read(_world, _world.Me);
        Owner.Add(new Every(1, SendFleets));
    }

    private static string? Find(WorldSources world, bool isAtWork)
    {
        foreach (var (key, copies) in world.Managers.ManagersWorldSaveDatas)
            if (copies.TargetCountries.Count > 0 == isAtWork && world.Managers.GetManagerConfig(key) is { } manager && manager.GetBonus(1)?.Tags.SetEquals(TagSets.TradeReward) == true)
                return world.NameOf(manager);

        return null;
    }

    private void SendFleets()
    {
        var before = _atWork;
        _atWork = Name.Read(_world, _world.Me);
        if (before is null && _atWork is not null && _world.Trade.GoOnByThemselves is null)
            _notifications.ShowNotification(_world.Say(Terms.ManagerSendsFleets, _atWork), isHiddenAfterwards: true);

        // Whoever points at the offers may want one of them for himself.
        if (!IsAtWork.Read(_world, _world.Me) || _world.Trade.IsPlayerChoosing)
            return;

        foreach (var mission in TradingMissionFacts.BestForFreeFleets(_world, byThemselves: true))
            _world.Trade.StartMission(mission);

        // They leave with the next look.
        if (TradingMissionFacts.FindCheapRest(_world) is { } deals)
            _world.ResourceTrade.Buy(deals);
    }
}
