using Foundation.Texts;
using Game.Rewards.Daily;
using Game.Texts;

namespace Game.Tests.Texts;

public sealed class LocalizationServiceTests
{
    private sealed class EchoingTerms : ITermTables
    {
        public event Action? OnLanguageChanged { add { } remove { } }
        public IReadOnlyList<Language> Languages => [CurrentLanguage];
        public Language CurrentLanguage { get; set; } = new("en", "English");
        public string? GetTranslation(string term) => term;
    }

    private readonly LocalizationService _texts = new();

    public LocalizationServiceTests() => _texts.Construct(new EchoingTerms());

    [Fact]
    public void Each_kind_of_thing_has_its_texts_under_its_own_terms()
    {
        Assert.Equal("COUNTRY/spain_country_name", _texts.GetCountryNameLocalization("spain_country"));
        Assert.Equal("COUNTRY/spain_country_welcomeTitle", _texts.GetCountryWelcomeTitleLocalization("spain_country"));
        Assert.Equal("LEADER/spain_leader_0_leader_characteristic", _texts.GetLeaderCharacteristicLocalization("spain_leader_0_leader"));
        Assert.Equal("UPGRADE/science_upgrade_description", _texts.GetUpgradeDescription("science_upgrade"));
        Assert.Equal("PRODUCTION/steel_industry_name", _texts.GetProductionName("steel_industry"));
        Assert.Equal("steel_industry_description", _texts.GetProductionDescription("steel_industry"));
        Assert.Equal("Religion_name", _texts.GetSphereOfInfluenceName("Religion"));
        Assert.Equal("ARMY/soldiers_army_medicine", _texts.GetResult("soldiers_army_medicine"));
        Assert.Equal("DAILY_QUESTS/BuyChurch_name", _texts.GetDailyQuestName(DailyQuestTaskKey.BuyChurch));
        Assert.Equal("QUESTS/A-BC_name", _texts.GetQuestName("A-B–C"));
    }
}
