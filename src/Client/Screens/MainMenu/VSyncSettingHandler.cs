using Engine.Display;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;

namespace Client.Screens.MainMenu;

/// <summary>The setting that changes pictures in step with the screen.</summary>
public sealed partial class VSyncSettingHandler : Component
{
    [Service] private ScreenSettings _settings;
    private int? _targetFrameRate;

    public Toggle? VsyncToggle { get; init; }
    public int TargetFrameRateWhenVSyncOff { get; init; } = 60;

    /// <summary>How it is when the game starts.</summary>
    public bool IsVSyncEnabled { get; init; } = true;

    public void EnableVSync() => Choose(true);

    public void DisableVSync() => Choose(false);

    /// <summary>Has no effect while pictures change in step with the screen.</summary>
    public void SetTargetFrameRate(int frameRate)
    {
        _targetFrameRate = frameRate;
        Apply(_settings.IsVSyncOn);
    }

    protected override void WhenStarted()
    {
        VsyncToggle?.SetSilently(IsVSyncEnabled);
        Apply(IsVSyncEnabled);
        VsyncToggle?.OnValueChanged += Apply;
    }

    protected override void WhenDestroyed() => VsyncToggle?.OnValueChanged -= Apply;

    private void Choose(bool isOn)
    {
        if (VsyncToggle != null)
            VsyncToggle.IsOn = isOn;
        else
            Apply(isOn);
    }

    private void Apply(bool isOn)
    {
        _settings.IsVSyncOn = isOn;
        if (!isOn)
            _settings.TargetFrameRate = _targetFrameRate ?? TargetFrameRateWhenVSyncOff;
    }
}
