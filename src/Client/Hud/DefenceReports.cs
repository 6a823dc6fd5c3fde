using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Game.Military.War;

namespace Client.Hud;

/// <summary>
/// Shows a card beside the map for each attack that a country of the player has withstood, with the losses of both sides. A click shows the
/// whole battle. For a lost country there is a pop-up instead.
/// </summary>
public sealed partial class DefenceReports : BaseManagerWithEvents
{
    /// <summary>Seconds of game time that a card stays.</summary>
    private const double ReportLifetime = 45;

    private readonly List<Report> _reports = [];
    [Service] private IWorldWarManager _wars;
    [Service] private IGameplayScreensManager _screens;
    [Service] private WorldSources _world;
    [Service] private Clock _clock;

    public static Widget Compose() => new Column { Gap = 12, Across = Alignment.Fill, Components = [new DefenceReports()] };

    protected override void SubscribeToEvents() => _wars.OnCompletedCountryBattle += Tell;

    protected override void UnsubscribeFromEvents() => _wars.OnCompletedCountryBattle -= Tell;

    protected override void WhenStarted() => Arrange();

    protected override void EachFrame()
    {
        for (var i = _reports.Count - 1; i >= 0; i--)
            if ((_reports[i].SecondsLeft -= _clock.ReadingTime) <= 0)
                Remove(_reports[i]);
    }

    private void Tell(CountriesBattleResultData battle)
    {
        var (attack, defence) = (battle.AttackCountryBattleResult, battle.DefenceCountryBattleResult);
        if (!defence.IsWin || !BattleFacts.IsDefending.Read(_world, battle))
            return;

        var report = new Report();
        report.Card.TitleText.Text = _world.Say(
            Terms.AttackRepelled,
            CountryFacts.NameInText.Read(_world, defence.MainCountry),
            CountryFacts.NameInText.Read(_world, attack.MainCountry));
        report.Card.AboutText.Text =
            _world.Say(Terms.LossesOfBoth, Figures.Power(battle.GetLostPower(defence)), Figures.Power(battle.GetLostPower(attack)));
        report.Card.OnClick += () =>
        {
            Remove(report);
            _screens.ShowCountryWinBattleScreen(battle);
        };
        _reports.Add(report);
        Owner.Add(report.Card);
        report.Card.ChildIndex = 0;
        Arrange();
    }

    private void Remove(Report report)
    {
        if (_reports.Remove(report))
            report.Card.Leave(Arrange);
    }

    // An empty column would still leave a gap above the cards below it.
    private void Arrange() => Owner.Active = _reports.Count > 0;

    private sealed class Report
    {
        public double SecondsLeft { get; set; } = ReportLifetime;

        public NoticeCard Card { get; } = new() { IconImage = { Picture = new Picture("icons/crossed-swords"), Tint = Theme.Good } };
    }
}
