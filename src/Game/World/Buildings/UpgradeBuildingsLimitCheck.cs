using Game.Configuration.Checks;
using Game.Configuration.Keys;

namespace Game.World.Buildings;

/// <summary>Checks how far industries may be raised.</summary>
public sealed class UpgradeBuildingsLimitCheck : ContentCheck
{
    protected override string FileName => "JSON/UpgradeBuildingsLimit.json";

    protected override void Check()
    {
        foreach (var country in Content.Read<UpgradeBuildingsLimitData>(FileName).BuildingsLimitDatas)
        {
            RequireCountry(country.CountryKey, country.CountryKey);
            foreach (var limit in country.Limits)
                RequireKnown(country.CountryKey, limit.BuildingKey, BuildingKeys.Industries, "ProductionsBuildings.json");
        }
    }
}
