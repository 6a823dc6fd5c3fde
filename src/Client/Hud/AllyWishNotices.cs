using Client.Map.Input;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Time;
using Game.Diplomacy;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Hud;

/// <summary>
/// Tells in a few words among the notices what an ally would like, beside the button that gives it to him. Whoever points at that reads how he puts it, and
/// what comes of it.
/// </summary>
public sealed class AllyWishNotices : BaseManagerWithEvents
{
    /// <summary>For which it is seen that somebody wants peace for another: nothing has to be done for it.</summary>
    private const double SecondsToRead = 25;

    private const double SecondsBetweenLooks = 0.25;

    private AllyWishes _wishes = null!;
    private CountryGuide _guide = null!;
    private WorldSources _world = null!;

    public void Construct(AllyWishes wishes, CountryGuide guide, WorldSources world) => (_wishes, _guide, _world) = (wishes, guide, world);

    protected override void SubscribeToEvents() => _wishes.OnWish += Bring;

    protected override void UnsubscribeFromEvents() => _wishes.OnWish -= Bring;

    /// <summary>He may have waited for the player to come back.</summary>
    protected override void WhenStarted()
    {
        if (_wishes.Wish is { } waiting)
            Bring(waiting);
    }

    private void Bring(AllyWishData wish)
    {
        if (_world.Countries.GetCountryGameData(wish.HomeKey) is not { } home)
            return;

        var canRefuse = wish.Kind != AllyWishKind.Peace;
        var card = new NoticeCard
        {
            Portrait = RulerFacts.PortraitOf(_world, home),
            TitleText = { Text = CountryFacts.Name.Read(_world, home) ?? "" },
            AboutText = { Lines = 4 },
            Answer = canRefuse ? ComposeAnswer(wish) : null,
        };
        (card.IconImage.Width, card.IconImage.Height) = (40, 50);
        card.Gist = new Label { Style = Text.Small };

        card.Add(new Every(SecondsBetweenLooks, SayHowLong));
        SayHowLong();
        var about = _world.Countries.GetCountryGameData(canRefuse ? wish.HomeKey : wish.CountryKey) ?? home;
        card.Visit(Owner, canRefuse ? double.PositiveInfinity : SecondsToRead, () => _guide.LeadTo(about).Forget(), () => wish != _wishes.Wish).Forget();

        void SayHowLong()
        {
            var (isLast, left) = (_wishes.IsLastChance(wish), Figures.Countdown(Math.Ceiling(Math.Max(wish.EndsAt - _world.World!.TotalTime, 0))));
            card.AboutText.Text = AllyWishFacts.Describe(_world, wish) + "\n" + _world.Say(isLast ? Terms.LastWish : Terms.WishEndsIn, left);

            // What he wants stands on the button beside it.
            card.Gist.Text = card.TitleText.Text + Text.Dot + (canRefuse ? left : AllyWishFacts.Describe(_world, wish));
            card.AboutText.Colour = card.Gist.Colour = isLast ? Theme.Bad : Theme.Muted;
        }
    }

    private Button ComposeAnswer(AllyWishData wish)
    {
        var button = new Button
        {
            Look = ButtonLook.Second with { Text = Text.SmallButton },
            Caption = AllyWishFacts.Answer(_world, wish),
            Note = Money.Signed(wish.Money),
            Components = [new TextTooltip { Ask = () => AllyWishFacts.Explain(_world, wish) }],
        };
        button.Add(new Every(SecondsBetweenLooks, () => button.Interactable = _wishes.CanGrant(wish)));
        button.OnClick += () => _wishes.Grant(wish);
        return button;
    }
}

/// <summary>What an ally would like, in words.</summary>
public static class AllyWishFacts
{
    /// <summary>your ally would buy 8 Steel</summary>
    public static string Describe(WorldSources world, AllyWishData wish) => world.Say(
        Terms.AllyWishes + NameOf(wish.Kind),
        wish.Kind switch
        {
            AllyWishKind.Goods => GoodsOf(world, wish),
            AllyWishKind.Help => world.Texts.GetEventName(wish.EventKey),
            AllyWishKind.Peace => world.Texts.GetCountryNameInText(wish.CountryKey),
            _ => null,
        });

    public static string Answer(WorldSources world, AllyWishData wish) => world.Say(Terms.GrantWish + NameOf(wish.Kind));

    /// <summary>His words, what comes of a yes, and what of silence.</summary>
    public static string Explain(WorldSources world, AllyWishData wish)
    {
        var thanks = wish.Kind == AllyWishKind.Help
            ? world.Say(Terms.WishSends, Money.Write(-wish.Money), GoodsOf(world, wish))
            : world.Say(Terms.WishPays, Money.Write(wish.Money));
        var inVain = world.Say(world.Get<AllyWishes>().IsLastChance(wish) ? Terms.LastWishInVain : Terms.WishInVain, Figures.Signed(AllyWishes.PointsOfThanks));
        return $"“{RulerFacts.Say(world, wish.Words, wish.CountryKey)}”\n{thanks} {inVain}";
    }

    private static string GoodsOf(WorldSources world, AllyWishData wish) => $"{Figures.Whole(wish.ResourceCount)} {world.Texts.GetResourceNameLocalization(wish.ResourceKey)}";

    private static string NameOf(AllyWishKind kind) => kind.ToString().ToLowerInvariant();
}
