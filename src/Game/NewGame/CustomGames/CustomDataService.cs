using Game.World.Countries;

namespace Game.NewGame.CustomGames;

/// <inheritdoc cref="ICustomDataService"/>
public sealed class CustomDataService : ICustomDataService
{
    private CustomData _customData = new();
    private bool _isCustomMode;

    public CustomData GetCustomData() => _customData;

    public void SetCustomData(CustomData customData)
    {
        _customData = customData;
        _customData.IsInitialized = true;
    }

    public bool IsCustomMode() => _isCustomMode;

    public ICountrySettingsData? GetMySettings() => _customData.MyPlayerSettingsData;

    public void SetCustomMode(bool isCustomMode) => _isCustomMode = isCustomMode;

    /// <summary>A rich and fast game, to try things out.</summary>
    public void SetDebugConfiguration()
    {
        _customData.StartMoney = 6000;
        _customData.BaseIncomeMul = 2.5f;
        _customData.IsExplored = true;
        _customData.ProductionIncome = 2;
        _customData.ArmyPowerMultiplier = 3;
        _customData.AiTurns = 15;
        _customData.InfluenceMultiplier = 1.5f;
        _customData.ExplorationSpeed = 2;
        _customData.ExplorationIncome = 3;
        _customData.TradeSpeed = 1.8f;
        _customData.TradeIncome = 2.5f;
        _customData.NumberOfOpponents = 5;
    }
}
