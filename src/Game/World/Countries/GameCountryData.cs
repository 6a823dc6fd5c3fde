using Foundation.Values;
using Game.Economy.Productions;
using Game.Economy.Resources;
using Game.Economy.Science;
using Game.Influence;
using Game.Military.Armies;
using Game.Progress.SkillTree;
using Game.World.Buildings;
using Game.World.Records;

namespace Game.World.Countries;

/// <summary>A country for reading, while a world is played.</summary>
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

/// <inheritdoc cref="IGameCountryData"/>
public sealed class GameCountryData : IGameCountryData
{
    private Action<GameCountryData, PlayerCountryData>? _renew;
    private PlayerCountryData? _record;

    public GameCountryData() { }

    /// <summary>A copy of the country as it is now, for reports that are shown after it has changed.</summary>
    public GameCountryData(IGameCountryData source)
    {
        Key = source.Key;
        Name = source.Name;
        Description = source.Description;
        Flag = source.Flag;
        CountryWorldMapImage = source.CountryWorldMapImage;
        Population = source.Population;
        Armies = new GameCountryArmiesData(source.Armies);
        Buildings = [.. source.Buildings.Select(building => new GameBuildingData(building))];
        StrategicResources = [.. source.StrategicResources.Select(resource => new GameStrategicResourceData(resource))];
        SpheresOfInfluence = source.SpheresOfInfluence is { } spheres ? new GameCountrySpheresOfInfluenceData(spheres) : null;
        SkillTree = source.SkillTree;
        CurrentOwnerKey = source.CurrentOwnerKey;
        BaseOwnerKey = source.BaseOwnerKey;
        Productions = source.Productions;
        Science = source.Science;
        Military = source.Military;
    }

    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public Picture? Flag { get; set; }
    public Picture? CountryWorldMapImage { get; set; }
    public int Population { get; set; }
    public GameCountryArmiesData Armies { get; set; } = new();

    /// <summary>Always empty: the buildings manager knows what stands in a country.</summary>
    public List<GameBuildingData> Buildings { get; set; } = [];

    public List<GameStrategicResourceData> StrategicResources { get; set; } = [];
    public GameCountrySpheresOfInfluenceData? SpheresOfInfluence { get { Renew(); return field; } set; }
    public SkillTreeSaveData SkillTree { get; set; } = new();
    public string? CurrentOwnerKey { get; set; }
    public string? BaseOwnerKey { get; set; }
    public IGameProductionsData? Productions { get; set; }
    public IGameScienceData? Science { get { Renew(); return field; } set; }
    public IGameMilitaryData? Military { get { Renew(); return field; } set; }

    public bool IsColony => CurrentOwnerKey != BaseOwnerKey;

    IReadOnlyList<IGameBuildingData> IGameCountryData.Buildings => [.. Buildings];
    IReadOnlyList<IGameStrategicResourceData> IGameCountryData.StrategicResources => [.. StrategicResources];
    IGameCountrySpheresOfInfluenceData? IGameCountryData.SpheresOfInfluence => SpheresOfInfluence;

    /// <summary>
    /// Science, military and faiths are out of date. They are built again when they are read: most callers only need the armies.
    /// </summary>
    public void RenewWhenRead(Action<GameCountryData, PlayerCountryData> renew, PlayerCountryData record) =>
        (_renew, _record) = (renew, record);

    public IGameStrategicResourceData? GetStrategicResource(string key)
    {
        foreach (var resource in StrategicResources)
            if (resource.Key == key)
                return resource;

        return null;
    }

    public void AddStrategicResource(GameStrategicResourceData resource) => StrategicResources.Add(resource);

    public float GetCurrentCountryBaseArmiesPower()
    {
        var power = 0f;
        foreach (var army in Armies.BaseArmies)
            power += army.GetCurrentTotalPower();

        return power;
    }

    public float GetMaxCountryBaseArmiesPower()
    {
        var power = 0f;
        foreach (var army in Armies.BaseArmies)
            power += army.GetMaxPower();

        return power;
    }

    public float GetCurrentNormalizedCountryArmiesPower() =>
        GetMaxCountryBaseArmiesPower() is > 0 and var strongest ? GetCurrentCountryBaseArmiesPower() / strongest : 0;

    private void Renew()
    {
        if (_renew is not { } renew)
            return;

        _renew = null;
        renew(this, _record!);
    }
}
