namespace PictureBuilder.Portraits;

/// <summary>How people of a region may look. Every region has several kinds of everything, and neighbours share most.</summary>
/// <param name="Lightest">The range of skins, as places in <see cref="Skins"/>.</param>
/// <param name="Hairs">Young hair; those of a light skin only go with one.</param>
/// <param name="CoiledHair">How many of ten people have hair that curls closely.</param>
/// <param name="LightEyes">How many of ten people have blue, green or grey eyes.</param>
/// <param name="IsStraight">Whether hair falls straight and beards grow thin.</param>
public sealed record Origin(
    int Lightest, int Darkest, IReadOnlyList<Ink> Hairs, int CoiledHair, int LightEyes, IReadOnlyList<Lid> Lids, bool IsCold = false,
    bool IsStraight = false)
{
    public static readonly IReadOnlyList<Ink> Skins =
    [
        "#F3D3BC", "#F0C6A6", "#EDBF9F", "#E7BE93", "#E0AE86", "#D9A57A", "#CF9A6C", "#BE8257",
        "#B0764C", "#A06A45", "#8F5636", "#7A4A30", "#6A4230", "#5B3725", "#4E3022",
    ];

    private static readonly Ink[] Black = ["#17100F", "#1E1716", "#2A1D15", "#241A1C"];
    private static readonly Ink[] Dark = [.. Black, "#2C2422", "#3A281E", "#4A3020"];
    private static readonly Ink[] Mixed = ["#2A1D15", "#3A281E", "#4A3020", "#6B4428", "#8A5A30", "#B4602F", "#B98A4E", "#D2AE74"];

    private static readonly Lid[] Creased = [Lid.Crease, Lid.Crease, Lid.Crease, Lid.Hooded];
    private static readonly Lid[] Smooth = [Lid.Smooth, Lid.Smooth, Lid.Hooded, Lid.Crease];
    private static readonly Lid[] AllLids = [Lid.Smooth, Lid.Crease, Lid.Hooded];

    public static Origin Of(string region) => region switch
    {
        "Northern Europe" => new(0, 3, Mixed, 0, 7, Creased, IsCold: true),
        "Western Europe" => new(0, 5, Mixed, 1, 5, Creased),
        "Eastern Europe" => new(0, 4, Mixed, 0, 5, Creased, IsCold: true),
        "Southern Europe" => new(1, 6, [.. Dark, "#6B4428", "#8A5A30"], 1, 3, Creased),
        "Western Asia" => new(3, 8, Dark, 1, 1, Creased),
        "Central Asia" => new(2, 7, Dark, 0, 1, AllLids, IsCold: true),
        "Eastern Asia" => new(1, 5, Black, 0, 0, Smooth, IsStraight: true),
        "South-Eastern Asia" => new(3, 9, Black, 0, 0, AllLids, IsStraight: true),
        "Southern Asia" => new(5, 11, Black, 1, 0, Creased),
        "Northern Africa" => new(4, 10, Dark, 4, 1, Creased),
        "Western Africa" or "Middle Africa" => new(10, 14, Black, 10, 0, Creased),
        "Eastern Africa" or "Southern Africa" => new(9, 14, Black, 9, 0, Creased),
        "Melanesia" => new(10, 14, Black, 9, 0, Creased),
        "Polynesia" or "Micronesia" => new(6, 10, Black, 3, 0, AllLids),
        "Caribbean" => new(6, 14, Black, 7, 0, Creased),
        "Central America" => new(4, 9, Dark, 1, 0, AllLids),
        "South America" => new(3, 10, Dark, 2, 1, AllLids),
        "Inner Asia and Arctic" => new(5, 8, Black, 0, 0, Smooth, IsCold: true, IsStraight: true),
        "Northern America" => new(0, 13, Mixed, 3, 4, AllLids, IsCold: true),
        "Australia and New Zealand" => new(0, 10, Mixed, 2, 4, Creased),
        _ => throw new InvalidDataException($"'{region}' is no region whose people are known."),
    };
}
