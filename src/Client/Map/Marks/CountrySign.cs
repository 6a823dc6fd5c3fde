using System.Numerics;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Values;
using Geography;

namespace Client.Map.Marks;

/// <summary>
/// A sign for an event in a country: a plate beside its name, with the time that is left, or right on small land, in place of its name.
/// </summary>
public sealed class CountrySign : PointingMark
{
    private const float PlateHeight = 38;
    private const float SmallSize = 28;
    private const float HeightWithName = 30;
    private const float WidthWithTime = 88;
    private const float WidthWithMark = 58;

    /// <summary>Below the name of the country, above it and its ruler's, or beside its place where it has no name.</summary>
    private static readonly Vector2[] Around =
        [new(0.5f, 1.7f), new(0.5f, -1.3f), new(-0.2f, 0.5f), new(1.2f, 0.5f), new(0.5f, 2.6f), new(0.5f, -2)];

    /// <summary>Right on the land, or so close beside it that it can't be taken for the neighbour's.</summary>
    private static readonly Vector2[] OnLand = [new(0.5f), new(0.5f, 1.2f), new(0.5f, -0.2f), new(-0.2f, 0.5f), new(1.2f, 0.5f)];

    /// <summary>Units of the screen. On smaller land only the sign itself has room.</summary>
    private const float LeastLandOfName = 55;

    private readonly Label _timeText = new() { Style = Text.SmallStrong with { EvenFigures = true } };

    /// <summary>Units of the screen. On land that isn't larger, only the small sign is seen.</summary>
    private readonly float _leastLand;
    private readonly Image _icon;
    private readonly Image _smallIcon;
    private readonly Button _small;

    /// <param name="hasTime">Whether it is a plate with the time that is left.</param>
    /// <param name="name">Of the country, for a sign that stands in its place.</param>
    /// <param name="explain">The tooltip.</param>
    public CountrySign(MapCountry country, Picture icon, bool hasTime, string? name, Func<string> explain)
    {
        _icon = new Image { Picture = icon, Width = 22, Height = 22 };
        _smallIcon = new Image { Picture = icon, Width = 18, Height = 18, Anchors = Anchors.Centre };
        _small = new Button
        {
            Height = SmallSize,
            Width = SmallSize,
            Children = [_smallIcon],
            Components = [new TextTooltip { Ask = explain }],
        };
        Content = Button = hasTime
            ? new Button
            {
                Height = PlateHeight,
                Width = WidthWithTime,
                Children = [new Row { Gap = 6, Padding = new Edges(9, 0), Anchors = Anchors.Fill, Children = [_icon, _timeText] }],
            }
            : new Button
            {
                Height = HeightWithName,
                Padding = new Edges(7, 0, 10, 0),
                Children = [new Row { Gap = 6, Children = [_icon, new Label { Text = name ?? "", Style = Text.SmallStrong }] }],
            };
        Button.Add(new TextTooltip { Ask = explain });
        Small = _small;
        _small.OnClick += Button.Click;
        (Rank, OtherPivots) = (MapRank.Home, hasTime ? Around : OnLand);
        _leastLand = hasTime ? 0 : name is null ? float.MaxValue : LeastLandOfName;
        (Place, Country, Pivot, Colour, IsAboutArmies) = (country.LabelPlace.Position, country, OtherPivots[0], Theme.Warning, true);
    }

    public Button Button { get; }

    /// <summary>Whether the sign on a small country also names it.</summary>
    /// <param name="unit">Units of the screen for each unit of the map.</param>
    public static bool NamesLand(MapCountry country, float unit) => SizeOf(country) * unit > LeastLandOfName;

    /// <summary>A plate stands at the name of its country.</summary>
    protected override bool IsPointing => _leastLand > 0 && base.IsPointing;

    protected internal override float ScaleAt(float unit) => SizeOf(Country!) * unit > _leastLand ? 1 : 0;

    private static float SizeOf(MapCountry country) => MathF.Sqrt(country.MainRegion.Area);

    /// <summary>The time that is left, or a single mark when it is over.</summary>
    public string Time
    {
        set => (_timeText.Text, Button.Width) = (value, value.Length > 1 ? WidthWithTime : WidthWithMark);
    }

    public Colour Colour
    {
        get => _icon.Tint;
        set
        {
            if (_icon.Tint == value)
                return;

            _icon.Tint = _smallIcon.Tint = value;
            var plate = BoxStyles.Mark with { Radius = 999, Edge = value, EdgeWidth = 2 };
            Button.Look = _small.Look = new ControlLook
            {
                Normal = plate,
                Hovered = plate with { Fill = Theme.Hover },
                Pressed = plate with { Fill = Theme.Well },
            };
        }
    }
}
