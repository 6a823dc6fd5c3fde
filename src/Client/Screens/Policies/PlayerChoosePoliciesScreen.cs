using Client.Shell;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.Events.Policies;
using System.Globalization;

namespace Client.Screens.Policies;

/// <summary>
/// The player reads what his last policies did, and chooses new ones for the next minutes. The game stands still, and the choice is the
/// only way out.
/// </summary>
public sealed partial class PlayerChoosePoliciesScreen : GameScreen
{
    private const float ReportsWidth = 1206;

    private readonly Sheet _sheet;
    [Service] private IWorldPoliciesManager _policies;
    [Service] private IPoliciesDataManager _catalogue;
    [Service] private WorldSources _world;

    public PlayerChoosePoliciesScreen()
    {
        _sheet = new Sheet
        {
            Title = Terms.ChoosePolicies,
            Icon = new Picture("icons/scroll-unfurled"),
            Body = new Column
            {
                Gap = 24,
                Children =
                [
                    new Row
                    {
                        Gap = 14,
                        Height = PlayerPoliciesSelectedSlotsView.SlotHeight,
                        Across = Alignment.Fill,
                        Children = [Slots, ConfirmButton],
                    },
                    Cards.Content,
                ],
            },
        };
        _sheet.Resources.Add(new Row
        {
            Width = ReportsWidth,
            Gap = 24,
            Across = Alignment.Fill,
            Children =
            [
                new Divider { Width = 1 },
                new Column
                {
                    Width = 84,
                    Along = Alignment.Centre,
                    Children = [new Label { Term = Terms.LastPolicies, Style = Text.Small, Lines = 2 }],
                },
                Reports,
            ],
        });
    }

    /// <summary>What the last ones did, side by side, beside the title.</summary>
    public Row Reports { get; } = new() { Grow = 1, Gap = 30 };

    public PlayerPoliciesSelectedSlotsView Slots { get; } = new() { Grow = 1 };

    public PoliciesCardsItemsView Cards { get; } = new();

    public Button ConfirmButton { get; } = new() { Term = Terms.Confirm, Look = ButtonLook.BestAnswer, Width = 250 };

    protected override bool HoldsTime => true;

    public void Init(IReadOnlyList<WorldPoliceReportData> reports)
    {
        _sheet.AboutText.Text = _world.Say(
            Terms.PoliciesHold, Math.Round(_catalogue.GetPoliciesRefreshTimeSeconds() / 60).ToString(CultureInfo.InvariantCulture));
        ShowReports(reports);
        Slots.Init(_policies.PoliciesCardsSlots);
        Cards.Init(_catalogue.GetRandomPoliciesCardsInfo(_catalogue.GetAllPoliciesCardsCount()));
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
        // Nothing is bought here, so the money isn't shown.
        _sheet.MoneyPanel.Parent!.Active = false;
        return _sheet;
    }

    protected override void WhenCreated()
    {
        Cards.OnPoliciesCardClicked += Choose;
        Slots.OnChanged += AllowConfirm;
        Slots.OnChanged += ShowChoice;
        Slots.OnUnlocked += ShowOpenedPlace;
        ConfirmButton.OnClick += Confirm;
    }

    private void Choose(PoliciesCardItemView item)
    {
        if (Slots.GetFreeSlot() is { } slot)
            slot.AddItemToSlot(item.PoliciesCard!);
        else
            Cards.Refuse(item);
    }

    private void ShowReports(IReadOnlyList<WorldPoliceReportData> reports)
    {
        foreach (var old in Reports.Children.ToList())
            old.Destroy();

        _sheet.Resources.Active = reports.Count > 0;
        foreach (var report in reports)
            if (_catalogue.GetPoliciesCardInfo(report.PoliceKey) is { } policy)
            {
                var card = new FactsView<IPoliciesCardInfo>();
                Reports.Add(new Row
                {
                    Grow = 1,
                    Width = 0,
                    Gap = 10,
                    Children =
                    [
                        PolicySign.Compose(card, 40),
                        new Column
                        {
                            Grow = 1,
                            Children =
                            [
                                card.Show(PolicyFacts.Name, new Label { Style = Text.SmallName }),
                                new Label { Text = report.ReportText, Style = Text.Small, Smallest = 14, Colour = Theme.Pale },
                            ],
                        },
                    ],
                    Components = [card],
                });
                card.Init(policy);
            }
    }

    private void ShowOpenedPlace()
    {
        ShowChoice();
        ShowNote();
    }

    private void ShowChoice()
    {
        var chosen = Slots.GetSelectedPoliciesCards();
        foreach (var item in Cards.AllPoliciesCardItems)
            item.ShowChoice(chosen.Count(card => card == item.PoliciesCard), Slots.IsHasFreeSlot);
    }

    /// <summary>Without any card on offer, empty places don't matter.</summary>
    private void AllowConfirm()
    {
        ConfirmButton.Interactable = !Slots.HasToBeFilled || !Cards.AllPoliciesCardItems.Any();
        ShowNote();
    }

    /// <summary>Why the player can't confirm yet, or what it will cost him.</summary>
    private void ShowNote() => ConfirmButton.Note = ConfirmButton.Interactable ? Slots.Owed : _world.Say(Terms.FillPlaces);

    private void Confirm()
    {
        Slots.Pay();
        _policies.SelectPoliciesCards(Slots.GetSelectedPoliciesCards());
        Close();
    }
}
