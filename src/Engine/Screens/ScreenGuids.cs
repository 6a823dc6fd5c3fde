using Foundation.Identifiers;

namespace Engine.Screens;

/// <summary>The name tag of something on the screen.</summary>
public interface IUIGuid : IGuid;

/// <inheritdoc cref="IUIGuid"/>
public class UIGuidAsset(string key = "") : GuidAsset(key), IUIGuid;

/// <summary>The name tag of a screen.</summary>
public interface IScreenGuid : IUIGuid;

/// <inheritdoc cref="IScreenGuid"/>
public sealed class ScreenGuidAsset(string key = "") : UIGuidAsset(key), IScreenGuid;
