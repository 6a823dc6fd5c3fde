using Client.Screens.Science;
using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.Configuration.Keys;
using Game.Military.Armies;
using Game.Military.Medicine;
using Game.Progress.SkillTree;
using Game.Texts;

namespace Client.Screens.Army;

/// <summary>What the hospital of an army can do for the fallen of a battle, and what would make it better.</summary>
public sealed partial class ArmyHospital : Column
{
    private static readonly Fact<IGameArmyMedicineData, string?> Title = new(
        (world, hospital) => world.Texts.GetLocalization(LocCategory.ARMY, hospital.Key) ?? hospital.Name);
    private static readonly Fact<IGameArmyMedicineData, string?> Description = new((_, hospital) => hospital.Description);
    private static readonly Fact<IGameArmyMedicineData, Picture?> Icon = new((_, hospital) => hospital.Icon);
    private static readonly Fact<IGameArmyMedicineData, string?> Chance = new(
        (world, hospital) => world.Say(Terms.HospitalChance, $"{hospital.ChanceSurviveArmyUnit.Value:0}%"));
    private static readonly Fact<IGameArmyMedicineData, string?> Places = new(
        (world, hospital) => world.Say(Terms.HospitalPlaces, Figures.Whole(hospital.Capacity.Value)));

    /// <summary>Null once all of it is known.</summary>
    private static readonly Fact<IGameArmyData, string?> Better = new(
        (world, _) => world.Get<ISkillTreeDataManager>().GetAllSkills().FirstOrDefault(skill =>
            skill.ModificatorLevels is [var level, ..] && level.TagsSet.SetEquals(TagSets.ArmyMedicine)
            && !ScienceFacts.IsFull.Read(world, skill)) is { } skill
                ? world.Say(Terms.HospitalBetter, ScienceFacts.Name.Read(world, skill))
                : null,
        News.Science);

    private readonly FactsView<IGameArmyData> _army = new();
    [Service] private IWorldMedicineManager _medicine;

    public ArmyHospital()
    {
        var hospital = new Fact<IGameArmyData, IGameArmyMedicineData?>(
            (_, army) =>
                _medicine.GetGameCountryMedicineData(army.OwnerCountryKey)?.ArmiesMedicine.FirstOrDefault(known =>
                    known.TargetArmyKey == army.Key),
            News.Armies);
        Gap = 8;
        Children =
        [
            new Row
            {
                Gap = 10,
                Children =
                [
                    _army.Show(Icon.Of(hospital), new Image { Width = 28, Height = 28, Tint = Theme.Bright }),
                    _army.Show(Title.Of(hospital), new Label { Style = Text.SmallSection, Grow = 1 }),
                ],
            },
            _army.Explain(Description.Of(hospital), new Box
            {
                Style = BoxStyles.Row,
                Padding = new Edges(16, 12),
                Children =
                [
                    new Column
                    {
                        Gap = 2,
                        Children =
                        [
                            _army.Show(Chance.Of(hospital), new Label { Style = Text.SmallStrong }),
                            _army.Show(Places.Of(hospital), new Label { Style = Text.Small }),
                            _army.Show(Better, new Label { Style = Text.Small, Colour = Theme.Good }),
                        ],
                    },
                ],
            }),
        ];
        Add(_army);
    }

    public void Show(IGameArmyData army) => _army.Init(army);
}
