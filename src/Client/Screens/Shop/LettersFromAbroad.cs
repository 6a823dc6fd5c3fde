using System.Numerics;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Time;
using Game.Diplomacy;
using Game.Progress.Leaders;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Screens.Shop;

/// <summary>
/// What foreign rulers have written and the player hasn't answered, each with his answers. It is seen only where there is such a letter.
/// </summary>
public sealed class LettersFromAbroad : Column
{
    private const float RowHeight = 112;
    private const float RowGap = 10;

    /// <summary>A rival may need half a page. Whoever only greets has a row of a list, where all are equally high.</summary>
    private const int LinesInRow = 3;
    private const float LettersWidth = 830;
    private const float AnswerWidth = 150;
    private const float AnswerHeight = 42;
    private const int ManyLetters = 4;

    /// <summary>
    /// How many want something of the player: letters with a question, and those he hasn't seen of neighbours who would keep the peace for a kind word.
    /// Greetings from all over the world wait for whoever likes to read them.
    /// </summary>
    public static readonly Fact<PlayerData, int> Waiting = new(
        "LettersFromAbroadWaiting",
        (world, me) => WritersOf(world, me).Count(country => IsNews(world, me, country))
            + (world.Get<ArchRival>().Letter is null ? 0 : 1) + (world.Get<RulerLetters>().Letter is null ? 0 : 1));

    private static readonly Fact<PlayerData, IReadOnlyList<IGameCountryData>?> Letters = new("LettersFromAbroad", FindLetters, News.Owners | News.Relations | News.Explored);
    private static readonly Fact<PlayerData, bool> HasAny = new(
        "LettersFromAbroadAny",
        (world, me) => Letters.Read(world, me) is { Count: > 0 } || world.Get<ArchRival>().Letter is not null || world.Get<RulerLetters>().Letter is not null,
        Letters.OldAfter);

    /// <summary>So many that nobody wants to answer each by itself.</summary>
    private static readonly Fact<PlayerData, bool> HasMany = new("LettersFromAbroadMany", (world, me) => Letters.Read(world, me) is { Count: >= ManyLetters }, Letters.OldAfter);

    private static readonly Fact<PlayerData, IReadOnlyList<RivalLetterData>?> FromRival = new(
        "LetterOfRival", (world, _) => world.Get<ArchRival>().Letter is { } letter ? [letter] : null, Letters.OldAfter);

    private static readonly Fact<PlayerData, IReadOnlyList<RulerLetterData>?> FromRuler = new(
        "LetterOfRuler", (world, _) => world.Get<RulerLetters>().Letter is { } letter ? [letter] : null, Letters.OldAfter);

    private static readonly Fact<IGameCountryData, string?> Words = new(
        "LetterFromAbroadWords",
        (world, country) => RulerFacts.Memory.Read(world, country) is { } memory ? $"“{memory}”" : world.Get<IDiplomaticCommunicationService>().GetRandomMessageForPlayer(country.BaseOwnerKey!, world.Me.Key) is { } letter
            ? $"“{world.Texts.GetDiplomacyText(letter)}”"
            : null);

    private static readonly Fact<IGameCountryData, string?> Friendship = new(
        "LetterFromAbroadFriendship",
        (world, country) => Relations.Gain(world, country.BaseOwnerKey!, world.Relations.GetDiplomacyRelationsFromMessage(country.BaseOwnerKey!, world.Me.Key)),
        News.Relations);

    /// <summary>Relation +5</summary>
    private static readonly Fact<IGameCountryData, string?> Points = new(
        "LetterFromAbroadPoints",
        (world, country) => world.Say(Terms.RelationGrows, Figures.Exact(world.Relations.GetDiplomacyRelationsFromMessage(country.BaseOwnerKey!, world.Me.Key))),
        News.Relations);

