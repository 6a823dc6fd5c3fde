namespace Engine.Screens;

/// <inheritdoc cref="IScreenGuid"/>
public sealed class ScreenGuidAsset(string key = "") : UIGuidAsset(key), IScreenGuid;
