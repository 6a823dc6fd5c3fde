/*
 * Guards the shipped JSON files: the data sets must load with a version, and their validity checks
 * must notice a harmful edit. The first test asks the loaded services of the shared fixture, while
 * the second reads single files straight through GameJson.
 */
using System.Text.RegularExpressions;
using Foundation.Storage;
using Game.Configuration;
using Game.Economy.Loans;
using Game.Economy.Productions;
using Game.Events.Policies;
using Game.Events.Quests;
using Game.Military.Armies;
using Game.Military.Medicine;
using Game.Progress.SkillTree;
using Game.World.Countries;

namespace Game.Tests.Configuration;

public sealed class ShippedDataTests(ShippedData data) : IClassFixture<ShippedData>
{
    [Fact]
    public void Every_data_set_is_ready_to_be_asked()
    {
        // Managers whose version is 0 aren't counted, so a data set that was not loaded lowers the
        // number. Adding or removing a data set means changing 34.
        Assert.Equal(34, data.Services.All<IRemoteDataManager>().Count(manager => manager.GetConfigVersion() > 0));
        Assert.Equal("France", data.Services.Get<ICountriesDataManager>().GetCountrySettingsDataByKey("france_country")?.Name);
        Assert.NotEmpty(data.Services.Get<IQuestsDataManager>().GetAllQuestsPresetsData());
    }

    [Theory]
    [InlineData(typeof(ArmiesSettingsData), "Armies.json", "PricePerUnit")]
    [InlineData(typeof(LoanSettingsData), "LoanSettings.json", "Price")]
    [InlineData(typeof(ProductionsSettingsData), "ProductionsBuildings.json", "BuildPrice")]
    [InlineData(typeof(MedicineSettingsData), "Medicine.json", "Capacity")]
    [InlineData(typeof(SkillTreeRemoteConfigData), "SkillTreeData.json", "RequiredResourceCount")]
    [InlineData(typeof(PoliciesSettingsData), "Policies.json", "PoliciesRefreshTimeSeconds")]
    public void No_edited_copy_pays_for_what_the_player_buys_or_asks_him_without_end(Type record, string file, string number)
    {
        var json = new GameJson(GameRecordTypes.Create());
        var text = File.ReadAllText(ContentFolder.File("JSON/" + file));
        // Both groups only look around, so nothing is replaced and a minus is put in front of the
        // first nonzero number: "Price": 250 becomes "Price": -250. An opening bracket is skipped,
        // and a 0 is passed over because its sign would change nothing.
        var edited = new Regex($@"(?<=""{number}"": (\[\s*)?)(?=[1-9])").Replace(text, "-", count: 1);

        // The untouched text must be valid first, so that the minus alone explains the refusal
        // below.
        Assert.True(((IRemoteConfigsData)json.Read(text, record)!).IsValidate);
        Assert.False(((IRemoteConfigsData)json.Read(edited, record)!).IsValidate);
    }
}
