using Client.Screens.NewGame.CustomGames;
using Client.Widgets;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Services;
using Game.NewGame.CustomGames;

namespace Client.Screens.GameMenu;

/// <summary>The rules of the running custom game: those that the player has changed, and a line for all others.</summary>
public sealed partial class CustomModeMenuScreen : MenuPanel
{
    private const float RowHeight = 42;

    private readonly Label _name = new() { Style = Text.Section, Grow = 1 };
    private readonly RuleBars _bars = new(Theme.GrowthPale) { Width = 122, Height = 40 };
    private readonly Column _changed = new();
    private readonly Label _usualText = new() { Style = Text.About, Height = 64 };
    [Service] private ICustomDataService _customData;

    protected override string Title => Terms.RulesOfGame;

    public override void Open()
    {
        Show(_customData.GetCustomData());
        base.Open();
    }

    protected override Widget ComposeBody() => new Column
    {
        Children =
        [
            new Row { Margin = new Edges(0, 0, 0, 14), Children = [_name, _bars] },
            _changed,
            new Divider { Height = 1 },
            _usualText,
        ],
    };

    private void Show(CustomData data)
    {
        _name.Text = data.Name.AsTyped();
        _bars.Show(data);
        foreach (var old in _changed.Children.ToList())
            old.Destroy();

        foreach (var (group, _, rules) in RuleWords.Groups)
        {
            List<Widget> changed = [.. rules.Where(rule => !rule.Rule.IsUsual(data)).Select(rule => ComposeChanged(rule, data))];
            if (group == Terms.RulesOfWorld && data.IsExplored)
                changed.Insert(0, new Label { Term = Terms.AllExplored, Style = Text.Strong, Height = RowHeight });

            if (changed.Count > 0)
            {
                _changed.Add(new Divider { Height = 1 });
                _changed.Add(new Row
                {
                    Across = Alignment.Start,
                    Children =
                    [
                        new Label { Term = group, Style = Text.Small, Width = 214, Height = RowHeight },
                        new Column { Grow = 1, Children = [.. changed] },
                    ],
                });
            }
        }

        _usualText.Active = CustomRules.All.Any(rule => rule.IsUsual(data));
        _usualText.Term = _changed.Children.Count > 0 ? Terms.OtherRulesAsUsual : Terms.AllRulesAsUsual;
    }

    private static Row ComposeChanged(RuleWords rule, CustomData data) => new()
    {
        Height = RowHeight,
        Gap = 20,
        Children =
        [
            new Label { Term = rule.Term, Style = Text.Strong, Grow = 1 },
            new ProgressBar
            {
                MinValue = rule.Rule.Min,
                MaxValue = rule.Rule.Max,
                Origin = rule.Rule.Origin,
                Value = rule.Rule.Get(data),
                Colour = Theme.GrowthPale,
                Thickness = 6,
                Width = 180,
            },
            new Label { Text = $"{rule.Unit} {rule.Write(data)}", Style = Text.Section, Align = TextAlign.End, Width = 84 },
        ],
    };
}
