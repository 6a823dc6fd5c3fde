using System.Numerics;
using Client.Map.Battles;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Engine.Widgets.Texts;
using Foundation.Services;
using Foundation.Values;
using Game.Military.War;
using Game.World.Countries;
using SkiaSharp;

namespace Client.Screens.War;

/// <summary>
/// Two countries side by side, the player's at the left, and between them army against army: before a war the forecast, after a battle the
/// result. The buttons stand in <see cref="Foot"/>.
/// </summary>
public sealed partial class BattleSheet : Sheet
{
    private const float ViewOfForecast = 560;

    /// <summary>A result has more lines, and they need darker ground.</summary>
    private const float ViewOfResult = 500;

    private const float CaptionHeight = 24;

    private static readonly Edges Inside = new(44, 36, 44, 0);

    private readonly bool _isForecast;
    private readonly CountryView _target = new();
    private readonly FactsView<CountriesBattleResultData> _battle = new();
    private readonly CountryBattleView _myView;
    private readonly CountryBattleView _theirView;
    private readonly CountryBattleResultCompareView _countryBattleCompareView;
    private readonly RocketExchange _rockets;

    /// <summary>Everything that explains the result, shown on demand.</summary>
    private readonly Widget[] _reasons;

    /// <summary>Gaps that leave the sky of the picture free, and the result below it, while the reasons are hidden.</summary>
    private readonly Widget[] _air = [new() { Grow = 1 }, new() { Height = 26 }];
    [Service] private BattleColours _colours;
    [Service] private WorldSources _world;

    /// <param name="title">The name of a text with a gap for the country that is fought for.</param>
    /// <param name="isForecast">Whether the battle is still ahead, so that losses are expected ones.</param>
    public BattleSheet(string title, bool isForecast)
    {
        _isForecast = isForecast;
        Icon = new Picture("icons/crossed-swords");
        Panel.Padding = 1;
        (_myView, _theirView) = (new CountryBattleView(isMine: true, isForecast), new CountryBattleView(isMine: false, isForecast));
        (_countryBattleCompareView, _rockets) = (new CountryBattleResultCompareView(isForecast), new RocketExchange(isForecast));
        _target.Follow(
            new Fact<IGameCountryData, string?>((world, country) => world.Say(title, CountryFacts.NameInText.Read(world, country))),
            text => TitleText.Text = text ?? "");

        // After a victory, its income stands below, with everything else that was won.
        _target.Show(isForecast ? CountryFacts.LongSummary : CountryFacts.Summary, AboutText);
        _battle.Show(BattleFacts.Score, ScoreText);
        Score.Add(ScoreText);
        Score.Add(new Label
        {
            Term = isForecast ? Terms.LikelyResult : Terms.FightsWon,
            Style = Text.Body,
            Colour = Theme.Bright,
            Align = TextAlign.Middle,
            Outline = Theme.Ground,
            OutlineWidth = 3,
        });
        var powers = ComposePowers();
        _reasons =
        [
            isForecast ? powers : new Widget { Height = 60, Children = [powers] },
            new Divider(),
            _countryBattleCompareView,
            _rockets,
        ];
        FightsButton.OnClick += () => IsUnfolded = !IsUnfolded;
        View.Height = isForecast ? ViewOfForecast : ViewOfResult;
        IsUnfolded = false;
        Add(_target);
        Add(_battle);
        Panel.Add(new Column
        {
            Children =
            [
                new Row { Grow = 1, Across = Alignment.Fill, Children = [_myView, ComposeMiddle(), _theirView] },
                new Divider(),
                Foot,
            ],
        });
    }

    /// <summary>How it ends, in two or three words.</summary>
    public Label HeadlineText { get; } = new()
    {
        Style = Text.Logo with { Size = 66, Spacing = -0.02f, LineHeight = 1.1f },
        Align = TextAlign.Middle,
        Outline = Theme.Ground,
        OutlineWidth = 3,
    };

    public Label SentenceText { get; } = new()
    {
        Style = Text.Prose,
        Colour = Theme.Bright,
        Align = TextAlign.Middle,
        Lines = 0,
        Margin = new Edges(0, 8, 0, 0),
        Outline = Theme.Ground,
        OutlineWidth = 3,
    };

    public Column BelowSentence { get; } = new();

    /// <summary>The fights that each side wins: two of them decide.</summary>
    public Label ScoreText { get; } = new()
    {
        Style = Text.Logo with { Size = 64 },
        Align = TextAlign.Middle,
        Margin = new Edges(0, 14, 0, 0),
    };

    /// <summary>The row of the score, hidden where the fights below are enough.</summary>
    public Column Score { get; } = new();

