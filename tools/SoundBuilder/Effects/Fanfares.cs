/*
 * Describes short orchestral recordings, each with a name, a length in seconds and a loudness. All
 * builds the descriptions anew at each call; composing and rendering happen inside the function
 * that a recording is given. There, Of lets the entry write its score, mixes the played score into
 * a track, has a Band add wind or coins where the entry asks for them, and fades the end.
 */
using Foundation.Randoms;
using SoundBuilder.Music;
using static SoundBuilder.Music.Orchestra;

namespace SoundBuilder.Effects;

/// <summary>Good news, in a second or two from the orchestra. What matters most says the first notes of the game's tune.</summary>
internal static class Fanfares
{
    public static IEnumerable<Recording> All =>
    [
        Of("NOTIFICATION_SFX", 1.6, Loudness.Answer, score =>
        {
            score.With(Celesta, 0).Notes(1, 1, 88, (0, "A5"), (0.14, "D6"));
            score.With(Harp, -6).Notes(1, 1, 70, (0, "A4"), (0.14, "D5"));
        }),
        Of("TRADING_MISSION_COMPLETED_SFX", 2, Loudness.News, score =>
        {
            score.With(Harp, 0).Notes(1, 1, 90, (0, "A4"), (0.09, "D5"), (0.18, "F#5"), (0.27, "A5"));
            score.With(Plucked, -4).Notes(1, 0.4, 90, (0, "D4"), (0.27, "A4"), (0.27, "D5"));
            score.With(Celesta, -6).Notes(1, 1, 80, (0.27, "D6"));
        }, band => Coins(band, 0.4, 2)),
        Of("BANK_LIMIT_UPGRADE", 2.2, Loudness.News, score =>
        {
            score.With(Celesta, 0).Notes(1, 1, 88, (0.05, "D5"), (0.18, "E5"), (0.31, "A5"));
            score.With(Harp, -3).Notes(1, 1.2, 84, (0.05, "D4"), (0.18, "A4"), (0.31, "D5"), (0.31, "F#5"));
            score.With(Strings, -8).Notes(1, 0.9, 64, (0.05, "D4"), (0.05, "F#4"), (0.05, "A4"));
        }, band => Coins(band, 0.5, 3)),
        Of("ACHIEVEMENT_SFX", 3.6, Loudness.Event, score =>
        {
            // Trumpet and violins lead with three notes at 0, 0.2 and 0.32; the other instruments
            // wait for the third, so moving it means changing 0.32 in each of these lines.
            score.Tune(Trumpet, -2).Notes(1, 0.2, 84, (0, "D4")).Notes(1, 0.1, 84, (0.2, "E4")).Notes(1, 1.1, 96, (0.32, "A4"));
            score.Tune(Violins, 0).Notes(1, 0.2, 88, (0, "D5")).Notes(1, 0.1, 88, (0.2, "E5")).Notes(1, 1.3, 98, (0.32, "A5"));
            score.With(Horn, -5).Notes(1, 1.3, 84, (0.32, "D4"), (0.32, "F#4"));
            score.With(Strings, -6).Notes(1, 1.3, 76, (0.32, "D3"), (0.32, "A3"), (0.32, "F#4"));
            score.With(
                Harp,
                -5).Notes(1, 1.2, 84, (0.32, "D4"), (0.38, "F#4"), (0.44, "A4"), (0.5, "D5"), (0.56, "F#5"), (0.62, "A5"), (0.68, "D6"));
            score.With(Bells, -9).Notes(1, 1.4, 80, (0.32, "A5"), (0.68, "D6"));
            score.With(Timpani, -5).Notes(1, 1, 100, (0.32, "D2"));
        }),
        Of("COUNTRY_REVEAL_SFX", 3, Loudness.News, score =>
        {
            string[] strings = ["D4", "E4", "F#4", "A4", "B4", "D5", "E5", "F#5", "A5", "B5", "D6", "F#6"];
            var sweep = score.With(Harp, 0);
            // The 12 strings follow each other by 0.055, from 0.1 to 0.705, and grow from 64 to
            // 97, so the sweep ends just before the celesta enters at 0.75.
            for (var i = 0; i < strings.Length; i++)
                sweep.Notes(1, 1.2, 64 + i * 3, (0.1 + i * 0.055, strings[i]));

            score.With(Celesta, -3).Notes(1, 1.4, 84, (0.75, "A5"), (0.83, "D6"), (0.91, "F#6"));
            score.With(Tremolo, -7).Notes(1, 1.3, 64, (0.2, "D5"), (0.2, "A5"));
        }, band => band.Noise(0, 1.1, 0.3f, 900, 5200, attack: 0.6)),
        Of("SLOT_WIN_SFX", 3, Loudness.Event, score =>
        {
            // Bells climb in steps of 0.15 and the harp in steps of 0.075, so both reach their
            // last note at 0.45, where violins and timpani join.
            score.With(Bells, -2).Notes(1, 1, 88, (0, "D6"), (0.15, "F#6"), (0.3, "A6"), (0.45, "D7"));
            score.With(
                Harp,
                -2).Notes(1, 1, 90, (0, "D4"), (0.075, "F#4"), (0.15, "A4"), (0.225, "D5"), (0.3, "F#5"), (0.375, "A5"), (0.45, "D6"));
            score.With(Violins, -4).Notes(1, 0.9, 88, (0.45, "D5"), (0.45, "F#5"), (0.45, "A5"));
            score.With(Timpani, -6).Notes(1, 1, 96, (0.45, "D2"));
        }, band => Coins(band, 0.55, 9)),
        Of("ARMY_HIRE_SOLDIER_SFX", 1.2, Loudness.News, score =>
        {
            score.With(Drums, 0).Beat([1], "7.45.9", Kit.Snare, 110, 0.07);
            score.With(Horn, -5).Notes(1, 0.25, 92, (0.35, "A3"), (0.35, "D4"));
        }),
        Of("UI_MAP_ZOOM_INTRO", 4, Loudness.Event, score =>
        {
            score.With(Strings, -2).Notes(1, 1.9, 70, (0, "D4"), (0, "A4")).Notes(1, 1.2, 76, (0.9, "D5"), (0.9, "F#5"));
            score.With(Horn, -5).Notes(1, 1, 84, (1.75, "D4"), (1.75, "A3"));
            score.With(Harp, -4).Notes(1, 1.6, 84, (1.75, "D4"), (1.8, "A4"), (1.85, "D5"), (1.9, "F#5"), (1.95, "A5"));
            score.With(Timpani, -5).Notes(1, 1, 92, (1.75, "D2"));
            score.With(Celesta, -8).Notes(1, 1.4, 80, (1.95, "D6"));
        }, band =>
        {
            // Noise multiplies its rise with a fall that starts at once, so this wind is loudest
            // after a third of its length, about 0.87, and not after the 1.4 of its attack. Both
            // winds end at 2.6.
            band.Noise(0, 2.6, 0.5f, 320, 2400, attack: 1.4);
            band.Noise(0.2, 2.4, 0.3f, 500, 4200, 0.4f, 1.3);
        }),
    ];

    /// <param name="compose">Writes the notes; a beat lasts a second.</param>
    /// <param name="besides">What no instrument can play.</param>
    private static Recording Of(string name, double seconds, double loudness, Action<Score> compose, Action<Band>? besides = null) =>
        new(name, loudness, () =>
        {
            var score = new Score(name, 60, 1) { HallLevel = -9, HallSeconds = 1.6, IsEndless = false };
            compose(score);
            var track = new Track(seconds).Mix(score.Play());
            // Comes before the fade, which then covers these sounds too. The random source starts
            // from the length of the name, which is the same in each run, unlike a string's hash
            // code in .NET.
            besides?.Invoke(new Band(track, new RandomSource(name.Length)));
            return track.Fade(0, 0.6);
        });

    private static void Coins(Band band, double at, int count)
    {
        // Coins follow each other by 0.09, each softer by 0.016, and go round the places -0.5, 0
        // and 0.5. The ninth has a volume of 0.192; the twenty-first would be down to about zero,
        // so count must stay at 20 or below.
        for (var coin = 0; coin < count; coin++)
            InterfaceSounds.Coin(band, at + coin * 0.09, 0.32f - coin * 0.016f, coin % 3 * 0.5f - 0.5f);
    }
}
