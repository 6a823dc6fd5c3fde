using Client.Screens.Managers;
using Client.Widgets;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Game.Rewards.Managers;

namespace Client.Shell;

/// <summary>A small window over the screens: news, a question, a short form.</summary>
public interface IPopUp
{
    event EventHandler<IPopUp>? OnShowed;
    event EventHandler<IPopUp>? OnClosed;
    event EventHandler<IPopUp>? OnDestroyed;

    bool IsOpen { get; }

    string GetKey();

    void Show();

    void Hide();

    void Destroy();
}

/// <summary>The base of every pop-up. Each serves once: hidden, it is gone.</summary>
public abstract class BasePopUp : Component, IPopUp
{
    private string _key = "";

    public event EventHandler<IPopUp>? OnShowed;
    public event EventHandler<IPopUp>? OnClosed;
    public event EventHandler<IPopUp>? OnDestroyed;

    public bool IsOpen => IsAlive && Owner.Active;

    /// <summary>Whether the game stands still while it is shown.</summary>
    protected virtual bool HoldsTime => false;

    /// <summary>Whether all else is darkened and waits. Small cards let the player go on.</summary>
    protected virtual bool IsInFront => true;

    public string GetKey() => _key;

    public void SetKey(string key) => _key = key;

    public virtual void Show()
    {
        // Its news may be out of date, and then it has closed itself before it was opened.
        if (!IsAlive)
            return;

        Owner.Active = true;
        OnShowed?.Invoke(this, this);
    }

    public virtual void Hide()
    {
        Owner.Active = false;
        OnClosed?.Invoke(this, this);
    }

    public virtual void Destroy()
    {
        Owner.Destroy();
        OnDestroyed?.Invoke(this, this);
    }

    /// <summary>Puts the pop-up together, still hidden.</summary>
    public void StandIn(Widget room)
    {
        var place = new Widget { Name = GetType().Name, Active = false, Components = [this] };
        room.Add(place);
        if (IsInFront)
            place.Add(new Box { Style = BoxStyles.Veil, CatchesPointer = true });

        var card = Compose();
        place.Add(card);
        if (IsInFront)
        {
            place.Add(new InFront { Moved = card });
        }
        else
        {
            place.Add(new Appearing());
            place.Add(new ClickGuard { IsUnasked = true });
        }

        if (HoldsTime)
            place.Add(new TimeHold());
    }

    /// <summary>Called once, mostly with a <see cref="PopUpCard"/>. The services are there, the content isn't yet.</summary>
    protected abstract Widget Compose();
}

/// <summary>A pop-up whose answer can be awaited. Closing it without an answer completes it too.</summary>
public abstract class AsyncPopUp<T> : BasePopUp
    where T : struct
{
    protected TaskCompletionSource<T>? TaskCompletionSource { get; private set; }

    public override void Show()
    {
        Ask();
        base.Show();
    }

    public override void Hide()
    {
        TaskCompletionSource?.TrySetResult(default);
        base.Hide();
    }

    /// <summary>Show it first. For a pop-up that wasn't allowed to open, the task has the default result.</summary>
    public virtual Task<T> GetResult() => IsOpen ? Ask().Task : Task.FromResult(default(T));

    protected void Answer(T answer)
    {
        TaskCompletionSource?.TrySetResult(answer);
        Hide();
    }

    // The scene may end while a question is open.
    protected override void WhenDestroyed() => TaskCompletionSource?.TrySetResult(default);

    private TaskCompletionSource<T> Ask()
    {
        TaskCompletionSource?.TrySetResult(default);
        return TaskCompletionSource = new TaskCompletionSource<T>();
    }
}

/// <summary>Shows something, and waits until the player has closed it.</summary>
public abstract class AsyncSingleButtonPopUp : AsyncPopUp<bool>
{
    public Button AnswerButton { get; } = new() { Look = ButtonLook.BestAnswer };

    protected override void WhenCreated() => AnswerButton.OnClick += () => Answer(true);
}

/// <summary>Asks a question with two answers.</summary>
public abstract class AsyncTwoButtonsPopUp : AsyncPopUp<bool>
{
    public Button FalseAnswerButton { get; } = new() { Look = ButtonLook.Answer };
    public Button TrueAnswerbutton { get; } = new() { Look = ButtonLook.BestAnswer };

    protected override void WhenCreated()
    {
        FalseAnswerButton.OnClick += OnClickFalseAnswerButton;
        TrueAnswerbutton.OnClick += OnClickTrueAnswerButton;
    }

    protected virtual void OnClickFalseAnswerButton() => Answer(false);

    protected virtual void OnClickTrueAnswerButton() => Answer(true);
}

/// <summary>The texts of a question before something that can't be undone. All four are names of texts.</summary>
public sealed record Question(string Title, string Text, string No, string Yes)
{
    /// <summary>The subject of the question, ready to be read.</summary>
    public string? About { get; init; }

    /// <summary>A yes destroys something, so the button for no is highlighted.</summary>
    public bool IsDangerous { get; init; }
}

/// <summary>A question without anything else on it. <see cref="IPopUpsManager.Ask"/> opens it.</summary>
public sealed class QuestionPopUp : AsyncTwoButtonsPopUp, IInputCanClosedUI
{
    private readonly PopUpCard _card = new();

