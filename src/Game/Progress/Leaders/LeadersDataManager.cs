using Foundation.Randoms;
using Foundation.Services;
using Foundation.Values;
using Game.Configuration;
using Game.World.Countries;
using Game.World.Records;

namespace Game.Progress.Leaders;

/// <summary>The leaders of all countries.</summary>
public interface ILeadersDataManager : IRemoteDataManager
{
    ILeaderInfo? GetLeaderInfo(string key);

    IReadOnlyList<ILeaderInfo> GetAllLeadersInfo();

    /// <summary>Keeps a generated leader of a running game.</summary>
    void AddNewLeaderInfo(ILeaderInfo leader);

    /// <returns>Null when an old save names a leader who no longer exists.</returns>
    GameLeaderData? GetGameLeaderData(string leaderKey);

    /// <summary>The leaders of a country: those that its data names, or else generated ones.</summary>
    IReadOnlyList<ILeaderInfo> GetLeadersOf(ICountryInfo country);

    /// <summary>Generates leaders for a country: always the same ones, also after a restart.</summary>
    List<ILeaderInfo> GenerateRandomLeadersInfo(int count, string countryOwnerKey, bool withBonusCards);

    IReadOnlyList<IModificatorsInfo> GetAllLeaderModificators();

    /// <summary>
    /// What a player's leader brings besides his skill: his own bonuses, or those that were chosen for him in a custom game.
    /// </summary>
    IReadOnlyList<IModificatorsInfo> GetBonusesOf(PlayerLeaderData leader);
}

/// <inheritdoc cref="ILeadersDataManager"/>
public sealed partial class LeadersDataManager : BaseRemoteDataManager<LeadersSettingsData>, ILeadersDataManager
{
    private const int BonusesPerLeader = 2;
    private const string DefaultDescription = "Nobody knows much about this leader yet.";

    private readonly Dictionary<string, ILeaderInfo> _byKey = [];

    [Service] private LeaderBonusesAssets _assets;
    [Service] private ILeadersSkillsDataManager _skills;

    public override string GetSaveFileName() => "Leaders.json";

    public ILeaderInfo? GetLeaderInfo(string key) => _byKey.GetValueOrDefault(key);

    public IReadOnlyList<ILeaderInfo> GetAllLeadersInfo() => [.. _byKey.Values];

    public void AddNewLeaderInfo(ILeaderInfo leader) => _byKey[leader.Key] = leader;

    public GameLeaderData? GetGameLeaderData(string leaderKey) =>
        GetLeaderInfo(leaderKey) is { } leader ? new GameLeaderData(leader) : null;

    public IReadOnlyList<ILeaderInfo> GetLeadersOf(ICountryInfo country)
    {
        var named = country.Leaders.Select(GetLeaderInfo).OfType<ILeaderInfo>().Take(LeadersSettings.LeadersCount).ToList();
        if (named.Count > 0)
            return named;

        // Generated leaders are kept, so that a running game finds them by their keys.
        var madeUp = GenerateRandomLeadersInfo(LeadersSettings.LeadersCount, country.Key, withBonusCards: false);
        madeUp.ForEach(AddNewLeaderInfo);
        return madeUp;
    }

    public List<ILeaderInfo> GenerateRandomLeadersInfo(int count, string countryOwnerKey, bool withBonusCards)
    {
        var chance = ChanceOf(countryOwnerKey);
        var names = chance.Draw(_assets.All.Names, count);
        var portraits = chance.Draw(_assets.All.Portraits, count);

        return
        [
            .. names.Zip(portraits, (name, portrait) => new LeaderInfo
            {
                Key = $"{name}_{countryOwnerKey}",
                Name = name,
                FullImage = portrait,
                EmblemImage = Emblem,
                Skills = DrawSkill(chance),
                Modificators = withBonusCards ? chance.Draw(_assets.All.Bonuses, BonusesPerLeader) : [],
            }),
        ];
    }

    public IReadOnlyList<IModificatorsInfo> GetAllLeaderModificators() => _assets.All.Bonuses;

    public IReadOnlyList<IModificatorsInfo> GetBonusesOf(PlayerLeaderData leader) => leader.Bonuses is { } chosen
        ? _assets.All.Bonuses.FindAll(bonus => chosen.Contains(bonus.Key))
        : GetLeaderInfo(leader.Key)?.Modificators ?? [];

    public override void CheckAndUpdatedSettingsData()
    {
        var portraits = new Queue<Picture>();
        _byKey.Clear();

        foreach (var leader in CurrentSettingsData.Leaders)
        {
            var chance = ChanceOf(leader.Key);

            // A face comes back only after all others were used.
            if (portraits.Count == 0)
                portraits = new Queue<Picture>(chance.Draw(_assets.All.Portraits, _assets.All.Portraits.Count));

            leader.FullImage = Pictures.Find(leader.Key) ?? portraits.Dequeue();
            leader.EmblemImage = Emblem;
            leader.Modificators = chance.Draw(_assets.All.Bonuses, BonusesPerLeader);
            leader.Skills = leader.Skills.Count > 0 ? leader.Skills : DrawSkill(chance);
            leader.Name = OrDrawn(leader.Name, _assets.All.Names, chance);
            leader.Nickname = OrDrawn(leader.Nickname, _assets.All.Nicknames, chance);
            leader.Slogan = OrDrawn(leader.Slogan, _assets.All.Slogans, chance);
            leader.Description = leader.Description.Length > 0 ? leader.Description : DefaultDescription;
            _byKey[leader.Key] = leader;
        }
    }

    private List<string> DrawSkill(RandomSource chance) => [.. _skills.GetRandomSkillsData(1, chance).Select(skill => skill.SkillKey)];

    private static string OrDrawn(string text, IReadOnlyList<string> pool, RandomSource chance) =>
        text.Length > 0 ? text : chance.Draw(pool, 1).FirstOrDefault("");

    private Picture Emblem => Pictures.Get("leader_emblem", "leader");

    /// <summary>A leader must be the same person at every start, so the chance depends only on the key.</summary>
    private static RandomSource ChanceOf(string key) => new(key.Aggregate(17, (hash, letter) => unchecked(hash * 31 + letter)));
}
