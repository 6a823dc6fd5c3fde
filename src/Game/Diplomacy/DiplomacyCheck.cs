using Game.Configuration.Checks;
using Game.Texts;

namespace Game.Diplomacy;

/// <summary>Checks what players say to each other, and what good relations bring.</summary>
public sealed class DiplomacyCheck : ContentCheck
{
    private const int WorstRelation = -100;
    private const int BestRelation = 100;

    protected override string FileName => "JSON/DiplomacyConfig.json";

    protected override void Check()
    {
        var data = Content.Read<DiplomacyData>(FileName);
        for (var relation = WorstRelation; relation <= BestRelation; relation++)
            Require(data.DiplomacyMessages.Exists(message => message.FriendlyPointsLowerBound <= relation && relation <= message.FriendlyPointsUpperBound), nameof(data.DiplomacyMessages), $"has no message for a relation of {relation}");

        foreach (var key in data.DiplomacyMessages.SelectMany(message => message.MessageKey).Concat(data.PlayerFriendlyMessages).Concat(data.PlayerNeutralMessages))
            RequireText(key, $"{LocCategory.DIPLOMACY}/{key}");

        var tiers = Content.Read<RelationTiers>("Assets/RelationTiers.json").Tiers;
        RequireUnique(tiers.Select(tier => tier.BenefitType.ToString()));
        foreach (var tier in tiers)
            RequireText(tier.BenefitKey, $"{LocCategory.DIPLOMACY}/{tier.BenefitKey}");
    }
}
