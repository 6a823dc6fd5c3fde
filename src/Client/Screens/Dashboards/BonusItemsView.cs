using Client.Views.Facts;
using Engine.Widgets;
using Game.Progress.Leaders;
using Game.World.Records;

namespace Client.Screens.Dashboards;

/// <summary>What raises the player's income all the time: the skill of his country and that of his leader, where they are good for business.</summary>
public sealed class BonusItemsView : Column
{
    private static readonly Fact<PlayerData, IReadOnlyList<ISkillData>?> Bonuses = new(
        "BonusItemsView",
        (world, me) => SkillsOf(world, me).OfType<ISkillData>().Where(skill => skill.SkillType == SkillType.Production).ToList() is { Count: > 0 } skills
            ? skills
            : null);

    private readonly PlayerView _me = new();

    public BonusItemsView()
    {
        Add(_me.ShowIf(Bonuses, new Box
        {
            Style = BoxStyles.Row,
            Padding = 24,
            Children = [_me.ShowEach(Bonuses, new Column { Gap = 18 }, ComposeBonus)],
        }));
        Add(_me);
    }

    private static ISkillData?[] SkillsOf(WorldSources world, PlayerData me)
    {
        return [Find(world.CountriesSkills.GetSkillKey(me.BaseCountryKey)), me.Leader is { } leader ? Find(world.LeadersSkills.GetSkillKey(leader.Key)) : null];

        ISkillData? Find(string? key) => key is null ? null : world.Skills.GetSkill(key);
    }

    private static Row ComposeBonus(FactsView<ISkillData> skill) => new()
    {
        Gap = 16,
        Children =
        [
            skill.Show(SkillFacts.Icon, new Image { Width = 36, Height = 36, Tint = Theme.Pale }),
            new Column
            {
                Grow = 1,
                Children =
                [
                    skill.Show(SkillFacts.Name, new Label { Style = Text.Strong }),
                    skill.Show(SkillFacts.Description, new Label { Style = Text.Small, Colour = Theme.Good, Lines = 0 }),
                ],
            },
        ],
    };
}
