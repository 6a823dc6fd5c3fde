using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Engine.Widgets.Tooltips;
using Foundation.Time;
using Foundation.Values;
using Game.Military.Armies;

namespace Client.Screens.Army;

/// <summary>The units of an army, kind by kind: how many there are, how many more the player hires, and what makes them stronger.</summary>
public sealed class ArmyUnitsShop : Box
{
    // The columns of the table, from left to right.
    internal const float ColumnGap = 22;
    internal const float NameWidth = 232;
    internal const float HaveWidth = 52;
    internal const float CountWidth = 60;
    internal const float PowerWidth = 84;
    internal const float HireWidth = 176;
    internal const float LevelWidth = 132;
    internal const float ImproveWidth = 100;

    private readonly FactsView<IGameArmyData> _army = new();
    private readonly List<ArmyUnitShopItemView> _rows = [];
    private readonly Label _hireText = new() { Style = Text.Small, Grow = 1 };
    private CountryShopCounter _counter = null!;

    public ArmyUnitsShop()
    {
        Style = BoxStyles.Row with { Fill = Colour.Parse("#131C28") };
        Children =
        [
            new Column
            {
                Children =
                [
                    new Row
                    {
                        Height = 46,
                        Gap = ColumnGap,
                        Padding = new Edges(16, 0),
                        Children =
                        [
                            _army.Show(ArmyFacts.FreePlaces, new Label { Style = Text.Small with { EvenFigures = true }, Width = NameWidth }),
                            new Label { Term = Terms.Have, Style = Text.Small, Width = HaveWidth, Align = TextAlign.End },
                            _hireText,
                            new Label { Term = Terms.Power, Style = Text.Small, Width = PowerWidth, Align = TextAlign.End },
                            new Label { Term = Terms.MakeStronger, Style = Text.Small, Width = LevelWidth + ColumnGap + ImproveWidth, Margin = new Edges(HireWidth + 2 * ColumnGap + 1, 0, 0, 0) },
                        ],
                    },
                    _army.ShowEach(ArmyFacts.Kinds, new Column(), Compose),
                ],
            },
        ];
        Add(_army);
        Add(new Purse(_rows));
    }

    public void Construct(CountryShopCounter counter) => _counter = counter;

    public void Show(IGameArmyData army)
    {
        _army.Init(army);
        _hireText.Term = VerbFor(army);
        foreach (var row in _rows)
            row.ChooseMost();
    }

    /// <summary>Nobody hires a missile.</summary>
    internal static string VerbFor(IGameArmyData? army) => army is IGameWorldMapArmyData ? Terms.BuyMissiles : Terms.Hire;

    private ArmyUnitShopItemView Compose(FactsView<IGameArmyUnitData> unit)
    {
        var row = new ArmyUnitShopItemView(unit, _counter);
        _rows.Add(row);
        return row;
    }

    /// <summary>Lets the player hire more as his money grows.</summary>
    private sealed class Purse(List<ArmyUnitShopItemView> rows) : Component
    {
        private const double SecondsBetweenLooks = 0.25;

        private Clock _clock = null!;
        private double _next;

        public void Construct(Clock clock) => _clock = clock;

        protected override void EachFrame()
        {
            if (_clock.RealTime < _next)
                return;

            _next = _clock.RealTime + SecondsBetweenLooks;
            foreach (var row in rows)
                if (row.Active)
                    row.FollowMoney();
        }
    }
}

/// <summary>The units of one kind.</summary>
public sealed class ArmyUnitShopItemView : Column
{
    private readonly Slider _count = new() { Grow = 1, WholeNumbers = true, MaxValue = 0, Colour = Theme.Pale };
    private readonly Label _countText = new() { Style = Text.Strong with { Size = 20, EvenFigures = true }, Width = ArmyUnitsShop.CountWidth, Align = TextAlign.End };
    private readonly Label _powerText = new()
    {
        Style = Text.Strong with { Size = 19, EvenFigures = true }, Colour = Theme.Good, Width = ArmyUnitsShop.PowerWidth, Align = TextAlign.End,
    };

    private readonly PurchaseButton _hire = new() { Width = ArmyUnitsShop.HireWidth };
    private readonly PurchaseButton _improve = new() { IsSecond = true, Width = ArmyUnitsShop.ImproveWidth };
    private readonly LevelSteps _steps = new();
    private readonly CountryShopCounter _counter;
    private IGameArmyUnitData? _unit;
    private HirePurchase? _purchase;