    /// <summary>The country that was fought for. Its picture lies behind the result while the reasons are hidden.</summary>
    public CardPicture View { get; } = new()
    {
        Floats = true,
        Anchors = Anchors.TopEdge,
        Margin = new Edges(-Inside.Left, -Inside.Top, -Inside.Right, 0),
        Corner = 0,
        Shade = 0.2f,
    };

    /// <summary>Shows and hides the reasons.</summary>
    public Button FightsButton { get; } = new() { Term = Terms.AllFights, Look = ButtonLook.Secondary with { Height = 46, IconSize = 14 } };

    public Row Foot { get; } = new() { Height = 115, Gap = 14, Padding = new Edges(28, 0) };

    /// <summary>Whether the powers of both, the fights and the rockets are shown below the outcome.</summary>
    public bool IsUnfolded
    {
        get;
        set
        {
            field = value;
            FightsButton.Icon = value ? Icons.Up : Icons.Down;
            View.Active = !value;
            _countryBattleCompareView.ScrollToTop();
            foreach (var reason in _reasons)
                reason.Active = value;

            foreach (var air in _air)
                air.Active = !value;
        }
    }

    public void Show(CountriesBattleResultData battle)
    {
        var (mine, theirs) = _colours.ColoursOf(battle);
        var target = battle.DefenceCountryBattleResult.MainCountry;
        View.Picture = _world.Catalogue.GetCountrySettingsDataByKey(target.Key)?.CountryTitleFullImage;
        _target.Init(target);
        _battle.Init(battle);
        _myView.Show(battle.AttackCountryBattleResult, mine);
        _theirView.Show(battle.DefenceCountryBattleResult, theirs);
        _countryBattleCompareView.Show(battle, Fights.Lighter(mine), Fights.Lighter(theirs));
        _rockets.Show(battle);
    }

    private Widget ComposePowers() => new()
    {
        Anchors = Anchors.Fill,
        Children =
        [
            .. ComposePower(BattleFacts.Mine, BattleFacts.Enemy, Anchors.Left),
            .. ComposePower(BattleFacts.Enemy, BattleFacts.Mine, Anchors.Right),
            _isForecast
                ? _battle.Show(BattleSideFacts.Guards.Of(BattleFacts.Mine), new Label
                {
                    Style = Text.Small,
                    Anchors = Anchors.Left,
                    Offset = new Vector2(0, -28),
                })
                : _battle.Show(BattleFacts.Decision, new Label { Style = Text.Body, Colour = Theme.Bright, Anchors = Anchors.Centre }),
        ],
    };

    /// <summary>What an army had when it met the other one: rockets may have taken some of it before.</summary>
    private Widget[] ComposePower(
        Fact<CountriesBattleResultData, CountryBattleResultData?> side,
        Fact<CountriesBattleResultData, CountryBattleResultData?> enemy,
        Anchors anchors)
    {
        var caption = new Fact<CountriesBattleResultData, string?>(
            (world, battle) => enemy.Read(world, battle)?.MissilesAttackBattleResult?.GetDestroyedPower() > 0
                ? world.Say(Terms.AfterRockets)
                : null);
        return
        [
            _battle.Show(
                BattleSideFacts.PowerWithHelp.Of(side), new Label { Style = Text.Section with { Size = 22 }, Anchors = anchors }),
            _battle.Show(caption, new Label { Style = Text.Small, Anchors = anchors, Offset = new Vector2(0, CaptionHeight) }),
        ];
    }

    private Column ComposeMiddle() => new()
    {
        Grow = 1,
        Padding = Inside,
        Children =
        [
            View,
            _air[0],
            HeadlineText,
            SentenceText,
            BelowSentence,
            .. _isForecast ? [] : (Widget[])[Score],
            _isForecast ? new Widget { Height = 104, Children = [_reasons[0], Score] } : _reasons[0],
            .. _reasons[1..],
            _air[1],
        ],
    };
}

/// <summary>One side of a battle: the country, and its ruler's leader.</summary>
public sealed class CountryBattleView : Widget
{
    private readonly FactsView<CountryBattleResultData> _side = new();
    private readonly LeaderPicture _picture;

