using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Foundation.Values;
using Game.ComputerPlayers;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.World.Countries;

namespace Client.Hud;

/// <summary>
/// Tells beside the map when the peace of the beginning ends: which country is guarded the worst, who could come, and what is best done now.
/// </summary>
public sealed class EndOfPeace : Component
{
    /// <summary>Seconds for which the card is seen.</summary>
    private const double Lifetime = 120;

    /// <summary>Whoever has had it before his eyes for so long needs it no more when others have taken its room.</summary>
    private const double SecondsToRead = 10;

    /// <summary>Soldiers for more than that would leave nothing for whatever else comes.</summary>
    private const double MostOfBalance = 0.5;

    private IAIAttackDelayProvider _attacks = null!;
    private IWorldCountryShop _shop = null!;
    private IGameplayScreensManager _screens = null!;
    private IUIElementsProvider _view = null!;
    private WorldSources _world = null!;
    private Clock _clock = null!;
    private bool _isPeace;

    public void Construct(IAIAttackDelayProvider attacks, IWorldCountryShop shop, IGameplayScreensManager screens, IUIElementsProvider view, WorldSources world, Clock clock) =>
        (_attacks, _shop, _screens, _view, _world, _clock) = (attacks, shop, screens, view, world, clock);

    protected override void EachFrame()
    {
        var wasPeace = _isPeace;
        _isPeace = _attacks.StartTruceLeft > 0;
        if (wasPeace && !_isPeace)
            Show();
    }

    private void Show()
    {
        if ((FindNextTarget() ?? _world.Countries.GetMyCountryGameData()) is not { } weakest)
            return;

        var card = new NoticeCard
        {
            IconImage = { Picture = new Picture("icons/crossed-swords") },
            TitleText = { Text = _world.Say(Terms.PeaceIsOver) },
            AboutText = { Text = Describe(weakest), Lines = 0 },
            IsAlarm = true,
        };
        var (advice, caption, lead) = Advise(weakest);
        card.AboutText.Text += "\n" + advice;
        (card.NextButton.Caption, card.NextButton.Active) = (caption, true);
        card.NextButton.OnClick += card.Click;

        // Behind sheets and other notices it could wait for half an hour, and nothing in it would be true any more.
        var end = _clock.Time + 2 * Lifetime;
        card.Visit(
            Owner,
            Lifetime,
            lead,
            () => (!card.Active && card.SecondsSeen >= SecondsToRead) || _clock.Time >= end || !_world.Me.IsPlayerCountry(weakest.Key) || IsSomebodyComing()).Forget();
        Announce(end).Forget();
    }

    /// <summary>He has watched the clock for minutes: its end is no footnote.</summary>
    private async Task Announce(double end)
    {
        await _view.WaitUntilMapSeen(Owner.WhileAlive);
        if (_clock.Time < end && !IsSomebodyComing() && _screens.GetUIScreen<GameplayScreen>()?.Greeting is { IsShown: false } greeting && _world.Countries.GetMyCountryGameData() is { } home)
            await greeting.Show(home, _world.Say(Terms.PeaceHasEnded));
    }

    /// <summary>
    /// Which country they will come for first: one that nobody near could take is safe, and the longer the player has held one, the sooner its new ruler
    /// is tested. For some, a rival was paid. All else depends on who guards it.
    /// </summary>
    private IGameCountryData? FindNextTarget() => _world.Me.ColonizedCountriesKeys
        .Select(_world.Countries.GetCountryGameData)
        .OfType<IGameCountryData>()
        .OrderBy(colony => _attacks.IsResting(colony.Key))
        .ThenBy(IsGuarded)
        .ThenBy(colony => (int)(_world.World?.NewOwnerTruces.GetValueOrDefault(colony.Key) ?? 0) / 60)
        .ThenBy(PowerOf)
        .FirstOrDefault();

    private bool IsGuarded(IGameCountryData colony) =>
        CountryFacts.StrongestBeside.Read(_world, colony) is { CurrentOwnerKey: { } enemyKey }
        && _world.Wars.CalculateSimplifiedCountriesBattleResult(enemyKey, colony.Key) is { AttackCountryBattleResult.IsWin: false };

    /// <summary>From then on, another card tells better where help is needed.</summary>
    private bool IsSomebodyComing()
    {
        foreach (var attack in _world.World?.PlannedAttacks ?? [])
            if (_world.Me.IsPlayerCountry(attack.TargetKey))
                return true;

        return false;
    }

    /// <summary>Which country is guarded the worst, and who could come.</summary>
    private string Describe(IGameCountryData weakest)
    {
        var power = Figures.Power(PowerOf(weakest));
        return weakest.Key == _world.Me.BaseCountryKey ? _world.Say(Terms.FriendsInReach, NameOf(weakest), power)
            : CountryFacts.StrongestBeside.Read(_world, weakest) is { } enemy
                ? _world.Say(Terms.ColoniesInReach, NameOf(weakest), power) + " " + _world.Say(Terms.StrongestBeside, NameOf(enemy), Figures.Power(PowerOf(enemy)))
            : _world.Say(Terms.ColoniesInReach, NameOf(weakest), power);
    }

    /// <summary>Soldiers where they are cheap. Nobody can guard all of his countries, and each attack is announced long before it comes.</summary>
    private (string Advice, string Caption, Action Lead) Advise(IGameCountryData weakest)
    {
        if (weakest.Key == _world.Me.BaseCountryKey)
            return (_world.Say(Terms.WinFirstColony), _world.Say(Terms.StrengthenArmy), () => _screens.ShowCountryTab(weakest, CountryTab.Army));

        var isCheap = CountryFacts.StrongestBeside.Read(_world, weakest) is { } enemy
            && _shop.Look(new DefenceShopItemData(weakest.Key, enemy.Key)) is { State: OfferState.Open, Price: > 0 } soldiers
            && soldiers.Price <= MostOfBalance * _world.Me.Balance;
        var advice = isCheap ? _world.Say(Terms.HireWhileCalm) : _world.Say(Terms.KeepMoneyReady, _world.SaySpan(TimeSpan.FromSeconds(_attacks.GetAttackDelay(weakest.Key))));
        return (advice, _world.Say(Terms.StrengthenCountry), () => _screens.ShowCountryTab(weakest, CountryTab.Army));
    }

    private string? NameOf(IGameCountryData country) => CountryFacts.NameInText.Read(_world, country);

    private double PowerOf(IGameCountryData country) => CountryFacts.ArmyPower.Read(_world, country) ?? 0;
}
