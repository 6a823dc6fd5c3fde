/*
 * Turns a short description of a person into a complete Look, from keywords in the text, the
 * limits of the region and dice. The public Cast takes the sitters in order and repeats the
 * private Cast with a new seed until the silhouette is new. The private one first settles what
 * other choices depend on, such as age, mood, skin, hat, clothes and wall, and then fills in the
 * rest. The Pick methods draw from lists in which a repeated entry has a higher chance. All
 * choices for one try share one Dice, so a draw added, removed or moved can change everything
 * drawn after it.
 */
using System.Text.RegularExpressions;
using PictureBuilder.Portraits.Belongings;

namespace PictureBuilder.Portraits;

/// <summary>A person to be painted. The texts tell age and temper, the seed all that they leave open.</summary>
/// <param name="Seed">The same seed gives the same person.</param>
/// <param name="Kind">0 leads a company, 1 soldiers, 2 a community.</param>
/// <param name="Temper">His character in the texts.</param>
/// <param name="Thing">The thing that shows his nickname: one of <see cref="Things"/>, or a hat.</param>
public sealed record Sitter(string Seed, int Kind, bool IsWoman, string Region, string Temper, string Thing, bool HasHeadscarf = false);

/// <summary>Decides what people look like.</summary>
public static partial class Casting
{
    /// <summary>
    /// Heart stands twice, so it comes up more often than the others. The list for men does the
    /// same with Square.
    /// </summary>
    private static readonly HeadShape[] WomensHeads =
    [
        HeadShape.Oval,
        HeadShape.Round,
        HeadShape.Long,
        HeadShape.Heart,
        HeadShape.Heart,
        HeadShape.Pear,
        HeadShape.Lean,
    ];
    private static readonly HeadShape[] MensHeads =
    [
        HeadShape.Oval,
        HeadShape.Round,
        HeadShape.Long,
        HeadShape.Square,
        HeadShape.Square,
        HeadShape.Pear,
        HeadShape.Lean,
    ];

    /// <summary>
    /// Backgrounds for all views but those of night. PickApart chooses among them and starts from
    /// the first, so the list must not be empty.
    /// </summary>
    private static readonly Ink[] Walls =
    [
        "#3A4E4A",
        "#31506A",
        "#4A3D56",
        "#5A5A3A",
        "#3C5560",
        "#5C3A4A",
        "#6A3F52",
        "#4F4A3A",
        "#2F3F6A",
        "#3C5A50",
        "#44586A",
        "#4A3F5A",
        "#5E4736",
        "#69453C",
        "#4E5E48",
    ];

    private static readonly Ink[] Cloths =
    [
        "#4A4636",
        "#B5573F",
        "#6B3350",
        "#D8A63A",
        "#46505E",
        "#27384F",
        "#4C4A5E",
        "#2F6A70",
        "#7A4A38",
        "#7A6A8E",
        "#C9B79A",
        "#8E3F3C",
        "#3F6E58",
        "#345C84",
        "#A8683F",
        "#5A3A5C",
        "#8A9A7A", "#C27C86", "#5F8FA0", "#DAD2C2",
    ];

    /// <summary>
    /// Take the place of Cloths when Kind is 1.
    /// </summary>
    private static readonly Ink[] Uniforms =
    [
        "#41513F",
        "#3A4A5E",
        "#5A5240",
        "#2F4256",
        "#4E4A4A",
        "#6B5A40",
        "#394E4A",
        "#5B3A3F",
        "#D3CCBC",
        "#6C7A66",
        "#7A6A54",
    ];
    /// <summary>
    /// Accent colours. They are chosen last among the large colours, because they have to stand off
    /// from cloth, wall and skin.
    /// </summary>
    private static readonly Ink[] Brights =
    [
        "#C8493F",
        "#D9A441",
        "#3F9A6B",
        "#3E7A9E",
        "#C0613F",
        "#8E4B7E",
        "#D07A3C",
        "#4FA0A0",
        "#C4587A",
        "#5B7FC0",
    ];
    /// <summary>
    /// Hair that has turned grey. The brows get a darker shade of the same grey.
    /// </summary>
    private static readonly Ink[] Greys = ["#8A8F96", "#A5A29E", "#B9B4AC", "#C9C6C4", "#D5D6D6", "#E2E0DD"];
    private static readonly Ink[] DarkEyes = ["#4A3020", "#33201A", "#24130D", "#3A2114", "#5A3A20"];
    private static readonly Ink[] LightEyes = ["#5F7F93", "#5C7FA0", "#4F8A80", "#6E7F6A", "#7A8590", "#7A6A3A"];

