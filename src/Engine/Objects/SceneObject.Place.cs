using System.Numerics;

namespace Engine.Objects;

// The place of an object. y points up, angles are degrees counter-clockwise; z only decides the order of drawing, smaller is in front.
public partial class SceneObject
{
    private Matrix3x2 _matrix = Matrix3x2.Identity;
    private float _depth;
    private bool _isPlaceKnown;

    /// <summary>Relative to the parent.</summary>
    public Vector3 LocalPosition { get; set { if (field != value) { field = value; PlaceIsOld(); } } }

    public float LocalRotation { get; set { if (field != value) { field = value; PlaceIsOld(); } } }

    public Vector2 LocalScale { get; set { if (field != value) { field = value; PlaceIsOld(); } } } = Vector2.One;

    /// <summary>Mirrors the picture from left to right.</summary>
    public bool Mirrored { get; set { if (field != value) { field = value; PlaceIsOld(); } } }

    /// <summary>The place in the world.</summary>
    public Vector3 Position
    {
        get => new(Matrix.Translation, Depth);
        set => LocalPosition = Parent is null ? value : new Vector3(Parent.ToLocal(new Vector2(value.X, value.Y)), value.Z - Parent.Depth);
    }

    public float Rotation
    {
        get => LocalRotation + (Parent?.Rotation ?? 0);
        set => LocalRotation = value - (Parent?.Rotation ?? 0);
    }

    public Vector2 Scale
    {
        get => LocalScale * (Parent?.Scale ?? Vector2.One);
        set => LocalScale = Parent is null ? value : Divide(value, Parent.Scale);
    }

    /// <summary>Turns points of the object into points of the world.</summary>
    public Matrix3x2 Matrix
    {
        get
        {
            KnowPlace();
            return _matrix;
        }
    }

    public float Depth
    {
        get
        {
            KnowPlace();
            return _depth;
        }
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, Matrix);

    public Vector2 ToLocal(Vector2 world) =>
        Matrix3x2.Invert(Matrix, out var back) ? Vector2.Transform(world, back) : Vector2.Zero;

    /// <summary>Moves along the object's own axes.</summary>
    public void Move(Vector2 step)
    {
        var own = Mirrored ? step with { X = -step.X } : step;
        var turned = Vector2.Transform(own, Matrix3x2.CreateRotation(float.DegreesToRadians(LocalRotation)));
        LocalPosition += new Vector3(turned, 0);
    }

    /// <summary>The object or something above it has moved. Called once until the new place is read.</summary>
    protected virtual void PlaceChanged()
    {
    }

    private static Vector2 Divide(Vector2 value, Vector2 by) => new(by.X == 0 ? 0 : value.X / by.X, by.Y == 0 ? 0 : value.Y / by.Y);

    // Below an object whose place is old, all places are old already: the walk can stop there.
    private void PlaceIsOld()
    {
        if (!_isPlaceKnown)
            return;

        _isPlaceKnown = false;
        PlaceChanged();
        foreach (var child in _children)
            child.PlaceIsOld();
    }

    private void KnowPlace()
    {
        if (_isPlaceKnown)
            return;

        var scale = Mirrored ? LocalScale with { X = -LocalScale.X } : LocalScale;
        _matrix = Matrix3x2.CreateScale(scale);
        if (LocalRotation != 0)
            _matrix *= Matrix3x2.CreateRotation(float.DegreesToRadians(LocalRotation));

        _matrix.Translation = new Vector2(LocalPosition.X, LocalPosition.Y);
        _depth = LocalPosition.Z;
        if (Parent is not null)
        {
            _matrix *= Parent.Matrix;
            _depth += Parent.Depth;
        }

        _isPlaceKnown = true;
    }
}
