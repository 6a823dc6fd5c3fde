using System.Globalization;
using Client.Shell;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;
using Game.Events.Policies;

namespace Client.Screens.Policies;

/// <summary>
/// The player chooses his policies for the next minutes. The game stands still, and the choice is the only way out. His last ones lie in their
/// places already, so that one click keeps them.
/// </summary>
public sealed class PlayerChoosePoliciesScreen : GameScreen
{
    private readonly Sheet _sheet;
    private readonly Label _reasonText = new() { Term = Terms.FillPlaces, Style = Text.Small };
    private IWorldPoliciesManager _policies = null!;
    private IPoliciesDataManager _catalogue = null!;
    private WorldSources _world = null!;

    /// <summary>The card that lay in the place which he has to open first.</summary>
    private IPoliciesCardInfo? _lastInLockedPlace;

    public PlayerChoosePoliciesScreen()
    {
        _sheet = new Sheet
        {
            Title = Terms.ChoosePolicies,
            Icon = new Picture("icons/scroll-unfurled"),
            Body = new Column
            {
                Gap = 18,
                Children =
                [
                    new Row
                    {
                        Gap = 14,
                        Height = PlayerPoliciesSelectedSlotsView.SlotHeight,
                        Across = Alignment.Fill,
                        Children =
                        [
                            Slots,
                            new Column { Width = 250, Gap = 8, Along = Alignment.Centre, Children = [ConfirmButton, new Row { Height = 22, Along = Alignment.Centre, Children = [_reasonText] }] },
                        ],
                    },
                    Cards.Content,
                ],
            },
        };
    }

    public PlayerPoliciesSelectedSlotsView Slots { get; } = new() { Grow = 1 };

    public PoliciesCardsItemsView Cards { get; } = new();

    public Button ConfirmButton { get; } = new() { Term = Terms.Confirm, Look = ButtonLook.BestAnswer with { Height = 68 } };

    protected override bool HoldsTime => true;

    public void Construct(IWorldPoliciesManager policies, IPoliciesDataManager catalogue, WorldSources world) =>
        (_policies, _catalogue, _world) = (policies, catalogue, world);

    public void Init()
    {
        var ended = _policies.GetEndedPolicies();
        _sheet.AboutText.Text = _world.Say(
            ended.Count > 0 ? Terms.PoliciesHold : Terms.FirstPolicies,
            Math.Round(_catalogue.GetPoliciesRefreshTimeSeconds() / 60).ToString(CultureInfo.InvariantCulture));
        Slots.Init(_policies.PoliciesCardsSlots);
        Cards.Init(_catalogue.GetAllPoliciesCardsInfo());
        _lastInLockedPlace = null;
        foreach (var card in ended)
            if (Slots.GetFreeSlot() is { } slot)
                slot.AddItemToSlot(card);
            else
                _lastInLockedPlace ??= card;

        ConfirmButton.Note = Slots.Owed;
        ShowChoice();
        AllowConfirm();
    }

    public override void Open()
    {
        base.Open();
        Cards.FlyIn();
    }

    protected override Widget Compose()
    {
        // There is nothing to buy here, and no way out but the choice.
        _sheet.MoneyPanel.Parent!.Active = false;
        _sheet.Panel.Margin = _sheet.Panel.Margin with { Bottom = 60 };
        return _sheet;
    }

    protected override void WhenCreated()
    {
        Cards.OnPoliciesCardClicked += Choose;
        Slots.OnChanged += AllowConfirm;
        Slots.OnChanged += ShowChoice;
        Slots.OnUnlocked += FillOpenedPlace;
        ConfirmButton.OnClick += Confirm;
    }

    private void Choose(PoliciesCardItemView item)
    {
        if (Slots.GetFreeSlot() is { } slot)
            slot.AddItemToSlot(item.PoliciesCard!);
        else
            Cards.Refuse(item);
    }

    private void FillOpenedPlace()
    {
        if (_lastInLockedPlace is { } card)
            Slots.GetFreeSlot()?.AddItemToSlot(card);

        _lastInLockedPlace = null;
        ShowChoice();
        ConfirmButton.Note = Slots.Owed;
    }

    private void ShowChoice()
    {
        var chosen = Slots.GetSelectedPoliciesCards();
        foreach (var item in Cards.AllPoliciesCardItems)
            item.ShowChoice(chosen.Count(card => card == item.PoliciesCard), Slots.IsHasFreeSlot);
    }

    /// <summary>Without any card on offer nobody could fill a place.</summary>
    private void AllowConfirm()
    {
        ConfirmButton.Interactable = !Slots.IsHasFreeSlot || !Cards.AllPoliciesCardItems.Any();
        _reasonText.Active = !ConfirmButton.Interactable;
    }

    private void Confirm()
    {
        Slots.Pay();
        _policies.SelectPoliciesCards(Slots.GetSelectedPoliciesCards());
        Close();
    }
}
