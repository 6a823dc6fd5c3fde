namespace Geography;

/// <summary>The built map is missing or damaged; the message names the file and the remedy.</summary>
public sealed class MapFileException(string path, string fault, Exception? cause = null)
    : Exception($"The map file {path} {fault}. Install the game again or build the map anew with tools/MapBuilder.", cause);
