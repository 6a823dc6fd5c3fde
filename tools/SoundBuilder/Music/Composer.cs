using Foundation.Randoms;
using SoundBuilder.Instruments;

namespace SoundBuilder.Music;

/// <summary>
/// Writes and plays a piece. Its melody is one short thought, said again a little differently on each chord, with long silences: music to
/// think by.
/// </summary>
internal sealed class Composer
{
    private const double Echo = 5;

    private readonly Mood _mood;
    private readonly RandomSource _chance;
    private readonly Track _track;
    private readonly Band _band;
    private readonly double _beat;
    private readonly int _chords;
    private readonly List<(int Beat, int Step)> _thought = [];

    private Composer(Mood mood)
    {
        _mood = mood;
        _chance = new RandomSource(mood.Seed);
        _beat = 60 / mood.BeatsPerMinute;
        _chords = mood.Chords.Length * mood.Rounds;
        _track = new Track(_chords * mood.BeatsPerChord * _beat + Echo);
        _band = new Band(_track, _chance);
    }

    public static Track Play(Mood mood)
    {
        var composer = new Composer(mood);
        composer.Think();
        for (var chord = 0; chord < composer._chords; chord++)
            composer.Play(chord);

        return Hall.In(composer._track, 3.4, 0.42f).Level(0.5f).Fade(0.5, 4);
    }

    /// <summary>Finds the melody: a few notes that move in small steps and end on a note of the chord.</summary>
    private void Think()
    {
        ReadOnlySpan<int> moves = [-2, -1, -1, 1, 1, 2];
        var step = _chance.IntInclusive(2, 4);
        for (var beat = 0; beat < _mood.BeatsPerChord - 2; beat += _chance.IntInclusive(1, 2))
        {
            _thought.Add((beat, step));
            step = Math.Clamp(step + moves[_chance.Int(0, moves.Length)], 0, 8);
        }

        _thought[^1] = (_thought[^1].Beat, _chance.Int(0, 2) * 2);
    }

    private void Play(int chord)
    {
        var start = chord * _mood.BeatsPerChord * _beat;
        var length = _mood.BeatsPerChord * _beat;
        var root = _mood.Chord(chord);

        // The piece opens with the strings alone and ends with them.
        var share = chord / (double)(_chords - 1);
        var presence = (float)Math.Sin(Math.PI * Math.Clamp(share * 1.1 - 0.02, 0.06, 0.94));
        PlayStrings(start, length, root);
        _band.Bass(start, length * 0.8, _mood.Note(root) - 24, 0.35f + 0.25f * presence);
        PlayMelody(start, root, presence);
        PlayBells(start, root, presence);
        PlayPulse(start, root, presence);
        PlayDrums(start, presence);
    }

    private void PlayStrings(double start, double length, int root)
    {
        foreach (var step in (int[])[0, 2, 4, 6])
        {
            // Wide and close to the last chord: the notes move as little as singers would.
            var note = _mood.Note(root + step);
            while (note > _mood.Home + 4)
                note -= 12;

            _band.Pad(start, length * 0.95, note, step == 6 ? 0.16f : 0.34f, Math.Min(length * 0.35, 2.4));
        }
    }

    private void PlayMelody(double start, int root, float presence)
    {
        if (presence < 0.35f)
            return;

        foreach (var (beat, step) in _thought)
        {
            if (_chance.Double() > _mood.Melody + 0.3 * presence)
                continue;

            var sung = beat % 2 == 0 ? InChord(step, root) : step;
            _band.Piano(start + beat * _beat, _mood.Note(sung), 0.26f + 0.14f * presence, _chance.Float(-0.25f, 0.25f));
        }

        _band.Piano(start, _mood.Note(root) - 12, 0.2f, -0.3f);
        _band.Piano(start + _beat * 2, _mood.Note(root + 4) - 12, 0.14f, -0.2f);
    }

    /// <summary>On the beat a note rests in its chord; between beats it may rub.</summary>
    private int InChord(int step, int root)
    {
        ReadOnlySpan<int> near = [0, -1, 1];
        foreach (var move in near)
        {
            if (((step + move - root) % 7 + 7) % 7 is 0 or 2 or 4)
                return step + move;
        }

        return step;
    }

    private void PlayBells(double start, int root, float presence)
    {
        for (var beat = 1; beat < _mood.BeatsPerChord; beat += 2)
        {
            if (_chance.Double() < _mood.Bells * presence)
                _band.Bell(start + (beat + 0.5) * _beat, _mood.Note(root + _chance.Int(0, 3) * 2) + 12, 0.11f, _chance.Float(-0.9f, 0.9f), 1.8);
        }
    }

    private void PlayPulse(double start, int root, float presence)
    {
        if (_mood.Pulse == 0)
            return;

        ReadOnlySpan<int> figure = [0, 4, 2, 4, 7, 4, 2, 4];
        for (var eighth = 0; eighth < _mood.BeatsPerChord * 2; eighth++)
        {
            var accent = eighth % 4 == 0 ? 1 : 0.62f;
            _band.Pluck(start + eighth * _beat / 2, _mood.Note(root + figure[eighth % 8]) - 12, _mood.Pulse * accent * (0.4f + 0.6f * presence), eighth % 2 * 0.6f - 0.3f);
        }
    }

    private void PlayDrums(double start, float presence)
    {
        if (_mood.Drums == 0)
            return;

        var volume = _mood.Drums * (0.5f + 0.5f * presence);
        for (var beat = 0; beat < _mood.BeatsPerChord; beat++)
        {
            var at = start + beat * _beat;
            _band.Drum(at, volume * (beat % 4 == 0 ? 1 : 0.45f), 56, 0.3);
            if (beat % 4 == 3)
                _band.Drum(at + _beat / 2, volume * 0.6f, 74, 0.2, 0.3f);

            _band.Noise(at + _beat / 2, 0.07, volume * 0.22f, 6500, 4200, 0.4f);
        }
    }
}
