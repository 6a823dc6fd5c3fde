using Foundation.Values;

namespace Game.World.Countries;

/// <summary>A request for money that only one country makes.</summary>
public sealed class CountryOverrideWorldEventData
{
    public string EventName { get; set; } = "";
    public string EventDescription { get; set; } = "";
    public Picture? EventImage { get; set; }
}
