using Engine.Objects;

namespace Client.Map.Input;

/// <inheritdoc cref="IWorldCameraHandler"/>
public abstract class BaseWorldCameraHandler : Component, IWorldCameraHandler;
