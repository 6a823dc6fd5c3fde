namespace Engine.Sound;

/// <summary>Sounds that get louder and quieter together. A group below another is as quiet as that one at least.</summary>
public sealed class SoundGroup(string name, SoundGroup? parent = null)
{
    public const float Silence = -80;

    private volatile float _gain = 1;

    public string Name => name;

    /// <summary>0 changes nothing, −80 and below is silence.</summary>
    public float Decibels
    {
        get;
        set
        {
            field = value;
            _gain = value <= Silence ? 0 : MathF.Pow(10, value / 20);
        }
    }

    internal float Gain => _gain * (parent?.Gain ?? 1);
}
