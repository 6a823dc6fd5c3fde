namespace Game.World.Effects;

/// <summary>Something that an effect lets happen, and how it is undone.</summary>
public sealed record GeneralAction(Action Action, Action UndoAction);
