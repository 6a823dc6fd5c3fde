using Game.Configuration;
using Game.Economy.Upgrades;

namespace Game.Influence;

/// <inheritdoc cref="ISpheresOfInfluenceDataManager"/>
public sealed class SpheresOfInfluenceDataManager : BaseRemoteDataManager<SpheresOfInfluenceSettingsData>, ISpheresOfInfluenceDataManager
{
    private const float UsualDivideValue = 2;

    private IInfluenceBenefitsAssets _benefits = null!;

    public void Construct(IInfluenceBenefitsAssets benefits) => _benefits = benefits;

    public override string GetSaveFileName() => "SpheresOfInfluence.json";

    public ISphereOfInfluenceSettingsData? GetSphereOfInfluenceSettings(string key) =>
        CurrentSettingsData.SpheresOfInfluenceSettings.Find(sphere => sphere.Key == key);

    public SphereOfInfluenceWorldMapRewardSettingsData GetWorldMapRewardSettings() => CurrentSettingsData.WorldMapRewardSettings!;

    public float GetRevoltFailedFollowersDivideValue() => CurrentSettingsData.RevoltFailedFollowersDivideValue;

    public override void CheckAndUpdatedSettingsData()
    {
        foreach (var sphere in CurrentSettingsData.SpheresOfInfluenceSettings)
        {
            sphere.Benefits = _benefits.Benefits;
            sphere.Icon = Pictures.Get(sphere.Key, "sphere");
            Pictures.SetIcons(sphere.GetAllUpgrades());
        }

        // Anything up to 1 would reward a failed revolt with new followers.
        if (CurrentSettingsData.RevoltFailedFollowersDivideValue <= 1)
            CurrentSettingsData.RevoltFailedFollowersDivideValue = UsualDivideValue;
    }
}
