using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Time;
using Game.Military.Units;
using Game.Military.War;

namespace Client.Screens.War;

/// <summary>What a strike from the map has destroyed.</summary>
public sealed class SubmarineReportScreen : CardScreen, IInputCanClosedUI
{
    private static readonly Fact<WorldUnitAttackToCountryBattleResultData, IReadOnlyList<CountryArmyBattleResultData>?> Armies = new(
        "StrikeArmies", (_, strike) => strike.DefenseCountryBattleResult.ArmiesBattlesResults);
    private static readonly Fact<CountryArmyBattleResultData, Foundation.Values.Picture?> Icon = new("StrikeArmyIcon", (_, army) => army.CountryArmy.BaseArmy.Icon);
    private static readonly Fact<CountryArmyBattleResultData, string?> Name = new(
        "StrikeArmyName", (world, army) => ArmyFacts.Name.Read(world, army.CountryArmy.BaseArmy));
    private static readonly Fact<CountryArmyBattleResultData, string?> Losses = new(
        "StrikeArmyLosses", (world, army) => world.Say(Terms.StrikeLosses, Figures.Whole(army.GetTotalLosses()), Figures.Whole(army.GetTotalStartValue())));

    private readonly FactsView<WorldUnitAttackToCountryBattleResultData> _strike = new();
    private WorldSources _world = null!;

    public void Construct(WorldSources world) => _world = world;

    public void Init(WorldUnitAttackToCountryBattleResultData strike)
    {
        var missiles = strike.MissilesAttackCountryResult.MissilesBattleResult;
        var (fired, hit) = (missiles.GetCountAllAttackFiredMissiles(), (int)missiles.GetAttackHitTargetMissilesPower());
        Card.Icon = _world.Units.GetArmyInfo(strike.WorldArmyUnit.ArmyKey)?.Icon;
        Card.TitleText.Text = _world.Say(Terms.StrikeOn, CountryFacts.Name.Read(_world, strike.DefenseCountryBattleResult.MainCountry) ?? "");
        Card.SentenceText.Text = _world.Say(hit == fired ? Terms.AllMissilesHit : Terms.SomeMissilesHit, Figures.Whole(fired), Figures.Whole(hit));
        _strike.Init(strike);
    }

    protected override void ComposeCard()
    {
        Card.More.Add(_strike.ShowEach(Armies, new Column { Gap = 10, Margin = new Edges(0, 22, 0, 0) }, army => new Row
        {
            Gap = 14,
            Children =
            [
                army.Show(Icon, new Image { Width = 30, Height = 30, Tint = Theme.Bright }),
                army.Show(Name, new Label { Style = Text.Strong, Grow = 1 }),
                army.Show(Losses, new Label { Style = Text.Body with { EvenFigures = true }, Align = TextAlign.End }),
            ],
        }));
        Card.More.Add(_strike);
        Card.Answers = [new Button { Term = Terms.Continue, Look = ButtonLook.BestAnswer, Components = [new CloseScreenButton()] }];
    }
}

/// <summary>Brings the report when the last smoke is gone, and nothing else is open.</summary>
public sealed class SubmarineReportHandler : Component
{
    private IShipAttackSystem _strikes = null!;
    private IGameplayScreensManager _screens = null!;
    private IUIElementsProvider _view = null!;

    public void Construct(IShipAttackSystem strikes, IGameplayScreensManager screens, IUIElementsProvider view) =>
        (_strikes, _screens, _view) = (strikes, screens, view);

    protected override void WhenCreated() => _strikes.OnStrikeShown += Report;

    protected override void WhenDestroyed() => _strikes.OnStrikeShown -= Report;

    private void Report(WorldUnitAttackToCountryBattleResultData strike) => ShowWhenFree(strike).Forget();

    private async Task ShowWhenFree(WorldUnitAttackToCountryBattleResultData strike)
    {
        await _view.WaitUntilFree();
        if (IsAlive)
            _screens.ShowSubmarineAttackReportScreen(strike);
    }
}
