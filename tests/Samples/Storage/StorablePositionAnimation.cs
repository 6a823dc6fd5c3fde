using System.Numerics;
using Engine.Objects;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Storage;
using Foundation.Time;
using Toolbox.Storage.Trees;

namespace Samples.Storage;

/// <summary>An object that wanders about, and after a restart goes on from where it was.</summary>
public sealed partial class StorablePositionAnimation : Component
{
    private const string PositionKey = "Position";
    private const string TargetPointKey = "TargetPoint";

    [Service] private IPreferences _preferences;
    [Service] private IRandomSource _randoms;
    [Service] private Clock _clock;
    private PreferencesStorage _positionStorage = null!;
    private PreferencesStorage _targetPointStorage = null!;
    private Vector3 _targetPoint;

    public float Radius { get; set; } = 5;
    public float Speed { get; set; } = 1;

    protected override void WhenCreated()
    {
        var objectStorage = new PreferencesStorage(_preferences, Owner.Name, CreateParentStorage());
        _positionStorage = new PreferencesStorage(_preferences, PositionKey, objectStorage);
        _targetPointStorage = new PreferencesStorage(_preferences, TargetPointKey, objectStorage);
    }

    protected override void WhenStarted()
    {
        _targetPoint = LoadVector3(_targetPointStorage);
        Owner.Position = LoadVector3(_positionStorage);
    }

    protected override void EachFrame()
    {
        var way = _targetPoint - Owner.Position;
        if (way.LengthSquared() < 0.1f)
            InitTargetPoint();

        if (way.Length() > 0.00001f)
        {
            var step = Vector3.Normalize(way) * Speed * _clock.DeltaTime;
            Owner.Move(new Vector2(step.X, step.Y));
        }

        StoreVector3(_positionStorage, Owner.Position);
    }

    private PreferencesStorage CreateParentStorage()
    {
        PreferencesStorage? storage = null;
        foreach (var key in new[] { "Kobrel", "Storage", "Samples", "MultilevelStorage" })
            storage = new PreferencesStorage(_preferences, key, storage);

        return storage!;
    }

    private void InitTargetPoint()
    {
        _targetPoint = new Vector3(_randoms.PointInCircle(Radius), 0);
        StoreVector3(_targetPointStorage, _targetPoint);
    }

    private static Vector3 LoadVector3(IStorage storage) => new(storage.GetFloat("X"), storage.GetFloat("Y"), storage.GetFloat("Z"));

    private static void StoreVector3(IStorage storage, Vector3 vector)
    {
        storage.SetFloat("X", vector.X);
        storage.SetFloat("Y", vector.Y);
        storage.SetFloat("Z", vector.Z);
    }
}
