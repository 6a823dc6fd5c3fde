using System.Numerics;
using Client.Shell;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Services;
using Game.World.Countries;
using Game.World.Records;
using Geography;

namespace Client.Lessons;

/// <summary>
/// One step of a lesson: a sentence, what the player has to touch, and the condition that ends it. The condition is checked again and
/// again, so any way of fulfilling it counts, and a step that has nothing to touch is skipped.
/// </summary>
public abstract partial class TutorialStage
{
    /// <summary>The name of the sentence.</summary>
    public abstract string Term { get; }

    /// <summary>The country in the gap of the sentence.</summary>
    public virtual IGameCountryData? Subject => null;

    /// <summary>The text in the gap where it isn't a country.</summary>
    public virtual string? Gap => null;

    /// <summary>It is done, or there is nothing to do.</summary>
    public abstract bool IsDone { get; }

    /// <summary>Whether an action of the player ends the step. Otherwise there is a button for the next one.</summary>
    public virtual bool HasSpecificSkipLogic => true;

    /// <summary>The step is only watched: nothing is darkened, and everything over the map reacts.</summary>
    public virtual bool IsWatching => false;

    /// <summary>What the step will ask for. It can be used before it is lit.</summary>
    public virtual Widget? Foretaste => null;

    /// <summary>Whether the step is about the whole map: then only a thin veil lies over it, and its colours stay visible.</summary>
    public virtual bool ShowsMap => false;

    /// <summary>Whether it needs what the step before has prepared. Then a continued lesson begins with that one.</summary>
    public virtual bool NeedsStepBefore => false;

    /// <summary>Seconds without anything to touch, after which the step is left out.</summary>
    public virtual double Patience => 4;

    /// <summary>What to touch, from the goal back to where the player may be. The first one that can be reached is lit.</summary>
    public abstract IEnumerable<Sight> Sights { get; }

    [Service] protected LessonTargets Signs { get; private set; }

    [Service] protected IGameplayScreensManager Screens { get; private set; }

    /// <summary>The step begins.</summary>
    public virtual void Show()
    {
    }

    /// <summary>The step is over, whether it was done or skipped.</summary>
    public virtual void Hide()
    {
    }
}

/// <summary>A step in which the player buys something for his home. It is done when there is more of it than before.</summary>
/// <param name="tab">Where it is sold.</param>
/// <param name="verb">The name of the text before its price.</param>
public abstract partial class BuyStage<TScreen, TShop>(CountryTab tab, string? verb = null) : TutorialStage
    where TScreen : GameScreen
    where TShop : Widget
{
    /// <summary>Checks until an empty shop counts as sold out: at first it may not have its prices yet.</summary>
    private const int LooksUntilSoldOut = 10;

    /// <summary>Units. Higher widgets are no longer a single row, so they aren't lit as a whole.</summary>
    private const float HighestRow = 150;

    private int _emptyLooks;
    private bool _hasEntered;

    protected PlayerCountryData? Home => Countries.GetCountryData(Signs.Home?.Key);

    [Service] protected IWorldCountriesManager Countries { get; private set; }

    protected bool IsShopOpen => Signs.On<TScreen, TShop>() is not null;

    /// <summary>How much of it there was.</summary>
    protected int Before { get; set; }

    protected abstract int Count { get; }

    /// <summary>What leads to the shop.</summary>
    protected virtual IEnumerable<Sight> Ways => Signs.WaysTo(tab);

    public sealed override bool IsDone => Count > Before || _emptyLooks > LooksUntilSoldOut;

    public sealed override IEnumerable<Sight> Sights
    {
        get
        {
            if (Signs.On<TScreen, TShop>() is not { } shop)
                return Ways;

            if (!_hasEntered)
                Enter(shop);

            _hasEntered = true;
            var offers = shop.AllBelow<PurchaseButton>().Where(button => button.Verb == verb && button.IsInteractable).ToList();
            _emptyLooks = offers.Count > 0 ? 0 : _emptyLooks + 1;

            return offers.OrderBy(static button => button.IsSecond)
                .ThenByDescending(WorthOf)
                .Select(button => new Sight(button, Around: AllAbout(button, shop)));
        }
    }

    public override void Show() => (Before, _emptyLooks, _hasEntered) = (Count, 0, false);

    /// <summary>The player sees the shop for the first time in this step.</summary>
    protected virtual void Enter(TShop shop)
    {
    }

    /// <summary>The best offer is lit. In a lesson all is free, so mostly the most expensive one gives the player the most.</summary>
    protected virtual double WorthOf(PurchaseButton button) => button.Offer.Price;

    /// <summary>What is lit with the button: usually its card or its row, which says what it sells.</summary>
    protected virtual Widget AllAbout(PurchaseButton button, TShop shop)
    {
        Widget row = button;
        while (row is not Box && row.Parent is Widget { Size.Y: < HighestRow } wider)
            row = wider;

        return row;
    }
}

/// <summary>What a lesson lights: a widget, or a country on the map.</summary>
/// <param name="IsQuiet">It is only shown. Where there is a button for the next step, a click on it does the same.</param>
/// <param name="Place">The place of the widget on the map, so that the camera can go there.</param>
/// <param name="Around">Lit together with the widget, but blocked, except for equal offers.</param>
/// <param name="Land">The country that the widget is about, lit on the map.</param>
public readonly record struct Sight(
    Widget? Widget, MapCountry? Country = null, bool IsQuiet = false, Vector2? Place = null, Widget? Around = null, MapCountry? Land = null)
{
    public bool IsNone => Widget is null && Country is null;

    public static implicit operator Sight(Widget? widget) => new(widget);
}
