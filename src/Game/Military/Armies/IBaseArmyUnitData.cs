using Foundation.Values;

namespace Game.Military.Armies;

/// <summary>What every view of a kind of unit shows.</summary>
public interface IBaseArmyUnitData
{
    string Key { get; }
    string Name { get; }
    string Description { get; }
    Picture? Icon { get; }
    float PricePerUnit { get; }
    float PowerPerUnit { get; }
}
