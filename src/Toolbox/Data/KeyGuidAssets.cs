using Foundation.Identifiers;
using Foundation.Values;

namespace Toolbox.Data;

// Name tags of the records in the data sets. Each kind has a type of its own, so that none stands where another belongs.

/// <summary>Names a trait of countries.</summary>
public sealed class CountryLabelKeyGuidAsset(string key = "") : GuidAsset(key);

/// <summary>Names a building.</summary>
public class BuildingKeyGuidAsset(string key = "") : GuidAsset(key);

/// <summary>Names a factory.</summary>
public sealed class ProductionBuildingKeyGuidAsset(string key = "") : BuildingKeyGuidAsset(key);

/// <summary>Names an army.</summary>
public sealed class ArmyKeyGuidAsset(string key = "") : GuidAsset(key);

/// <summary>Names a unit of an army.</summary>
public sealed class ArmyUnitKeyGuidAsset(string key = "") : GuidAsset(key);

/// <summary>Names a hospital.</summary>
public sealed class ArmyMedicineKeyGuidAsset(string key = "") : GuidAsset(key);

/// <summary>Names a leader.</summary>
public sealed class LeaderKeyGuidAsset(string key = "") : GuidAsset(key);

/// <summary>Names what a leader is good at.</summary>
public sealed class LeaderSkillKeyGuidAsset(string key = "") : GuidAsset(key);

/// <summary>Names a skill.</summary>
public class SkillGuidAsset(string key = "") : GuidAsset(key);

/// <summary>Names a skill of a country.</summary>
public sealed class CountrySkillGuidAsset(string key = "") : SkillGuidAsset(key);

/// <summary>Names a skill of a leader.</summary>
public sealed class LeaderSkillGuidAsset(string key = "") : SkillGuidAsset(key);

/// <summary>Names a policy.</summary>
public sealed class PoliciesKeyGuidAsset(string key = "") : GuidAsset(key);

/// <summary>Names a strategic resource.</summary>
public sealed class GameStrategicResourceKeyGuidAsset(string key = "") : GuidAsset(key);

/// <summary>Names a sphere of influence.</summary>
public sealed class SphereOfInfluenceKeyGuidAsset(string key = "") : GuidAsset(key);

/// <summary>Names a request that countries make.</summary>
public sealed class WorldCountryEventKeyGuidAsset(string key = "") : GuidAsset(key);

/// <summary>Names a difficulty.</summary>
public sealed class GameplayDifficultyGuidKeyAsset(string key = "") : GuidAsset(key);

/// <summary>Names a piece of music.</summary>
public sealed class MusicAudioSourceGuidAsset(string key = "") : GuidAsset(key);

/// <summary>Names something by a picture.</summary>
public sealed class IconGuidAsset(string key = "") : GuidAsset(key)
{
    public Picture? Icon { get; init; }
}

/// <summary>Names an element of the skill tree.</summary>
public sealed class SkillTreeElementKeyGuidAsset(string key = "") : GuidAsset(key)
{
    public Picture? Icon { get; init; }
}

/// <summary>Names a dated event.</summary>
public sealed class TimedEventGuid(string key = "") : GuidAsset(key)
{
    public Picture? Icon { get; init; }
}