    /// <summary>Casts one after the other, so that no two people have the same silhouette.</summary>
    public static IReadOnlyList<Look> Cast(IEnumerable<Sitter> sitters)
    {
        // Compares silhouettes by Equals, so two of them count as the same only if Equals says so.
        var taken = new HashSet<object>();
        // Tries the seeds "name 0", "name 1" and so on, and takes the first look whose silhouette
        // can still be added to the set. The range is lazy, so only as many looks are made as are
        // needed. Since earlier sitters claim silhouettes first, a person's look can change when
        // somebody is put before him or the order changes.
        return [.. sitters.Select(sitter => Enumerable.Range(0, int.MaxValue)
            .Select(attempt => Cast(sitter, new Dice($"{sitter.Seed} {attempt}")))
            .First(look => taken.Add(look.Silhouette)))];
    }

    /// <summary>
    /// Makes a single try. The same sitter and the same seed of the dice lead to the same look, and
    /// whether it is unique is left to the caller.
    /// </summary>
    private static Look Cast(Sitter sitter, Dice dice)
    {
        var origin = Origin.Of(sitter.Region);
        var isWoman = sitter.IsWoman;
        var text = sitter.Temper;

        // Age runs from 0 to 1, and the thresholds further down are on this scale. Words for old
        // age win over those for youth: "a young aunt" gets 0.82 to 1, because "aunt" is among the
        // old words. With neither, it is 0.08 to 0.82.
        var age = OldWords().IsMatch(text) ? dice.Between(0.82f, 1)
            : YoungWords().IsMatch(text) ? dice.Between(0, 0.35f)
            : dice.Between(0.08f, 0.82f);
        var isMerry = MerryWords().IsMatch(text);
        // A text can have merry and stern words at once. Merry wins, so that a laughing mouth
        // never gets the stern tilt and brows.
        var isStern = !isMerry && SternWords().IsMatch(text);
        var isSly = SlyWords().IsMatch(text);
        // The corners of the mouth: a higher number is a broader smile, below zero they may hang.
        // Stern is asked before warm, so "strict but kind" gets -2 to 0.5, not 4 to 6.5.
        var lift = isMerry ? dice.Between(6, 9)
            : isStern ? dice.Between(-2, 0.5f)
            : WarmWords().IsMatch(text) ? dice.Between(4, 6.5f)
            : dice.Between(1.5f, 4.5f);
        // CoiledHair is a chance in tenths: 0 means never, 10 always. The result also guides the
        // choice of hair style and hat, and the size of nose and lips.
        var isCoiled = dice.Number(1, 10) <= origin.CoiledHair;

        // An index into Skins that rises from light to dark. The limits on tone below, for hair,
        // blush, freckles, eyes and nose, count in the same steps, so a skin inserted into that
        // list shifts them all.
        var tone = dice.Number(origin.Lightest, origin.Darkest);
        var skin = Origin.Skins[tone];
        // From tone 5 on, only hair with a brightness below 0.2 is allowed. A region that reaches
        // such tones therefore needs at least one dark hair colour, or there is nothing to pick
        // from.
        var young = tone < 5 ? dice.Pick(origin.Hairs) : dice.Pick([.. origin.Hairs.Where(hair => hair.Brightness < 0.2f)]);
        // Above 0.75, hair is always grey; between 0.55 and 0.75, in one case of three. The dice
        // are only thrown in that middle range.
        var isGrey = age > 0.75f || age > 0.55f && dice.OneIn(3);
        var hairColour = isGrey ? dice.Pick(Greys) : young;

        var hasThing = Things.All.TryGetValue(sitter.Thing, out var thing);
        // Thing names either an object or a hat. With an object, the hat is drawn by PickHat;
        // otherwise the name itself must be a Hat, in upper or lower case, and PickHat isn't asked
        // at all. A name that is neither stops the casting with an error that tells whose it is,
        // instead of painting a person without his thing.
        var hat = hasThing ? PickHat(sitter, origin, isCoiled, dice) : Enum.TryParse<Hat>(sitter.Thing, ignoreCase: true, out var own)
            ? own
            : throw new InvalidDataException($"'{sitter.Thing}', which {sitter.Seed} shall have, is neither a thing nor a hat.");
        var hair = PickHair(isWoman, isCoiled, age, dice);
        // Replaces the style after the draw instead of drawing again, so the dice stay in step for
        // all that follows.
        if (origin.IsStraight && hair == HairStyle.BigCurls)
            hair = HairStyle.Bob;
        // A sitter whose thing is a hat has no Way and counts as Worn. He thus gets plain clothes
        // and no brooch.
        var way = thing?.Way ?? Way.Worn;
        var clothes = PickClothes(sitter, origin, way, dice);
        var cloth = sitter.Kind == 1 ? dice.Pick(Uniforms) : dice.Pick(Cloths);
        // Needs cloth and skin, and so comes after both. A view of night has a fixed dark blue and
        // throws no dice. The accent colour is later compared with this wall, whichever way it
        // came about.
        var wall = thing is { IsOfNight: true } ? "#2A376A" : PickApart(Walls, 0.2f, dice, cloth, skin);

        // The members are evaluated in the order in which they stand, and most of them throw dice,
        // so sorting them would change the people. Turn has a size of at least 0.12 and then a
        // random sign, so nobody looks straight ahead. Blush never falls below 0.1: a man with a
        // dark tone might get 0.1 - 0.04 = 0.06 and is raised to it. Iris and Freckles test the
        // tone first and throw only if it is light enough.
        return new Look
        {
            IsWoman = isWoman,
            Head = dice.Pick(isWoman ? WomensHeads : MensHeads),
            Age = age,
            Turn = dice.Between(0.12f, 0.6f) * (dice.OneIn(2) ? 1 : -1),
            Tilt = isStern ? dice.Between(-2.5f, 2.5f) : dice.Between(-7, 7),
            Nod = ProudWords().IsMatch(text) ? dice.Between(-8, -4) : isMerry ? dice.Between(0, 5) : dice.Between(-3, 4),
            Size = (isWoman ? 1.03f : 1.08f) + dice.Between(-0.04f, 0.04f),
            Skin = skin,
            Blush = MathF.Max(0.1f, (tone < 4 ? dice.Between(0.16f, 0.36f) : dice.Between(0.1f, 0.2f)) - (isWoman ? 0 : 0.04f)),
            Freckles = tone < 4 && !isGrey && dice.OneIn(5) ? dice.Number(12, 24) : 0,
            Lips = isWoman
                ? skin.Mix(dice.Pick<Ink>(["#9E3038", "#B4403F", "#8C3A4A", "#A8483C"]), 0.5f + dice.Between(0, 0.2f))
                : skin.Mix("#8A3A34", 0.32f),
            Lid = age > 0.85f ? Lid.Hooded : dice.Pick(origin.Lids),
            Iris = tone < 6 && dice.Number(1, 10) <= origin.LightEyes ? dice.Pick(LightEyes) : dice.Pick(DarkEyes),
            EyeWidth = dice.Between(17.5f, 20) + (isWoman ? 0.5f : 0),
            EyeOpen = isMerry ? dice.Between(5, 7) : dice.Between(5.5f, 8.5f) - (age > 0.7f ? 0.7f : 0),
            EyeSlant = age > 0.75f ? dice.Between(-4, 1) : dice.Between(-1, 5),
            Glance = dice.OneIn(2) ? 0 : dice.Between(-0.8f, 0.8f),
            HasShutEyes = isMerry && dice.OneIn(5),
            BrowThickness = isWoman ? dice.Between(5, 9) : dice.Between(8, 14),
            BrowArch = isWoman ? dice.Between(7, 12) : dice.Between(4, 9),
            BrowSlope = isStern ? dice.Between(2, 4) : dice.Between(-4, 1.5f),
            BrowRaise = isSly ? dice.Between(7, 13) : dice.OneIn(4) ? dice.Between(2, 6) : 0,
            RaisedSide = dice.OneIn(2) ? 1 : -1,
            BrowColour = isGrey ? hairColour.Dark(0.3f) : young.Dark(0.2f),
            NoseLength = dice.Between(38, 54) + (age > 0.6f ? 4 : 0) - (isWoman ? 3 : 0),
            NoseWidth = (isCoiled ? dice.Between(20, 27) : dice.Between(16, 23)) + (isWoman ? 0 : 2),
            NoseBridge = tone < 10 && dice.OneIn(3) ? dice.Between(3, 9) : dice.Between(0, 2),
            MouthDown = dice.Between(82, 93),
            MouthWidth = isMerry ? dice.Between(29, 36) : dice.Between(24, 31),
            MouthLift = lift,
            Smirk = isSly ? dice.Between(3, 5) : dice.Between(0, 2),
            Teeth = isMerry && dice.OneIn(2) ? dice.Between(5, 7) : 0,
            UpperLip = (isCoiled ? dice.Between(5, 8) : dice.Between(3, 6)) - (age > 0.7f ? 1.5f : 0),
            LowerLip = (isCoiled ? dice.Between(9, 11) : dice.Between(6, 9)) - (age > 0.7f ? 1.5f : 0),
            Hair = hair,
            HairColour = hairColour,
            HasGreyTemples = !isGrey && age > 0.45f && !isWoman,
            HasGreyStreak = !isGrey && age > 0.4f && isWoman && dice.OneIn(3),
            Beard = isWoman ? Beard.None : PickBeard(age, sitter.Kind, text, origin, dice),
            Hat = hat,
            Glasses = dice.OneIn(age > 0.55f ? 3 : 6)
                ? dice.Pick<Glasses>(age > 0.5f
                    ? [Glasses.Half, Glasses.Round, Glasses.Rounded, Glasses.Square]
                    : [Glasses.Round, Glasses.Square, Glasses.Rounded])
                : Glasses.None,
            HasEarrings = isWoman && dice.Number(1, 10) <= 6,
            Clothes = clothes,
            Cloth = cloth,
            Weave = sitter.Kind == 1 ? Weave.Plain : PickWeave(clothes, dice),
            Habit = PickHabit(sitter, way, hair, hat, age, clothes, dice),
            Bright = PickApart(Brights, 0.25f, dice, cloth, wall, skin),
            Wall = wall,
            Rim = dice.Pick<Ink>(["#8FB4DC", "#8FB4DC", "#E7A8B8", "#A8D0C8"]),
            Thing = hasThing ? sitter.Thing : Things.Nothing,
            IsThingOnLeft = dice.Number(1, 10) <= 4,
        };
    }

