using static SoundBuilder.Music.Orchestra;

namespace SoundBuilder.Music;

/// <summary>Danger, the eve of a battle, and battles: the drums beat the rhythm of the theme.</summary>
internal static class WarMusic
{
    // The rhythm of the theme's first bar: 1, ½, 1½ and 1 beats.
    private const string Accents = "x.xx..x.";
    private const string Motif = "9.67..7.";
    private const string Run = "00210031";
    private const string Snare = "..3.2.3.4.3.6.34";

    public static IEnumerable<Score> All => [Charge(), Siege(), Danger(), Prepare()];

    /// <summary>In its middle the tune sings at half speed above the battle.</summary>
    private static Score Charge()
    {
        var score = new Score("Battle1", 132, 40) { HallLevel = -11, HallSeconds = 1.9 };
        var (war, slow) = (Theme.War, Theme.War.AtHalfSpeed());
        Drive(score, war, 1, -9, 76);
        Drive(score, war, 9, -8, 80);
        Drive(score, slow, 17, -11, 70);
        Drive(score, war, 33, -7, 88);

        score.Tune(Horn, -3).Sing(war.Tune, 1, -12, 94);
        score.Tune(Trombone, -6).Sing(war.Tune.Bars(5, 8), 1, -12, 76);

        score.Tune(Trumpet, -2).Sing(war.Tune, 9, force: 94);
        score.With(Horn, -7).Sing(war.Counter, 9, force: 72);
        score.With(Tremolo, -11).Hold(war.Voices, 9, "23", 12, 66);

        score.Tune(Violins, -2).Sing(slow.Tune, 17, 12, 92);
        score.Tune(Flute, -9).Sing(slow.Tune.Bars(9, 16), 17, 12, 74);
        score.With(Strings, -10).Hold(slow.Voices, 17, "123", force: 66);
        score.With(Horn, -6).Sing(slow.Counter.Bars(9, 16), 17, force: 72);

        score.Tune(Trumpet, -1).Sing(war.Tune, 33, force: 98);
        score.Tune(Violins).Sing(war.Tune, 33, 12, 98);
        score.With(Horn, -6).Sing(war.Counter, 33, force: 80);
        score.With(Trombone, -9).Hold(war.Voices, 33, "12", force: 70);
        score.With(Strings, -10).Hold(war.Voices, 33, "123", force: 74);

        score.With(BigDrum, -8).Beat([.. Enumerable.Range(1, 16), .. Enumerable.Range(25, 16)], Motif, 48, 104);
        score.With(Drums, -13).Beat([.. Enumerable.Range(9, 8), .. Enumerable.Range(29, 12)], Snare, Kit.Snare, 88, 0.25);
        score.With(Drums, -13).Beat([1, 9, 17, 33], "8.......", Kit.Cymbals, 92).Swell(32, 4, Kit.RollingCymbal, 14, 80);
        Kettle(score, -9, [1, 5, 9, 13, 17, 25, 33, 37], [4, 12, 36], [8, 16, 40]).Swell(32, 4, 45, 40, 104);
        return score;
    }

