namespace Engine.Widgets;

/// <summary>A button that stays on until it is pressed again.</summary>
public class Toggle : Button
{
    /// <summary>Also when the value is set from code.</summary>
    public event Action<bool>? OnValueChanged;

    public bool IsOn
    {
        get => IsSelected;
        set
        {
            if (IsOn == value)
                return;

            Turn(value, tells: true);
        }
    }

    /// <summary>Of the toggles in a group only one is on.</summary>
    public ToggleGroup? Group
    {
        get;
        set
        {
            field?.Remove(this);
            field = value;
            value?.Add(this);
        }
    }

    /// <summary>Changes the value without the event, also for the others of its group.</summary>
    public void SetSilently(bool isOn) => Turn(isOn, tells: false);

    internal void Turn(bool isOn, bool tells)
    {
        var isNew = IsOn != isOn;
        IsSelected = isOn;
        if (isOn)
            Group?.TurnOffOthers(this, tells);

        if (isNew && tells)
            OnValueChanged?.Invoke(isOn);
    }

    public override void Click()
    {
        if (!IsOn || Group is not { NeedsOne: true })
            IsOn = !IsOn;

        base.Click();
    }
}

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
        // A copy, since a listener may add or remove toggles.
        foreach (var toggle in _toggles.ToArray())
            if (toggle != chosen)
                toggle.Turn(false, tells);
    }
}
