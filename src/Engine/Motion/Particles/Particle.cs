using System.Numerics;

namespace Engine.Motion.Particles;

internal struct Particle
{
    public Vector2 Place;
    public Vector2 Speed;
    public float Angle;
    public float Spin;
    public float Size;
    public float Age;
    public float Life;
}
