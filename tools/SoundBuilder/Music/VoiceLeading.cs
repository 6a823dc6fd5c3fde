namespace SoundBuilder.Music;

/// <summary>Finds the notes of the inner voices between tune and bass, so that each voice moves as little as possible.</summary>
internal static class VoiceLeading
{
    private const int Lowest = 50;
    private const int Highest = 65;
    private const int KeptWays = 12;

    public static Voicing[] Find(Song song)
    {
        // Several of the cheapest ways are kept, since the best one so far may end badly.
        List<(double Cost, Voicing[] Way)> ways = [(0, [])];
        foreach (var chord in song.Chords)
        {
            var classes = Free(chord, song.Tune);
            var sung = Sounding(song.Tune, chord.At) ?? 60;
            var longer = new List<(double, Voicing[])>();
            foreach (var three in Threes([.. Enumerable.Range(Lowest, Highest - Lowest + 1).Where(pitch => classes.Contains(pitch % 12))]))
            {
                int[] now = [chord.Bass - 12, .. three, sung + 12];
                var cost = Cost(now, three, chord.Classes[1], classes);
                foreach (var (spent, way) in ways)
                    longer.Add((spent + cost + Step(way, now), [.. way, new Voicing(chord.At, chord.Beats, now)]));
            }

            ways = [.. longer.OrderBy(way => way.Item1).Take(KeptWays)];
        }

        return [.. ways[0].Way.Select(voices => voices with { Pitches = voices.Pitches[..4] })];
    }

    /// <summary>Places where two voices move in parallel fifths or octaves, which sounds hollow.</summary>
    public static IEnumerable<string> Parallels(Song song)
    {
        Note[] bass = [.. song.Chords.Select(chord => new Note(chord.At, chord.Beats, chord.Bass, 0))];
        (string Name, Note[] Notes)[] lines = [("tune", song.Tune), ("second voice", song.Counter), ("bass", bass)];
        double[] times = [.. lines.SelectMany(line => line.Notes).Select(note => note.At).Distinct().Order()];
        for (var i = 1; i < times.Length; i++)
        {
            foreach (var (one, other) in ((int, int)[])[(0, 1), (0, 2), (1, 2)])
            {
                if (Sounding(lines[one].Notes, times[i - 1]) is { } a && Sounding(lines[other].Notes, times[i - 1]) is { } b
                    && Sounding(lines[one].Notes, times[i]) is { } c && Sounding(lines[other].Notes, times[i]) is { } d
                    && AreParallel(a, b, c, d))
                {
                    yield return $"{lines[one].Name} and {lines[other].Name} in bar {(int)times[i] / Song.BeatsPerBar + 1}";
                }
            }
        }
    }

    /// <summary>
    /// The notes of the chord that the inner voices may use: without the one to which a held note of the tune will resolve, and those a
    /// semitone from the tune.
    /// </summary>
    private static int[] Free(Chord chord, Note[] tune)
    {
        var spare = new HashSet<int>();
        var rough = new HashSet<int>();
        for (var i = 0; i < tune.Length; i++)
        {
            var note = tune[i];
            if (note.At >= chord.At + chord.Beats
                || note.At + note.Beats <= chord.At
                || note.Beats < 1
                || chord.Classes.Contains(note.Pitch % 12))
                continue;

            if (note.At < chord.At)
                spare.Add(tune[Math.Min(i + 1, tune.Length - 1)].Pitch % 12);

            rough.Add((note.Pitch + 1) % 12);
            rough.Add((note.Pitch + 11) % 12);
        }

        int[] free = [.. chord.Classes.Except(spare)];
        int[] smooth = [.. free.Except(rough)];
        return smooth.Length > 1 ? smooth : free;
    }

    private static double Cost(int[] now, int[] three, int third, int[] classes) =>
        8 * (3 - three.Select(pitch => pitch % 12).Distinct().Count())
        + 9 * (3 - three.Distinct().Count())
        + Math.Max(0, three[2] - three[0] - 12)
        + (classes.Contains(third) && now.All(pitch => pitch % 12 != third) ? 9 : 0);

    private static double Step(Voicing[] way, int[] now)
    {
        if (way.Length == 0)
            return Math.Abs((now[1] + now[2] + now[3]) / 3.0 - 58);

        var before = way[^1].Pitches;
        var cost = 0;
        for (var i = 1; i < 4; i++)
            cost += Math.Abs(before[i] - now[i]);

        for (var i = 0; i < now.Length; i++)
        {
            for (var j = i + 1; j < now.Length; j++)
                cost += AreParallel(before[i], before[j], now[i], now[j]) ? 40 : 0;
        }

        return cost;
    }

    private static bool AreParallel(int a, int b, int c, int d) =>
        (c - a) * (d - b) > 0 && Math.Abs(a - b) % 12 == Math.Abs(c - d) % 12 && Math.Abs(a - b) % 12 is 0 or 7;

    private static int? Sounding(Note[] notes, double at)
    {
        foreach (var note in notes)
        {
            if (note.At <= at && at < note.At + note.Beats)
                return note.Pitch;
        }

        return null;
    }

    private static IEnumerable<int[]> Threes(int[] pitches)
    {
        for (var i = 0; i < pitches.Length; i++)
        {
            for (var j = i; j < pitches.Length; j++)
            {
                for (var k = j; k < pitches.Length; k++)
                    yield return [pitches[i], pitches[j], pitches[k]];
            }
        }
    }
}
