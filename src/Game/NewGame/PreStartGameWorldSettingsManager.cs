/*
 * Collects the choices for a new game one by one and turns them into a preset that holds only keys
 * and a colour's hex. GenerateNewGameWorldPreStartSettingsData must come first, since the setters
 * and the making of the preset throw while there are no choices. The choices depend on each other
 * in one direction: another country drops the leader, and another leader drops the bonuses. So the
 * country is set before the leader, and the leader before the bonuses. ResetSelectedSettings ends
 * the preparation.
 */
using Game.Progress.Leaders;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.NewGame;

/// <summary>What the player has chosen so far for a new game.</summary>
public sealed class PreStartGameWorldSettingsData
{
    public ICountryInfo? MainPlayerCountry { get; set; }
    public ILeaderInfo? MainPlayerLeader { get; set; }

    /// <summary>Null: the leader brings his own.</summary>
    public IReadOnlyList<IModificatorsInfo>? LeaderBonuses { get; set; }

    public IColorData? MainPlayerColor { get; set; }
    public IGameplayDifficultySettingsData? WorldDifficulty { get; set; }
}

/// <summary>Keeps the player's choices in the menu until the world is made.</summary>
public interface IPreStartGameWorldSettingsManager
{
    /// <summary>Clears the last choice.</summary>
    void GenerateNewGameWorldPreStartSettingsData();

    /// <summary>Another country needs another leader.</summary>
    void SetSelectedPlayerCountry(ICountryInfo? country);

    /// <summary>Another leader brings other bonuses.</summary>
    void SetSelectedPlayerLeader(ILeaderInfo? leader);

    /// <summary>
    /// Call this after the leader is set, because a change of leader discards the bonuses.
    /// </summary>
    void SetSelectedLeaderBonuses(IReadOnlyList<IModificatorsInfo> bonuses);

    void SetSelectedPlayerColor(IColorData? color);

    void SetSelectedWorldDifficulty(IGameplayDifficultySettingsData? difficulty);

    /// <returns>None while no game is being prepared.</returns>
    PreStartGameWorldSettingsData? GetCurrentPreStartGameWorldSettingsData();

    /// <exception cref="InvalidOperationException">Something is not chosen yet.</exception>
    WorldSettingsPresetData GenerateWorldSettingsPresetData();

    void ResetSelectedSettings();
}

/// <inheritdoc cref="IPreStartGameWorldSettingsManager"/>
public sealed class PreStartGameWorldSettingsManager : IPreStartGameWorldSettingsManager
{
    /// <summary>
    /// Null means that no game is being prepared, which differs from a fresh object in which
    /// nothing is chosen yet.
    /// </summary>
    private PreStartGameWorldSettingsData? _choices;

    /// <summary>
    /// The way in for code that needs a game in preparation; it throws instead of quietly starting
    /// one.
    /// </summary>
    private PreStartGameWorldSettingsData Choices =>
        _choices
            ?? throw new InvalidOperationException("No new game is being prepared. Call GenerateNewGameWorldPreStartSettingsData first.");

    public void GenerateNewGameWorldPreStartSettingsData() => _choices = new PreStartGameWorldSettingsData();

    public void SetSelectedPlayerCountry(ICountryInfo? country)
    {
        // Compared by key before the new country is stored, so choosing the same country again
        // keeps the leader. The first choice counts as a change too, as null differs from any key.
        if (Choices.MainPlayerCountry?.Key != country?.Key)
            SetSelectedPlayerLeader(null);

        Choices.MainPlayerCountry = country;
    }

    public void SetSelectedPlayerLeader(ILeaderInfo? leader)
    {
        // Going through this setter with null, as a change of country does, also clears the
        // bonuses of the leader who leaves.
        if (Choices.MainPlayerLeader?.Key != leader?.Key)
            Choices.LeaderBonuses = null;

        Choices.MainPlayerLeader = leader;
    }

    public void SetSelectedLeaderBonuses(IReadOnlyList<IModificatorsInfo> bonuses) => Choices.LeaderBonuses = bonuses;

    public void SetSelectedPlayerColor(IColorData? color) => Choices.MainPlayerColor = color;

    public void SetSelectedWorldDifficulty(IGameplayDifficultySettingsData? difficulty) => Choices.WorldDifficulty = difficulty;

    /// <summary>
    /// Returns the live object, so later choices show in it. Unlike the setters, it gives null
    /// instead of throwing when nothing is being prepared.
    /// </summary>
    public PreStartGameWorldSettingsData? GetCurrentPreStartGameWorldSettingsData() => _choices;

    /// <summary>
    /// Checks country, colour, leader and difficulty in that order, and the first one missing stops
    /// it. The choices stay as they are, so it can be called again.
    /// </summary>
    public WorldSettingsPresetData GenerateWorldSettingsPresetData()
    {
        var player = new WorldPlayerSettingsPresetData(
            Chosen(Choices.MainPlayerCountry).Key, Chosen(Choices.MainPlayerColor).Hex, Chosen(Choices.MainPlayerLeader).Key)
        {
            LeaderBonuses = Choices.LeaderBonuses?.Select(bonus => bonus.Key).ToList(),
        };
        return new WorldSettingsPresetData(player, Chosen(Choices.WorldDifficulty).Key);
    }

    public void ResetSelectedSettings() => _choices = null;

    /// <summary>
    /// Names the missing type in the message, for example ICountryInfo when no country is chosen.
    /// </summary>
    private static T Chosen<T>(T? choice) where T : class =>
        choice ?? throw new InvalidOperationException($"The new game has no {typeof(T).Name}. Let the player choose one first.");
}

/// <summary>What the player chose for a new game.</summary>
public sealed record WorldSettingsPresetData(WorldPlayerSettingsPresetData MainPlayerSettingsPresetData, string GameplayWorldDifficultyKey);

/// <summary>The player's choice for the next world.</summary>
public sealed record WorldPlayerSettingsPresetData(string PlayerCountryKey, string PlayerColorHex, string PlayerLeaderKey)
{
    /// <inheritdoc cref="PlayerLeaderData.Bonuses"/>
    public List<string>? LeaderBonuses { get; init; }
}
