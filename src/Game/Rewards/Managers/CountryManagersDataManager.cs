/*
 * Defines the catalogue of country managers, delivers it to the game and checks its content. The
 * data manager hands out the managers of its current settings and gives their upgrade data icons.
 * A manager's prices and bonus are worked out from his list of levels, whose position matters:
 * index 0 is level 1. The content check guards what these calculations rely on, such as unbroken
 * levels and a modifier in the first effect of each.
 */
using Foundation.Numbers;
using Game.Configuration;
using Game.Configuration.Checks;
using Game.Economy.Upgrades;
using Game.Texts;
using Game.World.Effects;
using Newtonsoft.Json;

namespace Game.Rewards.Managers;

/// <summary>The catalogue of country managers.</summary>
public sealed class CountryManagersConfig : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<CountryManagerConfig> Managers { get; set; } = [];

    /// <summary>
    /// An empty catalogue is refused, and so is one with a negative purchase price. A price of 0
    /// passes here, while the content check demands more than 0.
    /// </summary>
    [JsonIgnore]
    public bool IsValidate =>
        Managers is { Count: > 0 } && Managers.TrueForAll(manager => manager.PurchasePrice >= 0 && manager.UpgradeData.HasSoundPrices());
}

/// <summary>A person who helps the countries he is sent to.</summary>
public sealed class CountryManagerConfig
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public Rarity Rarity { get; set; }

    /// <summary>The first level is 1; levels are paid in books.</summary>
    public UpgradeData UpgradeData { get; set; } = new();

    public float PurchasePrice { get; set; }

    /// <summary>
    /// Levels start at 1, so their count is also the highest level. The same shift lets
    /// GetCurrentLevelPrice use the current level as an index: at level 1 it reads index 1, which
    /// is level 2, and at the last level it finds nothing and gives -1.
    /// </summary>
    [JsonIgnore]
    public int MaxUpgradeLevel => UpgradeData.UpgradesLevels.Count;

    /// <summary>What the next level costs, or -1 when there is none.</summary>
    public float GetCurrentLevelPrice(int currentLevel) => UpgradeData.UpgradesLevels.ElementAtOrDefault(currentLevel)?.Price ?? -1;

    /// <summary>What all levels up to this one bring together; none without any.</summary>
    public CountryManagerBonus? GetBonus(int level) =>
        UpgradeData.UpgradesLevels.Take(level).Select(BonusOf).OfType<TagsFloatModificator>().ToList() is { Count: > 0 } bonuses
            ? new CountryManagerBonus(bonuses[0].TagsSet, bonuses.Sum(bonus => (double)bonus.Value))
            : null;

    /// <summary>
    /// Only the first modifier of the first effect counts; a level without one gives null, which
    /// GetBonus leaves out. With values 0.05, 0.05 and 0.02, GetBonus(3) gives a share of 0.12,
    /// under the tags of the first of them.
    /// </summary>
    private static TagsFloatModificator? BonusOf(IUpgradeLeveData level) =>
        (level.Effects.FirstOrDefault() as ModificatorsEffectData)?.Modificators.FirstOrDefault();
}

/// <summary>The numbers that a manager improves, and by how much: 0.12 is 12 %.</summary>
public sealed record CountryManagerBonus(IReadOnlySet<string> Tags, double Share);

/// <summary>How rare a country manager is.</summary>
public enum Rarity
{
    /// <summary>
    /// The numbers carry meaning: chests clamp, compare and draw rarities as integers, so they must
    /// stay in rising order without gaps. As a chest's guaranteed rarity, 0 means that nothing is
    /// guaranteed.
    /// </summary>
    None = 0,
    Common = 1,
    Rare = 2,
    Epic = 3,
    Legendary = 4,
    Special = 5,
}

/// <summary>The catalogue of country managers.</summary>
public interface ICountryManagersDataManager : IRemoteDataManager
{
    IReadOnlyList<CountryManagerConfig> GetAllManagersSettings();
}

/// <inheritdoc cref="ICountryManagersDataManager"/>
public sealed class CountryManagersDataManager : BaseRemoteDataManager<CountryManagersConfig>, ICountryManagersDataManager
{
    public override string GetSaveFileName() => "CountryManagersConfig.json";

    /// <summary>
    /// Hands out the list of the current settings itself, not a copy, so callers share its
    /// managers.
    /// </summary>
    public IReadOnlyList<CountryManagerConfig> GetAllManagersSettings() => CurrentSettingsData.Managers;

    public override void CheckAndUpdatedSettingsData()
    {
        // The picture is looked up by the manager's own key, so that key must have a picture;
        // RequirePicture in the content check asks for it.
        foreach (var manager in CurrentSettingsData.Managers)
            manager.UpgradeData.Icon = Pictures.Get(manager.Key, "manager");
    }
}

/// <summary>
/// Checks the catalogue file before its keys, levels and texts are relied on in the game.
/// </summary>
public sealed class CountryManagersCheck : ContentCheck
{
    protected override string FileName => "JSON/CountryManagersConfig.json";

    protected override void Check()
    {
        var managers = Content.Read<CountryManagersConfig>(FileName).Managers;
        RequireUnique(managers.Select(manager => manager.Key));

        // An empty catalogue is reported here, once for each rarity, since the loop over the
        // managers below would then check nothing.
        foreach (var rarity in Enum.GetValues<Rarity>().Where(rarity => rarity != Rarity.None))
        {
            Require(managers.Exists(manager => manager.Rarity == rarity), rarity.ToString(), "needs a manager");
            RequireText(rarity.ToString(), rarity.ToString());
        }

        foreach (var manager in managers)
        {
            var levels = manager.UpgradeData.UpgradesLevels;
            Require(manager.PurchasePrice > 0, manager.Key, "needs a price");
            // Reading the first manager can't fail here, because the loop only runs when there is
            // one.
            Require(levels.Count == managers[0].UpgradeData.UpgradesLevels.Count, manager.Key, "needs as many levels as all others");
            RequireLevels(manager.Key, [.. levels.Select(level => (level.Level, level.Price))], firstLevel: 1);
            RequireText(manager.Key, $"{LocCategory.COUNTRY_MANAGERS}/{manager.Key}_name");
            RequireText(manager.Key, $"{LocCategory.COUNTRY_MANAGERS}/{manager.Key}_description");
            RequirePicture(manager.Key);

            foreach (var level in levels)
            {
                // BonusOf looks at no other effect, so a modifier further down the list would add
                // nothing to the manager's bonus.
                Require(
                    level.Effects.FirstOrDefault() is ModificatorsEffectData { Modificators.Count: > 0 },
                    level.Key,
                    "needs an effect with a modifier first: its text tells the number");
                RequireText(manager.Key, $"{LocCategory.SKILLS}/{manager.Key}_level_{level.Level}_description");
            }
        }
    }
}
