using Foundation.Randoms;
using Game.Configuration;

namespace Game.Events.Policies;

/// <inheritdoc cref="IPoliciesDataManager"/>
public sealed class PoliciesDataManager : BaseRemoteDataManager<PoliciesSettingsData>, IPoliciesDataManager
{
    private IRandomSource _random = null!;

    public void Construct(IRandomSource random) => _random = random;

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