    /// <param name="isForecast">Whether the battle is still ahead. Afterwards the leader's face shows the result.</param>
    public CountryBattleView(bool isMine, bool isForecast)
    {
        Width = 360;
        _picture = new LeaderPicture(isMine);
        _side.Follow(
            isForecast ? ContentFacts.LeaderPortrait.Of(PlayerFacts.Leader.Of(BattleSideFacts.Owner)) : BattleSideFacts.LeaderAfterwards,
            portrait => _picture.Picture = portrait);

        var align = isMine ? TextAlign.Start : TextAlign.End;
        var flag = _side.Show(CountryFacts.Flag.Of(BattleSideFacts.Country), new Flag { Width = 48, Height = 36, Radius = 3 });
        var name = _side.Show(
            CountryFacts.Name.Of(BattleSideFacts.Country),
            new Label { Style = Text.SmallTitle with { LineHeight = 1.05f }, Lines = 3, Align = align, Grow = 1 });
        Add(_side);
        Add(_picture);
        Add(new Box
        {
            Style = BoxStyles.None with { Fill = Theme.Ground.WithOpacity(0), FillBelow = Theme.Ground },
            Anchors = new Anchors(Vector2.Zero, new Vector2(1, 0.46f)),
        });
        Add(new Column
        {
            Anchors = Anchors.BottomEdge,
            Margin = new Edges(28, 0, 28, 20),
            Gap = 6,
            Children =
            [
                new Row { Gap = 14, Along = isMine ? Alignment.Start : Alignment.End, Children = isMine ? [flag, name] : [name, flag] },
                _side.Show(BattleSideFacts.Leader, new Label { Style = Text.Body with { Colour = Theme.Pale }, Lines = 2, Align = align }),
            ],
        });
    }

    public void Show(CountryBattleResultData side, Colour colour)
    {
        _picture.Colour = colour;
        _side.Init(side);
    }
}

/// <summary>A portrait that fills the upper corner of a sheet, below a band in the player's colour.</summary>
internal sealed class LeaderPicture : Widget
{
    private const float BandHeight = 6;

    /// <summary>The height of the portrait, as a share of its room: a higher one is too wide for what a leader holds.</summary>
    private const float Share = 0.8f;

    /// <summary>The share of its overhang that is cut at the left, where nobody holds anything.</summary>
    private const float Aside = 0.58f;

    // In a large window, a portrait of hundreds of strokes takes longer than a frame.
    private readonly PaintedInBackground<Look> _portrait;
    private readonly SKRoundRect _corners = new();
    private readonly bool _isLeft;

    public LeaderPicture(bool isLeft)
    {
        (_isLeft, _portrait) = (isLeft, new(this, Compose) { IsSharp = true });
        AtEnd(_corners.Dispose);
    }

    public Picture? Picture { get; set { if (field != value) { field = value; Redraw(); } } }

    public Colour Colour { get; set { if (field != value) { field = value; Redraw(); } } }

    public override bool IsComplete => _portrait.IsDone;

    protected override void Paint(Painter painter)
    {
        var room = PaintBounds;
        if (Picture is { } picture)
            _portrait.Paint(painter, room, new Look(picture));

        painter.Canvas.Save();
        Clip(painter.Canvas, room, _corners);
        painter.Canvas.DrawRect(room.Left, room.Top, room.Width, BandHeight, Brushes.Fill(Colour));
        painter.Canvas.Restore();
    }

    private void Compose(SKCanvas canvas, SKSize size, Look look)
    {
        if (PictureLibrary.Find(look.Portrait) is not { } portrait)
            return;

        using var corners = new SKRoundRect();
        Clip(canvas, SKRect.Create(size), corners);
        var place = SKRect.Create(size.Height * Share * portrait.Size.Width / portrait.Size.Height, size.Height * Share);
        place.Offset((size.Width - place.Width) * Aside, 0);
        FadedPortrait.Draw(canvas, look.Portrait, place);
    }

    private void Clip(SKCanvas canvas, SKRect room, SKRoundRect corners)
    {
        var corner = new SKPoint(Theme.PanelRadius - 1, Theme.PanelRadius - 1);
        corners.SetRectRadii(room, [_isLeft ? corner : default, _isLeft ? default : corner, default, default]);
        canvas.ClipRoundRect(corners, antialias: true);
    }

    private readonly record struct Look(Picture Portrait);
}

/// <summary>The fights of a battle, each followed by its units, kind by kind. The list ends with a whole row, without its line.</summary>
public sealed class CountryBattleResultCompareView : Widget
{
    private const float RoomForBar = 24;

    private readonly Fights _fights;
    private readonly ScrollArea _list;

    public CountryBattleResultCompareView(bool isForecast)
    {
        _fights = new Fights(isForecast) { Padding = new Edges(0, 0, RoomForBar, 0) };
        _list = new ScrollArea { Content = _fights };
        Grow = 1;

        // The scroll bar gets its room outside, so that it doesn't cover the numbers.
        Margin = new Edges(0, 0, -RoomForBar, 0);
        Add(_list);
    }

    public void Show(CountriesBattleResultData battle, Colour mine, Colour theirs) => _fights.Show(battle, mine, theirs);

    public void ScrollToTop() => _list.Scrolled = default;

    protected override void ArrangeContent() =>
        Arrange(_list, 0, 0, Size with { Y = MathF.Max(MathF.Floor(Size.Y / Fights.RowHeight), 1) * Fights.RowHeight - 1 });
}
