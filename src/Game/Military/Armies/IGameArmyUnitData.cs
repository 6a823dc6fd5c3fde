using Foundation.Numbers;
using Game.World.Effects;

namespace Game.Military.Armies;

/// <summary>The units of one kind in an army while a world is played.</summary>
public interface IGameArmyUnitData : IBaseArmyUnitData
{
    string OwnerCountryKey { get; }
    string OwnerPlayerKey { get; }
    string OwnerArmyKey { get; }
    IGameArmyData? OwnerArmy { get; }
    int CurrentCount { get; }
    int UpgradeLevel { get; }

    /// <summary>Those who are neither away nor in hospital.</summary>
    int AvailableCount { get; }

    /// <summary>With everything that makes them stronger.</summary>
    new ITaggedAdvencedFloat PowerPerUnit { get; }

    /// <summary>None when everyone can have them.</summary>
    ConditionsResultsContainerData? ConditionsForUnlockingResult { get; }

    float GetCurrentTotalPower();

    float GetCurrentAvailablePower();

    float GetMaxPower();

    /// <returns>Below 0 when the army holds more units than it should.</returns>
    int GetMaxCountCanBuyed(double money);
}