    /// <summary>A second piece for battles: low instruments first, sixteenths without a rest, and a short silence of the drums.</summary>
    private static Score Siege()
    {
        var score = new Score("Battle2", 126, 40) { Key = 2, HallLevel = -10, HallSeconds = 2 };
        var (war, slow) = (Theme.War, Theme.War.AtHalfSpeed());
        Grind(score, war, 1, -9, 74);
        Grind(score, slow, 9, -11, 72);
        Grind(score, war, 33, -7, 88);

        score.Tune(Trombone, -2).Sing(war.Tune, 1, -12, 90);
        score.Tune(Cello, -6).Sing(war.Tune, 1, -12, 86);
        score.With(Horn, -8).Sing(war.Counter.Bars(5, 8), 1, force: 70);

        score.Tune(Horn, -2).Sing(slow.Tune, 9, force: 90);
        score.With(Tremolo, -10).Hold(slow.Voices, 9, "12", 12, 66);
        score.With(Cello, -7).Sing(slow.Counter, 9, force: 72);
        score.With(Strings, -11).Hold(slow.Voices.Bars(9, 16), 9, "123", force: 64);

        // An oboe over quiet strings.
        score.Tune(Oboe, -5).Sing(war.Tune, 25, force: 80);
        score.With(Strings, -14).Hold(war.Voices, 25, "123", force: 52);
        score.With(Basses, -13).Hold(war.Voices, 25, "0", force: 60);
        score.With(Harp, -15).Figure(war.Voices, 25, "0.2.3.2.", lasts: 3, force: 56);

        score.Tune(Violins).Sing(war.Tune, 33, 12, 98);
        score.Tune(Trumpet, -2).Sing(war.Tune, 33, force: 96);
        score.Tune(Trombone, -6).Sing(war.Tune, 33, -12, 86);
        score.With(Horn, -6).Sing(war.Counter, 33, force: 80);
        score.With(Strings, -10).Hold(war.Voices, 33, "123", force: 74);

        score.With(BigDrum, -8).Beat([.. Enumerable.Range(1, 24), .. Enumerable.Range(33, 8)], Motif, 48, 100);
        score.With(BigDrum, -15).Beat(Enumerable.Range(25, 8), "7.5.....", 43, 70);
        score.With(
            Drums,
            -13).Beat([.. Enumerable.Range(5, 4), .. Enumerable.Range(17, 8), .. Enumerable.Range(33, 8)], Snare, Kit.Snare, 88, 0.25);
        score.With(Drums, -13).Beat([1, 9, 33], "8.......", Kit.Cymbals, 92).Swell(32, 4, Kit.RollingCymbal, 14, 80);
        Kettle(score, -9, [1, 5, 9, 13, 17, 21, 33, 37], [4, 12, 20, 36], [8, 24, 40]).Swell(32, 4, 47, 40, 104);
        return score;
    }

    /// <summary>Danger: a phrase that stays open.</summary>
    private static Score Danger()
    {
        var score = new Score("Danger", 96, 16) { HallLevel = -8, HallSeconds = 2.6 };
        var war = Theme.War;
        foreach (var (bar, who, up) in (ReadOnlySpan<(int, Instrument, int)>)[
            (1, Horn, -12),
            (5, Trombone, -12),
            (9, Horn, -12),
            (13, Cello, -12),
        ])
            score.Tune(who, bar == 9 ? -1 : -3).Sing(war.Tune.Bars(1, 2), bar, up, 84);

        foreach (var bar in (int[])[1, 3, 5, 7, 9, 11, 13, 15])
        {
            score.With(Tremolo, bar > 8 ? -6 : -8).Hold(war.Voices.Bars(1, 2), bar, "123", 12, 66);
            score.With(Violins, bar > 8 ? -12 : -15).Hold(war.Voices.Bars(1, 2), bar, "3", 24, 60);
            score.With(
                ShortStrings, bar > 8 ? -8 : -11).Figure(war.Voices.Bars(1, 2), bar, "0000", lasts: 0.5, force: 64, accents: Accents);
        }

        // In place of the theme's answer there is only a quiet echo.
        score.With(Oboe, -13).Sing(war.Tune.Bars(1, 2), 11, force: 60);
        score.With(Bells, -17).Notes(4, 3, 60, (0, "A5")).Notes(8, 3, 60, (0, "F6")).Notes(16, 3, 60, (0, "A5"));
        score.With(Drums, -13).Beat(Enumerable.Range(1, 16), "..2...3.2.3.4.23", Kit.Snare, 64, 0.25).Swell(4, 3, Kit.RollingCymbal, 8, 56)
            .Swell(8, 4, Kit.RollingCymbal, 8, 70).Swell(12, 3, Kit.RollingCymbal, 8, 60);
        score.With(Basses, -7)
            .Hold(war.Voices.Bars(1, 2), 1, "0")
            .Hold(war.Voices.Bars(1, 2), 5, "0")
            .Hold(war.Voices.Bars(1, 2), 9, "0")
            .Hold(war.Voices.Bars(1, 2), 13, "0");
        score.With(BigDrum, -10).Beat(Enumerable.Range(1, 16), Motif, 45, 92);
        score.With(Timpani, -12).Beat([4, 12], "....5.67", 45, 92).Swell(16, 3, 45, 24, 84).Swell(8, 2, 45, 24, 76);
        return score;
    }

