namespace Game.World.Effects;

/// <summary>Modifiers that last as long as what brings them.</summary>
public sealed class ModificatorsWorldEffectHandler : BaseModificatorsEffectHandler<ModificatorsEffectData>;
