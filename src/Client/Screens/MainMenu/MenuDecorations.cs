using System.Numerics;
using Client.Audio;
using Engine.Input;
using Engine.Objects;
using Engine.Sound;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;

namespace Client.Screens.MainMenu;

/// <summary>
/// What lives in the landscape of the menu: birds that pass by, an owl that keeps an eye on the player, and a red button that nobody can
/// resist. tools/PictureBuilder draws them all.
/// </summary>
public sealed class MenuDecorations : Widget
{
    /// <summary>Of the hill in the lower right corner, in units of the screen. All places on it count from its upper left corner.</summary>
    private static readonly Vector2 Corner = new(620, 420);

    private static readonly ControlLook NoLook = new() { Normal = BoxStyles.None, Padding = 0 };

    public MenuDecorations()
    {
        var (lamp, rocket) = (At("button", 245, 194, 100, 80), At("rocket", 351, 176, 40, 130));
        var firework = At("firework", 111, -574, 520, 864);
        firework.Active = false;
        var (left, right) = (Eye(438.5f), Eye(474.5f));
        var lids = At("lids", 430, 77, 80, 40);
        RedButton = new Button
        {
            Name = "Red button",
            Look = NoLook,
            Anchors = Anchors.TopLeft,
            Offset = new Vector2(256, -214),
            Width = 78,
            Height = 92,
        };
        Add(new BirdFlight());
        Add(new Widget
        {
            Anchors = Anchors.BottomRight,
            Width = Corner.X,
            Height = Corner.Y,
            Children = [At("corner", 0, 0, Corner.X, Corner.Y), left, right, lids, lamp, rocket, firework, RedButton],
            Components =
            [
                new GifSequencePlayer
                {
                    TargetImage = lids,
                    Gifs = [Still(null, 3.7f), Blink(), Still(null, 5.2f), Blink(), Still(null, 0.2f), Blink()],
                },
                new MainScreenGifController
                {
                    NukeButton = RedButton,
                    Rocket = rocket,
                    IdlePlayer = new GifSequencePlayer { TargetImage = lamp, Gifs = [Still("button@0", 1.4f), Still("button@1", 0.5f)] },
                    TriggerSequencePlayer = new GifSequencePlayer
                    {
                        TargetImage = firework,
                        Gifs = [new GifAnimation(Frames("firework", 28), 0.06f)],
                        LoopAll = false,
                    },
                    Watchers = [left.Get<EyePupilFollowCursor>()!, right.Get<EyePupilFollowCursor>()!],
                },
            ],
        });
    }

    /// <summary>Begins the only scene that it has, as often as the player likes.</summary>
    public Button RedButton { get; }

    private static Image At(string name, float x, float y, float width, float height) => new()
    {
        Picture = PictureOf(name),
        Anchors = Anchors.TopLeft,
        Offset = new Vector2(x, -y),
        Width = width,
        Height = height,
    };

    private static Widget Eye(float x)
    {
        var pupil = new Image { Picture = PictureOf("pupil"), Anchors = Anchors.Centre, Width = 16, Height = 16 };
        return new Widget
        {
            Anchors = Anchors.TopLeft,
            Offset = new Vector2(x, -83.5f),
            Width = 27,
            Height = 27,
            Children = [pupil],
            Components = [new EyePupilFollowCursor { Pupil = pupil }],
        };
    }

    private static GifAnimation Still(string? name, float seconds) => new([name is null ? null : PictureOf(name)], seconds);

    private static GifAnimation Blink() => new([PictureOf("lids@0"), PictureOf("lids@1"), PictureOf("lids@0")], 0.06f);

    internal static Picture[] Frames(string name, int count) =>
        [.. Enumerable.Range(0, count).Select(frame => PictureOf($"{name}@{frame}"))];

    private static Picture PictureOf(string name) => new("menu/" + name);
}

/// <summary>Birds that cross the sky, and come back after a while.</summary>
public sealed partial class BirdFlight : Component
{
    /// <summary>Where they appear and where they are gone, as shares of the screen.</summary>
    private const float Start = 0.5f;
    private const float End = 1.6f;
    private const float Height = 0.14f;

    private const float SecondsOfFlight = 46;

    [Service] private Clock _clock;
    private readonly Image _birds = new() { Anchors = Anchors.TopLeft, Width = 180, Height = 80 };
    private float _way = 0.1f;

    protected override void WhenCreated()
    {
        Owner.Add(_birds);
        _birds.Add(new GifSequencePlayer { TargetImage = _birds, Gifs = [new GifAnimation(MenuDecorations.Frames("birds", 4), 0.14f)] });
    }

