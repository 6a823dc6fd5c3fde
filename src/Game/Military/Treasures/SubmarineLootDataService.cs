using Game.Configuration;

namespace Game.Military.Treasures;

/// <inheritdoc cref="ISubmarineLootDataService"/>
public sealed class SubmarineLootDataService : BaseRemoteDataManager<SubmarineLootData>, ISubmarineLootDataService
{
    public override string GetSaveFileName() => "SubmarineLoot.json";

    public int GetMaxLootObjectsCount() => CurrentSettingsData.MaxLootObjectsCount;

    public float GetSpawnIntervalSeconds() => CurrentSettingsData.LootObjectsSpawnIntervalSeconds;

    public (int Min, int Max) GetResourcesAmountRange() => (CurrentSettingsData.MinResourcesAmount, CurrentSettingsData.MaxResourcesAmount);

    public (int Min, int Max) GetMoneyAmountRange() => (CurrentSettingsData.MinMoneyAmount, CurrentSettingsData.MaxMoneyAmount);

    public (int Min, int Max) GetMoneyModifierRange() => (CurrentSettingsData.MinMoneyModifier, CurrentSettingsData.MaxMoneyModifier);

    public override void CheckAndUpdatedSettingsData() { }

    protected override SubmarineLootData GenerateDefaultSettings() => new();
}
