using Foundation.Values;

namespace Game.Progress.Leaders;

/// <summary>What leaders are made of: bonuses, and names and faces for those whom nobody has described.</summary>
public sealed class LeaderBonuses
{
    public List<ModificatorsInfo> Bonuses { get; set; } = [];
    public List<string> Names { get; set; } = [];
    public List<string> Nicknames { get; set; } = [];
    public List<string> Slogans { get; set; } = [];
    public List<Picture> Portraits { get; set; } = [];
}
