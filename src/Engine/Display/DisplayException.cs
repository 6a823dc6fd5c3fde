namespace Engine.Display;

/// <summary>The game can't be shown on this machine; the message tells the player why and what helps.</summary>
public sealed class DisplayException(string message) : Exception(message);
