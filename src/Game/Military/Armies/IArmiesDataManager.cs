using Game.Configuration;

namespace Game.Military.Armies;

/// <summary>The catalogue of armies.</summary>
public interface IArmiesDataManager : IRemoteDataManager
{
    IArmyInfo? GetArmyInfo(string armyKey);

    /// <summary>The army that has units of this kind.</summary>
    IArmyInfo? GetArmyInfoByUnitKey(string unitKey);

    IReadOnlyList<IArmyInfo> GetAllArmiesInfo();

    IArmyUnitInfo? GetArmyUnitInfo(string unitKey);

    IReadOnlyList<IArmyUnitInfo> GetAllArmiesUnitsInfo();

    /// <summary>How much of each colony's armies helps in a battle.</summary>
    float GetColoniesArmiesBattlePowerPercentage();
}
