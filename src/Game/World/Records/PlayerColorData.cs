namespace Game.World.Records;

/// <summary>The colour of a player, by its hex text.</summary>
public sealed class PlayerColorData : ISavedRecord<PlayerColorData>
{
    public PlayerColorData() { }

    public PlayerColorData(string hex) => Hex = hex;

    public string Hex { get; set; } = "";

    public PlayerColorData Copy() => (PlayerColorData)MemberwiseClone();
}
