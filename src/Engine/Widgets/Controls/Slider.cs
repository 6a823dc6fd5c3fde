using System.Numerics;
using Engine.Display;
using Engine.Input;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>Chooses a number by dragging, or shows one as a bar.</summary>
public class Slider : Control, IDragTarget
{
    private float _value;
    private float _wanted;

    /// <summary>Also when the value is set from code.</summary>
    public event Action<float>? OnValueChanged;

    public float MinValue
    {
        get;
        set
        {
            field = value;
            LimitsChanged();
        }
    }

    public float MaxValue
    {
        get;
        set
        {
            field = value;
            LimitsChanged();
        }
    } = 1;

    /// <summary>Allows whole numbers only.</summary>
    public bool WholeNumbers
    {
        get;
        set
        {
            field = value;
            LimitsChanged();
        }
    }

    /// <summary>Stays between the lowest and the highest value.</summary>
    public float Value
    {
        get => _value;
        set
        {
            if (TrySet(value))
                OnValueChanged?.Invoke(_value);
        }
    }

    /// <summary>The value as a share of the way from the lowest to the highest.</summary>
    public float NormalizedValue
    {
        get => MaxValue > MinValue ? (Value - MinValue) / (MaxValue - MinValue) : 0;
        set => Value = float.Lerp(MinValue, MaxValue, value);
    }

    public Colour Colour { get; set { if (field != value) { field = value; Redraw(); } } } = Theme.Gold;

    /// <summary>The value where the bar begins. It reaches from there to the present value, so that less is as plain as more.</summary>
    public float Origin { get; set { if (field != value) { field = value; Redraw(); } } } = float.NegativeInfinity;

    public float Thickness { get; set { if (field != value) { field = value; Redraw(); LayoutChanged(); } } } = 8;

    /// <summary>Off, it is a plain bar.</summary>
    protected virtual bool HasKnob => true;

    /// <summary>A thicker way has a larger knob.</summary>
    private float KnobRadius => Thickness * 1.375f;

    private SKRect Track => SKRect.Create(0, (Size.Y - Thickness) / 2, Size.X, Thickness);

    /// <summary>Changes the value without the event.</summary>
    public void SetSilently(float value) => TrySet(value);

    public override void Pressed(Pointer pointer)
    {
        base.Pressed(pointer);
        if (pointer.Button == PointerButton.Left)
            Follow(pointer);
    }

    public void DragStarted(Pointer pointer)
    {
    }

    public void Dragged(Pointer pointer)
    {
        if (pointer.Button == PointerButton.Left && IsInteractable)
            Follow(pointer);
    }

    public void DragEnded(Pointer pointer)
    {
    }

    public override bool KeyPressed(Key key, Keyboard keyboard)
    {
        var step = WholeNumbers ? 1 : (MaxValue - MinValue) / 20;
        if (!HasKeys || !IsInteractable)
            return false;

        switch (key)
        {
            case Key.Left: Adjust(Value - step); return true;
            case Key.Right: Adjust(Value + step); return true;
            case Key.Home: Adjust(MinValue); return true;
            case Key.End: Adjust(MaxValue); return true;
            default: return false;
        }
    }

    protected override void Activate()
    {
    }

    protected override Vector2 MeasureContent(Vector2 room) =>
        new(float.IsFinite(room.X) ? MathF.Min(room.X, 240) : 240, HasKnob ? KnobRadius * 2 : Thickness);

    protected internal override void Paint(Painter painter)
    {
        var track = Track;
        PaintTrack(painter, track);
        if (!HasKnob)
            return;

        var x = PlaceOf(track, Value);
        var isOff = State == ControlState.Disabled;
        var radius = KnobRadius - (State is ControlState.Hovered or ControlState.Pressed ? 0 : 1.5f);
        painter.Canvas.DrawCircle(x, track.MidY + 1.5f, radius, Brushes.Fill(Colour.Black.WithOpacity(0.35f)));
        painter.Canvas.DrawCircle(x, track.MidY, radius, Brushes.Fill(isOff ? Theme.Faint : Theme.Bright));
        PaintFocus(painter, KnobRadius);
    }

    private void PaintTrack(Painter painter, SKRect track)
    {
        var radius = track.Height / 2;
        painter.Canvas.DrawRoundRect(track, radius, radius, Brushes.Fill(Theme.Well));
        if (NormalizedValue <= 0 && Origin <= MinValue)
            return;

        var colour = State == ControlState.Disabled && HasKnob ? Theme.Faint : Colour;
        var end = PlaceOf(track, Value);
        if (Origin > MinValue)
        {
            var start = PlaceOf(track, Origin);
            var bar = new SKRect(MathF.Min(start, end), track.Top, MathF.Max(start, end), track.Bottom);
            painter.Canvas.DrawRect(bar, Brushes.Fill(colour));
            painter.Canvas.DrawRect(SKRect.Create(start - 1, track.Top - 3, 2, track.Height + 6), Brushes.Fill(Theme.EdgeBright));
            return;
        }

        // The least there is to see is a dot.
        track.Right = MathF.Max(end, track.Left + track.Height);
        painter.Canvas.DrawRoundRect(track, radius, radius, Brushes.Fill(colour));
    }

    private float PlaceOf(SKRect track, float value)
    {
        var share = MaxValue > MinValue ? (value - MinValue) / (MaxValue - MinValue) : 0;
        return HasKnob ? float.Lerp(track.Left + KnobRadius, track.Right - KnobRadius, share) : track.Left + track.Width * share;
    }

    private void Follow(Pointer pointer)
    {
        var x = FromScreen(pointer.Position).X + Pivot.X * Size.X;
        var way = Size.X - KnobRadius * 2;
        Adjust(float.Lerp(MinValue, MaxValue, way > 0 ? Math.Clamp((x - KnobRadius) / way, 0, 1) : 0));
    }

    private void Adjust(float value)
    {
        var before = Value;
        Value = value;
        if (Value != before)
            Sound(WidgetSound.Adjust);
    }

    private void LimitsChanged()
    {
        // Value and limits may be set in any order.
        Value = Scene is null ? _wanted : _value;
        Redraw();
    }

    private bool TrySet(float value)
    {
        _wanted = value;
        value = Fit(value);
        if (value == _value)
            return false;

        _value = value;
        Redraw();
        return true;
    }

    private float Fit(float value)
    {
        if (WholeNumbers)
            value = MathF.Round(value);
        return float.IsNaN(value) ? MinValue : MathF.Max(MinValue, MathF.Min(value, MaxValue));
    }
}
