using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Game.Diplomacy;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Screens.Diplomacy;

/// <summary>The people of a country thank the player for their freedom. Those that he has freed together share one card.</summary>
public sealed partial class LiberationPopUp : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private readonly PopUpCard _card = new();
    [Service] private WorldSources _world;

    public void Init(IReadOnlyList<string> countriesKeys)
    {
        var (names, points) =
            (countriesKeys.Select(_world.Texts.GetCountryNameInText).ToList(), Figures.Signed(_world.Diplomacy.GetPointsFromLiberation()));
        _card.Picture = _world.Countries.GetCountryGameData(countriesKeys[0]) is { } country
            ? CountryInfoFacts.Title.Of(CountryFacts.Info).Read(_world, country)
            : null;
        _card.TitleText.Text = WorldSources.Capitalise(names is [var only]
            ? _world.Say(Terms.IsFree, only)
            : _world.Say(Terms.AreFree, Figures.Whole(names.Count)));
        _card.SentenceText.Text = names.Count == 1
            ? _world.Say(Terms.ThanksForFreedom, points)
            : _world.Say(Terms.ThanksOfSeveral, string.Join(", ", names), points);
    }

    protected override Widget Compose()
    {
        AnswerButton.Term = Terms.Continue;
        _card.Answers = [AnswerButton];
        return _card;
    }
}

/// <summary>Opens the thanks for freedom once the map is in view.</summary>
public sealed partial class LiberationPopUpHandler : Component
{
    private readonly List<string> _freed = [];
    [Service] private IDiplomaticRelationsService _relations;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IGameplayPopUpsManager _popUps;
    [Service] private IUIElementsProvider _view;

    protected override void WhenCreated() => _relations.OnCountryLiberation += Thank;

    protected override void WhenDestroyed() => _relations.OnCountryLiberation -= Thank;

    private void Thank(string peopleKey, string? liberatorKey)
    {
        if (liberatorKey != _players.GetMyPlayerData().Key || _players.GetPlayerData(peopleKey) is not { } people)
            return;

        _freed.Add(people.BaseCountryKey);
        if (_freed.Count == 1)
            Open().Forget();
    }

    private async Task Open()
    {
        // An empire that falls frees all its colonies one after the other in this frame.
        await Frames.Next(Owner.WhileAlive);
        await _view.WaitUntilMapSeen(Owner.WhileAlive);

        // Some may have been taken again meanwhile, perhaps by the player himself.
        _freed.RemoveAll(country => !_countries.IsCountryCapital(country));
        if (_freed.Count > 0)
            _popUps.ShowLiberationPopUp([.. _freed]);

        _freed.Clear();
    }
}
