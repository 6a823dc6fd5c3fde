namespace Engine.Sound;

/// <summary>One sound on its way to the ear. The main thread steers it while the mixer reads it.</summary>
internal sealed class Voice(AudioClip clip)
{
    private readonly Lock _reading = new();
    private ISamples? _samples;
    private long _frame;
    private long _read;
    private float _gain = -1;
    private volatile bool _isStopped;

    internal required SoundGroup Group { get; set; }

    internal float Volume { get; set; }

    internal bool Loop { get; set; }

    internal AudioClip Clip => clip;

    internal long Frame => Volatile.Read(ref _frame);

    internal bool HasEnded => _isStopped;

    // Asked for where the sound is read, not where it is started: the file may have to be opened for it.
    private long Length => clip.Frames;

    /// <summary>It fades within the next few milliseconds: a wave that breaks off clicks.</summary>
    internal void Stop() => _isStopped = true;

    internal void Jump(long frame)
    {
        lock (_reading)
            _frame = Math.Clamp(frame, 0, Length);
    }

    /// <returns>False when nothing more comes from it.</returns>
    internal bool MixInto(Span<float> target, Span<float> work)
    {
        lock (_reading)
        {
            var goal = _isStopped ? 0 : Volume * Group.Gain;
            var gain = _gain < 0 ? goal : _gain;
            _gain = goal;
            if (gain == 0 && goal == 0)
                return !_isStopped && Pass(target.Length / 2);

            var count = Read(work[..target.Length]);
            var step = (goal - gain) / target.Length;
            for (var i = 0; i < count; i++)
            {
                target[i] += work[i] * gain;
                gain += step;
            }

            return !_isStopped;
        }
    }

    /// <summary>Lets time go by without reading a wave.</summary>
    internal bool Pass(long frames)
    {
        lock (_reading)
        {
            _frame += frames;
            if (_frame >= Length)
            {
                if (Loop && Length > 0)
                    _frame %= Length;
                else
                    _isStopped = true;
            }

            return !_isStopped;
        }
    }

    internal void Close()
    {
        lock (_reading)
        {
            _samples?.Dispose();
            _samples = null;
        }
    }

    private int Read(Span<float> waves)
    {
        _samples ??= clip.Open();
        var count = 0;
        while (count < waves.Length)
        {
            if (_read != _frame)
                _samples.Seek(_frame);

            var read = _samples.Read(waves[count..]);
            count += read;
            _frame += read / 2;
            _read = _frame;
            if (count == waves.Length)
                break;

            if (!Loop || Length == 0)
            {
                _isStopped = true;
                break;
            }

            _frame = 0;
        }

        return count;
    }
}
