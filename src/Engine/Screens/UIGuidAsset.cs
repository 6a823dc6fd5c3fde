using Foundation.Identifiers;

namespace Engine.Screens;

/// <inheritdoc cref="IUIGuid"/>
public class UIGuidAsset(string key = "") : GuidAsset(key), IUIGuid;
