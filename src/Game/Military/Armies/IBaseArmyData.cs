using Foundation.Values;

namespace Game.Military.Armies;

/// <summary>What every view of an army shows.</summary>
public interface IBaseArmyData
{
    string Key { get; }
    ArmyType ArmyType { get; }
    string Name { get; }
    string Description { get; }
    Picture? Icon { get; }
}
