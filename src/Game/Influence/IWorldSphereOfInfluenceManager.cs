using Foundation.Values;
using Game.Economy.Upgrades;
using Game.World.Records;

namespace Game.Influence;

/// <summary>
/// Spreads one kind of influence over the world. No other service changes it. A sphere is what one player has in one country: followers,
/// temples, and the two levels that he has bought for it.
/// </summary>
public interface IWorldSphereOfInfluenceManager
{
    /// <summary>Everything has been counted anew, in all countries.</summary>
    event Action<IWorldSphereOfInfluenceManager>? OnUpdatedWorldSpheresOfInfluences;

    /// <summary>Followers, temples or spheres of a country have changed. The list is in use elsewhere: read it at once.</summary>
    event Action<IWorldSphereOfInfluenceManager, PlayerCountryData, IReadOnlyList<PlayerCountrySphereOfInfluenceData>>?
        OnUpdatedCountrySpheresOfInfluences;

    /// <summary>Tells how many followers there were before, and how many there are now.</summary>
    event Action<IWorldSphereOfInfluenceManager, PlayerCountryData, PlayerCountrySphereOfInfluenceData, int, int>?
        OnUpdatedSphereOfInfluenceFollowersInCountry;

    event Action<
        IWorldSphereOfInfluenceManager, PlayerCountryData, PlayerCountrySphereOfInfluenceData, PlayerSphereOfInfluenceBuildingData>?
        OnBuildedSphereOfInfluenceBuildingInCountry;

    /// <summary>The new temples of a level stand already.</summary>
    event Func<IWorldSphereOfInfluenceManager, PlayerCountryData, PlayerCountrySphereOfInfluenceData, PlayerUpgradeData, Task>?
        OnUpgradedSphereOfInfluenceInCountry;

    /// <summary>The key of the kind.</summary>
    string Key { get; }

    /// <summary>A factor on the speed at which followers spread. 1 at the start of each session.</summary>
    float SpreadSpeedMultiplier { get; }

    void Init();

    void SetSpreadSpeedMultiplier(float value);

    /// <summary>A service for this kind of influence, such as the one that splits provinces. Null when there is none.</summary>
    T? GetHandler<T>() where T : class;

    SphereOfInfluenceType GetSpheresOfInfluenceType();

    /// <summary>Lets the followers win over more people.</summary>
    /// <param name="seconds">Game time since the last call.</param>
    Task UpdateWorldInfluencesAsync(float seconds);

    /// <summary>Nothing happens where the player has a sphere already.</summary>
    void AddSphereOfInfluenceToCountry(string countryKey, string playerKey);

    void RemoveSphereOfInfluenceFromCountry(PlayerCountryData country, string playerKey);

    /// <summary>Never more than there are people.</summary>
    void SetCountrySphereOfInfluenceFollowers(PlayerCountryData country, PlayerCountrySphereOfInfluenceData sphere, int count);

    /// <summary>Whether the player has a sphere there, and the track has a next level.</summary>
    bool IsCanUpgradeCountrySphereOfInfluence(string countryKey, string ownerKey, string upgradeKey);

    /// <summary>
    /// Raises a level as often as asked, as long as there is a next one. It charges nothing:
    /// <see cref="CountrySphereOfInfluenceUpgradeShopItemData"/> is the purchase. Each level of temples builds its temple at once.
    /// </summary>
    Task UpgradeCountrySphereOfInfluence(string countryKey, string ownerKey, string upgradeKey, int upgradeCount = 1);

    /// <summary>Gives a place to each temple that has none yet.</summary>
    /// <returns>Whether there was one.</returns>
    bool EnsureSphereOfInfluenceBuildingPositions(string countryKey, string ownerKey, Func<Vector2Simplified> findPlace);

    /// <summary>All spheres of a country, in the order in which they came. The list is the country's own.</summary>
    IReadOnlyList<PlayerCountrySphereOfInfluenceData> GetTargetCountrySpheresOfInfluence(PlayerCountryData country);

    PlayerCountrySphereOfInfluenceData? GetCountrySphereOfInfluenceByOwner(PlayerCountryData country, string ownerKey);

    PlayerCountrySphereOfInfluenceData? GetCountrySphereOfInfluenceByOwner(string countryKey, string ownerKey);

