namespace Engine.Widgets;

/// <summary>A control on its way from one state to the next.</summary>
/// <param name="Share">0 still looks like the old state, 1 like the new one.</param>
public readonly record struct Fade(ControlState From, ControlState To, float Share)
{
    /// <summary>Turns back where it stands when the old state returns, as when the pointer only brushes a button.</summary>
    internal Fade Towards(ControlState next) => next == From ? new Fade(To, From, 1 - Share) : new Fade(To, next, 0);
}
