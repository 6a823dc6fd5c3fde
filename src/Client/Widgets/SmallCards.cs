using System.Numerics;
using Client.Audio;
using Engine.Input;
using Engine.Motion;
using Engine.Objects;
using Engine.Sound;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;

namespace Client.Widgets;

/// <summary>
/// Cards that come one after the other. The first is seen low at the left of the map; the others wait beyond the edge of the screen until
/// it is gone.
/// </summary>
public sealed class CardQueue : Widget
{
    /// <summary>From the lower left corner of the screen to the card.</summary>
    public Vector2 ToCorner { get; set { if (field != value) { field = value; LayoutChanged(); } } }

    /// <summary>The card that is seen, if there is any.</summary>
    public Widget? First
    {
        get
        {
            foreach (var child in Children)
                if (child is Widget { Active: true } card)
                    return card;

            return null;
        }
    }

    protected override void ArrangeContent()
    {
        var first = First;
        foreach (var child in Children)
        {
            if (child is not Widget { Active: true } card)
                continue;

            var size = card.Measure(Size);
            Arrange(card, card == first ? ToCorner.X : -size.X - ToCorner.X, Size.Y - size.Y - ToCorner.Y, size);
        }
    }
}

/// <summary>A small card at the right edge of the map: a warning, a mission under way. A click leads to its subject.</summary>
public sealed partial class NoticeCard : Button
{
    private const double SecondsToLeave = 0.5;

    /// <summary>
    /// Real seconds for which the place of a notice stays empty while the mouse is near, and for which one that rests holds others back.
    /// </summary>
    internal const double MostSecondsToKeepPlace = 5;
    private static readonly ControlLook Calm = ButtonLook.PanelCard;
    private static readonly ControlLook Alarming = Calm with
    {
        Normal = BoxStyles.Alarm,
        Hovered = BoxStyles.Alarm with { Fill = Theme.Hover },
    };
    private static readonly ControlLook Proud = Calm with
    {
        Normal = BoxStyles.Panel with { Edge = Theme.Gold, EdgeWidth = 2 },
        Hovered = BoxStyles.Panel with { Fill = Theme.Hover, Edge = Theme.Gold, EdgeWidth = 2 },
    };

    private readonly Reading _reading;
    [Service] private Tweens _tweens;
    [Service] private Clock _clock;
    [Service] private Pointer _pointer;

    public NoticeCard()
    {
        (Look, Width, Padding, _reading) = (Calm, 370, new Edges(20, 12), new Reading(this));
        Add(Content = new Row
        {
            Gap = 16,
            Children = [IconImage, new Column { Grow = 1, Gap = 2, Children = [CaptionText, TitleText, AboutText, Bar, NextButton] }],
        });
        Add(new Appearing());
        Add(new ClickGuard { IsUnasked = true });
        Add(new Warning(this));
        Add(_reading);
    }

    /// <summary>At its right end there is room for a button.</summary>
    public Row Content { get; }

    public Image IconImage { get; } = new() { Width = 32, Height = 32, Tint = Theme.Pale };

    /// <summary>The kind of news, where that isn't obvious.</summary>
    public Label CaptionText { get; } = new() { Style = Text.Caption, Colour = Theme.Gold, Active = false, Smallest = 13 };

    /// <summary>Three lines for two long names of countries.</summary>
    public Label TitleText { get; } = new() { Style = Text.Strong, Lines = 3, Smallest = 16 };

    public Label AboutText { get; } = new() { Style = Text.Small };

    /// <summary>How far it has come, where it is on its way.</summary>
    public ProgressBar Bar { get; } = new() { Active = false, Margin = new Edges(0, 5, 0, 0) };

    /// <summary>The best action, where a click on the card itself wouldn't be clear enough.</summary>
    public Button NextButton { get; } = new()
    {
        Look = ButtonLook.Primary with { Text = Text.SmallButton },
        Active = false,
        Margin = new Edges(0, 10, 0, 0),
    };

