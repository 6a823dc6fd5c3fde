using System.Numerics;
using Engine.Objects;
using Foundation.Services;
using Foundation.Time;

namespace Client.Map.Battles;

/// <summary>A strike from the map, from the launch to the last smoke. The player has ordered it, so it also runs in a pause.</summary>
internal sealed partial class StrikeShow : SceneObject
{
    private readonly TaskCompletionSource _ended = new();
    private readonly MissileField _field;
    private readonly FieldMark _mark;

    public StrikeShow(MissileField field, Vector2 place)
    {
        Name = "Strike";
        _field = field;
        _mark = new FieldMark { Place = place, Content = _field };
        Add(_mark);
        Add(new StrikeMovement { Show = this });
        AtEnd(() => _ended.TrySetResult());
    }

    /// <summary>Done when there is nothing more to be seen.</summary>
    public Task Ended => _ended.Task;

    private void Move(float seconds)
    {
        _field.MapUnit = 1 / _mark.LocalScale.X;
        _field.Time += seconds;
        if (_field.Time >= _field.End)
            Destroy();
    }

    private sealed class FieldMark : MapMark
    {
        /// <summary>Scale of the missiles for each unit of the screen that a unit of the map takes up.</summary>
        private const float SizeOnLand = 0.02f;

        public FieldMark() => (AtDepth, TakesRoom) = (MapDepth.Missiles, false);

        protected internal override float ScaleAt(float unit) => Math.Clamp(SizeOnLand * unit, 0.35f, 1);
    }

    private sealed partial class StrikeMovement : Component
    {
        [Service] private Clock _clock;

        public required StrikeShow Show { get; init; }

        protected override void EachFrame() => Show.Move(_clock.UnscaledDeltaTime);
    }
}
