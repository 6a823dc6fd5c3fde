/*
 * Turns the menu choices into a new world, starts watching its save and reports the chosen country
 * and difficulty. The settings are taken before the choices are reset. If generation throws, the
 * choices stay and nothing is reported.
 */
using Foundation.Services;
using Foundation.Time;
using Game.Analytics;
using Game.Saving;
using Game.World;

namespace Game.NewGame;

/// <summary>Makes the world that the player has chosen in the menu.</summary>
public sealed partial class ChosenWorld
{
    [Service] private IPreStartGameWorldSettingsManager _choices;
    [Service] private IWorldDataManager _worldData;
    [Service] private IAutoSaveService _saves;
    [Service] private AnalyticsManager _analytics;

    public async Task Make()
    {
        var settings = _choices.GenerateWorldSettingsPresetData();
        var saving = await _worldData.GenerateNewWorldData(settings);
        // Not awaited: Make goes on while the watching runs.
        _saves.Watch(saving).Forget();
        _choices.ResetSelectedSettings();
        _analytics.CustomEvent("CountrySelect", ("country", settings.MainPlayerSettingsPresetData.PlayerCountryKey));
        _analytics.CustomEvent("DifficultySelect", ("difficulty", settings.GameplayWorldDifficultyKey));
    }
}