    protected override void EachFrame()
    {
        _way = (_way + _clock.UnscaledDeltaTime / SecondsOfFlight) % 1;
        var sky = ((Widget)Owner).Size;
        _birds.Alpha = Math.Min(_way * 12, 1);
        _birds.Offset = new Vector2(sky.X * float.Lerp(Start, End, _way), -sky.Y * (Height + 0.03f * MathF.Sin(_way * 9)));
        _birds.Active = _birds.Offset.X < sky.X;
    }
}

/// <summary>Lets the pupil of its eye follow the pointer.</summary>
public sealed partial class EyePupilFollowCursor : Component
{
    /// <summary>Units of the screen. Smaller moves can't be seen, and would paint the eye for ever.</summary>
    private const float Least = 0.05f;

    [Service] private Pointer _pointer;
    [Service] private Clock _clock;

    public required Widget Pupil { get; init; }

    /// <summary>What is more interesting than the pointer.</summary>
    public Vector2? Watched { get; set; }

    /// <summary>Units that the pupil can leave the middle.</summary>
    public float MaxRadius { get; init; } = 5.5f;

    /// <summary>How far it goes for each unit to the pointer.</summary>
    public float Sensitivity { get; init; } = 0.03f;

    public float SmoothSpeed { get; init; } = 10;

    protected override void EachFrame()
    {
        var eye = (Widget)Owner;
        var way = (eye.FromScreen(Watched ?? _pointer.Position) - eye.FromScreen(eye.ScreenMiddle())) * Sensitivity;
        if (way.Length() > MaxRadius)
            way *= MaxRadius / way.Length();

        if (Vector2.Distance(Pupil.Offset, way) > Least)
            Pupil.Offset = Vector2.Lerp(Pupil.Offset, way, Math.Min(_clock.UnscaledDeltaTime * SmoothSpeed, 1));
    }
}

/// <summary>Pictures that are shown one after the other. Null shows nothing.</summary>
/// <param name="FrameRate">Seconds that each of them stays.</param>
public sealed record GifAnimation(IReadOnlyList<Picture?> Frames, float FrameRate = 0.1f);

/// <summary>Plays its animations in turn, from the beginning each time it is enabled.</summary>
public sealed partial class GifSequencePlayer : Component
{
    [Service] private Clock _clock;
    private int _gif;
    private int _frame;
    private float _shownFor;

    /// <summary>The last picture was shown long enough, and none follows.</summary>
    public event Action? OnEnded;

    public required Image TargetImage { get; init; }
    public required IReadOnlyList<GifAnimation> Gifs { get; init; }
    public bool LoopAll { get; init; } = true;

    protected override void WhenEnabled()
    {
        (_gif, _frame, _shownFor) = (0, 0, 0);
        ShowFrame();
    }

    protected override void EachFrame()
    {
        _shownFor += _clock.UnscaledDeltaTime;
        if (_shownFor < Gifs[_gif].FrameRate)
            return;

        _shownFor -= Gifs[_gif].FrameRate;
        if (++_frame == Gifs[_gif].Frames.Count)
            (_gif, _frame) = (_gif + 1, 0);

        if (_gif == Gifs.Count && !LoopAll)
        {
            Enabled = false;
            OnEnded?.Invoke();
            return;
        }

        _gif %= Gifs.Count;
        ShowFrame();
    }

    private void ShowFrame() => TargetImage.Picture = Gifs[_gif].Frames[_frame];
}

/// <summary>A lamp blinks until somebody presses the button. Then its scene plays once, and all begins anew.</summary>
public sealed partial class MainScreenGifController : Component
{
    /// <summary>Where the rocket bursts, seen from where it stands.</summary>
    private static readonly Vector2 Burst = new(0, 550);

    [Service] private IAudioManager _audio;

    public required Button NukeButton { get; init; }
    public required Widget Rocket { get; init; }
    public required GifSequencePlayer IdlePlayer { get; init; }
    public required GifSequencePlayer TriggerSequencePlayer { get; init; }
    public required IReadOnlyList<EyePupilFollowCursor> Watchers { get; init; }

    protected override void WhenCreated()
    {
        TriggerSequencePlayer.Enabled = false;
        Owner.Add(IdlePlayer);
        Owner.Add(TriggerSequencePlayer);
        NukeButton.OnClick += PlayTriggerSequence;
        TriggerSequencePlayer.OnEnded += () => Play(false);
    }

    private void PlayTriggerSequence()
    {
        if (TriggerSequencePlayer.Enabled)
            return;

        Play(true);
        _audio.PlaySound(SoundId.EXPLOSIONS_SFX);
    }

    private void Play(bool isTriggered)
    {
        (IdlePlayer.Enabled, TriggerSequencePlayer.Enabled) = (!isTriggered, isTriggered);
        (Rocket.Active, TriggerSequencePlayer.TargetImage.Active) = (!isTriggered, isTriggered);
        foreach (var watcher in Watchers)
            watcher.Watched = isTriggered ? Rocket.ScreenMiddle() + Burst : null;
    }
}
