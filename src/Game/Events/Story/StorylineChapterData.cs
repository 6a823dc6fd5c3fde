using Foundation.Values;
using Game.World.Effects;
using Newtonsoft.Json;

namespace Game.Events.Story;

/// <summary>Some years of the game's calendar that have a name and bring a benefit.</summary>
public sealed class StorylineChapterData
{
    public string Key { get; set; } = "";

    [JsonIgnore]
    public Picture? Icon { get; set; }

    public BenefitWithIconData? Benefit { get; set; }
    public DateTime StartTime { get; set; }

    /// <summary>The year of this date belongs to the next chapter.</summary>
    public DateTime EndTime { get; set; }
}
