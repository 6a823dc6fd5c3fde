using Game.Configuration;
using Game.Economy.Resources;

namespace Game.Military.Nuclear;

/// <inheritdoc cref="INuclearDataManager"/>
public sealed class NuclearDataManager : BaseRemoteDataManager<NuclearSettingsData>, INuclearDataManager
{
    public override string GetSaveFileName() => "NuclearSettings.json";

    public float GetPrice() => CurrentSettingsData.NuclearMoneyCost;

    public IReadOnlyList<ResourceKeyCountPair> GetRequiredResources() => CurrentSettingsData.ResourcesPrice;

    public float GetNuclearPower() => CurrentSettingsData.NuclearPower;

    public int GetCooldownSeconds() => (int)CurrentSettingsData.CooldownSeconds;

    public override void CheckAndUpdatedSettingsData() { }

    protected override NuclearSettingsData GenerateDefaultSettings() => new();
}
