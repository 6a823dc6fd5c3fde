using System.Numerics;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;

namespace Client.Widgets;

/// <summary>
/// Lines come and go in it all the time, such as explorers, or what a war would cost. It keeps the room that they need, or all below it would slip away from
/// whoever is about to click it.
/// </summary>
internal sealed class KeptRoom : Widget
{
    /// <summary>Real seconds after which nobody seems to need it any more.</summary>
    private const double SecondsToKeep = 45;

    private Clock _clock = null!;
    private float _kept;
    private double _neededAt;

    public KeptRoom() => Add(new Every(5, () =>
    {
        if (_clock.RealTime >= _neededAt + SecondsToKeep)
            GiveBack();
    }));

    public void Construct(Clock clock) => _clock = clock;

    /// <summary>Whether it keeps more than is needed now.</summary>
    public bool HasMore => _kept > ((Widget)Children[0]).Size.Y;

    public void GiveBack()
    {
        _kept = 0;
        LayoutChanged();
    }

    protected override Vector2 MeasureContent(Vector2 room) => Vector2.Max(base.MeasureContent(room), new Vector2(0, _kept));

    /// <summary>Only now is it as wide as it will be: in less width, texts would need more lines.</summary>
    protected override void ArrangeContent()
    {
        base.ArrangeContent();
        if (((Widget)Children[0]).Size.Y is var needed && needed >= _kept)
            (_kept, _neededAt) = (needed, _clock.RealTime);
    }
}
