using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Economy.Trading;
using Game.Events.Quests;
using Game.World.Effects;
using Game.World.Records;

namespace Worlds;

/// <summary>
/// What the powers of missions are worth to a simulated player, in money per second: each as a share of his income, where his way of
/// playing has a use for it. Powers that raise the whole income are counted by <see cref="Earnings"/>.
/// </summary>
internal sealed class PaperWishes(PlayedWorld world, PaperTemper temper)
{
    private readonly IWorldQuestsManager _quests = world.Get<IWorldQuestsManager>();
    private readonly IGameplayEconomyManager _economy = world.Get<IGameplayEconomyManager>();
    private readonly IWorldTradingsMissionsManager _trade = world.Get<IWorldTradingsMissionsManager>();

    /// <summary>Names and powers of all that are his.</summary>
    public string Fulfilled =>
        string.Join(
            ", ",
            _quests.GetAllQuests()
                .Where(quest => quest.IsCompleted)
                .Select(quest => $"{quest.Name} ({quest.RewardEffects[0].Description})"));

    /// <summary>For a mission that lacks two countries, each of them is worth less.</summary>
    public double For(string countryKey, PlayerData me)
    {
        var wishes = 0.0;
        foreach (var quest in _quests.GetAllQuests())
            if (quest.Tasks.Any(task => !task.IsCompleted
                && task.Task is IColonizeCountryQuestTaskData colony
                && colony.TargetCountryKey == countryKey))
                wishes += WorthOf(quest, me) / Math.Pow(quest.Tasks.Count(task => !task.IsCompleted), 2);

        return wishes;
    }

    private double WorthOf(IWorldQuestData quest, PlayerData me) => _economy.GetPlayerIncome(me) * quest.RewardEffects
        .OfType<IModificatorsEffectData>()
        .SelectMany(effect => effect.Modificators)
        .Sum(power => Math.Abs(power.Value) * PartOfIncome(power.TagsSet, me));

    /// <summary>What doubling this number would add to his income, as a share of it.</summary>
    private double PartOfIncome(IReadOnlySet<string> tags, PlayerData me)
    {
        var isFighter = temper is PaperTemper.Conqueror;
        return true switch
        {
            _ when tags.SetEquals(TagSets.ProductionCapacity) => 0.5,
            _ when tags.SetEquals([.. TagSets.Income, Tags.Colonized]) => 0.2,
            _ when tags.SetEquals(TagSets.TradeReward) => 0.2,
            _ when tags.SetEquals(TagSets.TradeFleets) => 0.3 / Math.Max(_trade.GetAllCountFleets(), 1),
            _ when tags.SetEquals(TagSets.BuyPrice) => 1,
            _ when tags.SetEquals(TagSets.BuildingBuyPrice) => 0.1,
            _ when tags.SetEquals(TagSets.ArmyBuyPrice) || tags.SetEquals(TagSets.ArmyPower) => isFighter ? 0.5 : 0.1,
            _ when tags.SetEquals(TagSets.ArmyMedicine) => isFighter ? 0.005 : 0.001,
            _ when tags.SetEquals(TagSets.ReligionSpeed) => temper == PaperTemper.Preacher ? 0.3 : 0.05,
            _ when tags.SetEquals(TagSets.RelationPoints) => temper == PaperTemper.Diplomat ? 0.3 : 0.05,
            _ when tags.SetEquals(TagSets.ExplorationSpeed) => 0.1,
            _ when tags.SetEquals(TagSets.ExplorationMoney) => 0.05,
            _ => 0,
        };
    }
}
