namespace Game.World.Records;

/// <summary>The colours that computer players get, one after the other.</summary>
public sealed class WorldPlayersColorsData : ISavedRecord<WorldPlayersColorsData>
{
    public List<PlayerColorData> Colors { get; set; } = [];

    /// <summary>The colour that the next player gets.</summary>
    public int TargetGetColorIndex { get; set; }

    /// <summary>When all have been given away, they begin anew.</summary>
    /// <returns>None when there are no colours at all.</returns>
    public PlayerColorData? GetColor()
    {
        if (Colors.Count == 0)
            return null;

        if (TargetGetColorIndex < 0 || TargetGetColorIndex >= Colors.Count)
            TargetGetColorIndex = 0;

        return Colors[TargetGetColorIndex++];
    }

    public void RemoveColor(string hex)
    {
        var index = Colors.FindIndex(colour => colour.Hex == hex);
        if (index >= 0)
            Colors.RemoveAt(index);
    }

    public WorldPlayersColorsData Copy() => new() { Colors = Colors.CopyAll(), TargetGetColorIndex = TargetGetColorIndex };
}
