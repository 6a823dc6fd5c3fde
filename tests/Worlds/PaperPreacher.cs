using Game.Configuration.Keys;
using Game.Economy.Shops;
using Game.Influence;
using Game.World.Records;

namespace Worlds;

/// <summary>
/// How a simulated player wins followers. He buys the cheapest temples and preachers that win enough of them in the time that he is willing
/// to wait. Most players are content with donations. A preacher starts a revolt once its chance is good enough, until one succeeds.
/// </summary>
internal sealed class PaperPreacher(PaperGame game, PlayedWorld world, bool wantsRevolts)
{
    /// <summary>Seconds.</summary>
    private const double Patience = 600;

    /// <summary>While more followers would still raise the chance of a revolt, he waits until it is this high.</summary>
    private const float LikedChance = 0.6f;
    private const float NearlyAll = 0.97f;

    private readonly IWorldSphereOfInfluenceManager _religion = world.Get<IWorldReligionsManager>();
    private readonly IWorldRevoltManager _revolts = world.Get<IWorldRevoltManager>();
    private readonly FaithPlans _plans = new(game, world);
    private readonly IWorldCountryShop _shop = world.Get<IWorldCountryShop>();
    private readonly SphereOfInfluenceTierSO _aim = game.Program.Get<InfluenceBenefitsAssets>().Tiers.Single(tier =>
        tier.BenefitType == (wantsRevolts ? SphereOfInfluenceBenefitType.UnlockRevolt : SphereOfInfluenceBenefitType.BaseIncomePercent));
    private readonly PlayerData _me = game.World.Player!;
    private readonly Dictionary<string, PaperRevolt> _begun = [];

    /// <summary>The share of a country's income that its followers donate, for players who want no revolt.</summary>
    public double Donations => _aim.Amount;

    public List<PaperRevolt> Won { get; } = [];

    public int Failed { get; private set; }

    /// <summary>Where he is known and hasn't begun yet.</summary>
    public IEnumerable<PlayerCountryData> Targets => game.World.AllCountries!.Where(country =>
        country.CurrentOwnerPlayerKey != _me.Key
            && !_begun.ContainsKey(country.Key)
            && _religion.GetCountrySphereOfInfluenceByOwner(country, _me.Key) != null);

    public FaithPlan? Prepare(PlayerCountryData country) => _plans.Find(country, _aim.Threshold, Patience);

    public bool Begin(PlayerCountryData country, FaithPlan plan, double gain, int second)
    {
        var isPaid = Buy(country, UpgradeKeys.CountReligionBuildings, plan.Temples)
            && Buy(country, UpgradeKeys.SpreadingSpeedReligion, plan.Preachers);
        _begun[country.Key] = new PaperRevolt(country.Key, plan.Price, gain, second, second);
        return isPaid;
    }

    public void CallForRevolts(int second)
    {
        foreach (var mission in _begun.Values.ToList())
        {
            if (!wantsRevolts
                || _revolts.GetCountryRevoltData(mission.CountryKey, _me.Key, null) is not { } revolt
                || (_revolts.GetChance(revolt) < LikedChance
                    && _religion.GetCountrySpheresOfInfluenceFollowersNormalizedValue(mission.CountryKey, _me.Key) < NearlyAll))
                continue;

            if (_revolts.TryCountryRevolt(mission.CountryKey, _me.Key, revolt.RevoltSourceKey)?.IsSuccessfully != true)
            {
                Failed++;
                continue;
            }

            _begun.Remove(mission.CountryKey);
            Won.Add(mission with { WonAt = second });
        }
    }

    private bool Buy(PlayerCountryData country, string upgradeKey, int count) =>
        Enumerable.Range(0, count).All(_ => _shop.Buy(new CountrySphereOfInfluenceUpgradeShopItemData(country.Key, upgradeKey)));
}

/// <summary>A country that a simulated player has won by a revolt.</summary>
/// <param name="Gain">Money per second.</param>
/// <param name="BegunAt">Seconds from the start of the game.</param>
internal sealed record PaperRevolt(string CountryKey, double Price, double Gain, int BegunAt, int WonAt);
