using System.Numerics;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Services;
using Foundation.Values;
using Game.Military.Armies;
using Game.Military.Units;
using Geography;
using SkiaSharp;

namespace Client.Screens.Army;

/// <summary>Where the next rocket system would stand, and which countries it would reach. It can't be moved later.</summary>
public sealed partial class LaunchingPlace : Box
{
    private const float WordsWidth = 300;
    private const int MostNames = 6;

    private static readonly Fact<IGameArmyData, (string Country, int Launchers, float Reach)> State = new(
        (world, army) => (
            army.OwnerCountryKey,
            (army as IGameWorldMapArmyData)?.CurrentCount ?? 0,
            army.Upgrades.Sum(upgrade => upgrade.CurrentUpgradeLevel)),
        News.Armies | News.Owners);

    private readonly FactsView<IGameArmyData> _army = new();
    private readonly ReachMap _map = new() { Grow = 1 };
    private readonly Label _titleText = new() { Style = Text.Name, Lines = 0 };
    private readonly Label _namesText = new() { Style = Text.Small, Lines = 0 };

    [Service] private IWorldMapUnitsManager _units;
    [Service] private IShipAttackSystem _strikes;
    [Service] private WorldSources _world;

    public LaunchingPlace()
    {
        Style = BoxStyles.Row;
        Anchors = Anchors.Fill;
        Children =
        [
            new Row
            {
                Anchors = Anchors.Fill,
                Across = Alignment.Fill,
                Children =
                [
                    new Column
                    {
                        Width = WordsWidth,
                        Padding = new Edges(18, 16),
                        Gap = 10,
                        Children =
                        [
                            _titleText,
                            _namesText,
                            new Label { Term = Terms.LaunchersElsewhere, Style = Text.Small, Lines = 0, Colour = Theme.Gold },
                        ],
                    },
                    _map,
                ],
            },
        ];
        _army.Follow(State, _ => Look());
        Add(_army);
    }

    public void Show(IGameArmyData army)
    {
        Active = army.ArmyType == ArmyType.RocketSystem;
        if (Active)
            _army.Init(army);
    }

    /// <summary>Shows what one more launcher would reach, or all together when no more can be built.</summary>
    private void Look()
    {
        if (_army.Data is not { } army)
            return;

        var launchers = _units.GetAllCountryWorldUnits(army.OwnerCountryKey).Where(unit => unit.ArmyKey == army.Key).ToList();
        var isFull = launchers.Count >= army.MaxCount;
        if (!isFull)
            launchers = [_units.FindNextLauncher(army.OwnerCountryKey)];

        var place = launchers[0].CurrentWorldMap2DPosition.GetVector2();
        var reached = launchers.SelectMany(_strikes.GetCountriesInReach)
            .Distinct()
            .OrderBy(country => Vector2.Distance(country.Center, place))
            .ToList();
        _titleText.Text = _world.Say(isFull ? Terms.LaunchersReach : Terms.NextLauncherReaches, Figures.Whole(reached.Count));
        _namesText.Text = string.Join(", ", reached.Take(MostNames).Select(NameOf)) + (reached.Count > MostNames ? " …" : "");
        _map.Look = new ReachMap.Sight(
            [.. launchers.Select(unit => unit.CurrentWorldMap2DPosition.GetVector2())],
            _strikes.GetCurrentRadiusAttack(launchers[0]),
            reached,
            [.. PlayerFacts.AllCountries.Read(_world, _world.Me)!.Countries.Select(country => _world.Map.Value.FindByKey(country.Key)!)]);
    }

    private string NameOf(MapCountry country) =>
        _world.Countries.GetCountryGameData(country.Key) is { } known
            ? CountryFacts.Name.Read(_world, known) ?? country.Name
            : country.Name;
}

/// <summary>The countries around launchers, and how far their missiles fly.</summary>
internal sealed partial class ReachMap : Widget
{
    /// <summary>The share of the height that the circle takes.</summary>
    private const float ShareOfCircle = 0.94f;

    private readonly PaintedInBackground<Sight> _picture;
    [Service] private Lazy<WorldMap> _map;

    public ReachMap() => _picture = new(this, Compose);

    public Sight? Look { get; set { field = value; Redraw(); } }

    public override bool IsComplete => _picture.IsDone;

    protected override void Paint(Painter painter)
    {
        if (Look is { } look)
            _picture.Paint(painter, PaintBounds, look);
    }

    private void Compose(SKCanvas canvas, SKSize size, Sight look)
    {
        var room = SKRect.Create(size);
        using var corners = new SKRoundRect();
        var corner = new SKPoint(Theme.Radius - 1, Theme.Radius - 1);
        corners.SetRectRadii(room, [default, corner, corner, default]);
        canvas.ClipRoundRect(corners, antialias: true);
        canvas.DrawRect(room, Brushes.Fill(Theme.Waters[^1]));

        var middle = look.Launchers.Aggregate(Vector2.Zero, (sum, place) => sum + place) / look.Launchers.Count;
        var scale =
            new BackdropView(middle, 2 * look.Reach / ShareOfCircle * size.Width / size.Height).Apply(canvas, size.Width, size.Height);
        var shapes = _map.Value.DetailFor(1 / scale);
        Draw(shapes.Land, Theme.UnknownLand);
        canvas.Save();
        using var reach = new SKPath();
        foreach (var place in look.Launchers)
            reach.AddCircle(place.X, place.Y, look.Reach);

        canvas.ClipPath(reach, antialias: true);
        foreach (var country in look.Reached)
            Draw(shapes.RingsOf(country), Shades.CountryInReach);

        canvas.Restore();
        foreach (var country in look.Own)
            Draw(shapes.RingsOf(country), Theme.Info);

        foreach (var place in look.Launchers)
        {
            canvas.DrawCircle(place.X, place.Y, look.Reach, Brushes.Line(Theme.Gold, 2 / scale));
            canvas.DrawCircle(place.X, place.Y, 6 / scale, Brushes.Fill(Theme.Gold));
        }

        void Draw(ReadOnlySpan<MapRing> rings, Colour colour)
        {
            using var land = new SKPath { FillType = SKPathFillType.EvenOdd };
            BackdropPainter.Add(land, shapes, rings);
            canvas.DrawPath(land, Brushes.Fill(colour));
            canvas.DrawPath(land, Brushes.Line(Theme.Border, 1 / scale));
        }
    }

    internal readonly record struct Sight(
        IReadOnlyList<Vector2> Launchers, float Reach, IReadOnlyList<MapCountry> Reached, IReadOnlyList<MapCountry> Own);
}
