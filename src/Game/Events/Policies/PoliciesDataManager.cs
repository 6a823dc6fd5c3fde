using Foundation.Numbers;
using Foundation.Randoms;
using Foundation.Services;
using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Texts;
using Newtonsoft.Json;

namespace Game.Events.Policies;

public sealed class PoliciesSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }

    /// <summary>Seconds of play until the player chooses again.</summary>
    public float PoliciesRefreshTimeSeconds { get; set; } = 600;

    public List<PoliciesCardInfo> PoliciesCardsInfo { get; set; } = [];

    // Without a length, the choice would come back as soon as it is made.
    [JsonIgnore]
    public bool IsValidate => PoliciesRefreshTimeSeconds > 0 && PoliciesCardsInfo is { Count: > 0 };
}

public interface IPoliciesDataManager : IRemoteDataManager
{
    IPoliciesCardInfo? GetPoliciesCardInfo(string key);

    IReadOnlyList<IPoliciesCardInfo> GetAllPoliciesCardsInfo();

    int GetAllPoliciesCardsCount();

    /// <summary>Different cards in random order, fewer when there aren't so many.</summary>
    List<IPoliciesCardInfo> GetRandomPoliciesCardsInfo(int count);

    float GetPoliciesRefreshTimeSeconds();
}

/// <inheritdoc cref="IPoliciesDataManager"/>
public sealed partial class PoliciesDataManager : BaseRemoteDataManager<PoliciesSettingsData>, IPoliciesDataManager
{
    [Service] private IRandomSource _random;

    public override string GetSaveFileName() => "Policies.json";

    public IPoliciesCardInfo? GetPoliciesCardInfo(string key) => CurrentSettingsData.PoliciesCardsInfo.Find(card => card.Key == key);

    public IReadOnlyList<IPoliciesCardInfo> GetAllPoliciesCardsInfo() => CurrentSettingsData.PoliciesCardsInfo;

    public int GetAllPoliciesCardsCount() => CurrentSettingsData.PoliciesCardsInfo.Count;

    public List<IPoliciesCardInfo> GetRandomPoliciesCardsInfo(int count) => [.. _random.Draw(CurrentSettingsData.PoliciesCardsInfo, count)];

    public float GetPoliciesRefreshTimeSeconds() => CurrentSettingsData.PoliciesRefreshTimeSeconds;

    public override void CheckAndUpdatedSettingsData()
    {
        foreach (var card in CurrentSettingsData.PoliciesCardsInfo)
        {
            card.Icon = Pictures.Get(card.Key, "policy");
            card.SelectedIcon = Pictures.Find(card.Key + "_selected") ?? card.Icon;
            card.BonusIcon = Pictures.Find(card.Key + "_bonus") ?? card.Icon;
        }
    }
}

public sealed class PoliciesCheck : ContentCheck
{
    protected override string FileName => "JSON/Policies.json";

    protected override void Check()
    {
        var cards = Content.Read<PoliciesSettingsData>(FileName).PoliciesCardsInfo;
        RequireUnique(cards.Select(card => card.Key));
        foreach (var card in cards)
        {
            RequireTexts(LocCategory.POLICIES, card.Key);
            RequireText(card.Key, $"{LocCategory.POLICIES}/{card.Key}_drawback");
            RequireText(card.Key, $"{LocCategory.POLICIES}/{card.Key}_report");
            RequirePicture(card.Key);
            Require(
                card.Modificators.Exists(modificator => modificator.Value < 0 ^ IsPrice(modificator)),
                card.Key,
                "costs nothing, so it would always be the best choice");
        }
    }

    /// <summary>Here less is better.</summary>
    private static bool IsPrice(TagsFloatModificator modificator) =>
        modificator.Tags.Contains(Tags.Price) || modificator.Tags.Contains(Tags.Duration) || modificator.Tags.Contains(Tags.Interest);
}
