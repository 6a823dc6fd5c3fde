using Game.Configuration.Keys;

namespace Game.World.Effects;

/// <summary>A value that modifiers can change, and the keys that may be added to its tags.</summary>
/// <param name="Keys">Each entry is one way to narrow it down; an empty one allows the plain tags.</param>
public sealed record ModifierListener(IReadOnlyList<string> Tags, params ModifierKey[][] Keys);
