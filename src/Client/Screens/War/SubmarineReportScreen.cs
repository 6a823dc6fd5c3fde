using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Game.Military.Nuclear;
using Game.Military.Units;
using Game.Military.War;

namespace Client.Screens.War;

/// <summary>What a strike from the map has destroyed.</summary>
public sealed class SubmarineReportScreen : CardScreen, IInputCanClosedUI
{
    private readonly StruckArmies _armies = new();
    private WorldSources _world = null!;

    protected override bool HoldsTime => true;

    public void Construct(WorldSources world) => _world = world;

    public void Init(WorldUnitAttackToCountryBattleResultData strike)
    {
        var missiles = strike.MissilesAttackCountryResult.MissilesBattleResult;
        var (fired, hit) = (missiles.GetCountAllAttackFiredMissiles(), (int)missiles.GetAttackHitTargetMissilesPower());
        Card.Icon = _world.Units.GetArmyInfo(strike.WorldArmyUnit.ArmyKey)?.Icon;
        Card.TitleText.Text =
            _world.Say(Terms.StrikeOn, CountryFacts.NameInText.Read(_world, strike.DefenseCountryBattleResult.MainCountry) ?? "");
        var power = strike.DefenseCountryBattleResult.ArmiesBattlesResults.Sum(army => army.GetTotalLossPower());
        Card.SentenceText.Text = _world.Say(
            hit == fired ? Terms.AllMissilesHit : Terms.SomeMissilesHit, Figures.Whole(fired), Figures.Whole(hit))
            + " " + _world.Say(Terms.StrikePower, Figures.Power(power));
        _armies.Init(strike.DefenseCountryBattleResult);
    }

    protected override void ComposeCard()
    {
        Card.More.Add(_armies);
        Card.Answers = [new Button { Term = Terms.Continue, Look = ButtonLook.BestAnswer, Components = [new CloseScreenButton()] }];
    }
}

/// <summary>Brings the report of a strike when the last smoke is gone, and the player sees the map.</summary>
public sealed class StrikeReportsHandler : Component
{
    private IShipAttackSystem _strikes = null!;
    private INuclearService _nuclearStrikes = null!;
    private IGameplayScreensManager _screens = null!;
    private IUIElementsProvider _view = null!;

    public void Construct(
        IShipAttackSystem strikes, INuclearService nuclearStrikes, IGameplayScreensManager screens, IUIElementsProvider view) =>
        (_strikes, _nuclearStrikes, _screens, _view) = (strikes, nuclearStrikes, screens, view);

    protected override void WhenCreated()
    {
        _strikes.OnStrikeShown += Report;
        _nuclearStrikes.OnStrikeShown += ReportNuclear;
    }

    protected override void WhenDestroyed()
    {
        _strikes.OnStrikeShown -= Report;
        _nuclearStrikes.OnStrikeShown -= ReportNuclear;
    }

    private void Report(WorldUnitAttackToCountryBattleResultData strike) =>
        WhenFree(() => _screens.ShowSubmarineAttackReportScreen(strike)).Forget();

    private void ReportNuclear(WorldUnitAttackToCountryBattleResultData strike) =>
        WhenFree(() => _screens.ShowNuclearAttackResultScreen(strike)).Forget();

    private async Task WhenFree(Action show)
    {
        await _view.WaitUntilMapSeen(Owner.WhileAlive);
        if (IsAlive)
            show();
    }
}
