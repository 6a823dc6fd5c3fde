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

/// <summary>A country that the player has freed, and how much better its people like him for that.</summary>
public sealed record FreedCountry(string Key, float Friendship);

/// <summary>The people of a country thank the player for their freedom. Those that he has freed together share one card.</summary>
public sealed partial class LiberationPopUp : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private readonly PopUpCard _card = new();
    private readonly Image _leader = new();
    [Service] private WorldSources _world;

    public void Init(IReadOnlyList<FreedCountry> countries)
    {
        var names = countries.Select(freed => _world.Texts.GetCountryNameInText(freed.Key)).ToList();
        var (least, most) = (
            Figures.Signed(countries.Min(static freed => freed.Friendship)),
            Figures.Signed(countries.Max(static freed => freed.Friendship)));
        var points = least == most ? least : _world.Say(Terms.FromTo, least, most);
        _card.Picture = LeaderHead.LandOf(_world, countries[0].Key);
        _leader.Picture = _world.Countries.GetCountryGameData(countries[0].Key) is { } country
            ? ContentFacts.GladLeader.Of(CountryFacts.PeoplesLeader).Read(_world, country)
            : null;
        _card.TitleText.Text = WorldSources.Capitalise(names is [var only]
            ? _world.Say(Terms.IsFree, only)
            : _world.Say(Terms.AreFree, Figures.Whole(names.Count)));
        var areBestFriends = countries.All(static freed => freed.Friendship <= 0);
        _card.SentenceText.Text = names.Count > 1 && areBestFriends ? _world.Say(Terms.ThanksOfFriends, _world.SayAll(names))
            : names.Count > 1 ? _world.Say(Terms.ThanksOfSeveral, _world.SayAll(names), points)
            : areBestFriends ? _world.Say(Terms.BusinessDoneWithoutFriends)
            : _world.Say(Terms.ThanksForFreedom, points);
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
public sealed partial class LiberationPopUpHandler : Opener<FreedCountry>
{
    [Service] private IDiplomaticRelationsService _relations;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IGameplayPopUpsManager _popUps;

    protected override bool WaitsForPeace => false;

    protected override void WhenCreated() => _relations.OnCountryLiberation += Thank;

    protected override void WhenDestroyed() => _relations.OnCountryLiberation -= Thank;

    /// <summary>Some may have been taken again meanwhile, perhaps by the player himself.</summary>
    protected override bool IsNews(FreedCountry country, double days) =>
        days <= LongestNews && _countries.IsCountryCapital(country.Key);

    protected override void Open(IReadOnlyList<FreedCountry> news) => _popUps.ShowLiberationPopUp(news);

    private void Thank(string peopleKey, string? liberatorKey)
    {
        // Their relation changes right after this.
        if (liberatorKey == _players.GetMyPlayerData().Key && _players.GetPlayerData(peopleKey) is { } people)
            Tell(new FreedCountry(people.BaseCountryKey, _relations.GetDiplomacyRelationsFromFriendlyWar(peopleKey, liberatorKey)));
    }
}
