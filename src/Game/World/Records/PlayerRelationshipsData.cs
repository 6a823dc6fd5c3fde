using Newtonsoft.Json;

namespace Game.World.Records;

/// <summary>What a player thinks of all others.</summary>
public sealed class PlayerRelationshipsData : ISavedRecord<PlayerRelationshipsData>
{
    public const float WorstRelation = -100;
    public const float BestRelation = 100;

    private Dictionary<string, RelationsData>? _relationsCache;
    private HashSet<string>? _rewardCache;

    /// <summary>The same list by the name under which the first versions look for it.</summary>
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

    /// <summary>Whether the player at this computer has had their letter before his eyes.</summary>
    public bool IsLetterSeen { get; set; }

    /// <summary>What this one has written to the player at this computer: one letter for each mood.</summary>
    public List<string> Letters { get; set; } = [];

    /// <summary>Only players of whom this one thinks anything. Change it through the operations below.</summary>
    public List<RelationsData> RelationsDatas
    {
        get;
        set
        {
            field = value;
            _relationsCache = null;
        }
    } = [];

    public float GetRelationsToPlayer(string playerKey) => Relations().TryGetValue(playerKey, out var relation) ? relation.RelationValue : 0;

    public void SetRelationsToPlayer(string playerKey, float value, RelationCause cause = RelationCause.Event)
    {
        if (!Relations().TryGetValue(playerKey, out var relation))
        {
            relation = new RelationsData(playerKey, 0);
            RelationsDatas.Add(relation);
            Relations().Add(playerKey, relation);
        }

        relation.Change(Math.Clamp(value, WorstRelation, BestRelation), cause);
    }

    /// <returns>What has made this player like the other more, or less.</returns>
    public IReadOnlyList<RelationReasonData> GetReasons(string playerKey) => Relations().TryGetValue(playerKey, out var relation) ? relation.Reasons : [];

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

    /// <summary>Prepares the first answers, which would otherwise take longer than the rest.</summary>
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
        IsLetterSeen = IsLetterSeen,
        Letters = [.. Letters],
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

    /// <summary>What has moved it, each cause once. In older saves nobody has counted.</summary>
    public List<RelationReasonData> Reasons { get; set; } = [];

    public void Change(float value, RelationCause cause)
    {
        var change = value - RelationValue;
        RelationValue = value;
        if (change == 0)
            return;

        if (Reasons.Find(known => known.Cause == cause) is { } reason)
            reason.Points += change;
        else
            Reasons.Add(new RelationReasonData { Cause = cause, Points = change });
    }

    public RelationsData Copy()
    {
        var copy = (RelationsData)MemberwiseClone();
        copy.Reasons = Reasons.CopyAll();
        return copy;
    }
}

/// <summary>How much of a relation comes from one cause.</summary>
public sealed class RelationReasonData : ISavedRecord<RelationReasonData>
{
    public RelationCause Cause { get; set; }
    public float Points { get; set; }

    public RelationReasonData Copy() => (RelationReasonData)MemberwiseClone();
}

/// <summary>What makes players like each other more or less.</summary>
public enum RelationCause
{
    /// <summary>Something that happened in the world, and how the player dealt with it.</summary>
    Event = 0,
    Trade = 1,
    War = 2,
    Liberation = 3,
    Message = 4,
    Business = 5,
    Theft = 6,
    Revolt = 7,

    /// <summary>A rival has taken a country beside the player's.</summary>
    Border = 8,

    /// <summary>The player has attacked somebody who trusted him, and the others wonder who is next.</summary>
    Friends = 9,

    /// <summary>The player has kept his word, or hasn't.</summary>
    Promise = 10,

    /// <summary>An ally has got what he wished for, or has waited in vain.</summary>
    Wish = 11,

    /// <summary>Missiles of the player have come down, on them or on somebody else.</summary>
    Missiles = 12,
}
