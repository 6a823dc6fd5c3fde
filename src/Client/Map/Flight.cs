using System.Numerics;

namespace Client.Map;

/// <summary>
/// The way of a camera from one view of the map to another: it rises, passes over and comes down, so that one sees how the two places lie
/// to each other. The picture moves equally fast all the way (after van Wijk and Nuij, "Smooth and efficient zooming and panning").
/// </summary>
internal readonly struct Flight
{
    /// <summary>How high it rises: a larger value shows more of the world on the way.</summary>
    private const double Rise = 1.2;

    private readonly Vector2 _start;
    private readonly Vector2 _way;
    private readonly double _distance;
    private readonly double _startHeight;
    private readonly double _startTilt;
    private readonly double _length;
    private readonly double _sign;

    public Flight(Vector2 start, float startHeight, Vector2 end, float endHeight)
    {
        (_start, _way, _startHeight) = (start, end - start, startHeight);
        _distance = _way.Length();
        var growth = Math.Log((double)endHeight / startHeight);
        _sign = Math.Sign(growth);
        _length = Math.Abs(growth) / Rise;

        // Without a distance, the formula below would divide by zero.
        if (_distance < startHeight * 0.001)
            return;

        var square = Rise * Rise * _distance;
        var difference = (double)endHeight * endHeight - (double)startHeight * startHeight;
        _startTilt = Tilt((difference + square * square) / (2 * startHeight * square));
        _length = (Tilt((difference - square * square) / (2 * endHeight * square)) - _startTilt) / Rise;

        static double Tilt(double steepness) => Math.Log(Math.Sqrt(steepness * steepness + 1) - steepness);
    }

    /// <param name="share">0 is the start, 1 the end.</param>
    public (Vector2 Centre, float Height) At(double share)
    {
        var passed = share * _length;
        if (_startTilt == 0)
            return (_start + _way * (float)share, (float)(_startHeight * Math.Exp(_sign * Rise * passed)));

        var tilt = Rise * passed + _startTilt;
        var way = _startHeight / (Rise * Rise) * (Math.Cosh(_startTilt) * Math.Tanh(tilt) - Math.Sinh(_startTilt));
        return (_start + _way * (float)(way / _distance), (float)(_startHeight * Math.Cosh(_startTilt) / Math.Cosh(tilt)));
    }
}
