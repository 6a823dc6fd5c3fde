namespace Engine.Widgets;

/// <summary>A button that stays on until it is pressed again.</summary>
public class Toggle : Button
{
    public Toggle() => OnClick += Turn;

    /// <summary>Also when the value is set from code.</summary>
    public event Action<bool>? OnValueChanged;

    public bool IsOn
    {
        get => IsSelected;
        set
        {
            if (IsOn == value)
                return;

            SetSilently(value);
            OnValueChanged?.Invoke(value);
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

    public void SetSilently(bool isOn)
    {
        IsSelected = isOn;
        if (isOn)
            Group?.TurnOffOthers(this);
    }

    private void Turn()
    {
        if (!IsOn || Group is not { NeedsOne: true })
            IsOn = !IsOn;
    }
}
