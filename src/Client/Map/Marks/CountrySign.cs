using System.Numerics;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Values;
using Geography;

namespace Client.Map.Marks;

/// <summary>
/// A sign for an event in a country: a plate beside its name, with the time that is left, or the sign alone, right on its land.
/// </summary>
public sealed class CountrySign : MapMark
{
    private const float PlateHeight = 38;
    private const float SmallSize = 28;
    private const float WidthWithTime = 88;
    private const float WidthWithMark = 58;

    /// <summary>Below the name of the country, above it and its ruler's, or beside its place where it has no name.</summary>
    private static readonly Vector2[] Around =
        [new(0.5f, 1.7f), new(0.5f, -1.3f), new(-0.2f, 0.5f), new(1.2f, 0.5f), new(0.5f, 2.6f), new(0.5f, -2)];

    /// <summary>Right on the land, or so close beside it that it can't be taken for the neighbour's.</summary>
    private static readonly Vector2[] OnLand = [new(0.5f), new(0.5f, 1.2f), new(0.5f, -0.2f), new(-0.2f, 0.5f), new(1.2f, 0.5f)];

    private readonly Label _timeText = new() { Style = Text.SmallStrong with { EvenFigures = true } };
    private readonly Image _icon;
    private readonly Image _smallIcon;
    private readonly Button _small;

    /// <param name="hasTime">Whether it is a plate with the time that is left.</param>
    /// <param name="explain">The tooltip.</param>
    public CountrySign(MapCountry country, Picture icon, bool hasTime, Func<string> explain)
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
        if (hasTime)
        {
            Content = Button = new Button
            {
                Height = PlateHeight,
                Width = WidthWithTime,
                Children = [new Row { Gap = 6, Padding = new Edges(9, 0), Anchors = Anchors.Fill, Children = [_icon, _timeText] }],
                Components = [new TextTooltip { Ask = explain }],
            };
            Small = _small;
            _small.OnClick += Button.Click;
        }
        else
            Content = Button = _small;

        (Rank, OtherPivots) = hasTime ? (MapRank.Home, Around) : (MapRank.Gift, OnLand);
        (Place, Country, Pivot, Colour) = (country.LabelPlace.Position, country, OtherPivots[0], Theme.Warning);
    }

    public Button Button { get; }

    /// <summary>The name of its country. Where that is read, the sign stands below it.</summary>
    public CountryName? Above { get; set { field = value; MeasureAgain(); } }

    protected internal override Vector2 AsideAt(float unit, Vector2 size, bool isSmall)
    {
        const float gap = 11;
        return Above?.ScaleAt(unit) is not > 0 ? Vector2.Zero
            : new Vector2(0, Above.AsideAt(unit, default, isSmall).Y - (Above.Height!.Value * Above.ScaleAt(unit) + SmallSize) / 2 - gap);
    }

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
