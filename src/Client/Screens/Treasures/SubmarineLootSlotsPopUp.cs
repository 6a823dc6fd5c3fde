using Client.Hud;
using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Game.Military.Treasures;
using Game.Session;

namespace Client.Screens.Treasures;

/// <summary>What is in a treasure. It can be closed as soon as the drums stand; that collects it.</summary>
public sealed partial class SubmarineLootSlotsPopUp : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private readonly Label _resourcesText = new() { Style = Text.Title };
    private readonly Label _resourcesNote = new() { Style = Text.Muted };
    private readonly Label _moneyText = new() { Style = Text.Title };
    private readonly LaunchIcon _coins = new();
    private readonly ClickGuard _guard = new();
    [Service] private WorldSources _world;
    [Service] private ISubmarineLootSlotsService _slots;
    [Service] private LaunchIconController _flights;
    [Service] private IGameKeyboardManager _keyboard;

    public SubmarineLootSlotView Machine { get; } = new();

    public Button SpinButton { get; } = new() { Term = Terms.TurnDrums, Look = ButtonLook.BestAnswer, Width = 280, Height = 76 };

    protected override bool HoldsTime => true;

    public override void Show()
    {
        base.Show();
        _keyboard.AddEscAction(WaitForDrums, removeAutomatically: false);
    }

    public override void Hide()
    {
        if (AnswerButton.Interactable)
            _flights.Launch(_coins).Forget();

        base.Hide();
    }

    protected override Widget Compose()
    {
        Owner.Add(Machine);
        Machine.OnSpinStarted += ShowSpin;
        Machine.OnColumnStopped += ShowSum;
        Machine.OnSpinFinished += OpenButton;
        SpinButton.OnClick += Turn;
        SpinButton.Add(_guard);
        AnswerButton.Add(new ClickGuard());
        (AnswerButton.Width, AnswerButton.Height, AnswerButton.Active, AnswerButton.Interactable) = (280, 76, false, false);
        AnswerButton.Term = Terms.CollectTreasure;
        ShowSum();
        return new Panel
        {
            Style = PopUpCard.Look,
            Anchors = Anchors.Centre,

            // The card of a lesson has room beside it.
            Width = 980,
            Padding = 1,
            Children =
            [
                new SunkenView { Anchors = Anchors.TopEdge, Height = SunkenView.SeaHeight },
                new Column
                {
                    Padding = new Edges(36, 176, 36, 34),
                    Children =
                    [
                        new Label { Term = Terms.SunkenTreasure, Style = Text.CardTitle },
                        new Label { Term = Terms.TreasureOpened, Style = Text.Sentence, Margin = new Edges(0, 2, 0, 22) },
                        Machine.Compose(),
                        new Row
                        {
                            Gap = 34,
                            Across = Alignment.Centre,
                            Margin = new Edges(4, 30, 4, 0),
                            Children =
                            [
                                new Column { Gap = 4, Children = [_resourcesText, _resourcesNote] },
                                new Column
                                {
                                    Gap = 4,
                                    Grow = 1,
                                    Children =
                                    [
                                        _moneyText,
                                        new Row
                                        {
                                            Gap = 8,
                                            Across = Alignment.Centre,
                                            Children =
                                            [
                                                new Image
                                                {
                                                    Picture = new Picture("icons/two-coins"),
                                                    Tint = Theme.Gold,
                                                    Width = 22,
                                                    Height = 22,
                                                    Components = [_coins],
                                                },
                                                new Label { Term = Terms.TreasureMoney, Style = Text.Muted },
                                            ],
                                        },
                                    ],
                                },
                                SpinButton,
                                AnswerButton,
                            ],
                        },
                    ],
                },
            ],
        };
    }

    protected override void WhenDestroyed()
    {
        _keyboard.RemoveEscAction(WaitForDrums);
        base.WhenDestroyed();
    }

    /// <summary>Escape does nothing while the drums turn.</summary>
    private static void WaitForDrums()
    {
    }

    private void Turn()
    {
        if (Machine.Results.Length == 0)
            Machine.SpinSlots();
        else
            Machine.Hurry();
    }

    private void ShowSpin()
    {
        SpinButton.Term = Terms.TurnFaster;
        _guard.Begin();
    }

    private void ShowSum()
    {
        var (results, stopped) = (Machine.Results, Machine.Stopped);
        _resourcesText.Text = stopped == 0 ? "?" : Figures.Whole(results.Take(Math.Min(stopped, 3)).Sum(result => result.Value));
        _resourcesNote.Text = stopped >= 3 && _slots.CountWithoutRoom() is > 0 and var lost
            ? _world.Say(Terms.ResourcesWithoutRoom, Figures.Whole(lost))
            : _world.Say(
                Terms.ResourcesFor, _world.Countries.GetMyCountryGameData() is { } home ? CountryFacts.NameInText.Read(_world, home) : "");

        var money = results.Skip(3).Take(Math.Clamp(stopped - 3, 0, 2)).Sum(result => result.Value);
        _moneyText.Text = stopped switch
        {
            <= 3 => "?",
            < 6 => $"{Money.Write(money)} × …",
            _ => Money.Write((double)money * results[5].Value),
        };
    }

    private void OpenButton()
    {
        _keyboard.RemoveEscAction(WaitForDrums);
        (SpinButton.Active, AnswerButton.Active, AnswerButton.Interactable) = (false, true, true);
        AnswerButton.Term = null;
        AnswerButton.Caption = _world.Say(Terms.CollectMoney, _moneyText.Text);
    }
}

/// <summary>
/// Opens the treasure that a submarine has reached, and gives the player its content. Whoever leaves before he has collected it finds it
/// open when he comes back.
/// </summary>
public sealed partial class TreasureOpener : Opener
{
    [Service] private IGameManager _game;
    [Service] private ISubmarineLootService _loot;
    [Service] private ISubmarineLootSlotsService _slots;
    [Service] private IGameplayPopUpsManager _popUps;

    protected override void WhenCreated()
    {
        _game.OnInitializedGame += GoOn;
        _loot.OnTreasureOpened += Open;
    }

    protected override void WhenDestroyed()
    {
        _game.OnInitializedGame -= GoOn;
        _loot.OnTreasureOpened -= Open;
    }

    protected override void Open()
    {
        // While it waited, he may have collected it in a lesson.
        if (_slots.GetOpenedTreasure() is not null)
            ShowAndPay().Forget();
    }

    private void GoOn()
    {
        if (_slots.GetOpenedTreasure() is not null)
            Tell();
    }

    private async Task ShowAndPay()
    {
        await _popUps.ShowSubmarineLootSlotsPopUp();

        // The card also ends with its world.
        await Frames.Next(Owner.WhileAlive);
        _slots.GiveRewardToPlayer();
    }
}
