namespace ContentBuilder.Sets;

/// <summary>The traits that a country's panel shows as small icons.</summary>
public static class Labels
{
    public static readonly IReadOnlyList<(string Key, string Name, string Icon, string Description)> All =
    [
        ("coast", "Long Coast", "wave-crest", "Harbours, beaches and salt in the air: the sea is never far."),
        ("islands", "Islands", "island", "To visit your cousins, you take a boat."),
        ("mountains", "High Mountains", "mountains", "The weather, the roads and the stories all come down from the peaks."),
        ("plains", "Wide Plains", "field", "Room for fields, and no hill to hide behind."),
        ("desert", "Desert Sun", "desert", "Sand and stone, and people who know where the wells are."),
        ("savanna", "Savanna", "baobab", "Grass to the horizon, and single trees that everybody knows by name."),
        ("rainforest", "Rainforest", "jungle", "Green, loud and wet, and half of it has no name yet."),
        ("forests", "Deep Woods", "pine-tree", "Timber, mushrooms, berries and silence."),
        ("rivers", "Great Rivers", "river", "Water for the fields and a road that nobody had to build."),
        ("lakes", "Lake Country", "lily-pads", "There is always another lake behind the next hill."),
        ("frost", "Hard Winters", "snowflake-2", "Half the year belongs to the snow."),
        ("volcanoes", "Volcanoes", "smoking-volcano", "The ground is warm, and the soil on it is black and rich."),
        ("steppe", "Open Steppe", "horse-head", "Good riders come from here, and good horses."),
        ("wildlife", "Wild Animals", "lion", "Guests arrive with cameras and leave with stories."),
        ("herds", "Herds", "cow", "Wealth that walks, eats and sometimes runs away."),
        ("harvest", "Rich Harvests", "wheat", "In autumn the barns are too small."),
        ("orchards", "Sweet Orchards", "shiny-apple", "Fruit on every table, and jam for the winter."),
        ("vineyards", "Vineyards", "grapes", "Every hill has its own wine and its own opinion on the next one."),
        ("spices", "Spice Gardens", "chili-pepper", "Ships once crossed half the world for what grows here by the path."),
        ("coffee", "Coffee Hills", "coffee-beans", "The day begins early, and it begins well."),
        ("fishing", "Fishing Fleet", "fishing-boat", "The boats are out before the sun is up."),
        ("oilfields", "Oil Fields", "oil-pump", "The ground pays the bills."),
        ("mines", "Deep Mines", "mining", "Whatever glitters or melts, somebody here knows how to dig it out."),
        ("factories", "Factory Towns", "factory", "If it has a motor, it was probably built around the corner."),
        ("science", "Bright Minds", "microscope", "More laboratories than car parks."),
        ("harbour", "Busy Harbour", "mooring-bollard", "Half of the world's goods have been on this quay."),
        ("banks", "Banking Houses", "bank", "Other people's money sleeps here, and sleeps well."),
        ("crossroads", "Crossroads", "crossroad", "Everyone who travels far comes through sooner or later."),
        ("crafts", "Old Crafts", "sewing-needle", "Made by hand, by somebody whose grandmother did it too."),
        ("music", "Music Everywhere", "drum", "There is a song for work, one for rain and one for no reason."),
        ("kitchen", "Famous Kitchen", "cooking-pot", "The recipe is secret, but the second helping is not."),
        ("ruins", "Ancient Walls", "ancient-ruins", "Dig a cellar and the museum comes to visit."),
        ("crowds", "Huge Cities", "three-friends", "Ten million people, and all of them are in your tram."),
        ("young", "Young Nation", "sprout", "Most people here still have most of it before them."),
        ("sport", "Sporting Heart", "soccer-ball", "On match day, nobody buys, sells or answers the telephone."),
    ];
}
