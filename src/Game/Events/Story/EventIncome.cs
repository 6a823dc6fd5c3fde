namespace Game.Events.Story;

/// <summary>What a dated event gives or takes.</summary>
public sealed class EventIncome
{
    public float MoneyEffect { get; set; }

    /// <summary>Empty when the event is about money only.</summary>
    public string ResourceKey { get; set; } = "";

    public float ResourceEffect { get; set; }
}
