using Foundation.Values;
using Game.Military.Units;

namespace Game.World.Records;

/// <inheritdoc cref="IWorldUnitData"/>
public abstract class PlayerWorldUnitData : IWorldUnitData, ISavedRecord<PlayerWorldUnitData>
{
    protected PlayerWorldUnitData() { }

    protected PlayerWorldUnitData(IWorldUnitData source)
    {
        Key = source.Key;
        PlayerOwner = source.PlayerOwner;
        CurrentWorldMap2DPosition = source.CurrentWorldMap2DPosition;
    }

    public string Key { get; set; } = "";
    public string PlayerOwner { get; set; } = "";
    public Vector2Simplified CurrentWorldMap2DPosition { get; set; }

    public PlayerWorldUnitData Copy() => (PlayerWorldUnitData)MemberwiseClone();
}
