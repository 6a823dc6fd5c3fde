namespace Game.World.Effects;

/// <summary>Something good that a player reaches, made of effects.</summary>
public interface IBenefitData
{
    string Key { get; }
    string Name { get; }
    string Description { get; }
    IReadOnlyList<IEffectData> Effects { get; }
}
