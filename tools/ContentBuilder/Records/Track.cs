namespace ContentBuilder.Records;

/// <summary>Something that is raised level by level.</summary>
public sealed record Track(string Key, string Name, IReadOnlyList<TrackLevel> UpgradesLevels, string Description)
{
    public IReadOnlyList<string> AffectedBySkills => [];

    /// <param name="first">
    /// The number of the first level: 0 where the track has a value from the start, 1 where a level is the first purchase.
    /// </param>
    public static Track Of(string key, string name, string description, int first, params Step[] steps) =>
        new(key, name,
            [.. steps.Select((step, i) => new TrackLevel(
                $"{key}_{first + i}", $"{name} {first + i}", first + i, step.Price, step.Value, step.Effects, step.Text))],
            description);
}
