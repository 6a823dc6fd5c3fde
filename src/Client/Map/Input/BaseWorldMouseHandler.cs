using Engine.Objects;

namespace Client.Map.Input;

/// <inheritdoc cref="IWorldMouseHandler"/>
public abstract class BaseWorldMouseHandler : Component, IWorldMouseHandler;
