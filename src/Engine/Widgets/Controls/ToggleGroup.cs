namespace Engine.Widgets;

/// <summary>Toggles of which at most one is on.</summary>
public sealed class ToggleGroup
{
    private readonly List<Toggle> _toggles = [];

    /// <summary>Whether the one that is on can only be left by choosing another.</summary>
    public bool NeedsOne { get; init; } = true;

    public Toggle? Chosen => _toggles.Find(toggle => toggle.IsOn);

    internal void Add(Toggle toggle)
    {
        _toggles.Add(toggle);
        if (toggle.IsOn)
            TurnOffOthers(toggle, tells: true);
    }

    internal void Remove(Toggle toggle) => _toggles.Remove(toggle);

    internal void TurnOffOthers(Toggle chosen, bool tells)
    {
        // Whoever hears of it may change the group.
        foreach (var toggle in _toggles.ToArray())
            if (toggle != chosen)
                toggle.Turn(false, tells);
    }
}