    public ArmyUnitShopItemView(FactsView<IGameArmyUnitData> unit, CountryShopCounter counter)
    {
        _counter = counter;
        var icon = unit.Show(UnitFacts.Icon, new Image { Width = 40, Height = 40, Tint = Theme.Bright });
        var names = new Column
        {
            Grow = 1,
            Children =
            [
                unit.Show(UnitFacts.Name, new Label { Style = Text.Strong with { Size = 20 } }),
                unit.Show(UnitFacts.PowerOfOne, new Label { Style = Text.Small with { EvenFigures = true } }),
            ],
        };
        var tooltip = new TextTooltip();
        unit.Follow(UnitFacts.Description, text => tooltip.Text = text ?? "");
        Children =
        [
            new Divider(),
            new Row
            {
                Height = 77,
                Gap = ArmyUnitsShop.ColumnGap,
                Padding = new Edges(16, 0),
                Children =
                [
                    new Row { Width = ArmyUnitsShop.NameWidth, Gap = 14, Children = [icon, names], Components = [tooltip], CatchesPointer = true },
                    unit.ShowIf(UnitFacts.IsOpen, new Row
                    {
                        Grow = 1,
                        Gap = ArmyUnitsShop.ColumnGap,
                        Children =
                        [
                            unit.Show(UnitFacts.Count, new Label { Style = Text.Strong with { Size = 20 }, Width = ArmyUnitsShop.HaveWidth, Align = TextAlign.End }),
                            new Row { Grow = 1, Gap = 16, Children = [_count, _countText] },
                            _powerText,
                            _hire,
                            new Box { Style = BoxStyles.None with { Fill = Theme.Divider }, Width = 1, Height = 44 },
                            new Row { Width = ArmyUnitsShop.LevelWidth, Gap = 12, Children = [_steps, unit.Show(UnitFacts.Gain, new Label { Style = Text.Body, Colour = Theme.Good })] },
                            _improve,
                        ],
                    }),
                    unit.ShowIf(UnitFacts.Lock, new Row
                    {
                        Grow = 1,
                        Gap = 10,
                        Padding = new Edges(ArmyUnitsShop.HaveWidth + ArmyUnitsShop.ColumnGap, 0, 0, 0),
                        Children =
                        [
                            new Image { Picture = Icons.Lock, Width = 22, Height = 22, Tint = Theme.Muted },
                            unit.Show(UnitFacts.Lock, new Label { Style = Text.Muted with { Size = 19 } }),
                        ],
                    }),
                ],
            },
        ];
        unit.Follow(UnitFacts.IsOpen, isOpen => icon.Alpha = names.Alpha = isOpen ? 1 : 0.5f);
        unit.Follow(UnitFacts.Level, level => _steps.Level = (int)(level ?? 0));
        unit.Follow(UnitFacts.MostLevels, most => _steps.Most = (int)(most ?? 0));
        unit.Follow(UnitFacts.Itself, Sell);
        unit.Follow(UnitFacts.PowerOfOne, _ => ShowCount());
        _count.OnValueChanged += _ => ShowCount();
    }

    /// <summary>As many as room and money allow.</summary>
    public void ChooseMost()
    {
        FollowMoney();
        _count.Value = _count.MaxValue;
    }

    /// <summary>What was chosen stays. Only who could hire nobody starts anew.</summary>
    public void FollowMoney()
    {
        var most = _purchase?.FindMost(_unit!) ?? 0;
        var isFirst = _count.MaxValue == 0;
        _count.Interactable = most > 0;
        _count.MaxValue = most;
        if (isFirst)
            _count.Value = most;
    }

    private void Sell(IGameArmyUnitData? unit)
    {
        _unit = unit;
        _purchase = unit == null ? null : new HirePurchase(new ArmyUnitsShopItemData(unit.OwnerCountryKey, unit.OwnerArmyKey, unit.Key, 1), _counter);
        _hire.Purchase = _purchase;
        _hire.Verb = ArmyUnitsShop.VerbFor(unit?.OwnerArmy);
        _improve.Purchase = unit == null ? null : _counter.Sell(new ArmyUnitUpgradeShopItemData(unit.OwnerCountryKey, unit.OwnerArmyKey, unit.Key));
        ChooseMost();
        ShowCount();
    }

    private void ShowCount()
    {
        var count = (int)_count.Value;
        _hire.Count = count;
        _countText.Text = $"+ {count}";
        _powerText.Text = $"+ {Figures.Whole(Math.Round((_unit?.PowerPerUnit.Value ?? 0.0) * count, 2))}";
    }

    /// <summary>Hires as many as the slider says. When it is none, the button tells what one would cost.</summary>
    private sealed class HirePurchase(ArmyUnitsShopItemData one, CountryShopCounter counter) : IPurchase
    {
        public PurchaseState Look(int count) => Of(Math.Max(count, 1)).Look(1);

        public void Buy(int count) => Of(count).Buy(1);

        public int FindMost(IGameArmyUnitData unit)
        {
            var (least, most) = (0, unit.OwnerArmy is { } army ? Math.Max(army.GetMaxCountUnits() - army.GetCurrentTotalCountUnits(), 0) : 0);
            while (least < most)
            {
                var middle = least + (most - least + 1) / 2;
                if (Look(middle).Kind == PurchaseKind.Open)
                    least = middle;
                else
                    most = middle - 1;
            }

            return least;
        }

        private IPurchase Of(int count) => counter.Sell(one with { Count = count });
    }
}
