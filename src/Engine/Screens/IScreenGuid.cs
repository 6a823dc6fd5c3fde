namespace Engine.Screens;

/// <summary>The name tag of a screen.</summary>
public interface IScreenGuid : IUIGuid;