    private static Hat PickHat(Sitter sitter, Origin origin, bool isCoiled, Dice dice)
    {
        // A headscarf goes before all else, and no dice are thrown for it.
        if (sitter.HasHeadscarf)
            return Hat.Headscarf;

        // Of 20 numbers, 7 give an officer's cap, 3 a beret and 1 a fur or flat cap. 12 gives a
        // wool cap only where it is cold, so 8 of 20 go bareheaded there and 9 elsewhere.
        if (sitter.Kind == 1)
            return dice.Number(1, 20) switch
            {
                <= 7 => Hat.Officer,
                <= 10 => Hat.Beret,
                11 => origin.IsCold ? Hat.Fur : Hat.FlatCap,
                12 when origin.IsCold => Hat.WoolCap,
                _ => Hat.None,
            };

        // A number whose condition isn't met falls through to no hat; it isn't drawn again. A man
        // from a warm region thus wears a hat only with 1 to 4, which is 4 cases of 20.
        return dice.Number(1, 20) switch
        {
            1 => sitter.IsWoman ? Hat.Sun : Hat.FlatCap,
            2 => origin.IsCold ? Hat.WoolCap : Hat.Straw,
            3 => sitter.IsWoman ? Hat.Band : Hat.Bowler,
            4 => sitter.IsWoman ? Hat.Blossom : Hat.Beret,
            5 when origin.IsCold => Hat.Fur,

            // In Northern America, a woman in a wrap who serves food is a caricature. In Europe, it's no custom.
            6 when sitter.IsWoman && sitter.Region != "Northern America" && !sitter.Region.EndsWith("Europe", StringComparison.Ordinal) =>
                Hat.Wrap,
            7 or 8 when isCoiled && sitter.IsWoman => Hat.Wrap,
            9 when isCoiled && sitter.IsWoman => Hat.Band,
            _ => Hat.None,
        };
    }

