namespace Game.Military.Armies;

/// <inheritdoc cref="IAbstractArmyInfo"/>
public sealed class AbstractArmyInfo : ArmyInfo, IAbstractArmyInfo;
