using Newtonsoft.Json;

namespace Game.World.Records;

/// <summary>What a player thinks of all others.</summary>
public sealed class PlayerRelationshipsData : ISavedRecord<PlayerRelationshipsData>
{
    public const float WorstRelation = -100;
    public const float BestRelation = 100;

    private Dictionary<string, RelationsData>? _relationsCache;
    private HashSet<string>? _rewardCache;

    /// <summary>The same list under its name in the first versions.</summary>
    [JsonProperty("relationsDatas")]
    public List<RelationsData> FirstRelationsDatas { get => RelationsDatas; set => RelationsDatas = value; }

    /// <summary>Gifts that are given only once.</summary>
    public List<string> OneTimeRewardsReceived
    {
        get;
        set
        {
            field = value;
            _rewardCache = null;
        }
    } = [];

    public bool IsRecievedMessageFromPlayer { get; set; }

    /// <summary>
    /// What his country earned when he became the player's partner. He shares that as long as he is one: it would be another sum after each
    /// load if it were looked up again. None in old saves.
    /// </summary>
    public float? SharedIncome { get; set; }

    /// <summary>Only players with a relation to this one. Change it through the operations below.</summary>
    public List<RelationsData> RelationsDatas
    {
        get;
        set
        {
            field = value;
            _relationsCache = null;
        }
    } = [];

    public float GetRelationsToPlayer(string playerKey) =>
        Relations().TryGetValue(playerKey, out var relation) ? relation.RelationValue : 0;

    public void SetRelationsToPlayer(string playerKey, float value)
    {
        if (!Relations().TryGetValue(playerKey, out var relation))
        {
            relation = new RelationsData(playerKey, 0);
            RelationsDatas.Add(relation);
            Relations().Add(playerKey, relation);
        }

        relation.RelationValue = Math.Clamp(value, WorstRelation, BestRelation);
    }

    public void RemoveRelation(string playerKey)
    {
        if (Relations().Remove(playerKey))
            RelationsDatas.RemoveAll(relation => relation.PlayerKey == playerKey);
    }

    public bool HasReceivedOneTimeReward(string rewardKey) => Rewards().Contains(rewardKey);

    public void AddOneTimeReward(string rewardKey)
    {
        if (Rewards().Add(rewardKey))
            OneTimeRewardsReceived.Add(rewardKey);
    }

    /// <summary>Builds the indexes ahead of the first call.</summary>
    public void BuildRuntimeCaches()
    {
        Relations();
        Rewards();
    }

    public PlayerRelationshipsData Copy() => new()
    {
        RelationsDatas = RelationsDatas.CopyAll(),
        OneTimeRewardsReceived = [.. OneTimeRewardsReceived],
        IsRecievedMessageFromPlayer = IsRecievedMessageFromPlayer,
        SharedIncome = SharedIncome,
    };

    private Dictionary<string, RelationsData> Relations()
    {
        if (_relationsCache != null)
            return _relationsCache;

        _relationsCache = new Dictionary<string, RelationsData>(RelationsDatas.Count);
        foreach (var relation in RelationsDatas)
            _relationsCache[relation.PlayerKey] = relation;

        return _relationsCache;
    }

    private HashSet<string> Rewards() => _rewardCache ??= [.. OneTimeRewardsReceived];
}

/// <summary>What one player thinks of another.</summary>
public sealed class RelationsData : ISavedRecord<RelationsData>
{
    public RelationsData() { }

    public RelationsData(string playerKey, float relationValue)
    {
        PlayerKey = playerKey;
        RelationValue = relationValue;
    }

    /// <summary>The other player.</summary>
    public string PlayerKey { get; set; } = "";

    /// <summary>From -100 to 100.</summary>
    public float RelationValue { get; set; }

    public RelationsData Copy() => (RelationsData)MemberwiseClone();
}
