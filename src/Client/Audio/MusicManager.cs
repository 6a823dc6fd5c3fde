using Engine.Motion;
using Engine.Sound;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;

namespace Client.Audio;

/// <summary>The pieces of music, each with the name of its file. The numbers are fixed.</summary>
public enum MusicTrackKey
{
    None = 0,
    MainMenu = 1,
    Background1 = 2,
    Background2 = 3,
    Background3 = 4,
    Background4 = 5,
    Battle1 = 6,
    Battle2 = 7,
    Win = 8,
    Lose = 9,
    Test = 10,
    Danger = 11,
    Background5 = 12,
    Background6 = 13,
    RevoltFailed = 14,
    RevoltSuccess = 15,
    Prepare = 16,
}

/// <summary>Plays one piece of music after the other, through pauses and changes of scene.</summary>
public interface IMusicManager
{
    /// <summary>Replaces the piece that plays now, unless that has a higher priority.</summary>
    /// <param name="ignorePriority">Plays the piece even if one of a higher priority is playing.</param>
    void PlayMusic(MusicTrackKey track, bool ignorePriority = false);

    /// <summary>
    /// The reason for a piece is over, such as a battle. If it still plays, a calm one follows: the interrupted one, from where it was.
    /// </summary>
    void EndMusic(MusicTrackKey track);

    /// <summary>Silence at once, until the music may continue. Other pieces can't start meanwhile.</summary>
    void StopImmediately();

    void ContinueMusic();
}

/// <inheritdoc cref="IMusicManager"/>
public sealed partial class MusicManager : IMusicManager, ITickable
{
    /// <summary>Real seconds. A shorter file counts as broken: skipping from one to the next would never end.</summary>
    private const double ShortestPiece = 1;

    private const double FadeInDuration = 0.25;

    // Those heard longest ago stand first.
    private readonly List<MusicTrackKey> _calmPieces =
    [
        MusicTrackKey.Background1,
        MusicTrackKey.Background2,
        MusicTrackKey.Background3,
        MusicTrackKey.Background4,
        MusicTrackKey.Background5,
        MusicTrackKey.Background6,
    ];

    [Service] private SoundMixer _mixer;
    [Service] private SoundLibrary _library;
    [Service] private Tweens _tweens;
    [Service] private Clock _clock;
    [Service] private IRandomSource _random;

    private MusicData? _piece;
    private AudioSource? _source;
    private double _startedAt;
    private (MusicData Piece, double Time)? _interrupted;
    private bool _isOver;
    private bool _isSilent;

    /// <summary>What plays now, or none.</summary>
    public MusicTrackKey Track => _piece?.MusicTrack ?? MusicTrackKey.None;

    private SoundGroup Group => _mixer.Group("GameplayMusic");

    public void PlayMusic(MusicTrackKey track, bool ignorePriority = false)
    {
        if (!_isSilent
            && MusicData.Of(track) is { } next
            && (ignorePriority || _isOver || _piece is null || _piece.Priority <= next.Priority))
            Change(next);
    }

    // The next piece may be asked for right after this. So a calm one begins with the next tick at the earliest.
    public void EndMusic(MusicTrackKey track) => _isOver |= _piece?.MusicTrack == track;

    public void StopImmediately()
    {
        _isSilent = true;
        _tweens.Kill(Group);
        Group.Decibels = SoundGroup.Silence;
    }

    public void ContinueMusic()
    {
        _isSilent = false;
        _tweens.Kill(Group);
        _tweens.Fade(Group, 0, FadeInDuration);
    }

    public void Tick()
    {
        if (_isSilent || _piece is not { } piece || !(_isOver || IsEnding(piece)))
            return;

        if (_isOver && _interrupted is { } calm)
            Change(calm.Piece, calm.Time);
        else if (_isOver || (piece.IsRandomNext && _clock.RealTime - _startedAt > ShortestPiece))
            Change(MusicData.Of(_calmPieces[_random.Int(0, _calmPieces.Count / 2)])!);
        else
            _piece = null;
    }

    private bool IsEnding(MusicData piece) => !piece.IsLooping && _source!.TimeLeft <= (piece.IsRandomNext ? piece.FadeOutDuration : 0);

    private void Change(MusicData next) => Change(next, next.Sections is [] ? 0 : next.Sections[_random.Int(0, next.Sections.Count)]);

    /// <param name="time">Where the piece begins, in seconds.</param>
    private void Change(MusicData next, double time)
    {
        if (!next.IsOfWar)
            _interrupted = null;

        if (_piece is { } piece && _source is { IsPlaying: true } before)
        {
            if (next.IsOfWar && _calmPieces.Contains(piece.MusicTrack))
                _interrupted = (piece, before.Time);

            // Battle music starts at once, without waiting for the end of a calm piece.
            _tweens.Kill(before);
            _tweens.Fade(before, 0, Math.Min(piece.FadeOutDuration, next.FadeOutDuration)).OnComplete(before.Stop);
        }

        (_piece, _isOver, _startedAt) = (next, false, _clock.RealTime);
        if (_calmPieces.Remove(next.MusicTrack))
            _calmPieces.Add(next.MusicTrack);

        _source = new AudioSource(_mixer, Group) { Clip = _library.Find(next.MusicTrack.ToString()), Loop = next.IsLooping, Volume = 0 };
        _source.Play();
        if (time > 0)
            _source.Time = time;

        _tweens.Fade(_source, 1, FadeInDuration);
    }
}

/// <summary>How a piece of music comes and goes.</summary>
/// <param name="Priority">It is replaced by pieces with the same number or a higher one.</param>
internal sealed record MusicData(MusicTrackKey MusicTrack, int Priority)
{
    /// <summary>Starts over until another piece takes its place.</summary>
    public bool IsLooping { get; private init; }

    /// <summary>Whether a calm piece follows by itself.</summary>
    public bool IsRandomNext { get; private init; } = true;

    public double FadeOutDuration { get; private init; } = 1;

    /// <summary>Seconds at which it may begin. One of them is drawn, so that not every battle sounds the same.</summary>
    public IReadOnlyList<double> Sections { get; private init; } = [];

    /// <summary>Whether it belongs to a war. When it ends, the calm piece before it continues.</summary>
    public bool IsOfWar => MusicTrack is MusicTrackKey.Prepare or MusicTrackKey.Battle1 or MusicTrackKey.Battle2;

    /// <returns>Null when there is no such piece.</returns>
    public static MusicData? Of(MusicTrackKey track) => track switch
    {
        MusicTrackKey.None or MusicTrackKey.Test => null,
        MusicTrackKey.MainMenu => new(track, 5) { IsLooping = true },
        MusicTrackKey.Danger => new(track, 6),
        MusicTrackKey.RevoltFailed or MusicTrackKey.RevoltSuccess => new(track, 7),
        MusicTrackKey.Prepare => new(track, 8) { IsLooping = true },
        MusicTrackKey.Battle1 => new(track, 9) { IsLooping = true, Sections = [0, 14.55, 58.18] },
        MusicTrackKey.Battle2 => new(track, 9) { IsLooping = true, Sections = [0, 15.24, 60.95] },
        MusicTrackKey.Win => new(track, 10),
        MusicTrackKey.Lose => new(track, 10) { IsRandomNext = false },
        _ => new(track, 5) { FadeOutDuration = 3 },
    };
}
