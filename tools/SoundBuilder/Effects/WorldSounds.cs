using Foundation.Randoms;
using SoundBuilder.Instruments;

namespace SoundBuilder.Effects;

/// <summary>What happens on the map: flights, discoveries, soldiers, battles.</summary>
internal static class WorldSounds
{
    private const int D = 62;

    public static IEnumerable<Recording> All =>
    [
        Take.Of("UI_MAP_ZOOM_INTRO", 3.6, 0.5f, 1.8, (band, _) =>
        {
            band.Noise(0, 2.6, 0.9f, 140, 1900, attack: 1.4);
            band.Noise(0.2, 2.4, 0.5f, 260, 3400, 0.4f, 1.3);
            band.Pad(0, 1.6, D - 12, 0.8f, 1.2, 0.5);
            band.Pad(0.2, 1.5, D - 5, 0.6f, 1.2, 0.5);
            band.Drum(1.75, 0.9f, 48, 0.5);
            band.Bell(1.8, D + 19, 0.3f, 0.3f, 1.6);
        }),
        Take.Of("COUNTRY_REVEAL_SFX", 2.6, 0.4f, 1.6, (band, _) =>
        {
            band.Noise(0, 1.1, 0.35f, 900, 5200, attack: 0.6);
            ReadOnlySpan<int> shimmer = [12, 19, 24, 28, 31, 36];
            for (var i = 0; i < shimmer.Length; i++)
                band.Bell(0.25 + i * 0.07, D + shimmer[i], 0.35f, i / 2.5f - 1, 0.9);

            band.Pad(0.1, 0.8, D, 0.5f, 0.5, 0.5);
        }),
        Take.Of("ARMY_HIRE_SOLDIER_SFX", 0.9, 0.42f, 0.4, (band, _) =>
        {
            foreach (var (at, volume) in ((double, float)[])[(0, 0.8f), (0.13, 0.45f), (0.2, 0.45f), (0.27, 1)])
                Snare(band, at, volume);
        }),
        Take.Of("ARMY_HIRE_DRONE_SFX", 1, 0.32f, 0.3, (_, track) => Rotors(track)),
        Take.Of("ARMY_HIRE_TANK_SFX", 1.5, 0.45f, 0.4, (band, track) =>
        {
            Engine(track, 1.3);
            band.Drum(0, 0.9f, 80, 0.1);
            band.Bell(0.01, 49.3, 0.35f, length: 0.2);
            band.Noise(0, 0.12, 0.6f, 2200, 700);
        }),
        Take.Of("EXPLOSIONS_SFX", 2.6, 0.62f, 1.2, (band, _) => Explosion(band, 0, 1, 0)),
        Take.Of("BATTLE_SCENE_SFX", 30, 0.5f, 2, (band, _) => Battle(band)),
    ];

    private static void Snare(Band band, double at, float volume)
    {
        band.Drum(at, volume * 0.6f, 185, 0.035);
        band.Noise(at, 0.14, volume * 1.1f, 3600, 2400);
    }

    private static void Explosion(Band band, double at, float volume, float pan)
    {
        band.Noise(at, 0.09, volume * 1.2f, 5200, 1200, pan);
        band.Noise(at, 1.9, volume * 1.6f, 900, 70, pan, 0.008);
        band.Noise(at + 0.05, 1.2, volume * 0.8f, 380, 55, -pan, 0.03);
        band.Drum(at, volume * 1.4f, 41, 0.42, pan);
    }

    /// <summary>Half a minute of far guns over a slow march. Whoever plays it stops it when the battle is over.</summary>
    private static void Battle(Band band)
    {
        var chance = new RandomSource(1805);
        for (var at = 0.3; at < 28; at += chance.Float(0.5f, 1.7f))
            Explosion(band, at, chance.Float(0.12f, 0.5f), chance.Float(-0.9f, 0.9f));

        for (var at = 0.0; at < 29; at += chance.Float(0.7f, 2.2f))
        {
            var (pan, shots) = (chance.Float(-1, 1), chance.IntInclusive(2, 7));
            for (var shot = 0; shot < shots; shot++)
                band.Noise(at + shot * 0.085, 0.05, 0.16f, 3000, 900, pan);
        }

        for (var beat = 0; beat < 46; beat++)
            band.Drum(beat * 0.625, beat % 4 == 0 ? 0.5f : 0.24f, 58, 0.2);
    }

    private static void Rotors(Track track)
    {
        var phase = 0.0;
        for (var i = 0; i < track.Length; i++)
        {
            var share = i / (double)track.Length;
            phase += Math.Tau * (95 + 130 * Math.Min(share * 2.2, 1)) / Track.Rate;
            var buzz = Math.Sin(phase) + 0.6 * Math.Sin(phase * 2.01) + 0.4 * Math.Sin(phase * 4.03) + 0.2 * Math.Sin(phase * 7.1);
            var level = Math.Sin(Math.PI * Math.Sqrt(share));
            track.Add(i, (float)(buzz * level * (0.8 + 0.2 * Math.Sin(phase * 0.11))), (float)(share * 1.2 - 0.6));
        }
    }

    private static void Engine(Track track, double seconds)
    {
        var phase = 0.0;
        var filter = new Filter();
        var chance = new RandomSource(1916);
        for (var i = 0; i < seconds * Track.Rate; i++)
        {
            var share = i / (seconds * Track.Rate);
            phase += Math.Tau * (31 + 16 * Math.Sin(Math.PI * share)) / Track.Rate;
            var stroke = Math.Pow(0.5 + 0.5 * Math.Sin(phase), 3);
            filter.Pass((float)(stroke * (1 + 0.5 * chance.Float(-1, 1)) - 0.3), 420, 0.6f);
            track.Add(i, filter.Low * (float)Math.Sin(Math.PI * share) * 0.9f);
        }
    }
}
