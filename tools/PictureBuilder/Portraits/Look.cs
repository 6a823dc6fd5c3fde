using PictureBuilder.Portraits.Belongings;

namespace PictureBuilder.Portraits;

public enum HairStyle
{
    Bald, Receding, Cropped, Parted, Wavy, Slick, Curly, Afro,
    Pixie, Bob, Long, TopKnot, LowKnot, Plait, BigCurls, Ponytail,
}

public enum Beard
{
    None, Stubble, Moustache, Handlebar, Goatee, Short, Full, Long,
}

public enum Hat
{
    None, FlatCap, WoolCap, Straw, Bowler, Officer, Beret, Wrap, Band, Helmet, Fur, Baker, Wreath, Blossom, Sun, TopHat, Hood, Headscarf,
}

public enum Glasses
{
    None, Round, Square, Half, Rounded,
}

public enum Clothes
{
    Suit, Waistcoat, Uniform, FieldJacket, RollNeck, RainCoat, FurCollar, Shawl, Scarf, Blouse, Robe, Cardigan, Tunic, Apron,
}

public enum Weave
{
    Plain, Stripes, Checks, Dots, Border,
}

/// <summary>A habit that shows.</summary>
public enum Habit
{
    None, Pencil, Pipe, Brooch, Kerchief,
}

/// <summary>Everything that makes a person's picture: two equal looks give the same picture.</summary>
public sealed record Look
{
    public required bool IsWoman { get; init; }
    public required HeadShape Head { get; init; }

    /// <summary>From 0 (thirty years) to 1 (eighty).</summary>
    public required float Age { get; init; }

    /// <summary>To our right, from -0.6 to 0.6.</summary>
    public required float Turn { get; init; }

    public required float Tilt { get; init; }

    /// <summary>Proud people hold their face high (-9), kind ones low (5).</summary>
    public required float Nod { get; init; }

    public required float Size { get; init; }

    public required Ink Skin { get; init; }
    public required float Blush { get; init; }
    public required int Freckles { get; init; }
    public required Ink Lips { get; init; }

    public required Lid Lid { get; init; }
    public required Ink Iris { get; init; }
    public required float EyeWidth { get; init; }
    public required float EyeOpen { get; init; }
    public required float EyeSlant { get; init; }
    public required float Glance { get; init; }

    /// <summary>Some people laugh with their eyes shut.</summary>
    public required bool HasShutEyes { get; init; }

    public required float BrowThickness { get; init; }
    public required float BrowArch { get; init; }
    public required float BrowSlope { get; init; }
    public required float BrowRaise { get; init; }
    public required int RaisedSide { get; init; }
    public required Ink BrowColour { get; init; }

    public required float NoseLength { get; init; }
    public required float NoseWidth { get; init; }
    public required float NoseBridge { get; init; }

    public required float MouthDown { get; init; }
    public required float MouthWidth { get; init; }
    public required float MouthLift { get; init; }
    public required float Smirk { get; init; }
    public required float Teeth { get; init; }
    public required float UpperLip { get; init; }
    public required float LowerLip { get; init; }

    public required HairStyle Hair { get; init; }
    public required Ink HairColour { get; init; }

    /// <summary>Grey begins at the temples or as one streak.</summary>
    public required bool HasGreyTemples { get; init; }

    public required bool HasGreyStreak { get; init; }
    public required Beard Beard { get; init; }
    public required Hat Hat { get; init; }
    public required Glasses Glasses { get; init; }
    public required bool HasEarrings { get; init; }

    public required Clothes Clothes { get; init; }
    public required Ink Cloth { get; init; }
    public required Weave Weave { get; init; }
    public required Habit Habit { get; init; }

    /// <summary>The one bright colour of the picture, in the cloth or in the thing.</summary>
    public required Ink Bright { get; init; }

    public required Ink Wall { get; init; }
    public required Ink Rim { get; init; }

    /// <summary>What tells the nickname, by its name in <see cref="Things"/>.</summary>
    public required string Thing { get; init; }

    public required bool IsThingOnLeft { get; init; }

    /// <summary>What is still seen of a person when the face is covered.</summary>
    public object Silhouette => (Hair, HairColour, Beard, Hat, Glasses, Clothes, Thing, IsThingOnLeft);

    /// <summary>The same person after a victory: a broad smile that reaches the eyes.</summary>
    public Look Glad() => this with
    {
        MouthLift = Math.Clamp(MouthLift + 6, 8, 10),
        MouthWidth = MathF.Max(MouthWidth, 30) + 3,
        Teeth = MathF.Max(Teeth, 6),
        Smirk = MathF.Min(Smirk, 2),
        EyeOpen = MathF.Min(EyeOpen, 6.5f),
        BrowSlope = MathF.Min(BrowSlope, -1),
        BrowArch = BrowArch + 4,
        BrowRaise = MathF.Max(BrowRaise, 4),
    };

    /// <summary>And after a defeat: the corners of the mouth hang, the brows rise in the middle, and the eyes look away.</summary>
    public Look Beaten() => this with
    {
        MouthLift = -5.5f,
        MouthWidth = MathF.Min(MouthWidth, 27),
        Teeth = 0,
        Smirk = 0,
        EyeOpen = MathF.Min(EyeOpen, 5.5f),
        EyeSlant = -4,
        Glance = Turn > 0 ? 0.8f : -0.8f,
        HasShutEyes = false,
        BrowSlope = -9,
        BrowArch = 3,
        BrowRaise = 0,
    };
}
