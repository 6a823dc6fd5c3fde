using Foundation.Identifiers;

namespace Engine.Screens;

/// <summary>The name tag of something on the screen.</summary>
public interface IUIGuid : IGuid;
