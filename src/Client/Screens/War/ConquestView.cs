using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Events.Quests;
using Game.World.Countries;

namespace Client.Screens.War;

/// <summary>The further effects of a conquest: missions that are nearer to their end, and a comment of the strongest neighbour.</summary>
public sealed partial class ConquestView : Row
{
    /// <summary>Missions that are named after a conquest, the nearest to their end first. Some countries belong to five.</summary>
    private const int MostMissions = 2;

    /// <summary>Units of the screen. Beside missions it takes more lines.</summary>
    private const float WidestWord = 560;

    private static readonly BoxStyle Chip = BoxStyles.Well with { Radius = 8 };

    private readonly Row _missions = new() { Gap = 10, Across = Alignment.Fill };
    private readonly Image _face = new() { Width = 48, Height = 60, Radius = 6 };
    private readonly Label _word = new()
    {
        Style = Text.Small,
        Smallest = 14,
        Colour = Theme.Bright,
        Lines = 3,
        MaxWidth = WidestWord,
        Outline = Theme.Ground,
        OutlineWidth = 3,
    };

    private readonly Box _neighbour;
    [Service] private WorldSources _world;
    [Service] private IGameTurnsDataManager _turns;

    public ConquestView()
    {
        (Along, Across, Gap, Margin) = (Alignment.Centre, Alignment.Fill, 20, new Edges(0, 12, 0, 10));
        _neighbour = new Box
        {
            Style = Chip, Padding = new Edges(4, 4, 14, 4), Children = [new Row { Gap = 12, Children = [_face, _word] }],
        };
        Add(_missions);
        Add(_neighbour);
    }

    /// <summary>Whether there is room for one mission only.</summary>
    public bool IsNarrow { get; init; }

    public void Show(IGameCountryData country)
    {
        foreach (var old in _missions.Children.ToArray())
            old.Destroy();

        ShowNeighbour(country);
        var most = IsNarrow || _neighbour.Active ? 1 : MostMissions;
        var missions = _world.Quests.GetAllQuests()
            .Where(quest => quest.Tasks.Any(task => QuestTaskFacts.Country.Read(_world, task)?.Key == country.Key))
            .OrderByDescending(quest => QuestFacts.Progress.Read(_world, quest))
            .Take(most);
        foreach (var mission in missions)
            _missions.Add(Compose(mission));

        _missions.Active = _missions.Children.Count > 0;

        // On a card, both end where its button does. A mission alone is no wider than its words: it would look like a field to write in.
        (_neighbour.Grow, _word.Grow) = IsNarrow && _missions.Active ? (1, 1) : (0, 0);
    }

    private static Box Compose(IWorldQuestData quest)
    {
        var mission = new FactsView<IWorldQuestData>();
        var chip = new Box
        {
            Style = Chip,
            Padding = new Edges(14, 6),
            Components = [mission],
            Children =
            [
                new Row
                {
                    Gap = 10,
                    Children =
                    [
                        new Image { Picture = new Picture("icons/scroll-unfurled"), Width = 20, Height = 20, Tint = Theme.Gold },
                        new Column
                        {
                            Children =
                            [
                                new Row
                                {
                                    Gap = 10,
                                    Children =
                                    [
                                        mission.Show(QuestFacts.Name, new Label { Style = Text.SmallStrong }),
                                        mission.Show(QuestFacts.DoneOfAll, new Label { Style = Text.Small }),
                                    ],
                                },
                                mission.Show(QuestFacts.Reward, new Label { Style = Text.Small, Colour = Theme.Good }),
                            ],
                        },
                    ],
                },
            ],
        };
        mission.Init(quest);
        return chip;
    }

    /// <summary>
    /// Shows the strongest new neighbour. His face depends on how strong the player is beside him, and he threatens only if he may attack.
    /// </summary>
    private void ShowNeighbour(IGameCountryData country)
    {
        var strongest = _world.Map.Value.FindByKey(country.Key)?.Neighbours
            .Select(next => _world.Countries.GetCountryGameData(next.Key))
            .OfType<IGameCountryData>()
            .Where(next => !CountryFacts.IsMine.Read(_world, next))
            .MaxBy(PowerOf);
        _neighbour.Active = false;
        if (strongest is null || _world.Countries.GetMyCountryGameData() is not { } home)
            return;

        var isAfraid = PowerOf(strongest) < PowerOf(home);
        var mood = isAfraid ? Terms.NeighbourAfraid : MayAttack(strongest) ? Terms.NeighbourThreatens : Terms.NeighbourCalm;
        if (_world.TextVariants.DrawNew(mood) is not { } words)
            return;

        _neighbour.Active = true;
        _word.Text = _world.Say(words, CountryFacts.NameInText.Read(_world, strongest));
        _face.Picture =
            (isAfraid ? ContentFacts.BeatenLeader : ContentFacts.LeaderPortrait).Of(CountryFacts.PeoplesLeader).Read(_world, strongest);
    }

    private bool MayAttack(IGameCountryData country) =>
        _world.OwnerOf(country) is { } ruler
        && _turns.GetSettingsData().DoesAttack(ruler.BaseCountryKey)
        && !_world.RelationBenefits.HasBenefit(ruler.Key, _world.Me.Key, RelationBenefitType.NonAggression);

    private double PowerOf(IGameCountryData country) => CountryFacts.UnitsPower.Read(_world, country) ?? 0;
}
