namespace Game.World.Records;

/// <summary>What one player thinks of another.</summary>
public sealed class RelationsData : ISavedRecord<RelationsData>
{
    public RelationsData() { }

    public RelationsData(string playerKey, float relationValue)
    {
        PlayerKey = playerKey;
        RelationValue = relationValue;
    }

    /// <summary>The other player.</summary>
    public string PlayerKey { get; set; } = "";

    /// <summary>From -100 to 100.</summary>
    public float RelationValue { get; set; }

    public RelationsData Copy() => (RelationsData)MemberwiseClone();
}
