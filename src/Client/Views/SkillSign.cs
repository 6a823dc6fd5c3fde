using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;
using Game.Progress.Leaders;

namespace Client.Views;

/// <summary>What a leader is best at: the sign of his skill, its name, and what it does.</summary>
public static class SkillSign
{
    public static Row Compose<T>(FactsView<T> thing, Fact<T, ISkillData?> skill)
        where T : class => thing.ShowIf(skill, new Row
        {
            Gap = 12,
            Margin = new Edges(0, 8, 0, 4),
            Children =
            [
                thing.Show(SkillFacts.Icon.Of(skill), new Image { Width = 36, Height = 36, Tint = Theme.Good }),
                new Column
                {
                    Grow = 1,
                    Children =
                    [
                        thing.Show(SkillFacts.Name.Of(skill), new Label { Style = Text.Strong }),
                        thing.Show(SkillFacts.Description.Of(skill), new Label { Style = Text.Small, Colour = Theme.Good, Lines = 2 }),
                    ],
                },
            ],
        });
}
