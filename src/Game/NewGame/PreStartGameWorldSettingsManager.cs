using Game.Progress.Leaders;
using Game.World.Countries;
using Game.World.Players;

namespace Game.NewGame;

/// <inheritdoc cref="IPreStartGameWorldSettingsManager"/>
public sealed class PreStartGameWorldSettingsManager : IPreStartGameWorldSettingsManager
{
    private PreStartGameWorldSettingsData? _choices;

    private PreStartGameWorldSettingsData Choices =>
        _choices ?? throw new InvalidOperationException("No new game is being prepared. Call GenerateNewGameWorldPreStartSettingsData first.");

    public void GenerateNewGameWorldPreStartSettingsData() => _choices = new PreStartGameWorldSettingsData();

    public void SetSelectedPlayerCountry(ICountryInfo? country) => Choices.MainPlayerCountry = country;

    public void SetSelectedPlayerLeader(ILeaderInfo? leader) => Choices.MainPlayerLeader = leader;

    public void SetSelectedPlayerColor(IColorData? color) => Choices.MainPlayerColor = color;

    public void SetSelectedWorldDifficulty(IGameplayDifficultySettingsData? difficulty) => Choices.WorldDifficulty = difficulty;

    public PreStartGameWorldSettingsData? GetCurrentPreStartGameWorldSettingsData() => _choices;

    public WorldSettingsPresetData GenerateWorldSettingsPresetData()
    {
        var player = new WorldPlayerSettingsPresetData(
            Chosen(Choices.MainPlayerCountry).Key, Chosen(Choices.MainPlayerColor).Hex, Chosen(Choices.MainPlayerLeader).Key);
        return new WorldSettingsPresetData(player, Chosen(Choices.WorldDifficulty).Key);
    }

    public void ResetSelectedSettings() => _choices = null;

    private static T Chosen<T>(T? choice) where T : class =>
        choice ?? throw new InvalidOperationException($"The new game has no {typeof(T).Name}. Let the player choose one first.");
}
