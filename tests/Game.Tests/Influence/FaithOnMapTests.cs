using System.Numerics;
using Game.Economy.Money;
using Game.Influence;
using Game.World.Records;
using Geography;
using Worlds;

namespace Game.Tests.Influence;

/// <summary>Which faith each province follows, and the gifts that new followers leave on the map.</summary>
public sealed class FaithOnMapTests : IDisposable
{
    private const string Abroad = "france_country";

    private readonly PaperGame _game = new();
    private readonly PlayedWorld _played;
    private readonly IWorldReligionsManager _religion;
    private readonly IWorldShereOfInfluenceCountriesProvincesHandler _provinces;
    private readonly ISphereOfInfluenceRewards _rewards;
    private readonly WorldData _world;
    private readonly List<GameSphereOfInfluenceWorldMapRewardData> _seen = [];

    public FaithOnMapTests()
    {
        _world = _game.MakeWorld();
        _played = new PlayedWorld(_game);
        _religion = _played.Get<IWorldReligionsManager>();
        _provinces = _religion.GetHandler<IWorldShereOfInfluenceCountriesProvincesHandler>()!;
        _rewards = _played.Get<ISphereOfInfluenceRewards>();
        _rewards.OnRewardAppeared += _seen.Add;
        _rewards.OnRewardGone += reward => _seen.Remove(reward);
    }

    private string Me => _world.Player!.Key;

    private double Money => _world.Player!.Balance;

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.1, 0)]
    [InlineData(0.35, 0)]
    [InlineData(0.6, 0.3)]
    [InlineData(0.2, 0.2)]
    [InlineData(1, 0)]
    public void A_share_of_the_people_is_seen_as_that_share_of_the_provinces(double own, double mine)
    {
        Convert(Abroad, OwnerOf(Abroad), own);
        Convert(Abroad, Me, mine);

        var all = _provinces.GetCountryProvinces(Abroad).ToArray();
        Assert.Equal(own, ShareOf(OwnerOf(Abroad)), 0.03);
        Assert.Equal(mine, ShareOf(Me), 0.03);

        double ShareOf(string owner) =>
            all.Where(province => province.PlayerOwnerKey == owner).Sum(province => province.SpreadValue) / all.Length;
    }

    [Fact]
    public void A_faith_begins_near_its_home_and_counts_for_no_more_than_its_few_followers()
    {
        Convert(Abroad, OwnerOf(Abroad), 0);
        Convert(Abroad, Me, 1e-6);

        var map = _played.Get<WorldMap>();
        var home = map.FindByKey(PaperGame.Home)!.CapitalPosition;
        var first = _provinces.GetCountryProvincesByPlayerOwnerKey(Abroad, Me)[0];
        var shortest = map.FindByKey(Abroad)!.Provinces.Min(province => Vector2.Distance(province.Center, home));
        Assert.Equal(shortest, Vector2.Distance(map.Provinces[first.WorldProvinceIndex].Center, home));
        Assert.InRange(first.SpreadValue, 0, 0.001);
        Assert.Empty(_provinces.GetCountryProvincesByPlayerOwnerKey(Abroad, "nobody"));
        Assert.Empty(_provinces.GetCountryProvincesByPlayerOwnerKey("atlantis_country", Me));
    }

    [Fact]
    public void New_followers_leave_a_gift_that_pays_once_and_losses_take_nothing_back()
    {
        Gain(Abroad, 12_000);
        Gain(Abroad, -3000);
        Assert.Empty(_seen);

        Gain(Abroad, 5000);
        var gift = Assert.Single(_seen);
        Assert.Contains(
            _provinces.GetCountryProvincesByPlayerOwnerKey(Abroad, Me), province => province.WorldProvinceIndex == gift.WorldProvinceIndex);

        // They don't pile up in one country.
        Gain(Abroad, 20_000);
        Assert.Single(_seen);

        var before = Money;
        Assert.True(_rewards.Collect(gift));
        Assert.False(_rewards.Collect(gift));
        Assert.Equal(before + gift.MoneyReward, Money, 0.001);
        Assert.Empty(_seen);
    }

    [Fact]
    public void Each_country_leaves_its_own_gift_and_one_that_was_not_collected_pays_nothing()
    {
        Gain(Abroad, 20_000);
        Gain("portugal_country", 20_000);
        var settings = _game.Program.Get<ISpheresOfInfluenceDataManager>().GetWorldMapRewardSettings();
        Assert.Equal(2, _seen.Count);
        Assert.All(_seen, gift => Assert.InRange(gift.MoneyReward, settings.MinMoneyReward, settings.MaxMoneyReward));

        var before = Money;
        _rewards.UpdateRewardsMarksTimeActive(1000);
        Assert.Empty(_seen);
        Assert.Equal(before, Money);
    }

    [Fact]
    public void A_lesson_gets_its_gift_with_the_very_next_follower()
    {
        _rewards.EnableRewardSpheresAlwaysAppear(SphereOfInfluenceType.Religion);
        Gain(Abroad, 1);
        Assert.Single(_seen);

        _rewards.DisableRewardSpheresAlwaysAppear();
        Gain("portugal_country", 1);
        Assert.Single(_seen);
    }

    public void Dispose()
    {
        _played.Dispose();
        _game.Dispose();
    }

    private string OwnerOf(string country) => _world.GetCountry(country)!.CurrentOwnerPlayerKey!;

    private void Convert(string key, string player, double share) =>
        Set(key, player, (int)Math.Ceiling(_world.GetCountry(key)!.CurrentPopulation * share));

    private void Gain(string key, int followers) =>
        Set(key, Me, followers + (_religion.GetCountrySphereOfInfluenceByOwner(key, Me)?.CountFollowers ?? 0));

    private void Set(string key, string player, int followers)
    {
        _religion.AddSphereOfInfluenceToCountry(key, player);
        _religion.SetCountrySphereOfInfluenceFollowers(
            _world.GetCountry(key)!, _religion.GetCountrySphereOfInfluenceByOwner(key, player)!, followers);
    }
}
