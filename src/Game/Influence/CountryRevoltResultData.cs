namespace Game.Influence;

/// <summary>How a revolt ended.</summary>
public sealed record CountryRevoltResultData(string CountryKey, string RevoltOwnerKey, string RevoltSourceKey, bool IsSuccessfully);
