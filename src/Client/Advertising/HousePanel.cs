using System.Numerics;
using Client.Views;
using Engine.Motion;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Foundation.Texts;
using Foundation.Values;
using Game.Session;

namespace Client.Advertising;

/// <summary>What the player watches for a reward: a courier on his way. Who leaves before he is there gets nothing.</summary>
public sealed class HousePanel : Component
{
    /// <summary>How long the game stands still for it.</summary>
    public const float Seconds = 5;

    /// <summary>Above all screens, and below what reports an error.</summary>
    private const int Order = 1500;

    private const float Width = 460;
    private const float CourierSize = 64;

    /// <summary>Each trip is another one's turn.</summary>
    private static readonly (string Icon, string Term)[] Couriers =
    [
        ("camel", Terms.CourierCamel),
        ("penguin", Terms.CourierPenguin),
        ("ostrich", Terms.CourierOstrich),
        ("steam-locomotive", Terms.CourierLocomotive),
        ("elephant", Terms.CourierElephant),
        ("hound", Terms.CourierHound),
        ("delivery-drone", Terms.CourierDrone),
        ("paddle-steamer", Terms.CourierSteamer),
    ];

    private readonly TaskCompletionSource<bool> _answer = new();
    private readonly Image _courier = new() { Width = CourierSize, Height = CourierSize, Tint = Theme.Gold, Anchors = Anchors.BottomLeft };
    private Tweens _tweens = null!;
    private IGameTimeManager? _time;

    public ProgressBar Way { get; } = new();

    /// <param name="trips">How many there were before.</param>
    /// <returns>Whether the player stayed to the end.</returns>
    public static Task<bool> Watch(Scene scene, int trips)
    {
        var panel = new HousePanel();
        var (icon, story) = Couriers[trips % Couriers.Length];
        panel._courier.Picture = new Picture("icons/" + icon);
        return panel.Show(
            scene,
            Terms.RewardTitle,
            [
                new Label { Term = story, Style = Text.Body, Lines = 0, Width = Width },
                new Column { Gap = 4, Children = [new Widget { Height = CourierSize, Children = [panel._courier] }, panel.Way] },
                new Label { Term = Terms.RewardText, Style = Text.Muted, Lines = 0, Width = Width },
            ],
            [panel]);
    }

    /// <summary>Tells why nobody sets out now.</summary>
    /// <param name="secondsLeft">Until the courier is back. The panel goes when he is.</param>
    public static Task SayWhenBack(Scene scene, ITermTables terms, Func<double> secondsLeft)
    {
        var panel = new HousePanel();
        var text = new Label { Style = Text.Muted, Lines = 0, Width = Width };
        text.Add(new Countdown(text, terms.GetTranslation(Terms.CourierBack) ?? "{0}", secondsLeft, () => panel._answer.TrySetResult(false)));
        return panel.Show(scene, Terms.CourierAway, [text], []);
    }

    public void Construct(Tweens tweens, IGameTimeManager? time) => (_tweens, _time) = (tweens, time);

    protected override void WhenStarted()
    {
        _time?.PauseGameTime(this);
        _tweens.Value(Way, 1, Seconds).Ease(Ease.Linear).InRealTime().Link(this).OnComplete(() => _answer.TrySetResult(true));
    }

    /// <summary>He hurries along above the bar, with a small hop at each step.</summary>
    protected override void EachFrame() =>
        _courier.Offset = new Vector2(Way.Value * (Width - CourierSize), 3 * MathF.Abs(MathF.Sin(Way.Value * Seconds * 7)));

    protected override void WhenDestroyed()
    {
        _time?.ResumeGameTime(this, isHardResume: false);

        // The scene may end while the panel is open. Whoever awaits the answer still needs one.
        _answer.TrySetResult(false);
    }

    private async Task<bool> Show(Scene scene, string title, IReadOnlyList<Widget> content, IReadOnlyList<Component> components)
    {
        var frame = new PopUpFrame { TitleTerm = title, Content = content, Components = components };
        frame.OnClose += Leave;
        frame.Add(new InFront { OnEscape = Leave });

        var canvas = scene.Add(new Canvas { Order = Order, Children = [frame] });
        canvas.AtEnd(Leave);
        var hasStayed = await _answer.Task;
        canvas.Destroy();
        return hasStayed;
    }

    private void Leave() => _answer.TrySetResult(false);

    private sealed class Countdown(Label label, string text, Func<double> secondsLeft, Action end) : Component
    {
        private double _shown = -1;

        protected override void WhenEnabled() => EachFrame();

        protected override void EachFrame()
        {
            var seconds = Math.Ceiling(secondsLeft());
            if (seconds == _shown)
                return;

            _shown = seconds;
            if (seconds <= 0)
                end();
            else
                label.Text = string.Format(null, text, Figures.Clock(seconds));
        }
    }
}
