using Foundation.Numbers;
using Foundation.Values;
using Game.Configuration;

namespace Game.Progress.Leaders;

/// <summary>What leaders are made of: bonuses, and names and faces for generated ones.</summary>
public sealed class LeaderBonuses
{
    public List<ModificatorsInfo> Bonuses { get; set; } = [];
    public List<string> Names { get; set; } = [];
    public List<string> Nicknames { get; set; } = [];
    public List<string> Slogans { get; set; } = [];
    public List<Picture> Portraits { get; set; } = [];
}

/// <summary>Modifiers with a name: a bonus card of a leader, a skill.</summary>
public interface IModificatorsInfo
{
    string Key { get; }
    string Name { get; }
    IReadOnlyList<TagsFloatModificator> Modificators { get; }
    string Description { get; }
}

/// <inheritdoc cref="IModificatorsInfo"/>
public class ModificatorsInfo : IModificatorsInfo
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public List<TagsFloatModificator> Modificators { get; set; } = [];
    public string Description { get; set; } = "";

    IReadOnlyList<TagsFloatModificator> IModificatorsInfo.Modificators => Modificators;
}

/// <summary>Knows what leaders are made of.</summary>
public sealed class LeaderBonusesAssets : BaseShippedAssets<LeaderBonuses>
{
    public LeaderBonuses All => Data;

    protected override string FileName => "LeaderBonuses.json";
}
