using Foundation.Values;
using Newtonsoft.Json;

namespace Game.Progress.Leaders;

/// <inheritdoc cref="ILeaderInfo"/>
public sealed class LeaderInfo : ILeaderInfo
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public string Nickname { get; set; } = "";
    public string Slogan { get; set; } = "";
    public List<string> Skills { get; set; } = [];
    public string Description { get; set; } = "";
    public string Characteristic { get; set; } = "";

    [JsonIgnore]
    public Picture? FullImage { get; set; }

    [JsonIgnore]
    public Picture? EmblemImage { get; set; }

    [JsonIgnore]
    public IReadOnlyList<IModificatorsInfo> Modificators { get; set; } = [];
}
