namespace Game.Configuration.Checks;

/// <summary>A mistake in what ships: where it is, and what to do about it.</summary>
public sealed record ContentFinding(string File, string Key, string Remedy)
{
    public override string ToString() => $"{File}: '{Key}' {Remedy}";
}
