using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Services;
using Game.Military.Nuclear;
using Game.Military.Units;
using Game.Military.War;

namespace Client.Screens.War;

/// <summary>What a strike from the map has destroyed.</summary>
public sealed partial class SubmarineReportScreen : CardScreen, IInputCanClosedUI
{
    private readonly StruckArmies _armies = new();
    private readonly Image _sign = new() { Tint = Theme.Gold };
    [Service] private WorldSources _world;

    public void Init(WorldUnitAttackToCountryBattleResultData strike)
    {
        var missiles = strike.MissilesAttackCountryResult.MissilesBattleResult;
        var (fired, hit) = (missiles.GetCountAllAttackFiredMissiles(), (int)missiles.GetAttackHitTargetMissilesPower());
        Card.Picture = LeaderHead.LandOf(_world, strike.DefenseCountryBattleResult.MainCountry.Key);
        _sign.Picture = _world.Units.GetArmyInfo(strike.WorldArmyUnit.ArmyKey)?.Icon;
        Card.TitleText.Text =
            _world.Say(Terms.StrikeOn, CountryFacts.NameInText.Read(_world, strike.DefenseCountryBattleResult.MainCountry) ?? "");
        Card.SentenceText.Text = _world.Say(
            Terms.MissilesHit,
            Figures.Whole(fired),
            Figures.Whole(hit),
            _world.Texts.GetCountryNameInText(strike.WorldArmyUnit.CountryKey));
        _armies.Init(strike.DefenseCountryBattleResult);
    }

    protected override void ComposeCard()
    {
        LeaderHead.Compose(Card, _sign);
        Card.View.IsBurning = true;
        Card.More.Add(_armies);
        Card.Answers = [new Button { Term = Terms.Continue, Look = ButtonLook.BestAnswer, Components = [new CloseScreenButton()] }];
    }
}

/// <summary>Opens the report of each strike after its animation.</summary>
public sealed partial class StrikeReportsHandler : Opener<(WorldUnitAttackToCountryBattleResultData Strike, bool IsNuclear)>
{
    [Service] private ShipAttackSystem _strikes;
    [Service] private INuclearService _nuclearStrikes;
    [Service] private IGameplayScreensManager _screens;
    [Service] private WorldSources _world;

    protected override bool WaitsForPeace => false;

    protected override bool SharesCard => false;

    /// <summary>He has just seen it.</summary>
    protected override bool IsUrgent => true;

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

    protected override IDisposable Note((WorldUnitAttackToCountryBattleResultData Strike, bool IsNuclear) news) => Untold.Note(news.Strike);

    /// <summary>Once the country is his, its old army no longer matters.</summary>
    protected override bool IsNews((WorldUnitAttackToCountryBattleResultData Strike, bool IsNuclear) news, double days) =>
        !_world.Me.IsPlayerCountry(news.Strike.DefenseCountryBattleResult.MainCountry.Key);

    protected override void Open(IReadOnlyList<(WorldUnitAttackToCountryBattleResultData Strike, bool IsNuclear)> news)
    {
        if (news[0].IsNuclear)
            _screens.ShowNuclearAttackResultScreen(news[0].Strike);
        else
            _screens.ShowSubmarineAttackReportScreen(news[0].Strike);
    }

    private void Report(WorldUnitAttackToCountryBattleResultData strike) => Tell((strike, IsNuclear: false));

    private void ReportNuclear(WorldUnitAttackToCountryBattleResultData strike) => Tell((strike, IsNuclear: true));
}
