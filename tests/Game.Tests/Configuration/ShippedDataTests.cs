using Game.Configuration;
using Game.Events.Quests;
using Game.World.Countries;

namespace Game.Tests.Configuration;

public sealed class ShippedDataTests(ShippedData data) : IClassFixture<ShippedData>
{
    [Fact]
    public void Every_data_set_is_ready_to_be_asked()
    {
        Assert.Equal(34, data.Services.All<IRemoteDataManager>().Count(manager => manager.GetConfigVersion() > 0));
        Assert.Equal("France", data.Services.Get<ICountriesDataManager>().GetCountrySettingsDataByKey("france_country")?.Name);
        Assert.NotEmpty(data.Services.Get<IQuestsDataManager>().GetAllQuestsPresetsData());
    }
}
