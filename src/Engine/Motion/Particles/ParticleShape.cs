namespace Engine.Motion.Particles;

/// <summary>What a particle looks like that has no picture of its own.</summary>
public enum ParticleShape
{
    /// <summary>A soft point of light.</summary>
    Glow,

    /// <summary>A round grain with an edge.</summary>
    Dot,

    /// <summary>A short streak that points where it flies.</summary>
    Spark,

    Smoke,

    /// <summary>A ring that runs outwards: a shock wave.</summary>
    Ring,

    /// <summary>A scrap of paper.</summary>
    Paper,
}
