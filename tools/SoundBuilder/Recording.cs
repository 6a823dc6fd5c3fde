namespace SoundBuilder;

/// <summary>One file to be made.</summary>
/// <param name="Quality">From 0 to 1; more makes bigger files.</param>
internal sealed record Recording(string Name, Func<Track> Play, float Quality = 0.4f);
