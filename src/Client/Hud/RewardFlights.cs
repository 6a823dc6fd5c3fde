using System.Numerics;
using Client.Audio;
using Engine.Display;
using Engine.Motion;
using Engine.Objects.Pools;
using Engine.Objects;
using Engine.Sound;
using Engine.Widgets.Views;
using Engine.Widgets;
using Foundation.Logging;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;

namespace Client.Hud;

/// <summary>An icon of which copies can fly to a counter: what the player has just got.</summary>
public sealed class LaunchIcon : BaseUIView
{
    /// <summary>By default the image that it belongs to.</summary>
    public Image? SpriteImage { get; init; }

    private Image? Image => SpriteImage ?? Owner as Image;

    public Picture? GetSprite() => Image?.Picture;

    public Colour GetTint() => Image?.Tint ?? Colour.White;

    /// <summary>In units of the screen.</summary>
    public Vector2 GetPosition() => (Image ?? (Widget)Owner).ScreenMiddle();

    public override void UpdateView()
    {
    }
}

/// <summary>Lets icons fly in an arc to the counter that they belong to. It also works in a pause.</summary>
public sealed partial class LaunchIconController : Component
{
    /// <summary>Units of the screen.</summary>
    private const float IconSize = 44;

    /// <summary>Real seconds in which an icon shrinks at its counter.</summary>
    private const double IconDestroyAnimDuration = 0.15;

    private readonly List<LaunchIcon> _launchIcons = [];
    private readonly PoolSceneObjects _pool = new()
    {
        OriginalObject = static () => new Image
        {
            Width = IconSize,
            Height = IconSize,
            Anchors = Anchors.BottomLeft,
            Pivot = new Vector2(0.5f),
        },
    };

    [Service] private Tweens _tweens;
    [Service] private Stage _stage;
    [Service] private IAudioManager _audio;
    private Widget? _target;

    public double FlightDuration { get; init; } = 1;

    /// <summary>How far the way bends to the side in its middle.</summary>
    public float ArcWidth { get; init; } = 300;

    /// <summary>How far it rises there.</summary>
    public float MidPointYDiff { get; init; } = 300;

    /// <summary>The place above all screens through which the icons fly.</summary>
    public Canvas Compose() => new()
    {
        Name = "Flights",
        Order = 30,
        Children = [new SceneObject { Name = "Idle icons", Components = [_pool] }],
        Components = [this],
    };

    public void RegisterLaunchIcon(LaunchIcon icon)
    {
        if (!_launchIcons.Contains(icon))
            _launchIcons.Add(icon);
    }

    public void UnregisterLaunchIcon(LaunchIcon icon) => _launchIcons.Remove(icon);

    public void ClearRegisteredIcons() => _launchIcons.Clear();

    public void SetTarget(Widget target) => _target = target;

    /// <param name="iconCount">How many of the icons fly, all at once; -1 for all.</param>
    /// <returns>Ends when the last one has arrived.</returns>
    public Task Launch(int iconCount = -1) =>
        Task.WhenAll(_launchIcons.Take(iconCount < 0 ? _launchIcons.Count : iconCount).ToList().ConvertAll(icon => Launch(icon)));

    /// <summary>This one alone, whether it is registered or not. It may be gone while its copy flies.</summary>
    /// <param name="target">Where it flies, if that isn't the usual place.</param>
    public Task Launch(LaunchIcon icon, Widget? target = null)
    {
        if (icon.GetSprite() is { } picture)
            return Fly(picture, icon.GetTint(), icon.GetPosition(), target ?? _target);

        LoggingSystem.LogError($"No sprite found on {icon.Owner.Name}", LogChannel.UI);
        return Task.CompletedTask;
    }

    /// <summary>One after the other.</summary>
    /// <param name="delayBetween">Real seconds after each start.</param>
    public async Task LaunchWithDelay(double delayBetween)
    {
        // Icons may come and go meanwhile.
        for (var i = 0; i < _launchIcons.Count; i++)
        {
            if (!_launchIcons[i].IsAlive)
                continue;

            Launch(_launchIcons[i]).Forget();
            await Delay.Real(delayBetween, Owner.WhileAlive);
        }
    }

    protected override void WhenCreated() => _pool.Initialize();

    private async Task Fly(Picture picture, Colour tint, Vector2 start, Widget? goal)
    {
        if (goal is not { IsAlive: true } target || _pool.Pull() is not { } flying)
            return;

        var copy = (Image)flying.GetOwner();
        try
        {
            copy.SetParent(Owner, keepPlace: false);
            (copy.Picture, copy.Tint, copy.LocalScale, copy.Offset, copy.Active) = (picture, tint, Vector2.One, start, true);
            var end = target.ScreenMiddle();
            var bend = start.X > _stage.Size.X / 2 ? -ArcWidth : ArcWidth;
            var middle = (start + end) / 2 + new Vector2(bend, MidPointYDiff);
            await _tweens.FollowAnchored(copy, [start, middle, end], FlightDuration).Ease(Ease.InOutQuad).InRealTime().Link(this).Finished;
            _audio.PlaySound(SoundId.COIN_SFX);
            await _tweens.Scale(copy, 0, IconDestroyAnimDuration).Ease(Ease.InOutQuad).InRealTime().Link(this).Finished;
        }
        finally
        {
            flying.Push();
        }
    }
}
