namespace ContentBuilder.Records;

/// <summary>What a country or a leader is good at.</summary>
/// <param name="Kind">1 military, 2 influence, 3 production.</param>
public sealed record Skill(string Key, int Kind, string Icon, string Name, string Description, params Modifier[] Modifiers);
