using Foundation.Values;

namespace Engine.Widgets;

/// <summary>One choice of a drop-down.</summary>
public sealed record DropDownOption(string Text, Picture? Picture = null, Colour? Colour = null);
