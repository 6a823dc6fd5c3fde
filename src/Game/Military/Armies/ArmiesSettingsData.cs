using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Military.Armies;

/// <summary>The catalogue of armies.</summary>
public sealed class ArmiesSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<ArmyInfo> Armies { get; set; } = [];

    /// <summary>How much of each colony's armies helps in a battle; 0 stands for a fifth.</summary>
    public float ColoniesArmyBattlePowerPercentage { get; set; }

    [JsonIgnore]
    public bool IsValidate => Armies is { Count: > 0 } && Armies.TrueForAll(army => army.HasSoundNumbers());
}
