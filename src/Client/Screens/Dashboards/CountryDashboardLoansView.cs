using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Game.World.Records;

namespace Client.Screens.Dashboards;

/// <summary>What the player owes, loan by loan. A click on its head folds it.</summary>
public sealed class CountryDashboardLoansView : Column
{
    private readonly PlayerView _me = new();
    private readonly Image _arrow = new() { Width = 14, Height = 14, Tint = Theme.Muted };

    public CountryDashboardLoansView()
    {
        var head = new Button
        {
            Look = ButtonLook.Plain,
            Padding = new Edges(12, 10),
            Children =
            [
                new Row
                {
                    Gap = 10,
                    Children =
                    [
                        _arrow,
                        new Label { Term = Terms.YourLoans, Style = Text.Strong, Grow = 1 },
                        _me.Show(BankFacts.EachSecond, new Label { Style = Text.Strong, Colour = Theme.Bad }),
                    ],
                },
            ],
        };

        // The list itself is shown whenever there are loans, so the column around it is folded.
        var loans = new Column
        {
            Children = [_me.ShowEach(BankFacts.Loans, new Column { Gap = 8, Padding = new Edges(12, 4, 12, 8) }, ComposeLoan)],
        };
        head.OnClick += () => Fold(loans, isFolded: loans.Active);
        Fold(loans, isFolded: false);
        Add(new Box
        {
            Style = BoxStyles.Row,
            Padding = 12,
            Children = [new Column { Children = [head, loans] }],
        });
        Add(_me);
    }

    private static Row ComposeLoan(FactsView<PlayerLoanData> loan) => new()
    {
        Gap = 12,
        Children =
        [
            loan.Show(LoanFacts.Name, new Label { Style = Text.Body, Width = 70 }),
            loan.Show(LoanFacts.Borrowed, new Label { Style = Text.Muted, Width = 74 }),
            // Beside the bar, a bare share would seem to be what is paid.
            loan.Show(LoanFacts.Interest.As(share => "+" + Figures.Percent(share)), new Label { Style = Text.Muted, Width = 62 }),
            loan.Show(LoanFacts.Paid, new ProgressBar { Colour = Theme.Good, Grow = 1 }),
            loan.Show(LoanFacts.TimeLeft, new Label { Style = Text.Muted }),
        ],
    };

    private void Fold(Column loans, bool isFolded) => (loans.Active, _arrow.Picture) = (!isFolded, isFolded ? Icons.Right : Icons.Down);
}