    /// <summary>The player has chosen no. Closing the question doesn't count.</summary>
    public bool IsRefused { get; private set; }

    public void Init(Question question)
    {
        (_card.TitleText.Term, _card.SentenceText.Term) = (question.Title, question.Text);
        (FalseAnswerButton.Term, TrueAnswerbutton.Term) = (question.No, question.Yes);
        if (question.About is { } about)
            _card.Words.Add(new Label { Text = about, Style = Text.Strong, Margin = new Edges(0, 10, 0, 0) });

        if (question.IsDangerous)
        {
            (FalseAnswerButton.Look, TrueAnswerbutton.Look) = (ButtonLook.BestAnswer, ButtonLook.DangerousAnswer);
            _card.Answers = [TrueAnswerbutton, FalseAnswerButton];
        }
        else
        {
            _card.Answers = [FalseAnswerButton, TrueAnswerbutton];
        }
    }

    protected override bool HoldsTime => true;

    protected override void OnClickFalseAnswerButton()
    {
        IsRefused = true;
        base.OnClickFalseAnswerButton();
    }

    protected override Widget Compose()
    {
        _card.Speaker = ManagerFace.SomebodyOf(Rarity.Rare);
        return _card;
    }
}

/// <summary>Knows the pop-ups that are open, and closes them.</summary>
public interface IPopUpsManager
{
    event Action<BasePopUp>? OnShowedPopUp;
    event Action<BasePopUp>? OnClosedPopUp;

    /// <summary>In the order in which they were shown.</summary>
    IReadOnlyList<BasePopUp> AllOpenedPopUps { get; }

    void CloseAllPopUps();

    void CloseLastPopUp();

    /// <summary>Closes the last one of a kind.</summary>
    void CloseLastPopUp<T>()
        where T : class;

    /// <returns>Whether the player said yes. Closing the question means no.</returns>
    Task<bool> Ask(Question question);
}

/// <summary>Builds pop-ups when they are shown. They stand on the object that the manager belongs to.</summary>
public class BasePopUpsManager : Component, IPopUpsManager
{
    private readonly List<BasePopUp> _opened = [];

    public event Action<BasePopUp>? OnShowedPopUp;
    public event Action<BasePopUp>? OnClosedPopUp;

    public IReadOnlyList<BasePopUp> AllOpenedPopUps => _opened;

    public virtual void ShowPopUp(BasePopUp? popUp) => popUp?.Show();

    public virtual void ClosePopUp(BasePopUp? popUp) => popUp?.Hide();

    public virtual void CloseAllPopUps()
    {
        foreach (var popUp in _opened.ToArray())
            ClosePopUp(popUp);
    }

    public virtual void CloseLastPopUp() => ClosePopUp(_opened.LastOrDefault());

    public virtual void CloseLastPopUp<T>()
        where T : class => ClosePopUp(_opened.FindLast(popUp => popUp is T));

    public Task<bool> Ask(Question question) => Show<QuestionPopUp>(popUp => popUp.Init(question), isSingle: false).GetResult();

    /// <summary>The open pop-ups of a kind, in the order in which they were shown.</summary>
    public List<T> GetAllOpenedPopups<T>() => [.. _opened.OfType<T>()];

    public T? GetOpenedPopup<T>()
        where T : class => _opened.OfType<T>().FirstOrDefault();

    /// <summary>Makes a pop-up, still hidden.</summary>
    /// <param name="isSingle">Takes the open one of this kind, if there is one.</param>
    /// <param name="container">Where it stands; by default in the middle, over everything.</param>
    public T CreatePopUp<T>(bool isSingle, Widget? container = null)
        where T : BasePopUp, new()
    {
        if (isSingle && GetOpenedPopup<T>() is { } open)
            return open;

        var popUp = new T();
        popUp.OnShowed += Popup_OnShowed;
        popUp.OnClosed += Popup_OnClosed;
        popUp.StandIn(container ?? (Widget)Owner);
        return popUp;
    }

    /// <summary>Makes a pop-up, prepares it, and shows it.</summary>
    public T Show<T>(Action<T>? prepare = null, bool isSingle = true, Widget? container = null)
        where T : BasePopUp, new()
    {
        var popUp = CreatePopUp<T>(isSingle, container);
        prepare?.Invoke(popUp);
        ShowPopUp(popUp);

        // A pop-up that wasn't allowed to open is never closed either, so it is destroyed here.
        if (!popUp.IsOpen && popUp.IsAlive)
            popUp.Destroy();

        return popUp;
    }

    protected virtual void Popup_OnShowed(object? sender, IPopUp popUp)
    {
        if (_opened.Contains((BasePopUp)popUp))
            return;

        _opened.Add((BasePopUp)popUp);
        OnShowedPopUp?.Invoke((BasePopUp)popUp);
    }

    protected virtual void Popup_OnClosed(object? sender, IPopUp popUp)
    {
        if (_opened.Remove((BasePopUp)popUp))
            OnClosedPopUp?.Invoke((BasePopUp)popUp);

        if (((BasePopUp)popUp).IsAlive)
            popUp.Destroy();
    }
}
