using Client.Map.Input;
using Client.Screens.Army;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Foundation.Values;
using Game.ComputerPlayers;
using Game.Military.War;
using Game.World.Records;

namespace Client.Hud;

/// <summary>
/// Tells of each attack that a country of the player has withstood: in large letters over the map, as soon as he sees it, and beside it who came, and what it
/// cost both. A click there shows the whole battle, and buttons hire the fallen again, and lead to the attacker's home as long as few of its soldiers dare to
/// fight. Of a country that is lost, a pop-up tells.
/// </summary>
public sealed class DefenceReports : BaseManagerWithEvents
{
    /// <summary>Seconds for which a card is seen while the game runs.</summary>
    private const double ReportLifetime = 45;

    /// <summary>Real seconds. Whoever comes back to his map later reads it on the card: large letters over another country would only make him wonder.</summary>
    private const double SecondsNew = 15;

    /// <summary>The newest. The others come back when these are gone.</summary>
    private const int MostSeen = 2;

    private readonly List<Report> _reports = [];
    private IWorldWarManager _wars = null!;
    private IGameplayScreensManager _screens = null!;
    private IUIElementsProvider _view = null!;
    private CountryGuide _guide = null!;
    private WorldSources _world = null!;
    private Clock _clock = null!;

    public void Construct(IWorldWarManager wars, IGameplayScreensManager screens, IUIElementsProvider view, CountryGuide guide, WorldSources world, Clock clock) =>
        (_wars, _screens, _view, _guide, _world, _clock) = (wars, screens, view, guide, world, clock);

    public static Widget Compose() => new Column { Gap = 12, Across = Alignment.Fill, Components = [new DefenceReports()] };

    protected override void SubscribeToEvents() => _wars.OnCompletedCountryBattle += Tell;

    protected override void UnsubscribeFromEvents() => _wars.OnCompletedCountryBattle -= Tell;

    protected override void WhenStarted() => Arrange();

    protected override void EachFrame()
    {
        for (var i = Math.Min(_reports.Count, MostSeen) - 1; i >= 0; i--)
            if (!_reports[i].IsKept && (_reports[i].SecondsLeft -= _clock.ReadingTime) <= 0)
                Remove(_reports[i]);
    }

    private void Tell(CountriesBattleResultData battle)
    {
        var (attack, defence) = (battle.AttackCountryBattleResult, battle.DefenceCountryBattleResult);
        if (!defence.IsWin || !BattleFacts.IsDefending.Read(_world, battle))
            return;

        var report = new Report { Card = { AboutText = { Lines = 3 } } };
        report.Card.TitleText.Text = _world.Say(
            Terms.AttackRepelled, CountryFacts.NameInText.Read(_world, defence.MainCountry), CountryFacts.NameInText.Read(_world, attack.MainCountry));
        report.Card.NextButton.OnClick += () =>
        {
            Remove(report);
            _guide.LeadToWar(attack.MainCountry).Forget();
        };
        report.Card.Add(new Every(ChanceFacts.SecondsBetweenPrices, () => Describe(report, battle)));
        Describe(report, battle);
        report.Card.OnClick += () =>
        {
            Remove(report);

            // Its one line speaks of the attacker's home, and not of the battle.
            if (report is { IsKept: true, Card.IsBrief: true })
                _guide.LeadToWar(attack.MainCountry).Forget();
            else
                _screens.ShowCountryWinBattleScreen(battle);
        };
        _reports.Insert(0, report);
        Owner.Add(report.Card);
        report.Card.ChildIndex = 0;
        Arrange();
        Praise(battle).Forget();
    }

    /// <summary>As long as no other notice tells of the same chance, this one stays with it.</summary>
    private void Describe(Report report, CountriesBattleResultData battle)
    {
        var (card, attack, home) = (report.Card, battle.AttackCountryBattleResult, battle.AttackCountryBattleResult.MainCountry);
        var shaken = _world.OwnerOf(home) == _world.Me ? null : ChanceFacts.Shaken.Read(_world, home);
        report.IsKept = shaken is not null && _world.Get<IChances>().Current?.CountryKey != home.Key;
        var rest = Math.Round(_world.Get<Courage>().GetTimeToMourn(home.Key) / 60);
        card.AboutText.Text = string.Join('\n', new[]
        {
            _world.Say(Terms.LossesOfBoth, Lost(battle.DefenceCountryBattleResult), Lost(attack)),
            shaken ?? (rest > 0 ? _world.Say(Terms.StayAtHome, Figures.Whole(rest)) : null),
        }.OfType<string>());
        card.NextButton.Active = shaken is not null;
        if (shaken is not null)
            card.NextButton.Caption = ChanceFacts.Gist.Read(_world, home) ?? _world.Say(Terms.Take, CountryFacts.NameInText.Read(_world, home));

        card.Gist.Text = report.IsKept ? card.NextButton.Caption : _world.Say(Terms.HeldOut, CountryFacts.Name.Read(_world, battle.DefenceCountryBattleResult.MainCountry));
    }

    private async Task Praise(CountriesBattleResultData battle)
    {
        var end = _clock.RealTime + SecondsNew;
        await _view.WaitUntilMapSeen(Owner.WhileAlive);
        if (_clock.RealTime > end)
            return;

        var (attack, defence) = (battle.AttackCountryBattleResult, battle.DefenceCountryBattleResult);
        if (_screens.GetUIScreen<GameplayScreen>()?.Greeting is not { IsShown: false } greeting)
            return;

        var name = CountryFacts.NameInText.Read(_world, attack.MainCountry);
        var words = _world.Say(battle.Plan is { Followers: Followers.Here } ? Terms.HeldOutAgainstMore : Terms.HeldOutAgainst, name, Lost(attack), Lost(defence));
        await greeting.Show(defence.MainCountry, battle.Plan is { } plan && _world.Get<Routs>().GetPrice(plan) is not null
            ? words + "\n" + _world.Say(Terms.NowTake, name)
            : words);
    }

    private static string Lost(CountryBattleResultData side) => Figures.Power(side.ArmiesBattlesResults.Sum(army => army.GetTotalLossPower()));

    private void Remove(Report report)
    {
        if (_reports.Remove(report))
            report.Card.Leave(Arrange);
    }

    private void Arrange()
    {
        // Empty, it would still keep the cards below it at a distance.
        Owner.Active = _reports.Count > 0;
        for (var i = 0; i < _reports.Count; i++)
            _reports[i].Card.Active = i < MostSeen;
    }

    private sealed class Report
    {
        public double SecondsLeft { get; set; } = ReportLifetime;

        /// <summary>Whether he still needs it, however long he has seen it.</summary>
        public bool IsKept { get; set; }

        public NoticeCard Card { get; } = new() { IconImage = { Picture = new Picture("icons/crossed-swords"), Tint = Theme.Good }, Gist = new Label { Style = Text.Strong } };
    }
}
