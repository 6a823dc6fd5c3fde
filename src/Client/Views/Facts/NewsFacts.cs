using Engine.Widgets;
using Foundation.Values;
using Game.Diplomacy;
using Game.Events.News;
using Game.Progress.Leaders;
using Game.Texts;
using Game.World.Countries;

namespace Client.Views.Facts;

/// <summary>What can be said about something that the world talks about.</summary>
public static class NewsFacts
{
    /// <summary>The country that did something.</summary>
    public static readonly Fact<BreakingNewsData, IGameCountryData?> Owner = new(
        (world, news) => world.Countries.GetCountryGameData(news.OwnerNewsCountryKey));

    /// <summary>The country it was done to. Null where a country did something at home.</summary>
    public static readonly Fact<BreakingNewsData, IGameCountryData?> Target = new(
        (world, news) => IsAtHome(news) ? null : world.Countries.GetCountryGameData(news.TargetNewsCountryKey));

    /// <summary>The name at the beginning of the sentence.</summary>
    public static readonly Fact<BreakingNewsData, string?> OwnerName = new(
        (world, news) => Owner.Read(world, news) is not { } owner || CountryFacts.NameInText.Read(world, owner) is not { } name ? null
            : WorldSources.Capitalise(name));

    public static readonly Fact<BreakingNewsData, string?> TargetName = CountryFacts.NameInText.Of(Target);

    /// <summary>Where the player should look.</summary>
    public static readonly Fact<BreakingNewsData, IGameCountryData?> Place = new(
        (world, news) => Target.Read(world, news) ?? Owner.Read(world, news));

    /// <summary>What stands between the two names: has taken</summary>
    public static readonly Fact<BreakingNewsData, string?> Action = new(ActionOf);

    /// <summary>Of the names. Temples of others are paler, so that wars stand out.</summary>
    public static readonly Fact<BreakingNewsData, Colour?> NameColour = new((_, news) => IsQuiet(news) ? Theme.Muted : null);

    /// <summary>Red for conquests, green for the player's own, orange for those to come.</summary>
    public static readonly Fact<BreakingNewsData, Colour?> Colour = new((world, news) => news switch
    {
        IColonizedCountryBreakingNewsData when news.OwnerNewsCountryKey == world.Me.BaseCountryKey => Theme.Good,
        IColonizedCountryBreakingNewsData => Theme.Bad,
        IWarningCountryBreakingNewsData => Theme.Warning,
        _ => IsQuiet(news) ? Theme.Muted : null,
    });

    /// <summary>Turkey has taken Georgia</summary>
    public static readonly Fact<BreakingNewsData, string?> Sentence = new((world, news) => string.Join(
        ' ',
        new[] { OwnerName.Read(world, news), ActionOf(world, news), TargetName.Read(world, news) }.Where(part => part is { Length: > 0 })));

    public static readonly Fact<BreakingNewsData, string?> Date = new((world, news) => world.Texts.GetShortDate(news.Date));

    /// <summary>
    /// Whether the news are about a friend of the player: one that shares its income with him was conquered, or any friend is about to be
    /// attacked.
    /// </summary>
    private static bool IsAboutFriend(WorldSources world, BreakingNewsData news) =>
        news is IColonizedCountryBreakingNewsData or IWarningCountryBreakingNewsData

        // The player's own countries don't count, even when he has lost them.
        && !news.IsPlayer
        && IsFriend(world, news.TargetNewsCountryKey, news is IWarningCountryBreakingNewsData ? null : RelationBenefitType.Income);

    private static bool IsFriend(WorldSources world, string countryKey, RelationBenefitType? benefit = null) =>
        world.Countries.GetCountryGameData(countryKey)?.BaseOwnerKey is { } people
        && people != world.Me.Key
        && !world.Me.IsPlayerCountry(countryKey)
        && world.RelationBenefits.HasBenefit(people, world.Me.Key, benefit);

    private static bool IsQuiet(BreakingNewsData news) =>
        news is ICountryUpgradeSpheresOfInfluenceBreakingNewsData && !news.IsPlayer;

    private static bool IsAtHome(BreakingNewsData news) =>
        news.TargetNewsCountryKey.Length == 0 || news.TargetNewsCountryKey == news.OwnerNewsCountryKey;

    private static string? ActionOf(WorldSources world, BreakingNewsData news) => news switch
    {
        IColonizedCountryBreakingNewsData when IsAboutFriend(world, news) => world.Say(Vary(world, Terms.HasTakenPartner, news)),
        IWarningCountryBreakingNewsData when IsAboutFriend(world, news) => world.Say(Vary(world, Terms.WillAttackFriend, news)),
        IColonizedCountryBreakingNewsData => world.Say(Vary(world, "colonized", news)),
        IWarningCountryBreakingNewsData => world.Say(Vary(world, "prepare attack against", news)),
        ICountryUpgradeSpheresOfInfluenceBreakingNewsData { SpheresOfInfluenceType: var sphere } => world.Say(
            Vary(world, IsAtHome(news) ? "upgraded self" : "upgraded", news),
            world.Texts.GetSphereOfInfluenceName(sphere.ToString())?.ToLowerInvariant()),
        _ => null,
    };

    private static string Vary(WorldSources world, string term, BreakingNewsData news) => world.TextVariants.Draw(term, news);
}
