using Game.Configuration;
using Game.Economy.Upgrades;
using Game.Military.Armies;
using Game.World.Records;

namespace Game.Economy.Trading;

/// <inheritdoc cref="ITradingsDataManager"/>
public sealed class TradingsDataManager : BaseRemoteDataManager<TradingsSettingsData>, ITradingsDataManager
{
    public override string GetSaveFileName() => "TradingSettings.json";

    public PlayerArmyUnitData GenerateDefaultPlayerFleetsData() => new() { Key = CurrentSettingsData.MissionSettings!.CountShipsUpgrade.Key };

    public IArmyUnitInfo GetFleetInfo()
    {
        var fleets = CurrentSettingsData.MissionSettings!.CountShipsUpgrade;
        return new ArmyUnitInfo { Key = fleets.Key, Name = fleets.Name, Description = fleets.Description, Icon = fleets.Icon };
    }

    public ITradingMissionSettingsData GetCurrentTradingMissionSettingsData() => CurrentSettingsData.MissionSettings!;

    public float GetRefreshMissionsInterval() => CurrentSettingsData.MissionSettings!.MissionsRefreshInterval;

    public float GetPerfectMissionChance(string difficultyKey) => For(difficultyKey).PerfectMissionChance;

    public float GetDifficultyMultiplier(string difficultyKey) => For(difficultyKey).DifficultyModifier;

    public int GetRequiredAndRewardResourcesDifferencePrice(string difficultyKey) => For(difficultyKey).RequiredAndRewardResourcesDifferencePrice;

    public int GetRewardMaxDifferentResourcesTypes(string difficultyKey) => For(difficultyKey).RewardMaxDifferentResourcesTypes;

    public int GetRequiredMaxDifferentResourcesTypes(string difficultyKey) => For(difficultyKey).RequiredMaxDifferentResourcesTypes;

    public float GetMinRequiredResourceAmountInPercent(string difficultyKey) => For(difficultyKey).MinRequiredResourceAmountInPercent;

    public float GetMaxRequiredResourceAmountInPercent(string difficultyKey) => For(difficultyKey).MaxRequiredResourceAmountInPercent;

    public float GetResourcePriceToMoneyMultiplier(string difficultyKey) => For(difficultyKey).ResourcePriceToMoneyMultiplier;

    public override void CheckAndUpdatedSettingsData() => Pictures.SetIcons(CurrentSettingsData.MissionSettings!.GetAllUpgrades());

    // A save may know a difficulty that the game has lost.
    private TradingMissionGeneratingSettingsData For(string difficultyKey) =>
        CurrentSettingsData.GeneratingSettings.Find(settings => settings.DifficultyKey == difficultyKey) ?? CurrentSettingsData.GeneratingSettings[0];
}
