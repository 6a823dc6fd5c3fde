namespace Engine.Sound;

/// <summary>A short sound that lies in memory, shared by all who play it.</summary>
internal sealed class KeptSamples(short[] waves) : ISamples
{
    private int _next;

    public int Read(Span<float> target)
    {
        var count = Math.Min(target.Length, waves.Length - _next);
        for (var i = 0; i < count; i++)
            target[i] = waves[_next + i] / -(float)short.MinValue;

        _next += count;
        return count;
    }

    public void Seek(long frame) => _next = (int)Math.Min(frame * 2, waves.Length);

    public void Dispose()
    {
    }
}
