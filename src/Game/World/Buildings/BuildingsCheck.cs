/*
 * Checks Buildings.json for unique keys, names, descriptions, pictures and levels, building by
 * building, and then makes sure that the effects which open banks and trade occur somewhere in the
 * catalogue.
 */
using Game.Configuration.Checks;
using Game.Configuration.Keys;

namespace Game.World.Buildings;

/// <summary>Checks the catalogue of buildings.</summary>
public sealed class BuildingsCheck : ContentCheck
{
    protected override string FileName => "JSON/Buildings.json";

    protected override void Check()
    {
        var buildings = Content.Read<BuildingsSettingsData>(FileName).Buildings;
        RequireUnique(buildings.Select(building => building.Key));

        foreach (var building in buildings)
        {
            Require(building.Name.Length > 0 && building.Description.Length > 0, building.Key, "needs a name and a description");

            // Level 0 is the building before any upgrade: only those that do something at once need one.
            var levels = building.UpgradeLevels.ConvertAll(level => (level.Level, level.UpgradePrice));
            // Only the first listed level decides: a list that opens with level 0 is checked with
            // 0, while one that opens with level 1, or is empty, is checked with 1.
            RequireLevels(building.Key, levels, levels is [{ Level: 0 }, ..] ? 0 : 1);
            RequirePicture(building.Key);
        }

        foreach (var key in new[] { EffectKeys.OpenBank, EffectKeys.OpenTrade })
            Require(buildings.Exists(building => building.UpgradeLevels.Exists(level => level.Effects.Exists(effect => effect.Key == key))), key, "has to come with a building, or nobody can use what it opens");
    }
}
