using System.Numerics;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Game.Saving;

namespace Client.Hud;

/// <summary>Tells that the game is being saved.</summary>
public sealed class SavingSign : Component
{
    /// <summary>Long enough to be read, however fast the disk is.</summary>
    private const double ShortestLook = 1;

    private IAutoSaveService _saves = null!;
    private double _shownAt;
    private Clock _clock = null!;

    public required Widget Sign { get; init; }

    public void Construct(IAutoSaveService saves, Clock clock) => (_saves, _clock) = (saves, clock);

    public static Widget Compose()
    {
        var sign = new Label { Term = Terms.Saving, Style = Text.Small, Active = false };
        return new Widget
        {
            Anchors = Anchors.BottomRight,
            Offset = new Vector2(-30, 24),
            Children = [sign],
            Components = [new SavingSign { Sign = sign }],
        };
    }

    protected override void WhenEnabled() => _saves.OnSaving += Show;

    protected override void WhenDisabled() => _saves.OnSaving -= Show;

    private void Show(bool isSaving)
    {
        if (isSaving)
            (Sign.Active, _shownAt) = (true, _clock.RealTime);
        else
            Hide().Forget();
    }

    private async Task Hide()
    {
        await Delay.Real(_shownAt + ShortestLook - _clock.RealTime, Owner.WhileAlive);
        Sign.Active = false;
    }
}
