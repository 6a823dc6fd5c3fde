using Game.Configuration;
using Game.Configuration.Checks;
using Game.Texts;
using Newtonsoft.Json;

namespace Game.Diplomacy;

/// <summary>How relations change, and the letters between players.</summary>
public sealed class DiplomacyData : IRemoteConfigsData
{
    public int Version { get; set; }
    public int TradeDiplomacyPoints { get; set; } = 5;
    public int PointsFromWar { get; set; } = 25;
    public int PointsFromLiberation { get; set; } = 50;

    /// <summary>From here on the other player is an ally.</summary>
    public int PointsToVassalize { get; set; } = 100;

    public int PointsFromFriendlyMessage { get; set; } = 5;

    /// <summary>How much of a resource one player sells before he has to replenish.</summary>
    public int MaxTradeResources { get; set; } = 20;

    public float ReplenishCooldown { get; set; } = 1200;
    public List<DiplomacyMessage> DiplomacyMessages { get; set; } = [];
    public List<string> PlayerFriendlyMessages { get; set; } = [];
    public List<string> PlayerNeutralMessages { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate =>
        DiplomacyMessages is { Count: > 0 } && PlayerFriendlyMessages is { Count: > 0 } && PlayerNeutralMessages is { Count: > 0 };
}

/// <summary>The letters of other players while the relation lies in a range, with both ends included.</summary>
public sealed class DiplomacyMessage
{
    public int FriendlyPointsLowerBound { get; set; }
    public int FriendlyPointsUpperBound { get; set; }
    public List<string> MessageKey { get; set; } = [];
}

/// <summary>The settings of diplomacy.</summary>
public interface IDiplomacyDataService : IRemoteDataManager
{
    int GetTradeDiplomacyPoints();

    int GetPointsFromWar();

    int GetPointsFromLiberation();

    int GetPointsToVassalize();

    int GetPointsFromFriendlyMessage();

    float GetReplenishCooldown();

    int GetMaxTradeResource();

    IReadOnlyList<DiplomacyMessage> GetDiplomacyMessages();

    IReadOnlyList<string> GetPlayerFriendlyMessages();

    IReadOnlyList<string> GetPlayerNeutralMessages();
}

/// <inheritdoc cref="IDiplomacyDataService"/>
public sealed class DiplomacyDataService : BaseRemoteDataManager<DiplomacyData>, IDiplomacyDataService
{
    public override string GetSaveFileName() => "DiplomacyConfig.json";

    public int GetTradeDiplomacyPoints() => CurrentSettingsData.TradeDiplomacyPoints;

    public int GetPointsFromWar() => CurrentSettingsData.PointsFromWar;

    public int GetPointsFromLiberation() => CurrentSettingsData.PointsFromLiberation;

    public int GetPointsToVassalize() => CurrentSettingsData.PointsToVassalize;

    public int GetPointsFromFriendlyMessage() => CurrentSettingsData.PointsFromFriendlyMessage;

    public float GetReplenishCooldown() => CurrentSettingsData.ReplenishCooldown;

    public int GetMaxTradeResource() => CurrentSettingsData.MaxTradeResources;

    public IReadOnlyList<DiplomacyMessage> GetDiplomacyMessages() => CurrentSettingsData.DiplomacyMessages;

    public IReadOnlyList<string> GetPlayerFriendlyMessages() => CurrentSettingsData.PlayerFriendlyMessages;

    public IReadOnlyList<string> GetPlayerNeutralMessages() => CurrentSettingsData.PlayerNeutralMessages;

    public override void CheckAndUpdatedSettingsData() { }
}

/// <summary>Checks the letters, and the gifts of good relations.</summary>
public sealed class DiplomacyCheck : ContentCheck
{
    private const int WorstRelation = -100;
    private const int BestRelation = 100;

    protected override string FileName => "JSON/DiplomacyConfig.json";

    protected override void Check()
    {
        var data = Content.Read<DiplomacyData>(FileName);
        for (var relation = WorstRelation; relation <= BestRelation; relation++)
            Require(
                data.DiplomacyMessages.Exists(message => message.FriendlyPointsLowerBound <= relation
                    && relation <= message.FriendlyPointsUpperBound),
                nameof(data.DiplomacyMessages),
                $"has no message for a relation of {relation}");

        foreach (var key in data.DiplomacyMessages
            .SelectMany(message => message.MessageKey)
            .Concat(data.PlayerFriendlyMessages)
            .Concat(data.PlayerNeutralMessages))
            RequireText(key, $"{LocCategory.DIPLOMACY}/{key}");

        var tiers = Content.Read<RelationTiers>("Assets/RelationTiers.json").Tiers;
        RequireUnique(tiers.Select(tier => tier.BenefitType.ToString()));
        foreach (var term in tiers.SelectMany(tier => new[] { tier.BenefitKey, tier.BenefitKey + "_name", tier.BenefitKey + "_note" }))
            RequireText(term, $"{LocCategory.DIPLOMACY}/{term}");
    }
}