    PlayerCountrySphereOfInfluenceData? GetCountrySphereOfInfluenceByKey(string countryKey, string sphereKey);

    IUpgradeLeveData? GetCountrySphereOfInfluenceCurrentUpgradeLevelData(string countryKey, string ownerKey, string upgradeKey);

    /// <param name="ahead">1 is the next level, 2 the one after it.</param>
    /// <returns>None above the highest level, and where the player has no sphere.</returns>
    IUpgradeLeveData? GetCountrySphereOfInfluenceNextUpgradeLevelData(string countryKey, string ownerKey, string upgradeKey, int ahead = 1);

    /// <summary>A record for reading. Each call gives the same one, with the current figures.</summary>
    /// <returns>None where the player has no sphere.</returns>
    IGameCountrySphereOfInfluenceData? GetGameCountrySphereOfInfluenceData(string countryKey, string ownerKey);

    /// <summary>Wherever the player has a sphere.</summary>
    IReadOnlyList<IGameCountrySphereOfInfluenceData> GetAllPlayerSpheresOfInfluenceInWorld(string playerKey);

    /// <summary>The largest first. The next call fills the same list again: read it at once.</summary>
    IReadOnlyList<PlayerCountrySphereOfInfluenceData> GetCountrySortedByFollowers(string countryKey);

    /// <summary>The share of a country's people who follow a player, from 0 to 1.</summary>
    float GetCountrySpheresOfInfluenceFollowersNormalizedValue(string countryKey, string ownerKey);

    /// <summary>The share of a country's people without a faith of this kind, from 0 to 1.</summary>
    float GetCountrySpheresOfInfluenceFreeFollowersNormalizedValue(string countryKey);

    /// <summary>How many people of a country are without a faith of this kind.</summary>
    int GetCountrySpheresOfInfluenceFreeFollowers(string countryKey);

    /// <summary>The share of all people in the world who follow a player, from 0 to 1.</summary>
    float GetPlayerSpheresOfInfluenceFollowersInWorldNormalizedValue(PlayerData player);

    /// <summary>The power of a sphere: its temples, with all bonuses.</summary>
    float GetCurrentCountrySphereOfInfluencePower(PlayerCountryData country, PlayerCountrySphereOfInfluenceData sphere);

    /// <summary>New followers in each second, for each temple.</summary>
    int GetCountrySpreadingSpeedSphereOfInfluence(string countryKey, string ownerKey);

    /// <summary>New followers in each second, against all other spheres there.</summary>
    /// <param name="moreTemples">Count as if they stood there already.</param>
    /// <param name="morePreachers">So many levels of them, too.</param>
    int GetNewFollowersPerSecond(string countryKey, string ownerKey, int moreTemples = 0, int morePreachers = 0);

    /// <summary>
    /// How many more followers a player would win in each second. The last free people are won within a minute without any temple, so then
    /// it tells the gain against the others.
    /// </summary>
    int GetGainPerSecond(string countryKey, string ownerKey, int moreTemples = 0, int morePreachers = 0);

    /// <param name="moreTemples">Count as if they stood there already.</param>
    /// <param name="morePreachers">So many levels of them, too.</param>
    /// <returns>
    /// Seconds until a player has so many followers, if all else stays as it is. Null if that takes too long to be useful.
    /// </returns>
    float? GetSecondsUntilFollowers(string countryKey, string ownerKey, int followers, int moreTemples = 0, int morePreachers = 0);

    int GetCurrentCountBuildedSphereOfInfluenceBuildings(string countryKey, string ownerKey);

    int GetMaxCountCanBuildedSphereOfInfluenceBuildings(string countryKey, string ownerKey);

    /// <summary>In the order in which followers bring them.</summary>
    IReadOnlyList<IBenefitSphereOfInfluenceData> GetAllSphereOfInfluenceBenefits();

    bool IsCountrySphereOfInfluenceBenefitsBenefitActivated(string countryKey, string ownerKey, string benefitKey);
}

/// <summary>A service for one kind of influence. Found by <see cref="IWorldSphereOfInfluenceManager.GetHandler"/>.</summary>
public interface IWorldSphereOfInfluenceHandler
{
    void Init(IWorldSphereOfInfluenceManager manager);
}
