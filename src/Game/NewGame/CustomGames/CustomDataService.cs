using Game.World.Countries;

namespace Game.NewGame.CustomGames;

/// <summary>Knows whether the game is a custom one, and its rules.</summary>
public interface ICustomDataService
{
    CustomData GetCustomData();

    void SetCustomData(CustomData customData);

    bool IsCustomMode();

    /// <returns>None when the player has chosen no country beforehand.</returns>
    ICountrySettingsData? GetMySettings();

    void SetCustomMode(bool isCustomMode);
}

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

    public void SetStartMoney(int money) => _customData.StartMoney = money;

    public int GetStartMoney() => _customData.StartMoney;

    public void SetBaseIncome(float multiplier) => _customData.BaseIncomeMul = multiplier;

    public float GetBaseIncome() => _customData.BaseIncomeMul;

    public void SetExplorationSpeed(float speed) => _customData.ExplorationSpeed = speed;

    public float GetExplorationSpeed() => _customData.ExplorationSpeed;

    public void SetExplorationIncome(float income) => _customData.ExplorationIncome = income;

    public float GetExplorationIncome() => _customData.ExplorationIncome;

    public void SetTradeSpeed(float speed) => _customData.TradeSpeed = speed;

    public float GetTradeSpeed() => _customData.TradeSpeed;

    public void SetTradeIncome(float income) => _customData.TradeIncome = income;

    public float GetTradeIncome() => _customData.TradeIncome;

    public void SetArmyPowerMultiplier(int multiplier) => _customData.ArmyPowerMultiplier = multiplier;

    public float GetArmyPowerMultiplier() => _customData.ArmyPowerMultiplier;

    public void SetNumberOfOpponents(int opponents) => _customData.NumberOfOpponents = opponents;

    public int GetNumberOfOpponents() => _customData.NumberOfOpponents;

    public void SetColonizedBuildingBuyPrice(float price) => _customData.ColonizedBuildingBuyPrice = price;

    public float GetColonizedBuildingBuyPrice() => _customData.ColonizedBuildingBuyPrice;

    public void SetColonizedBuildingUpgradePrice(float price) => _customData.ColonizedBuildingUpgradePrice = price;

    public float GetColonizedBuildingUpgradePrice() => _customData.ColonizedBuildingUpgradePrice;

    public void SetColonizedArmyBuyPrice(float price) => _customData.ColonizedArmyBuyPrice = price;

    public float GetColonizedArmyBuyPrice() => _customData.ColonizedArmyBuyPrice;

    public void SetColonizedArmyUpgradePrice(float price) => _customData.ColonizedArmyUpgradePrice = price;

    public float GetColonizedArmyUpgradePrice() => _customData.ColonizedArmyUpgradePrice;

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
