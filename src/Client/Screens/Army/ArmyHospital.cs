using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.Military.Armies;
using Game.Military.Medicine;

namespace Client.Screens.Army;

/// <summary>What the hospital of an army can do for the fallen of a battle.</summary>
public sealed partial class ArmyHospital : Column
{
    private static readonly Fact<IGameArmyMedicineData, Picture?> Icon = new((_, hospital) => hospital.Icon);
    private static readonly Fact<IGameArmyMedicineData, string?> Chance = new(
        (world, hospital) => world.Say(Terms.HospitalChance, $"{hospital.ChanceSurviveArmyUnit.Value:0}%"));
    private static readonly Fact<IGameArmyMedicineData, string?> Places = new(
        (world, hospital) => world.Say(Terms.HospitalPlaces, Figures.Whole(hospital.Capacity.Value)));

    private readonly FactsView<IGameArmyData> _army = new();
    [Service] private IWorldMedicineManager _medicine;

    public ArmyHospital()
    {
        var hospital = new Fact<IGameArmyData, IGameArmyMedicineData?>(
            (_, army) =>
                _medicine.GetGameCountryMedicineData(army.OwnerCountryKey)?.ArmiesMedicine.FirstOrDefault(known =>
                    known.TargetArmyKey == army.Key),
            News.Armies);
        Children =
        [
            new SectionHead { Term = Terms.Hospital },
            new Box
            {
                Style = BoxStyles.Row,
                Height = 92,
                Padding = new Edges(16, 0),
                Children =
                [
                    new Row
                    {
                        Gap = 14,
                        Children =
                        [
                            _army.Show(Icon.Of(hospital), new Image { Width = 38, Height = 38, Tint = Theme.Bright }),
                            new Column
                            {
                                Grow = 1,
                                Gap = 2,
                                Children =
                                [
                                    _army.Show(Chance.Of(hospital), new Label { Style = Text.SmallStrong, Lines = 2 }),
                                    _army.Show(Places.Of(hospital), new Label { Style = Text.Small }),
                                ],
                            },
                        ],
                    },
                ],
            },
        ];
        Add(_army);
    }

    public void Show(IGameArmyData army) => _army.Init(army);
}
