using System.Numerics;
using Engine.Widgets;
using Game.World.Countries;
using Geography;
using SkiaSharp;

namespace Client.Map.Marks;

/// <summary>
/// The capital of the player's home, which is seen from everywhere. Where its plate would hide much of the home, a <see cref="HomePin"/>
/// with the name of the country takes its place.
/// </summary>
public sealed class HomeMark : CountryCitylWorldMark
{
    /// <summary>Units of the screen beside the name of the country over which the capital moves away from it.</summary>
    private const float Glide = 24;

    /// <summary>Units of the screen that the name takes up.</summary>
    private static readonly Vector2 SmallestName = new(100, 18);
    private const float HighestName = 60;

    private readonly HomePin _pin;
    private readonly Vector2 _besideCity;

    public HomeMark(IGameCountryData country, MapCountry place, WorldMap map, string name) : base(country, place, map, Theme.Gold)
    {
        _pin = new HomePin(map, place);
        if (FindSidesInSharedCity(place) is [var side, .. var others])
            (Pivot, OtherPivots) = (side, others);

        _besideCity = Pivot - OnCity;
        Small = ComposePlate(new Label { Text = name, Style = Text.SmallName });
    }

    protected override float FarthestZoomWithoutArmy => float.MaxValue;

    protected internal override bool CanMove => true;

    protected internal override float ScaleAt(float unit) => HomePin.IsNeeded(Country!, unit) ? 0 : 1;

    /// <summary>From nearer, the name of the country stands on its land. A pin beside a selected ship would say it again.</summary>
    protected internal override bool ShrinksAt(float unit) => HomePin.IsNeeded(Country!, unit);

    /// <summary>Right on the city where the home is large on the screen, and beside it where that is small.</summary>
    protected internal override Vector2 AsideAt(float unit, Vector2 size, bool isSmall)
    {
        if (isSmall)
            return _pin.WayAt(unit, size) + _besideCity * size;

        // Near the name of the country, which has no other place, it makes room upwards or downwards.
        const float gap = 8;
        var name = Country!.LabelPlace;
        var fromName = (Place - name.Position) * unit;
        var room = new Vector2(
            (Math.Max(name.Width * unit, SmallestName.X) + size.X) / 2 + gap,
            (Math.Clamp(name.Height * unit, SmallestName.Y, HighestName) + size.Y) / 2 + gap);
        if (MathF.Abs(fromName.X) > room.X || MathF.Abs(fromName.Y) > room.Y)
            return Vector2.Zero;

        // It glides there while the camera zooms: the marks around it know its place only from some distances.
        var share = Math.Min((room.X - MathF.Abs(fromName.X)) / Glide, 1);
        return new Vector2(0, share * ((fromName.Y < 0 ? -room.Y : room.Y) - fromName.Y));
    }

    protected internal override bool Move(float unit, FreeRoom room, bool isSeen)
    {
        if (!HomePin.IsNeeded(Country!, unit) || !_pin.Move(unit, Small!.Measure(new Vector2(float.PositiveInfinity)), room, isSeen))
            return false;

        IsElsewhere = _pin.IsElsewhere;
        return true;
    }

    protected override void PaintLine(SKCanvas canvas, SKRect mark, SKPoint place)
    {
        if (Small!.Active)
            _pin.Paint(canvas, mark, place, 1 / LocalScale.X);
        else
            base.PaintLine(canvas, mark, place);
    }
}
