namespace PictureBuilder.Portraits.Belongings;

/// <summary>How a person holds a thing, and where its middle lies.</summary>
public enum Way
{
    /// <summary>In the fist, which closes around the middle.</summary>
    Held,

    /// <summary>On the open hand: stands on the line at zero.</summary>
    OnPalm,

    /// <summary>In the crook of the arm, which covers all from 80 on.</summary>
    InArm,

    /// <summary>Across the chest, held by the neck; its body lies below.</summary>
    Played,

    /// <summary>On the shoulder, with its feet at zero.</summary>
    OnShoulder,

    /// <summary>Hangs from the neck, in the middle of the chest.</summary>
    Worn,

    /// <summary>Stands behind the shoulder; the lower edge of the picture lies at zero.</summary>
    Beside,

    /// <summary>Fills the wall behind the person; drawn on the whole picture, mostly at the right.</summary>
    Behind,
}

/// <summary>
/// The thing in a portrait that shows a leader's nickname. Many nicknames share a thing, which then differs in the hand that holds it and
/// in its colour.
/// </summary>
/// <param name="Paint">Draws it, with the one bright colour of the picture.</param>
/// <param name="IsOfNight">Whether it needs a dark blue wall.</param>
public sealed record Thing(Way Way, Action<Easel, Ink> Paint, bool IsOfNight = false)
{
    /// <summary>Draws what of a held thing lies behind the head.</summary>
    public Action<Easel, Ink>? PaintBehind { get; init; }
}

/// <summary>All things by the names that the leaders' sheets use.</summary>
public static class Things
{
    /// <summary>The hat is his sign already.</summary>
    public const string Nothing = "nothing";

    public static readonly IReadOnlyDictionary<string, Thing> All =
        new[]
            {
                new() { [Nothing] = new(Way.Worn, (_, _) => { }) },
                Animals.All, Music.All, Food.All, Tools.All, Arms.All, Balls.All, Keepsakes.All, Carvings.All, Views.All,
            }
            .SelectMany(things => things)
            .ToDictionary();
}