    /// <summary>
    /// The arms are tried from top to bottom, so those with an age limit must stand before the
    /// general ones for the same pair. Baldness and receding hair are only in the lists for men.
    /// Women with coiled hair have one list for all ages.
    /// </summary>
    private static HairStyle PickHair(bool isWoman, bool isCoiled, float age, Dice dice) => (isWoman, isCoiled) switch
    {
        (true, true) =>
            dice.Pick([
                HairStyle.BigCurls,
                HairStyle.BigCurls,
                HairStyle.Afro,
                HairStyle.Cropped,
                HairStyle.TopKnot,
                HairStyle.LowKnot,
                HairStyle.Plait,
            ]),
        (true, false) when age > 0.7f => dice.Pick([HairStyle.TopKnot, HairStyle.LowKnot, HairStyle.Pixie, HairStyle.Bob, HairStyle.Plait]),
        (true, false) =>
            dice.Pick([
                HairStyle.Bob,
                HairStyle.Long,
                HairStyle.Long,
                HairStyle.TopKnot,
                HairStyle.LowKnot,
                HairStyle.Plait,
                HairStyle.Pixie,
                HairStyle.Ponytail,
                HairStyle.BigCurls,
            ]),
        (false, true) =>
            dice.Pick([HairStyle.Cropped, HairStyle.Cropped, HairStyle.Curly, HairStyle.Afro, HairStyle.Receding, HairStyle.Bald]),
        (false, false) when age > 0.6f =>
            dice.Pick([HairStyle.Bald, HairStyle.Receding, HairStyle.Parted, HairStyle.Wavy, HairStyle.Slick]),
        _ =>
            dice.Pick([
                HairStyle.Parted,
                HairStyle.Parted,
                HairStyle.Wavy,
                HairStyle.Wavy,
                HairStyle.Slick,
                HairStyle.Cropped,
                HairStyle.Curly,
                HairStyle.Receding,
            ]),
    };

