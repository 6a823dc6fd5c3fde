using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Services;
using Game.Diplomacy;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Screens.Diplomacy;

/// <summary>The people of a country thank the player for their freedom. Those that he has freed together share one card.</summary>
public sealed partial class LiberationPopUp : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private readonly PopUpCard _card = new();
    private readonly Image _leader = new();
    [Service] private WorldSources _world;

    public void Init(IReadOnlyList<string> countriesKeys)
    {
        var (names, points) =
            (countriesKeys.Select(_world.Texts.GetCountryNameInText).ToList(), Figures.Signed(_world.Diplomacy.GetPointsFromLiberation()));
        _card.Picture = LeaderHead.LandOf(_world, countriesKeys[0]);
        _leader.Picture = _world.Countries.GetCountryGameData(countriesKeys[0]) is { } country
            ? ContentFacts.GladLeader.Of(CountryFacts.PeoplesLeader).Read(_world, country)
            : null;
        _card.TitleText.Text = WorldSources.Capitalise(names is [var only]
            ? _world.Say(Terms.IsFree, only)
            : _world.Say(Terms.AreFree, Figures.Whole(names.Count)));
        _card.SentenceText.Text = names.Count == 1
            ? _world.Say(Terms.ThanksForFreedom, points)
            : _world.Say(Terms.ThanksOfSeveral, _world.SayAll(names), points);
    }

    protected override Widget Compose()
    {
        AnswerButton.Term = Terms.Continue;
        _card.TitleText.Colour = Theme.Gold;
        LeaderHead.AddPortrait(_card, _leader);
        _card.Answers = [AnswerButton];
        return _card;
    }
}

/// <summary>Opens the thanks for freedom.</summary>
public sealed partial class LiberationPopUpHandler : Opener<string>
{
    [Service] private IDiplomaticRelationsService _relations;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IGameplayPopUpsManager _popUps;

    protected override bool WaitsForPeace => false;

    protected override void WhenCreated() => _relations.OnCountryLiberation += Thank;

    protected override void WhenDestroyed() => _relations.OnCountryLiberation -= Thank;

    /// <summary>Some may have been taken again meanwhile, perhaps by the player himself.</summary>
    protected override bool IsNews(string country, double days) => days <= LongestNews && _countries.IsCountryCapital(country);

    protected override void Open(IReadOnlyList<string> countries) => _popUps.ShowLiberationPopUp(countries);

    private void Thank(string peopleKey, string? liberatorKey)
    {
        if (liberatorKey == _players.GetMyPlayerData().Key && _players.GetPlayerData(peopleKey) is { } people)
            Tell(people.BaseCountryKey);
    }
}