    private static readonly Fact<IGameCountryData, string?> Parcel = new(
        "LetterFromAbroadParcel",
        (world, country) => world.Get<IDiplomaticCommunicationService>().GetParcel(country.BaseOwnerKey!) is { } parcel
            ? $"{Figures.Signed(parcel.ResourceCount)} {world.Texts.GetResourceNameLocalization(parcel.ResourceKey)}"
            : null,
        News.Resources);

    private readonly PlayerView _me = new();
    private IGameplayScreensManager _screens = null!;
    private IDiplomaticCommunicationService _letters = null!;
    private WorldSources _world = null!;
    private WorldNews _news = null!;

    public LettersFromAbroad()
    {
        var letters = _me.ShowEach(Letters, ComposeLetter);
        (letters.RowHeight, letters.Grow, letters.Height) = (RowHeight, 1, 0);
        Add(_me.ShowIf(HasAny, new Column
        {
            Width = LettersWidth,
            Grow = 1,
            Children =
            [
                new Row { Gap = 10, Children = [new Label { Term = Terms.FromAbroad, Style = Text.Section, Grow = 1 }, _me.ShowIf(HasMany, new Row { Gap = 10, Children = [AnswerAll(isFriendly: true), AnswerAll(isFriendly: false)] })] },
                new Label { Term = Terms.FromAbroadAbout, Style = Text.Small, Margin = new Edges(0, 4, 0, 12) },
                _me.ShowEach(FromRival, new Column(), letter => ComposeLetterToRead(
                    letter, ArchRivalFacts.Leader, new Label { Term = Terms.ArchRivalSign }, ArchRivalFacts.Words, shown => _screens.ShowRivalLetterScreen(shown))),
                _me.ShowEach(FromRuler, new Column(), letter => ComposeLetterToRead(
                    letter, RulerFacts.Leader, letter.Show(CountryFacts.Name.Of(RulerFacts.Home), new Label()), RulerFacts.Words, shown => _screens.ShowRulerLetterScreen(shown))),
                letters,
            ],
        }));
        Add(_me);
    }

    public void Construct(IGameplayScreensManager screens, IDiplomaticCommunicationService letters, WorldSources world, WorldNews news) =>
        (_screens, _letters, _world, _news) = (screens, letters, world, news);

    /// <summary>From now on, they are no news.</summary>
    public void MarkSeen()
    {
        foreach (var country in WritersOf(_world, _world.Me))
            _letters.MarkSeen(country.BaseOwnerKey!);
    }

    private static bool IsNews(WorldSources world, PlayerData me, IGameCountryData country) =>
        !world.Get<IDiplomaticCommunicationService>().IsSeen(country.BaseOwnerKey!)
        && world.Get<IWorldMapManager>().IsBeside(me, country.Key)

        // Whoever doesn't like the player wants more than words, and it would take longer to find out how much.
        && world.Relations.GetRelationValueFromTo(country.BaseOwnerKey!, me.Key) > 0
        && world.Get<Peacemaker>().FindWay(country.BaseOwnerKey!) is { Explorers: 0 };

    /// <summary>Allies write, too, but an answer would bring nothing.</summary>
    private static IEnumerable<IGameCountryData> WritersOf(WorldSources world, PlayerData me) =>
        from key in me.ExploringCountries?.ExploredCountries ?? []
        let country = world.Countries.GetCountryGameData(key)
        where country is not null && CountryFacts.HasLetter.Read(world, country) && !CountryFacts.IsAlly.Read(world, country)
        select country;

    /// <summary>Those first whose friendship counts most now.</summary>
    private static IReadOnlyList<IGameCountryData>? FindLetters(WorldSources world, PlayerData me)
    {
        var peace = world.Get<Peacemaker>();
        return [.. WritersOf(world, me).OrderBy(country => peace.FindNextStep(country.Key)?.Order)];
    }

