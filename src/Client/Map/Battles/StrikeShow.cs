using System.Numerics;
using Engine.Objects;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Geography;

namespace Client.Map.Battles;

/// <summary>
/// A strike from the map, from the launch to the last smoke. Only its target is bright meanwhile. The player has ordered it, so it also
/// runs in a pause.
/// </summary>
internal sealed partial class StrikeShow : SceneObject
{
    private const float SecondsToCome = 0.5f;

    private readonly TaskCompletionSource _ended = new();
    private readonly MissileField _field;
    private readonly FieldMark _mark;
    private readonly WorldVeil _veil = new();
    private readonly FoughtLand _land;
    private readonly float _start;
    private int _seenHits;

    /// <param name="field">Its time may begin below 0: then the first missile starts later, when the camera has arrived.</param>
    public StrikeShow(GameMap map, MapCountry target, MissileField field, Vector2 place)
    {
        Name = "Strike";
        (_field, _start) = (field, field.Time);
        _mark = new FieldMark { Place = place, Content = _field };
        var colour = map.Ground.ColourOf(target) with { Alpha = byte.MaxValue };
        _land = new FoughtLand(map.World, target, Vector2.UnitX, colour, colour) { Opacity = 0 };
        Add(_veil);
        Add(_land);
        Add(_mark);
        Add(new StrikeMovement { Show = this });
        AtEnd(() => _ended.TrySetResult());
    }

    /// <summary>Done when there is nothing more to be seen.</summary>
    public Task Ended => _ended.Task;

    /// <summary>Called with how many missiles have hit by now.</summary>
    public Action<int>? OnHit { get; init; }

    private void Move(float seconds)
    {
        if (_mark.Active)
            _field.MapUnit = 1 / _mark.LocalScale.X;

        _field.Time += seconds;
        _land.Opacity = _veil.Opacity = Math.Clamp(Math.Min(_field.Time - _start, _field.End - _field.Time) / SecondsToCome, 0, 1);
        if (_field.CountHits() is var hits && hits > _seenHits)
            OnHit?.Invoke(_seenHits = hits);

        if (_field.Time >= _field.End)
            Destroy();
    }

    private sealed class FieldMark : MapMark
    {
        /// <summary>Scale of the missiles for each unit of the screen that a unit of the map takes up.</summary>
        private const float SizeOnLand = 0.02f;

        public FieldMark() => (AtDepth, TakesRoom) = (MapDepth.Battles, false);

        protected internal override float ScaleAt(float unit) => Math.Clamp(SizeOnLand * unit, 0.35f, 1);
    }

    private sealed partial class StrikeMovement : Component
    {
        [Service] private Clock _clock;

        public required StrikeShow Show { get; init; }

        protected override void EachFrame() => Show.Move(_clock.UnscaledDeltaTime);
    }
}
