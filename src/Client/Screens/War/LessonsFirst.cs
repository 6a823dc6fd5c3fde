using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Values;
using Game.Economy.Shops;
using Game.Military.Armies;

namespace Client.Screens.War;

/// <summary>
/// Whoever only hires soldiers pays for each war anew. Where better ones would make this very war clearly cheaper, this says by how much, and teaches them with one
/// click.
/// </summary>
internal sealed class LessonsFirst : Row, IPurchase
{
    private readonly Label _text = new() { Style = Text.Body with { Colour = Theme.Pale } };
    private readonly PurchaseButton _teach = new() { Verb = Terms.Train, IsSecond = true, Height = 36 };
    private WarLessonsShopItemHandler _lessons = null!;
    private CountryShopCounter _counter = null!;
    private WorldSources _world = null!;
    private WarLessonsShopItemData? _item;

    /// <summary>To weigh up all lessons takes too long for a button that asks several times a second.</summary>
    private Offer _offer = Offer.Highest;

    public LessonsFirst()
    {
        (Gap, Along, Height, Active) = (14, Alignment.Centre, 48, false);
        Children = [new Image { Picture = new Picture("icons/graduate-cap"), Width = 24, Height = 24, Tint = Theme.Muted }, _text, _teach];
    }

    /// <summary>The name of the text. It gets what the soldiers would cost then, what is saved, and the country.</summary>
    public string Term { get; init; } = Terms.LessonsSave;

    public event Action? OnTaught;

    public bool IsAffordable => _offer.Price <= _counter.Purse;

    double IPurchase.Purse => _counter.Purse;

    public void Construct(WarLessonsShopItemHandler lessons, CountryShopCounter counter, WorldSources world) =>
        (_lessons, _counter, _world) = (lessons, counter, world);

    /// <param name="price">Of the soldiers who are missing for the war; 0 where nobody is.</param>
    public void Show(string targetKey, double price)
    {
        _item = new WarLessonsShopItemData(_world.Me.BaseCountryKey, targetKey);
        (_offer, var saved) = price > 0 ? _lessons.Weigh(_item) : (Offer.Highest, 0);
        var isWorthIt = _offer.State == OfferState.Open && saved >= WarLessonsShopItemHandler.LeastSaved * price;
        if (isWorthIt && !Active)
            _teach.LetRead();

        Active = isWorthIt;
        _text.Text = _world.Say(
            Term,
            Money.Write(Math.Round(price - saved - _offer.Price)),
            Money.Write(Math.Round(saved)),
            CountryFacts.NameInText.Read(_world, _world.Countries.GetCountryGameData(targetKey)!));
        _teach.Purchase = this;
    }

    Offer IPurchase.Look(int count) => _offer;

    void IPurchase.Buy(int count)
    {
        _counter.Sell(_item!).Buy(1);
        OnTaught?.Invoke();
    }

    string IPurchase.Explain(int count) => _world.Say(Terms.LessonsStay);
}