    /// <summary>
    /// Called for men only. The fixed cases come first: a moustache named in the text is always
    /// painted, whatever the dice or the region say.
    /// </summary>
    private static Beard PickBeard(float age, int kind, string text, Origin origin, Dice dice)
    {
        if (text.Contains("moustache", StringComparison.OrdinalIgnoreCase))
            return Beard.Handlebar;
        // For community leaders in the older half, one in three. It returns at once, so the rule
        // for straight hair at the end doesn't touch this beard.
        if (kind == 2 && age > 0.5f && dice.OneIn(3))
            return Beard.Long;

        // None stands three times among eleven entries, Stubble and Short twice, so clean-shaven
        // is the most frequent result of this draw.
        var beard = dice.Pick([
            Beard.None,
            Beard.None,
            Beard.None,
            Beard.Stubble,
            Beard.Stubble,
            Beard.Moustache,
            Beard.Handlebar,
            Beard.Goatee,
            Beard.Short,
            Beard.Short,
            Beard.Full,
        ]);
        // Where hair is straight, a full beard becomes a goatee. All other results stay as drawn.
        return origin.IsStraight && beard is Beard.Full ? Beard.Goatee : beard;
    }

    private static Clothes PickClothes(Sitter sitter, Origin origin, Way way, Dice dice)
    {
        // A thing that hangs on the chest needs plain clothes behind it.
        if (way == Way.Worn)
            return dice.Pick<Clothes>(sitter.Kind == 1
                ? [Clothes.FieldJacket, Clothes.RollNeck]
                : [Clothes.Cardigan, Clothes.RollNeck, Clothes.Robe]);

        // The last arm takes every Kind but 0 and 1. Entries that stand several times set the
        // weight: a soldier's uniform has 3 of 8, and a leader's suit 2 of 7 for men but 1 of 9
        // for women.
        Clothes[] choice = sitter.Kind switch
        {
            0 when sitter.IsWoman => [
                Clothes.Suit,
                Clothes.Blouse,
                Clothes.Blouse,
                Clothes.Shawl,
                Clothes.Cardigan,
                Clothes.RollNeck,
                Clothes.Apron,
                Clothes.Tunic,
                Clothes.Scarf,
            ],
            0 => [Clothes.Suit, Clothes.Suit, Clothes.Waistcoat, Clothes.Cardigan, Clothes.RollNeck, Clothes.Apron, Clothes.Tunic],
            1 => [
                Clothes.Uniform,
                Clothes.Uniform,
                Clothes.Uniform,
                Clothes.FieldJacket,
                Clothes.FieldJacket,
                Clothes.RollNeck,
                Clothes.RainCoat,
                Clothes.Scarf,
            ],
            _ => [
                Clothes.Robe,
                Clothes.Robe,
                Clothes.Shawl,
                Clothes.Cardigan,
                Clothes.Tunic,
                Clothes.Scarf,
                sitter.IsWoman ? Clothes.Blouse : Clothes.Waistcoat,
            ],
        };
        // With a headscarf, a scarf about the neck is taken out of the choice. The other entries
        // keep their weights relative to each other.
        if (sitter.HasHeadscarf)
            choice = [.. choice.Where(clothes => clothes != Clothes.Scarf)];
        // In cold regions, one in five wears a fur collar in place of a garment from the list,
        // whatever his Kind. The test for cold stands first, so others throw no dice for it.
        // Sitters with a worn thing have already returned and never get one.
        return origin.IsCold && dice.OneIn(5) ? Clothes.FurCollar : dice.Pick(choice);
    }

