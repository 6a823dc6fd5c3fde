using Game.Economy.Resources;
using Game.Economy.Trading;
using Game.Progress.SkillTree;
using Game.World.Records;

namespace Worlds;

/// <summary>
/// How a player on paper learns. He takes what he can pay from his stores, cheap things first, and buys abroad what is missing when he
/// hardly feels the price.
/// </summary>
internal sealed class PaperScience(PaperGame game, PlayedWorld world)
{
    /// <summary>The part of all that he has earned that he gives for missing resources.</summary>
    private const double Spending = 0.08;

    /// <summary>Units come one by one, and he has other things to do.</summary>
    private const int Clicks = 8;

    private readonly ISkillTreeService _skills = world.Get<ISkillTreeService>();
    private readonly ISkillTreeGains _gains = world.Get<ISkillTreeGains>();
    private readonly IReadOnlyList<ISkillTreeElement> _all = game.Program.Get<ISkillTreeDataManager>().GetAllSkills();
    private readonly IStrategicResourcesDataManager _goods = game.Program.Get<IStrategicResourcesDataManager>();
    private readonly IStrategicResourcesTradingService _market = world.Get<IStrategicResourcesTradingService>();
    private readonly IWorldStrategicResourcesManager _stores = world.Get<IWorldStrategicResourcesManager>();
    private readonly IWorldTradingsMissionsManager _trade = world.Get<IWorldTradingsMissionsManager>();
    private readonly PlayerData _me = game.World.Player!;

    private double _spent;

    /// <summary>The skill and the second of each level that he has learned.</summary>
    public List<(string Skill, int Second)> Learned { get; } = [];

    /// <summary>Whether he can pay for a lesson now that gives at least so much more of something.</summary>
    public bool CanLearn(double share) => _all.Any(skill =>
        _skills.IsOpen(Home, skill.Key)
            && LevelOf(skill) < skill.LevelsCount
            && _skills.CanBuySkill(Home, skill)
            && Math.Abs(_gains.GetShare(skill, 1)) >= share);

    /// <returns>Whether he has learned something.</returns>
    public bool Learn(int second)
    {
        // A fleet that waits for goods earns nothing.
        if (_trade.GetCountFreeFleets() > 0)
            return false;

        var open = _all.Where(skill => _skills.IsOpen(Home, skill.Key) && LevelOf(skill) < skill.LevelsCount).OrderBy(PriceOf).ToList();
        if (open.Find(skill => _skills.CanBuySkill(Home, skill)) is { } next)
        {
            _skills.BuySkill(Home, next.Key);
            Learned.Add((next.Key.Replace("_element", ""), second));
            return true;
        }

        if (open.Where(HasRoomFor).MinBy(MissingUnits) is { } wanted)
            BuyMissing(wanted);

        return false;
    }

    private string Home => _me.BaseCountryKey;

    private int LevelOf(ISkillTreeElement skill) => _skills.GetCountryCurrentSkillLevel(Home, skill.Key);

    private double PriceOf(ISkillTreeElement skill) =>
        skill.GetRequiredResourcesToUpgrade(LevelOf(skill) + 1).Sum(price => price.Amount * _goods.GetResourcePrice(price.ResourceKey));

    private bool HasRoomFor(ISkillTreeElement skill) => _skills.HaveResourcesForSkill(Home, skill.Key)
        .All(price => price.Amount <= _stores.GetResourcesStorageCapacity(price.Key));

    private int MissingUnits(ISkillTreeElement skill) => _skills.HaveResourcesForSkill(Home, skill.Key)
        .Sum(price => Math.Max(price.Amount - (_stores.GetResourceByKey(price.Key)?.Count ?? 0), 0));

    private void BuyMissing(ISkillTreeElement skill)
    {
        var clicks = Clicks;
        var money = Math.Min(_me.Balance, _me.Statistics!.EconomyStatistics.TotalEarnedMoney * Spending - _spent);
        foreach (var price in _skills.HaveResourcesForSkill(Home, skill.Key))
        {
            foreach (var countryKey in _me.ExploringCountries?.ExploredCountries ?? [])
            {
                var seller = game.World.GetCountry(countryKey)?.BaseOwnerPlayerKey ?? "";
                while (clicks > 0 && !(_stores.GetResourceByKey(price.Key)?.Count >= price.Amount)
                    && _market.GetPriceForResourceToMyPlayer(price.Key, seller) is var cost && cost < money
                    && _market.TryBuyResourcesFromCountryToMyPlayer(price.Key, seller))
                {
                    clicks--;
                    money -= cost;
                    _spent += cost;
                }
            }
        }
    }
}
