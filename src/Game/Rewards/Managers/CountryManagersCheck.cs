/*
 * Validates the manager catalogue in JSON together with the texts and pictures that its keys point
 * to. It reads the file into the config type, then checks the keys as a whole, then each rarity,
 * then each manager with its levels.
 */
using Game.Configuration.Checks;
using Game.Texts;
using Game.World.Effects;

namespace Game.Rewards.Managers;

/// <summary>Checks the country managers.</summary>
public sealed class CountryManagersCheck : ContentCheck
{
    protected override string FileName => "JSON/CountryManagersConfig.json";

    protected override void Check()
    {
        var managers = Content.Read<CountryManagersConfig>(FileName).Managers;
        RequireUnique(managers.Select(manager => manager.Key));

        // None is left out, as no manager has to carry it. The others need a manager because a
        // draw for a rarity without one falls back to the whole catalogue.
        foreach (var rarity in Enum.GetValues<Rarity>().Where(rarity => rarity != Rarity.None))
        {
            Require(managers.Exists(manager => manager.Rarity == rarity), rarity.ToString(), "needs a manager");
            RequireText(rarity.ToString(), rarity.ToString());
        }

        foreach (var manager in managers)
        {
            var levels = manager.UpgradeData.UpgradesLevels;
            Require(manager.PurchasePrice > 0, manager.Key, "needs a price");
            // The first manager sets the measure, so if it is the odd one out, the others are
            // reported instead.
            Require(levels.Count == managers[0].UpgradeData.UpgradesLevels.Count, manager.Key, "needs as many levels as all others");
            RequireLevels(manager.Key, [.. levels.Select(level => (level.Level, level.Price))], firstLevel: 1);
            RequireText(manager.Key, $"{LocCategory.COUNTRY_MANAGERS}/{manager.Key}_name");
            RequirePicture(manager.Key);

            foreach (var level in levels)
            {
                Require(level.Effects.FirstOrDefault() is ModificatorsEffectData { Modificators.Count: > 0 }, level.Key, "needs an effect with a modifier first: its text tells the number");
                RequireText(manager.Key, $"{LocCategory.SKILLS}/{manager.Key}_level_{level.Level}_description");
            }
        }
    }
}