    /// <summary>The drums play the rhythm of the theme, then the tune starts and stops before its answer.</summary>
    private static Score Prepare()
    {
        var score = new Score("Prepare", 116, 16) { HallLevel = -10, HallSeconds = 2 };
        var war = Theme.War;
        score.With(BigDrum, -9).Beat(Enumerable.Range(1, 16), Motif, 48, 100);
        score.With(Timpani, -9)
            .Beat([2, 4, 10, 12], "....6.78", 45, 96)
            .Beat([1, 3, 5, 9, 11, 13], "9.67....", 50, 96)
            .Swell(16, 2, 45, 40, 90);
        score.With(Drums, -9).Beat([3, 4, .. Enumerable.Range(9, 8)], Snare, Kit.Snare, 84, 0.25);

        Drive(score, war, 5, -7, 76, 1, 4);
        score.Tune(Horn, -2).Sing(war.Tune.Bars(1, 4), 5, -12, 92);
        score.With(ShortStrings, -6).Figure(war.Voices.Bars(1, 2), 9, "0000", lasts: 0.5, force: 76, accents: Accents)
            .Figure(war.Voices.Bars(1, 2), 11, "0000", lasts: 0.5, force: 80, accents: Accents);
        Drive(score, war, 13, -6, 84, 1, 4);
        score.Tune(Trumpet).Sing(war.Tune.Bars(1, 4), 13, force: 92);
        score.Tune(Horn, -4).Sing(war.Tune.Bars(1, 4), 13, -12, 88);
        score.With(Tremolo, -10).Hold(war.Voices.Bars(1, 4), 13, "23", 12, 66);
        return score;
    }

    /// <summary>Eighths in the strings, in two octaves above the basses.</summary>
    private static void Drive(Score score, Song song, int bar, double level, double force, int first = 1, int last = 99)
    {
        var voices = song.Voices.Bars(first, last).ToList();
        score.With(ShortStrings, level).Figure(voices, bar, Run, lasts: 0.55, force: force, accents: Accents);
        score.With(ShortStrings, level - 4).Figure(voices, bar, Run, lasts: 0.55, up: 12, force: force - 8, accents: Accents);
        score.With(Basses, level).Figure(voices, bar, "0.00..0.", lasts: 0.9, force: force, accents: Accents);
    }

    /// <summary>Sixteenths that turn on one spot.</summary>
    private static void Grind(Score score, Song song, int bar, double level, double force)
    {
        score.With(ShortStrings, level).Figure(song.Voices, bar, "0020103020103020", 0.25, 0.7, force: force, accents: "x...x.x.....x...");
        score.With(Plucked, level - 4).Figure(song.Voices, bar, Run, lasts: 0.6, up: 12, force: force, accents: Accents);
        score.With(Basses, level).Figure(song.Voices, bar, "0.00..0.", lasts: 0.9, force: force, accents: Accents);
    }

    private static Part Kettle(Score score, double level, int[] firm, int[] turning, int[] climbing) => score.With(Timpani, level)
        .Beat(firm, "9.67....", 50, 104).Beat(turning, "....7.89", 45, 104).Beat(climbing, "..5.6789", 45, 100);
}
