using SoundBuilder.Instruments;

namespace SoundBuilder.Effects;

/// <summary>What buttons, screens and news sound like: wood and glass, in the key of the menu's music.</summary>
internal static class InterfaceSounds
{
    private const int D = 62;

    public static IEnumerable<Recording> All =>
    [
        Take.Of("UI_PRIMARY_BUTTON_CLICK_SFX", 0.35, 0.34f, 0.25, (band, _) =>
        {
            Knock(band, 0, 1, 880);
            band.Bell(0.004, D + 24, 0.5f, length: 0.18);
        }),
        Take.Of("UI_SECONDARY_BUTTON_CLICK_SFX", 0.25, 0.26f, 0.2, (band, _) => Knock(band, 0, 1, 1180)),
        Take.Of("SLIDER_ADJUST_SFX", 0.12, 0.14f, 0, (band, _) => Knock(band, 0, 1, 1650)),
        Take.Of("HOVER_SFX", 0.1, 0.07f, 0, (band, _) => Knock(band, 0, 1, 2100)),
        Take.Of("OPEN_SCREEN_SFX", 0.7, 0.26f, 0.5, (band, _) =>
        {
            band.Noise(0, 0.32, 0.5f, 350, 2600, attack: 0.12);
            band.Bell(0.1, D + 12, 0.35f, -0.2f, 0.3);
            band.Bell(0.17, D + 19, 0.35f, 0.2f, 0.35);
        }),
        Take.Of("CLOSE_SCREEN_SFX", 0.6, 0.22f, 0.4, (band, _) =>
        {
            band.Noise(0, 0.28, 0.5f, 2200, 300, attack: 0.03);
            band.Bell(0.02, D + 19, 0.3f, 0.2f, 0.25);
            band.Bell(0.09, D + 12, 0.3f, -0.2f, 0.3);
        }),
        Take.Of("PURCHASE_SFX", 0.9, 0.4f, 0.5, (band, _) =>
        {
            Knock(band, 0, 0.8f, 420);
            Coin(band, 0.05, 0.8f, -0.2f);
            Coin(band, 0.13, 1, 0.2f);
            band.Pluck(0.05, D, 0.5f);
        }),
        Take.Of("COIN_SFX", 0.6, 0.32f, 0.3, (band, _) => Coin(band, 0, 1, 0)),
        Take.Of("ERROR_SFX", 0.5, 0.36f, 0.2, (band, _) =>
        {
            Muted(band, 0, D - 9);
            Muted(band, 0.12, D - 10);
        }),
        Take.Of("BUTTON_DENIED_SOUND", 0.35, 0.3f, 0.15, (band, _) => Muted(band, 0, D - 12)),
        Take.Of("NOTIFICATION_SFX", 1.4, 0.3f, 0.9, (band, _) =>
        {
            band.Bell(0, D + 19, 0.6f, -0.3f);
            band.Bell(0.14, D + 24, 0.7f, 0.3f);
        }),
        Take.Of("TRADING_MISSION_COMPLETED_SFX", 1.8, 0.38f, 1, (band, _) =>
        {
            Climb(band, 0, 0.09, D + 7, D + 12, D + 16, D + 19);
            Coin(band, 0.42, 0.5f, 0.2f);
        }),
        Take.Of("BANK_LIMIT_UPGRADE", 2, 0.4f, 1.1, (band, _) =>
        {
            band.Pad(0, 0.7, D, 0.5f, 0.1, 0.3);
            band.Pad(0, 0.7, D + 7, 0.4f, 0.1, 0.3);
            Climb(band, 0.05, 0.13, D + 12, D + 14, D + 19);
            Coin(band, 0.5, 0.6f, -0.2f);
            Coin(band, 0.57, 0.6f, 0.2f);
        }),
        Take.Of("ACHIEVEMENT_SFX", 3, 0.45f, 1.6, (band, _) =>
        {
            foreach (var note in (int[])[D, D + 4, D + 7, D + 11])
                band.Pad(0.25, 1.2, note, 0.45f, 0.15, 0.6);

            Climb(band, 0, 0.085, D + 12, D + 16, D + 19, D + 23, D + 26);
            band.Bell(0.5, D + 31, 0.5f, 0.3f, 1.4);
            band.Drum(0.25, 0.5f, 70);
        }),
    ];

    /// <summary>A fingertip on wood.</summary>
    private static void Knock(Band band, double at, float volume, double hertz)
    {
        band.Drum(at, volume * 0.8f, hertz, 0.014);
        band.Noise(at, 0.018, volume * 0.5f, 3800, 1800);
    }

    private static void Coin(Band band, double at, float volume, float pan)
    {
        band.Bell(at, 88.2, volume * 0.5f, pan, 0.35);
        band.Bell(at + 0.055, 95.1, volume * 0.6f, pan, 0.5);
    }

    private static void Muted(Band band, double at, int note)
    {
        band.Pluck(at, note, 0.8f);
        band.Pluck(at, note - 12, 0.7f);
        band.Drum(at, 0.5f, Pitch.Hertz(note - 12), 0.04);
    }

    private static void Climb(Band band, double at, double step, params ReadOnlySpan<int> notes)
    {
        for (var i = 0; i < notes.Length; i++)
        {
            band.Pluck(at + i * step, notes[i], 0.6f, i % 2 * 0.4f - 0.2f);
            band.Bell(at + i * step, notes[i] + 12, 0.35f, 0.2f - i % 2 * 0.4f, 0.7);
        }
    }
}
