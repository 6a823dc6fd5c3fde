using Game.Configuration;
using Game.Configuration.Checks;
using Game.Texts;
using Newtonsoft.Json;

namespace Game.Progress.Leaders;

/// <summary>The leaders of all countries.</summary>
public sealed class LeadersSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<LeaderInfo> Leaders { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => Leaders is { Count: > 0 };
}

/// <summary>Checks the leaders and the skills of leaders and countries.</summary>
public sealed class LeadersCheck : ContentCheck
{
    protected override string FileName => "JSON/Leaders.json";

    protected override void Check()
    {
        var leaders = Content.Read<LeadersSettingsData>(FileName).Leaders;
        var skills = Content.Read<SkillsAssets>("Assets/Skills.json").Skills;
        RequireUnique(leaders.Select(leader => leader.Key));
        RequireUnique(leaders.Select(leader => leader.Name));

        foreach (var leader in leaders)
        {
            Require(
                leader.Key.Count(char.IsAsciiDigit) == 1 && LeadersSettings.SkillTypeOf(leader.Key) != SkillType.None,
                leader.Key,
                "needs a key with one digit, 0, 1 or 2, that tells the kind");
            Require(
                Content.Pictures.GetValueOrDefault(leader.Key) == $"portraits/{leader.Key}",
                leader.Key,
                "needs a portrait of his own in Assets/Pictures.json");
            foreach (var suffix in new[] { "_name", "_nickname", "_slogan", "_description", "_characteristic" })
                RequireText(leader.Key, $"{LocCategory.LEADERS_CATEGORY}/{leader.Key}{suffix}");
        }

        foreach (var kind in LeadersSettings.LeadersLocalizationKeysByIntKey.Values)
            RequireText(kind, kind);

        foreach (var skill in skills)
        {
            RequireTexts(LocCategory.SKILLS, skill.Key);
            Require(skill.Icon != null, skill.Key, "needs an icon in Assets/Skills.json");
        }

        CheckOwners(
            Content.Read<LeadersSkillsSettingsData>("JSON/LeadersSkills.json"),
            leaders.Select(leader => leader.Key),
            skills.FindAll(skill => skill.IsLeaderSkill()));
        CheckOwners(
            Content.Read<CountriesSkillsSettingsData>("JSON/CountriesSkills.json"),
            Content.CountryKeys,
            skills.FindAll(skill => skill.IsCountrySkill()));
        CheckBonuses(Content.Read<LeaderBonuses>("Assets/LeaderBonuses.json"));
    }

    private void CheckOwners(BaseSkillsSettingsData table, IEnumerable<string> owners, List<EntitySkillModificatorsDataAsset> skills)
    {
        RequireUnique(table.Skills.Select(row => row.OwnerKey));
        foreach (var owner in owners.Except(table.Skills.Select(row => row.OwnerKey)))
            Report(owner, "needs a skill");

        foreach (var row in table.Skills)
        {
            var skill = skills.Find(skill => skill.Key == row.SkillKey);
            RequireKnown(row.OwnerKey, row.SkillKey, skills.Select(skill => skill.Key), "Assets/Skills.json for such an owner");
            Require(
                skill == null || skill.IsCountrySkill() || skill.SkillType == LeadersSettings.SkillTypeOf(row.OwnerKey),
                row.OwnerKey,
                $"can't have '{row.SkillKey}', which suits another kind of leader");
        }
    }

    private void CheckBonuses(LeaderBonuses bonuses)
    {
        RequireUnique(bonuses.Bonuses.Select(bonus => bonus.Key));
        Require(bonuses.Bonuses.Count >= 2, "Bonuses", "needs two bonuses at least");
        Require(
            bonuses.Names.Count >= LeadersSettings.LeadersCount && bonuses.Portraits.Count >= LeadersSettings.LeadersCount,
            "Names",
            "and \"Portraits\" need three entries at least");
    }
}
