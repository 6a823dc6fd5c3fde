namespace Game.Configuration.Requests;

/// <summary>A named value: behind the question mark of an address, or in a form.</summary>
public sealed record RequestParameter(string? Name, string? Value)
{
    public bool IsValid => !string.IsNullOrEmpty(Name) && !string.IsNullOrEmpty(Value);

    public string GetParameter() => $"{Uri.EscapeDataString(Name!)}={Uri.EscapeDataString(Value!)}";
}
