using Foundation.Randoms;

namespace SoundBuilder.Effects;

/// <summary>What armies sound like on the map.</summary>
internal static class WorldSounds
{
    public static IEnumerable<Recording> All =>
    [
        Take.Of("ARMY_HIRE_DRONE_SFX", 1, Loudness.News, 0.3, (_, track) => Rotors(track)),
        Take.Of("ARMY_HIRE_TANK_SFX", 1.5, Loudness.News, 0.4, (band, track) =>
        {
            Engine(track, 1.3);
            band.Drum(0, 0.4f, 160, 0.08);
            band.Bell(0.01, 66.3, 0.4f, length: 0.25);
            band.Noise(0, 0.12, 0.6f, 2200, 700);

            // The links of its chain strike the wheels, ever faster.
            var (at, link) = (0.22, 0);
            for (; at < 1.2; at += 0.085 - link * 0.002, link++)
            {
                band.Noise(at, 0.035, 0.55f, 2600, 1100, link % 2 * 0.3f - 0.15f);
                band.Drum(at, 0.12f, 460 + link % 3 * 60, 0.012);
            }
        }),
        Take.Of("EXPLOSIONS_SFX", 2.6, Loudness.Event, 1.2, (band, _) => Explosion(band, 0, 1, 0)),
        Take.Endless("BATTLE_SCENE_SFX", 30, Loudness.Answer, 2, Battle),
    ];

    private static void Explosion(Band band, double at, float volume, float pan)
    {
        band.Noise(at, 0.09, volume * 0.8f, 4200, 1000, pan);
        band.Noise(at, 1, volume * 1.5f, 1300, 240, pan, 0.004);
        band.Noise(at, 1.9, volume * 1.4f, 900, 90, pan, 0.008);
        band.Noise(at + 0.05, 1.2, volume * 0.5f, 380, 65, -pan, 0.03);
        band.Drum(at, volume * 0.8f, 46, 0.36, pan);
    }

    /// <summary>
    /// Half a minute of far guns, without a beat, since music plays with it. It has to be stopped at the end of the battle.
    /// </summary>
    private static void Battle(Band band)
    {
        var chance = new RandomSource(1805);
        for (var at = 0.0; at < 29.5; at += chance.Float(0.5f, 1.7f))
            Explosion(band, at, chance.Float(0.1f, 0.36f), chance.Float(-0.9f, 0.9f));

        for (var at = 0.0; at < 29.5; at += chance.Float(0.5f, 1.6f))
        {
            var (pan, shots) = (chance.Float(-1, 1), chance.IntInclusive(2, 7));
            for (var shot = 0; shot < shots; shot++)
                band.Noise(at + shot * 0.085, 0.06, 0.3f, 1900, 600, pan);
        }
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
            filter.Pass((float)(stroke * (1 + 0.9 * chance.Float(-1, 1)) - 0.3), 620, 0.6f);
            track.Add(i, (filter.Low * 0.12f + filter.Band) * (float)Math.Sin(Math.PI * share) * 1.6f);
        }
    }
}
