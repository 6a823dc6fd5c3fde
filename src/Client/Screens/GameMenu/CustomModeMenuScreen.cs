using Client.Screens.NewGame.CustomGames;
using Client.Widgets;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Services;
using Game.NewGame.CustomGames;
using Game.Texts;

namespace Client.Screens.GameMenu;

/// <summary>
/// The rules of the running custom game: first those that the player has changed, then, in a few quiet lines, the others.
/// </summary>
public sealed partial class CustomModeMenuScreen : MenuPanel
{
    private const float RowHeight = 42;

    private readonly Label _name = new() { Style = Text.Section, Grow = 1 };
    private readonly RuleBars _bars = new(Theme.GrowthPale) { Width = 122, Height = 40 };
    private readonly Column _changed = new();
    private readonly Label _usualText = new() { Term = Terms.RulesAsUsual, Style = Text.Caption, Margin = new Edges(0, 20, 0, 10) };
    private readonly Column _usual = new() { Gap = 8, Margin = new Edges(0, 0, 0, 12) };
    [Service] private ICustomDataService _customData;
    [Service] private ILocalizationService _texts;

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
            _usual,
        ],
    };

    private void Show(CustomData data)
    {
        _name.Text = data.Name.AsTyped();
        _bars.Show(data);
        _usualText.Active = CustomRules.All.Any(rule => rule.IsUsual(data));
        foreach (var old in _changed.Children.Concat(_usual.Children).ToList())
            old.Destroy();

        foreach (var (group, _, rules) in RuleWords.Groups)
        {
            List<Widget> changed = [.. rules.Where(rule => !rule.Rule.IsUsual(data)).Select(rule => ComposeChanged(rule, data))];
            if (group == Terms.RulesOfWorld && data.IsExplored)
                changed.Insert(0, new Label { Term = Terms.AllExplored, Style = Text.Strong, Height = RowHeight });

            if (changed.Count > 0)
            {
                _changed.Add(new Divider { Height = 1 });
                _changed.Add(ComposeGroup(group, new Column { Grow = 1, Children = [.. changed] }, RowHeight));
            }

            var usual =
                string.Join(Text.Dot, rules.Where(rule => rule.Rule.IsUsual(data)).Select(rule => _texts.GetLocalization(rule.Term)));
            if (usual.Length > 0)
                _usual.Add(ComposeGroup(group, new Label { Text = usual, Style = Text.Small, Lines = 0, Grow = 1 }));
        }
    }

    private static Row ComposeGroup(string term, Widget rules, float? height = null) => new()
    {
        Across = Alignment.Start,
        Children = [new Label { Term = term, Style = Text.Small, Width = 214, Height = height }, rules],
    };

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
