namespace Engine.Sound;

/// <summary>The waves of one playing sound, read in order: left and right in turn.</summary>
internal interface ISamples : IDisposable
{
    /// <returns>How many numbers it gave; fewer than asked for only at the end.</returns>
    int Read(Span<float> waves);

    /// <param name="frame">Pairs of left and right since the beginning.</param>
    void Seek(long frame);
}
