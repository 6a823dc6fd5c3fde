using System.Text.Json.Serialization;

namespace ContentBuilder.Records;

/// <summary>An effect that only has to be there, such as the one that opens the bank.</summary>
public record Effect(string Key, string Name, string Description)
{
    [JsonPropertyName("$type"), JsonPropertyOrder(-1)]
    public string Type => $"Game.World.Effects.Data.{Kind}, Game";

    [JsonIgnore]
    protected virtual string Kind => "EffectData";
}

/// <summary>Opens something in a foreign country.</summary>
public sealed record CountryEffect(string Key, string Name, string Description, bool UnlockRevolt) : Effect(Key, Name, Description)
{
    protected override string Kind => "CountryEffectData";
}

/// <summary>Gives its owner modifiers.</summary>
public record ModifiersEffect(string Key, string Name, string Description, bool IsLocal, IReadOnlyList<Modifier> Modificators)
    : Effect(Key, Name, Description)
{
    public bool MergeSameModificators => false;

    protected override string Kind => "ModificatorsEffectData";
}

/// <summary>Gives its owner modifiers between two dates of the game's calendar.</summary>
public record TimedModifiersEffect(
    string Key, string Name, string Description, IReadOnlyList<Modifier> Modificators, DateTime StartTime, DateTime EndTime)
    : ModifiersEffect(Key, Name, Description, false, Modificators)
{
    protected override string Kind => "TimedModificatorsEffectData";
}

/// <summary>An effect on the whole world between two dates.</summary>
/// <param name="ActionKey">One of the actions in <c>EffectKeys</c>.</param>
public sealed record TimedActionEffect(string Key, string Name, string Description, string ActionKey, DateTime StartTime, DateTime EndTime)
    : TimedModifiersEffect(Key, Name, Description, [], StartTime, EndTime)
{
    public bool HasDuration => true;

    protected override string Kind => "ActionTimedEffectData";
}
