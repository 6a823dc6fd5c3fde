namespace Game.World.Records;

/// <summary>The leader of a player.</summary>
public sealed class PlayerLeaderData : ISavedRecord<PlayerLeaderData>
{
    public string Key { get; set; } = "";

    public PlayerLeaderData Copy() => (PlayerLeaderData)MemberwiseClone();
}
