namespace Client.Map.Names;

/// <summary>What stands with the letters of a country's name, or where these lie. Only a sign and a flag come together.</summary>
[Flags]
internal enum NameCompany
{
    None = 0,

    /// <summary>That of a friend or an enemy, before the letters.</summary>
    Sign = 1,

    /// <summary>That of the ruler, before the letters.</summary>
    Flag = 2,
    FlagAbove = 4,

    /// <summary>The ends of the name may lie in the sea.</summary>
    OverCoast = 8,

    /// <summary>The name stands in the water beside its coast.</summary>
    Sea = 16,
}

/// <summary>What a country's name has to tell from one distance.</summary>
/// <param name="HasFlag">Whether somebody gives its land a colour that isn't its own.</param>
/// <param name="HasSign">Whether it is a friend or an enemy.</param>
/// <param name="IsAlwaysRead">Whether it is the home of an empire, which is named however small it is.</param>
/// <param name="IsSought">Whether players look for it, since it is large, at war, or follows the faith of a leader.</param>
/// <param name="MayStandAtSea">Whether the land isn't vast, and has no ruler of whom the name has to tell.</param>
internal readonly record struct NameNews(bool HasFlag, bool HasSign, bool IsAlwaysRead, bool IsSought, bool MayStandAtSea);

/// <summary>One way to write a name. Of all, the first that has room is taken.</summary>
/// <param name="LeastFit">The height of the letters that have room on the land, as a share of the wished one.</param>
internal sealed record NameRule(NameCompany Company, float LeastFit, Func<NameNews, bool> IsFor)
{
    /// <summary>Rather than leave their land, letters become a little smaller.</summary>
    private const float Smaller = 0.91f;

    /// <summary>The same for a name that players look for: its letters reach over the borders before they can't be read.</summary>
    private const float Crossing = 0.75f;

    private static readonly NameRule[] All =
    [
        // A sign is only a help, so it comes where there is room for all.
        new(NameCompany.Sign | NameCompany.Flag, 1, name => name.HasSign && name.HasFlag),
        new(NameCompany.Sign, 1, name => name.HasSign && !name.HasFlag),

        // Without the flag of whoever gives the land its colour, the name would tell something wrong. Above the letters, it needs less width.
        new(NameCompany.Flag, Smaller, name => name.HasFlag),
        new(NameCompany.FlagAbove, Smaller, name => name.HasFlag),
        new(NameCompany.None, Smaller, name => !name.HasFlag),

        // On narrow land and islands, the ends of the name stand in the sea, or else the whole name beside the coast.
        new(NameCompany.OverCoast, Smaller, name => !name.HasFlag),
        new(NameCompany.Sea, 1, name => name.MayStandAtSea),

        // These cover a part of their neighbours, or of the sea, rather than be missing.
        new(NameCompany.Flag, 0, name => name.IsAlwaysRead && name.HasFlag),
        new(NameCompany.None, 0, name => name.IsAlwaysRead && !name.HasFlag),
        new(NameCompany.FlagAbove, Crossing, name => name.IsSought && name.HasFlag),
        new(NameCompany.None, Crossing, name => name.IsSought && !name.HasFlag),
    ];

    /// <summary>Whether a part of the letters may lie beyond the land, on other colours than that.</summary>
    public bool CrossesBorders => Company == NameCompany.OverCoast || LeastFit < Smaller;

    /// <param name="letters">Their wished height in units of the screen.</param>
    /// <param name="unit">Units of the screen for each unit of the map.</param>
    /// <returns>Null where there is no room for the name, or none for a flag that has to stand with it.</returns>
    public static NameRule? Find(in NameNews name, NameRoom room, float letters, float unit)
    {
        foreach (var rule in All)
            if (rule.IsFor(name) && room.Has(rule.Company, letters * rule.LeastFit, unit))
                return rule;

        return null;
    }
}

/// <summary>How much room the company of a name takes, as multiples of the height of its letters.</summary>
internal static class CompanySizes
{
    public const float FlagWidth = 1.35f;
    public const float FlagHeight = 0.95f;
    public const float Sign = 1.1f;
    public const float Gap = 0.48f;

    /// <summary>The height of a flag above the name, with its pole.</summary>
    public const float Above = 1.4f;

    extension(NameCompany company)
    {
        /// <summary>The room before the letters.</summary>
        public float Before =>
            (company.HasFlag(NameCompany.Sign) ? Sign + Gap : 0) + (company.HasFlag(NameCompany.Flag) ? FlagWidth + Gap : 0);
    }
}