    /// <summary>
    /// Clothes without an arm of their own, such as Shawl or FurCollar, stay plain and throw no
    /// dice. Soldiers don't come here, because Cast gives them Plain directly.
    /// </summary>
    private static Weave PickWeave(Clothes clothes, Dice dice) => clothes switch
    {
        Clothes.Suit or Clothes.Waistcoat => dice.Pick([Weave.Plain, Weave.Plain, Weave.Checks]),
        Clothes.RollNeck or Clothes.Scarf => dice.Pick([Weave.Plain, Weave.Stripes, Weave.Border]),
        Clothes.Cardigan or Clothes.Apron => dice.Pick([Weave.Plain, Weave.Checks, Weave.Stripes, Weave.Dots]),
        Clothes.Blouse or Clothes.Tunic => dice.Pick([Weave.Plain, Weave.Dots, Weave.Border]),
        Clothes.Robe => dice.Pick([Weave.Plain, Weave.Plain, Weave.Border]),
        _ => Weave.Plain,
    };

    /// <summary>
    /// A single throw of 1 to 10 decides, and each number belongs to one habit. If its condition
    /// fails, the result is None and not the next habit: a 3 for a young man gives nothing. So a
    /// man in a suit has a kerchief in 3 cases of 10. The pencil needs a bare head and hair that
    /// isn't long or full.
    /// </summary>
    private static Habit PickHabit(Sitter sitter, Way way, HairStyle hair, Hat hat, float age, Clothes clothes, Dice dice) =>
        dice.Number(1, 10) switch
        {
            1 or 2 when sitter.Kind == 0
                && hat == Hat.None
                && hair is not (HairStyle.Long or HairStyle.Bob or HairStyle.BigCurls or HairStyle.Afro) =>
                Habit.Pencil,
            3 when !sitter.IsWoman && age > 0.5f => Habit.Pipe,
            4 or 5 when way != Way.Worn && !sitter.HasHeadscarf && clothes is Clothes.Shawl or Clothes.Cardigan or Clothes.RollNeck =>
                Habit.Brooch,
            6 or 7 or 8 when clothes == Clothes.Suit => Habit.Kerchief,
            _ => Habit.None,
        };

