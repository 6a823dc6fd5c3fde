namespace SoundBuilder;

/// <summary>Lets the low, the high or a band of frequencies through; its corner may move with every wave.</summary>
internal struct Filter
{
    private float _low;
    private float _band;

    public float Low { get; private set; }

    public float Band { get; private set; }

    public float High { get; private set; }

    /// <param name="sharpness">1 is flat, smaller rings at the corner.</param>
    public void Pass(float wave, double frequency, float sharpness = 1)
    {
        var step = 2 * MathF.Sin(MathF.PI * (float)Math.Min(frequency, Track.Rate / 7.0) / Track.Rate);
        _low += step * _band;
        High = wave - _low - sharpness * _band;
        _band += step * High;
        Low = _low;
        Band = _band;
    }
}
