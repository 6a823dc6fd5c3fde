namespace Client.Map.Marks;

/// <summary>What the player chose in the menu around a capital.</summary>
public sealed record CircleMenuClickData(CircleScreen CircleScreen, string CountryKey, string? OwnerKey);
