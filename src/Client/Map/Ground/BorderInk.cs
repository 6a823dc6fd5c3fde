using Geography;

namespace Client.Map.Ground;

/// <summary>How strongly each kind of border darkens the pixels near it.</summary>
internal sealed class BorderInk
{
    private readonly float _width;
    private readonly float _strength;
    private readonly float _innerWidth;

    /// <param name="screenScale">Pixels of the window for each unit of the screen.</param>
    public BorderInk(float pixelsPerUnit, float screenScale)
    {
        // From far away, the many borders of small countries would become one dark spot.
        var near = Math.Clamp((pixelsPerUnit / screenScale - 4) / 8, 0, 1);
        _strength = 0.5f + 0.42f * near;
        _width = Math.Max(1, 1.3f * screenScale);
        _innerWidth = Math.Max(0.8f, 0.9f * screenScale);
        Reach = _width / 2 + 0.5f;
    }

    /// <summary>How far from a border pixels are touched by it.</summary>
    public float Reach { get; }

    /// <returns>From 0 to 255.</returns>
    public byte Of(BorderKind kind, float distance) => kind == BorderKind.Province
        ? (byte)(255 * 0.4f * Math.Clamp(_innerWidth / 2 + 0.5f - distance, 0, 1))
        : (byte)(255 * _strength * Math.Clamp(Reach - distance, 0, 1));
}