    private Column ComposeLetter(FactsView<IGameCountryData> letter)
    {
        var kindly = Answer(isFriendly: true);
        var forGoods = Answer(isFriendly: false);
        letter.Follow(Points, points => kindly.Caption = points ?? "");
        letter.Follow(Parcel, parcel => (forGoods.Caption, forGoods.Active) = (parcel ?? "", parcel is not null));
        return Line(
            letter.Show(ContentFacts.LeaderPortrait.Of(CountryFacts.PeoplesLeader), new Image()),
            letter.Show(ContentFacts.LeaderName.Of(CountryFacts.PeoplesLeader), new Label()),
            letter.Show(CountryFacts.Name, new Label()),
            letter.Show(Words, new Label { Lines = LinesInRow }),
            letter.Explain(Friendship, kindly),
            forGoods);

        Button Answer(bool isFriendly)
        {
            var timeToRead = new TimeToRead();
            var button = new Button { Look = ButtonLook.Secondary with { Height = AnswerHeight }, Width = AnswerWidth, Components = [timeToRead] };
            button.OnClick += () =>
            {
                if (letter.Data?.BaseOwnerKey is not { } writer)
                    return;

                // The next letter takes the place of this one.
                timeToRead.Begin();
                Send(writer, isFriendly);
            };
            return button;
        }
    }

    /// <summary>A cool answer changes no relation, but the letter has left the desk.</summary>
    private void Send(string writerKey, bool isFriendly)
    {
        _letters.SendFriendlyMessage(writerKey, _world.Me.Key, isFriendly);
        _news.Tell(News.Relations);
    }

    /// <summary>Gives the same answer to all who want no more than a word.</summary>
    private Button AnswerAll(bool isFriendly)
    {
        var button = new Button { Term = isFriendly ? Terms.AnswerAllKindly : Terms.AskAllForParcels, Look = ButtonLook.Secondary with { Height = AnswerHeight } };
        button.OnClick += () => Answer(isFriendly).Forget();
        return button;

        async Task Answer(bool isFriendly)
        {
            foreach (var country in Letters.Read(_world, _world.Me)!)
            {
                // What was promised before may no longer find room.
                if (!isFriendly && _letters.GetParcel(country.BaseOwnerKey!) is null)
                    continue;

                Send(country.BaseOwnerKey!, isFriendly);

                // One after the other leaves the desk, and no frame has to celebrate a hundred friends.
                await Frames.Next(WhileAlive);
            }
        }
    }

    /// <summary>A letter that wants more thought than a row has room for.</summary>
    private Column ComposeLetterToRead<T>(FactsView<T> letter, Fact<T, ILeaderInfo?> leader, Label about, Fact<T, string?> words, Action<T> open)
        where T : class
    {
        var read = new Button { Term = Terms.ReadRivalLetter, Look = ButtonLook.Primary, Width = AnswerWidth };
        read.OnClick += () =>
        {
            if (letter.Data is { } shown)
                open(shown);
        };
        var text = new Label { Lines = 0 };
        letter.Follow(words, said => text.Text = $"“{said}”");
        return Line(letter.Show(ContentFacts.LeaderPortrait.Of(leader), new Image()), letter.Show(ContentFacts.LeaderName.Of(leader), new Label()), about, text, read);
    }

    private static Column Line(Image portrait, Label name, Label about, Label words, params Widget[] answers)
    {
        (portrait.Width, portrait.Height, portrait.Radius) = (60, 75, 6);
        name.Style = Text.Name;
        (about.Style, about.Grow) = (Text.Small, 1);
        words.Style = Text.Small with { Colour = Theme.Pale };
        var line = new Box
        {
            Style = BoxStyles.Row,
            MinSize = new Vector2(0, RowHeight - RowGap),
            Padding = new Edges(14, 6, 10, 6),
            Children =
            [
                new Row
                {
                    Gap = 16,
                    Children =
                    [
                        portrait,
                        new Column { Grow = 1, Gap = 4, Children = [new Row { Gap = 10, Children = [name, about] }, words] },
                        new Column { Gap = 6, Children = [.. answers] },
                    ],
                },
            ],
        };
        return new Column { Padding = new Edges(0, 0, 0, RowGap), Children = [line] };
    }
}
