using Game.World.Records;

namespace Game.Events.Countries;

/// <summary>The events of a world.</summary>
public sealed class WorldEventsData : ISavedRecord<WorldEventsData>
{
    public WorldCountriesEventsData? WorldCountriesEvents { get; set; }

    public WorldEventsData Copy() => new() { WorldCountriesEvents = WorldCountriesEvents?.Copy() };
}
