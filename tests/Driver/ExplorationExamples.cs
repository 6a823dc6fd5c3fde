using Foundation.Services;
using Game.Exploration;

namespace Driver;

public static partial class Examples
{
    public static ExploringCountryData Exploration(Container services) =>
        services.Get<IWorldExploringCountriesManager>().GenerateExploringCountry(Foreign)!;
}
