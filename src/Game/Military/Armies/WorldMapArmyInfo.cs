using Foundation.Numbers;

namespace Game.Military.Armies;

/// <inheritdoc cref="IWorldMapArmyInfo"/>
public sealed class WorldMapArmyInfo : ArmyInfo, IWorldMapArmyInfo
{
    public int MaxCount { get; set; }
    public float Price { get; set; }
    public List<TaggetFloatField> TaggetParameters { get; set; } = [];

    IReadOnlyList<TaggetFloatField> IWorldMapArmyInfo.TaggetParameters => TaggetParameters;

    public override bool HasSoundNumbers() => Price >= 0 && base.HasSoundNumbers();
}
