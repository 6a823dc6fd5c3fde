using Game.Economy.Resources;
using Game.Economy.Trading;
using Game.Progress.SkillTree;
using Game.World.Records;

namespace Worlds;

/// <summary>
/// How a simulated player learns skills. He buys those that his stores can pay, cheap ones first, and buys missing resources abroad when
/// they cost him little.
/// </summary>
internal sealed class PaperScience(PaperGame game, PlayedWorld world)
{
    /// <summary>The share of all his earnings that he spends on missing resources.</summary>
    private const double Spending = 0.08;

    /// <summary>How many clicks he makes for resources in a row, since each click buys one unit.</summary>
    private const int Clicks = 8;

    private readonly ISkillTreeService _skills = world.Get<ISkillTreeService>();
    private readonly SkillTreeGains _gains = world.Get<SkillTreeGains>();
    private readonly IReadOnlyList<ISkillTreeElement> _all = game.Program.Get<ISkillTreeDataManager>().GetAllSkills();
    private readonly IStrategicResourcesDataManager _goods = game.Program.Get<IStrategicResourcesDataManager>();
    private readonly IStrategicResourcesTradingService _market = world.Get<IStrategicResourcesTradingService>();
    private readonly IWorldStrategicResourcesManager _stores = world.Get<IWorldStrategicResourcesManager>();
    private readonly IWorldTradingsMissionsManager _trade = world.Get<IWorldTradingsMissionsManager>();
    private readonly PlayerData _me = game.World.Player!;

    private double _spent;

    /// <summary>Each level that he has learned, with the second.</summary>
    public List<(string Skill, int Second)> Learned { get; } = [];

    /// <summary>Whether he can pay now for a level that raises some number by at least this share.</summary>
    public bool CanLearn(double share) => _all.Any(skill =>
        _skills.IsOpen(Home, skill.Key)
            && LevelOf(skill) < skill.LevelsCount
            && _skills.CanBuySkill(Home, skill)
            && Math.Abs(_gains.GetShare(skill, 1)) >= share);

    /// <returns>Whether he has learned something.</returns>
    public bool Learn(int second)
    {
        // A fleet that waits for goods earns nothing, so those come first.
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
