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

    /// <summary>Changes the value and tells nobody, the others of its group included.</summary>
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
