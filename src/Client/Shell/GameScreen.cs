using Client.Widgets;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Game.Session;

namespace Client.Shell;

/// <summary>Escape closes the screens and pop-ups that bear this mark.</summary>
public interface IInputCanClosedUI;

/// <summary>
/// A screen of the game. Its parts are its own properties, and <see cref="Compose"/> says how they stand. It is built when it is first
/// opened, so that the game starts faster.
/// </summary>
public abstract class GameScreen : BaseScreen
{
    /// <summary>Whether the game stands still while it is open.</summary>
    protected virtual bool HoldsTime => false;

    /// <summary>Whether it gets the keys and covers what lies behind. The frame around the map doesn't.</summary>
    protected virtual bool IsInFront => true;

    /// <summary>The part that moves up a little when it opens in front; null moves nothing.</summary>
    protected virtual Widget? Moved => null;

    /// <summary>What <see cref="Compose"/> has made.</summary>
    public Widget Content => (Widget)Owner.Children[0];

    /// <summary>Adds the screen, closed, on top of a widget.</summary>
    public void StandIn(Widget room)
    {
        // Compose may use services, which the screen only gets in a scene. So its place is added first.
        var place = new Widget { Name = GetType().Name, Active = false, Components = [this] };
        room.Add(place);
        place.Add(Compose());
        if (IsInFront)
            place.Add(new InFront { Moved = Moved });

        if (HoldsTime)
            place.Add(new TimeHold());
    }

    /// <summary>Called once. The services are there, the data that the screen will show is not.</summary>
    protected abstract Widget Compose();
}

/// <summary>A screen that is only a card in the middle, over whatever was seen before.</summary>
public abstract class CardScreen : GameScreen
{
    protected PopUpCard Card { get; } = new();

    protected sealed override Widget Moved => Card;

    protected sealed override Widget Compose()
    {
        ComposeCard();
        return new Widget { Children = [new Box { Style = BoxStyles.Veil, CatchesPointer = true }, Card] };
    }

    /// <inheritdoc cref="GameScreen.Compose"/>
    protected abstract void ComposeCard();
}

/// <summary>Pauses the game as long as its object is shown.</summary>
public sealed partial class TimeHold : Component
{
    [Service] private IGameTimeManager? _time;

    protected override void WhenEnabled() => _time?.PauseGameTime(this);

    protected override void WhenDisabled() => _time?.ResumeGameTime(this, isHardResume: false);
}

/// <summary>Closes the screen that its button stands on.</summary>
public sealed class CloseScreenButton : Component
{
    /// <summary>Where it isn't the nearest screen above the button.</summary>
    public BaseScreen? Screen { get; init; }

    protected override void WhenCreated() =>
        ((Button)Owner).OnClick += () => (Screen ?? Owner.GetInParents<BaseScreen>())?.CloseAsync().Forget();
}

/// <summary>The screens of a scene, each built when it is first asked for. They stand on the object that the manager belongs to.</summary>
public abstract class GameScreenManager : BaseScreenManager
{
    /// <summary>Prepares a screen and opens it.</summary>
    /// <param name="room">Where it stands; by default over everything.</param>
    public void Show<T>(Action<T>? prepare = null, Widget? room = null)
        where T : GameScreen, new() => ShowAsync(prepare, room).Forget();

    /// <inheritdoc cref="Show"/>
    public Task ShowAsync<T>(Action<T>? prepare = null, Widget? room = null)
        where T : GameScreen, new()
    {
        var screen = GetOrBuild<T>(room);
        prepare?.Invoke(screen);

        // What is opened last covers the others.
        if (!screen.IsOpen)
            screen.Owner.ChildIndex = int.MaxValue;

        return ShowScreen(screen);
    }

    /// <summary>It stays closed until it is shown.</summary>
    protected T GetOrBuild<T>(Widget? room = null)
        where T : GameScreen, new()
    {
        if (GetScreen<T>() is { } known)
            return known;

        var screen = new T();
        screen.StandIn(room ?? (Widget)Owner);
        AddScreen(screen);
        return screen;
    }
}
