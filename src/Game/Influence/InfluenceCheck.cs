using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Texts;
using Game.World.Effects;

namespace Game.Influence;

/// <summary>Checks the settings and benefits of influence.</summary>
public sealed class InfluenceCheck : ContentCheck
{
    protected override string FileName => "JSON/SpheresOfInfluence.json";

    protected override void Check()
    {
        var data = Content.Read<SpheresOfInfluenceSettingsData>(FileName);
        Require(
            data.RevoltFailedFollowersDivideValue > 1,
            nameof(data.RevoltFailedFollowersDivideValue),
            "has to be above 1, or a failed revolt wins followers");
        Require(
            data.WorldMapRewardSettings
                is { TargetCountFollowersToActiveReward: > 0, MinMoneyReward: > 0, DurationActiveReward: > 0 } reward
                && reward.MinMoneyReward <= reward.MaxMoneyReward,
            nameof(data.WorldMapRewardSettings),
            "needs followers, a range of money and a duration");
        Require(
            data.SpheresOfInfluenceSettings.Exists(sphere => sphere.Key == SphereKeys.Religion),
            SphereKeys.Religion,
            "has to be there: it is the influence that spreads");

        foreach (var sphere in data.SpheresOfInfluenceSettings)
        {
            Require(Enum.TryParse<SphereOfInfluenceType>(sphere.Name, out _), sphere.Key, "needs the name of its kind, such as Religion");
            Require(
                sphere.SphereOfInfluencePowerTags.ToHashSet().SetEquals(TagSets.SpherePower),
                sphere.Key,
                $"needs the tags [{string.Join(", ", TagSets.SpherePower)}]");
            RequireText(sphere.Key, sphere.Name + "_name");
            RequirePicture(sphere.Key);
            RequireTrack(sphere.CountSphereOfInfluenceBuildingsUpgrade, UpgradeKeys.CountReligionBuildings, firstLevel: 1);
            RequireTrack(sphere.SpreadingSpeedSphereOfInfluenceUpgrade, UpgradeKeys.SpreadingSpeedReligion, firstLevel: 0);
        }

        CheckBenefits(Content.Read<InfluenceBenefits>("Assets/InfluenceBenefits.json"));
    }

    private void CheckBenefits(InfluenceBenefits benefits)
    {
        Require(benefits.RevoltSuccessChance is > 0 and <= 1, nameof(benefits.RevoltSuccessChance), "needs a chance from 0 to 1");
        foreach (var benefit in benefits.Benefits)
            RequireTexts(LocCategory.BENEFITS, benefit.Key);

        foreach (var type in Enum.GetValues<SphereOfInfluenceBenefitType>())
            Require(
                benefits.Tiers.Count(tier => tier.BenefitType == type) == 1,
                type.ToString(),
                "needs one tier in Assets/InfluenceBenefits.json");
        foreach (var tier in benefits.Tiers)
        {
            var name = "SphereOfInfluence" + tier.BenefitType;
            Require(tier.BenefitKey == name && tier.BenefitName == name, tier.BenefitKey, $"has to be called {name}");
            Require(tier.Threshold is > 0 and <= 1, tier.BenefitKey, "needs a share of the people from 0 to 1");
            RequireText(tier.BenefitKey, $"{LocCategory.BENEFITS}/{tier.BenefitKey}_name");
            RequireText(tier.BenefitKey, $"{LocCategory.BENEFITS}/{tier.BenefitKey}_note");
        }

        var revolt =
            benefits.Benefits.Find(benefit => benefit.Effects.Exists(effect => effect is CountryEffectData { UnlockRevolt: true }));
        Require(
            revolt != null
                && revolt.TargetTriggerNormalizedValue == benefits.Tiers.Find(tier =>
                    tier.BenefitType == SphereOfInfluenceBenefitType.UnlockRevolt)?.Threshold,
            "UnlockRevolt",
            "needs a benefit and a tier at the same share of followers");
    }
}
