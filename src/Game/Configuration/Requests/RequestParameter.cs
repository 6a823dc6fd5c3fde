namespace Game.Configuration.Requests;

/// <summary>A part of an address behind the question mark.</summary>
public sealed record RequestParameter(string? Name, string? Value)
{
    public bool IsValid => !string.IsNullOrEmpty(Name) && !string.IsNullOrEmpty(Value);

    public string GetParameter() => $"{Uri.EscapeDataString(Name!)}={Uri.EscapeDataString(Value!)}";
}
