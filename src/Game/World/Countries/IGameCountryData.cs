using Foundation.Values;
using Game.Economy.Productions;
using Game.Economy.Resources;
using Game.Economy.Science;
using Game.Influence;
using Game.Military.Armies;
using Game.Progress.SkillTree;
using Game.World.Buildings;

namespace Game.World.Countries;

/// <summary>A country as everyone sees it while a world is played.</summary>
public interface IGameCountryData
{
    string Key { get; }
    string Name { get; }
    string Description { get; }
    int Population { get; }
    Picture? Flag { get; }
    Picture? CountryWorldMapImage { get; }
    GameCountryArmiesData Armies { get; }
    IReadOnlyList<IGameBuildingData> Buildings { get; }
    IReadOnlyList<IGameStrategicResourceData> StrategicResources { get; }
    IGameCountrySpheresOfInfluenceData? SpheresOfInfluence { get; }

    /// <summary>The record that is saved.</summary>
    SkillTreeSaveData SkillTree { get; }

    string? CurrentOwnerKey { get; }

    /// <summary>The player whose home this is.</summary>
    string? BaseOwnerKey { get; }

    IGameProductionsData? Productions { get; }
    IGameScienceData? Science { get; }
    IGameMilitaryData? Military { get; }

    IGameStrategicResourceData? GetStrategicResource(string key);

    void AddStrategicResource(GameStrategicResourceData resource);

    float GetCurrentCountryBaseArmiesPower();

    float GetMaxCountryBaseArmiesPower();

    /// <returns>0 when the country can have no armies.</returns>
    float GetCurrentNormalizedCountryArmiesPower();

    bool IsColony { get; }
}