    /// <summary>A colour that stands off from all others.</summary>
    private static Ink PickApart(IReadOnlyList<Ink> choice, float distance, Dice dice, params ReadOnlySpan<Ink> others)
    {
        // Only returned if all eight tries hit a colour that is also among the others, for any
        // distance above zero replaces it.
        var best = choice[0];
        var widest = 0f;
        for (var i = 0; i < 8; i++)
        {
            var colour = dice.Pick(choice);
            // The nearest of the other colours counts. With distances of 0.5 and 0.15, a colour is
            // worth 0.15 and fails a limit of 0.2. If there are no others, this stays at its
            // maximum and the first draw is accepted.
            var nearest = float.MaxValue;
            foreach (var other in others)
                nearest = MathF.Min(nearest, colour.Distance(other));
            // The first colour that is far enough off ends the search, so between one and eight
            // draws are used.
            if (nearest > distance)
                return colour;
            if (nearest > widest)
                (best, widest) = (colour, nearest);
        }

        // No try reached the distance, so the widest one found is taken. Callers can't rely on the
        // limit being kept.
        return best;
    }

    /// <summary>
    /// Whole words only, owing to the \b on both sides, so "bold" isn't old. "Thirty years" to
    /// "sixty years" count as signs of age too.
    /// </summary>
    [GeneratedRegex(
        @"\b(old|ancient|grand(mother|father)|aunt|elder|white-haired|weathered|wind-dried|(thirty|forty|fifty|sixty) years)\b",
        RegexOptions.IgnoreCase)]
    private static partial Regex OldWords();

    /// <summary>
    /// Whole words as well, and only asked if no word for old age was found. "Bubbly" stands here
    /// and among the merry words, so it affects both age and mood.
    /// </summary>
    [GeneratedRegex(@"\b(young|twenty-six|fresh|restless|nimble|fast|swift|blooming|bubbly|newcomer)\b", RegexOptions.IgnoreCase)]
    private static partial Regex YoungWords();

    /// <summary>
    /// Without word limits, so that a stem finds all its forms: "giggl" covers giggle and giggling,
    /// "smil" smile and smiling. The same holds for the patterns that follow.
    /// </summary>
    [GeneratedRegex(
        "laugh|joy|merry|cheer|radiant|jolly|beam|giggl|smil|exuberant|sunny|hearty|bubbly|unstoppable",
        RegexOptions.IgnoreCase)]
    private static partial Regex MerryWords();

    /// <summary>
    /// Only affects the mouth, and only if the text is neither merry nor stern.
    /// </summary>
    [GeneratedRegex(
        "warm|kind|gentle|tender|sweet|generous|loving|mild|friendly|cosy|serene|playful|humour|humor|witty|bright",
        RegexOptions.IgnoreCase)]
    private static partial Regex WarmWords();

    /// <summary>
    /// The pattern is put together from two strings. The second starts with a bar, without which
    /// "stark" and "flinty" would become one word that is never found.
    /// </summary>
    [GeneratedRegex(
        "strict|stern|cold|brief|stubborn|tough|unblink|grave|blunt|silent|hard|relentless|austere|immovable|spare|stark"
            + "|flinty|ruthless|wary|merciless|dry|few words|unimpressed|still",
        RegexOptions.IgnoreCase)]
    private static partial Regex SternWords();

    /// <summary>
    /// Independent of merry and stern, so it can join either. It raises one brow by 7 to 13 and
    /// gives the mouth a stronger smirk.
    /// </summary>
    [GeneratedRegex("sly|iron|wry|cunning|clever|shrewd|secret|teas|mischie|elegant|amused|theatrical|sharp|cool", RegexOptions.IgnoreCase)]
    private static partial Regex SlyWords();

    /// <summary>
    /// Sets the nod to between -8 and -4, and is asked before the merry words, so a proud and merry
    /// person still holds his head the proud way.
    /// </summary>
    [GeneratedRegex("proud|upright|dignified|majest|noble|vain|regal|grand|stately|splendid|erect|immaculate", RegexOptions.IgnoreCase)]
    private static partial Regex ProudWords();
}
