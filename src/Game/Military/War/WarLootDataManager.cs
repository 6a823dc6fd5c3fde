using Game.Configuration;

namespace Game.Military.War;

/// <inheritdoc cref="IWarLootDataService"/>
public sealed class WarLootDataManager : BaseRemoteDataManager<WarLootData>, IWarLootDataService
{
    public override string GetSaveFileName() => "WarLootSettings.json";

    public WarLootData GetWarLootData() => CurrentSettingsData;

    public override void CheckAndUpdatedSettingsData() { }

    protected override WarLootData GenerateDefaultSettings() => new();
}
