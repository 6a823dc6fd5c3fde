using Client.Widgets;
using Engine.Screens;
using Game.Progress.Tutorial;

namespace Client.Shell;

/// <summary>
/// Shows the pop-ups of a running game. Each pop-up adds its own operation to this interface and to <see cref="GameplayPopUpsManager"/>, in a
/// file beside the pop-up.
/// </summary>
public partial interface IGameplayPopUpsManager : IPopUpsManager
{
    /// <summary>Whether one is open that Escape may close.</summary>
    bool IsOpenedCanClosedInputPopUps();
}

/// <inheritdoc cref="IGameplayPopUpsManager"/>
public sealed partial class GameplayPopUpsManager : BasePopUpsManager, IGameplayPopUpsManager
{
    private ITutorialService _tutorial = null!;
    private Foreground _foreground = null!;

    /// <summary>Where small cards lie that come one after the other while the game goes on. They step back while something else is in front.</summary>
    public CardFan Fan { get; } = new();

    public void Construct(ITutorialService tutorial, Foreground foreground) => (_tutorial, _foreground) = (tutorial, foreground);

    /// <summary>During a lesson only those open that belong to it. Questions answer the player himself, so they always do.</summary>
    public override void ShowPopUp(BasePopUp? popUp)
    {
        if (popUp is null or QuestionPopUp || !_tutorial.IsAnyTutorialActive || _tutorial.PopupRules.IsPopupAllowed(popUp.GetType()))
            base.ShowPopUp(popUp);
    }

    /// <summary>Closes the last one that Escape may close.</summary>
    public override void CloseLastPopUp() => CloseLastPopUp<IInputCanClosedUI>();

    public bool IsOpenedCanClosedInputPopUps() => GetOpenedPopup<IInputCanClosedUI>() is not null;

    protected override void EachFrame() => Fan.Active = _foreground.Top is null;
}
