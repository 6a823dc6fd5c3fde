using Game.Configuration;

namespace Game.Diplomacy;

/// <inheritdoc cref="IDiplomacyDataService"/>
public sealed class DiplomacyDataService : BaseRemoteDataManager<DiplomacyData>, IDiplomacyDataService
{
    public override string GetSaveFileName() => "DiplomacyConfig.json";

    public int GetTradeDiplomacyPoints() => CurrentSettingsData.TradeDiplomacyPoints;

    public int GetPointsFromWar() => CurrentSettingsData.PointsFromWar;

    public int GetPointsFromLiberation() => CurrentSettingsData.PointsFromLiberation;

    public int GetPointsToVassalize() => CurrentSettingsData.PointsToVassalize;

    public int GetPointsFromFriendlyMessage() => CurrentSettingsData.PointsFromFriendlyMessage;

    public float GetReplenishCooldown() => CurrentSettingsData.ReplenishCooldown;

    public int GetMaxTradeResource() => CurrentSettingsData.MaxTradeResources;

    public IReadOnlyList<DiplomacyMessage> GetDiplomacyMessages() => CurrentSettingsData.DiplomacyMessages;

    public IReadOnlyList<string> GetPlayerFriendlyMessages() => CurrentSettingsData.PlayerFriendlyMessages;

    public IReadOnlyList<string> GetPlayerNeutralMessages() => CurrentSettingsData.PlayerNeutralMessages;

    public override void CheckAndUpdatedSettingsData() { }
}
