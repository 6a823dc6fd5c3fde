using Client.Map.Input;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Hud;

/// <summary>Tells among the notices beside the map who is no ally of the player any more, and why. A click leads there.</summary>
public sealed class LostAllies : BaseManagerWithEvents
{
    /// <summary>Seconds for which a card is seen.</summary>
    private const double NoticeLifetime = 60;

    /// <summary>More names than this would fill the card.</summary>
    private const int MostNames = 2;

    /// <summary>Those who have left for the same reason share a card.</summary>
    private readonly List<IGameCountryData> _gone = [];
    private NoticeCard? _card;
    private RelationCause _cause;
    private CountryGuide _guide = null!;
    private WorldSources _world = null!;

    public void Construct(CountryGuide guide, WorldSources world) => (_guide, _world) = (guide, world);

    protected override void SubscribeToEvents() => _world.Relations.OnLeftAlly += Tell;

    protected override void UnsubscribeFromEvents() => _world.Relations.OnLeftAlly -= Tell;

    private void Tell(string allyKey, string playerKey, RelationCause cause)
    {
        if (playerKey != _world.Me.Key || _world.Players.GetPlayerData(allyKey) is not { } ally || _world.Countries.GetCountryGameData(ally.BaseCountryKey) is not { } home)
            return;

        if (_card is not { IsAlive: true } || cause != _cause)
        {
            _gone.Clear();
            _cause = cause;
            _card = Compose(home);
            _card.Visit(Owner, NoticeLifetime, () => _guide.LeadTo(home).Forget(), () => CountryFacts.IsMine.Read(_world, home) || CountryFacts.IsAlly.Read(_world, home)).Forget();
        }

        if (!_gone.Contains(home))
            _gone.Add(home);

        _card.TitleText.Text = _gone switch
        {
            [var only] => WorldSources.Capitalise(_world.Say(Terms.AllyHasLeft, CountryFacts.NameInText.Read(_world, only))),
            { Count: <= MostNames } => WorldSources.Capitalise(_world.Say(Terms.AlliesHaveLeft, string.Join(", ", _gone.Select(country => CountryFacts.NameInText.Read(_world, country))))),
            _ => _world.Say(Terms.AlliesHaveLeft, Figures.Whole(_gone.Count)),
        };

        // Where others need the room, the reason stays, too.
        var names = _gone is [var one] ? CountryFacts.Name.Read(_world, one) : _card.TitleText.Text;
        _card.Gist.Text = names + Text.Dot + _world.Say(ReasonOf(cause));
    }

    private NoticeCard Compose(IGameCountryData home) => new()
    {
        Portrait = RulerFacts.PortraitOf(_world, home),
        AboutText = { Lines = 0, Text = $"{_world.Say(ReasonOf(_cause))} {_world.Say(Terms.AllyComesBack, Figures.Whole(_world.Diplomacy.GetPointsToVassalize()))}" },
        CaptionText = { Term = Terms.AllyLost, Colour = Theme.Bad, Active = true },
        Gist = new Label { Style = Text.Small with { Colour = Theme.Bright } },
    };

    private static string ReasonOf(RelationCause cause) => cause switch
    {
        RelationCause.War => Terms.AllyMindsWar,
        RelationCause.Theft => Terms.AllyMindsTheft,
        RelationCause.Revolt => Terms.AllyMindsRevolt,
        RelationCause.Border => Terms.AllyMindsBorder,
        RelationCause.Friends => Terms.AllyMindsFriends,
        RelationCause.Promise => Terms.AllyMindsPromise,
        RelationCause.Wish => Terms.AllyMindsWish,
        RelationCause.Missiles => Terms.AllyMindsMissiles,
        _ => Terms.AllyMindsNews,
    };
}