    /// <summary>Tells of danger.</summary>
    public bool IsAlarm
    {
        get => Look == Alarming;
        set
        {
            Look = value ? Alarming : Calm;
            IconImage.Tint = value ? Theme.Bad : Theme.Pale;
        }
    }

    /// <summary>Tells of something that runs right now, and that the player must be able to follow: all others make room for it.</summary>
    public bool ComesFirst { get; set; }

    /// <summary>Tells of something that has just happened or is about to happen. So it waits only for dangers.</summary>
    public bool IsBrief { get; set; }

    /// <summary>The player has unfolded it: it waits only where it has no room at all.</summary>
    public bool IsAskedFor { get; set; }

    /// <summary>Shows a success: in gold, and in larger words.</summary>
    public void Celebrate(Picture icon)
    {
        (Look, CaptionText.Active, Bar.Active) = (Proud, true, false);
        (IconImage.Picture, IconImage.Tint, IconImage.Width, IconImage.Height) = (icon, Theme.Gold, 52, 52);
        (TitleText.Style, AboutText.Style, AboutText.Colour) = (Text.Section, Text.Strong, Theme.Good);
    }

    /// <summary>Whether it waits beyond the edge of the screen until there is room for it.</summary>
    public bool IsWaiting
    {
        get => Floats;
        set => (Floats, Offset) = (value, value ? new Vector2(2 * (Width ?? 0), 0) : default);
    }

    /// <summary>For a danger that has its own sound.</summary>
    public bool IsSilent { get; init; }

    /// <summary>Real seconds in view while the game ran, and not more in a fast game. Behind a sheet they don't count.</summary>
    public double SecondsSeen => _reading.Seconds;

    /// <summary>Appears among the notices, until the player clicks it, has seen it for so long, or <paramref name="isOver"/>.</summary>
    /// <param name="lead">Where a click leads.</param>
    public async Task Visit(SceneObject notices, double seconds, Action? lead = null, Func<bool>? isOver = null)
    {
        var isRead = false;
        OnClick += () =>
        {
            isRead = true;
            lead?.Invoke();
        };
        notices.Add(this);
        await Stay(seconds, () => isRead || isOver?.Invoke() == true);
    }

    /// <summary>Disappears after so many seconds in view, or when <paramref name="isOver"/>.</summary>
    public async Task Stay(double seconds, Func<bool> isOver)
    {
        var end = SecondsSeen + seconds;
        await Frames.Until(() => isOver() || SecondsSeen >= end, WhileAlive);
        Leave();
    }

    /// <param name="whenGone">Called when its place is free.</param>
    public void Leave(Action? whenGone = null)
    {
        if (Active)
            _tweens.Fade(this, 0, SecondsToLeave).InRealTime().Link(this).OnComplete(() => GoOnceFree().Forget());
        else
            Go();

        // The notices below move up when it goes. That waits while the mouse is there, or a click could hit the wrong one.
        async Task GoOnceFree()
        {
            var end = _clock.RealTime + MostSecondsToKeepPlace;
            await Frames.Until(() => _clock.RealTime >= end || !_pointer.IsNear((Widget)Parent!, 0), WhileAlive);
            Go();
        }

        void Go()
        {
            Destroy();
            whenGone?.Invoke();
        }
    }

    private sealed partial class Reading(NoticeCard card) : Component
    {
        [Service] private Clock _clock;

        public double Seconds { get; private set; }

        protected override void EachFrame()
        {
            if (!card.IsWaiting)
                Seconds += _clock.ReadingTime;
        }
    }

    /// <summary>The sound of a danger comes once, not each time the map is shown again.</summary>
    private sealed partial class Warning(NoticeCard card) : Component
    {
        [Service] private IAudioManager? _audio;

        protected override void WhenCreated()
        {
            if (card is { IsAlarm: true, IsSilent: false })
                _audio?.PlaySound(SoundId.NOTIFICATION_SFX);
        }
    }
}
