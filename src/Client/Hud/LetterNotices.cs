using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Game.Progress.Leaders;

namespace Client.Hud;

/// <summary>
/// Brings letters among the notices beside the map. On each stands who has written it. One that wants an answer waits there for as long as its writer does.
/// </summary>
public abstract class LetterNotices : BaseManagerWithEvents
{
    /// <summary>For which a letter is seen that wants no answer, while the game runs. A faster game makes nobody read faster.</summary>
    protected const double SecondsToRead = 25;

    /// <summary>More are cut in a notice of one line.</summary>
    private const int MostLetters = 36;

    protected IGameplayScreensManager Screens { get; private set; } = null!;

    protected WorldSources World { get; private set; } = null!;

    private void Construct(IGameplayScreensManager screens, WorldSources world) => (Screens, World) = (screens, world);

    /// <param name="about">Where he writes from, or what he is to the player.</param>
    /// <param name="title">His name, where he only tells something.</param>
    protected NoticeCard Compose(ILeaderInfo? leader, string? about, string? title = null)
    {
        var card = new NoticeCard
        {
            Portrait = leader is null ? null : ContentFacts.LeaderPortrait.Read(World, leader),
            CaptionText = { Text = about ?? "", Active = true },
            TitleText = { Text = title ?? (leader is null ? null : ContentFacts.LeaderName.Read(World, leader)) ?? "" },
            AboutText = { Lines = 8 },
        };
        card.Gist = title is null ? card.AboutText : NameWriter(card);
        return card;
    }

    /// <summary>Sudan · Who has moved the flag? Of what wants no answer, the first sentence is enough to wonder about the rest.</summary>
    protected static Label BeginningOf(NoticeCard card, string words) => new()
    {
        Style = Text.Small, Text = card.CaptionText.Text + Text.Dot + words[..(words.IndexOfAny(['.', '!', '?']) is >= 0 and var end ? end + 1 : words.Length)],
    };

    /// <summary>Sudan · Has a present for you. Where both are too long for a line, his portrait says who writes.</summary>
    protected static Label NameWriter(NoticeCard card)
    {
        var both = card.CaptionText.Text + Text.Dot + card.TitleText.Text;
        return new Label { Style = Text.Strong, Text = both.Length <= MostLetters ? both : card.TitleText.Text };
    }

    /// <summary>For what is more than a notice can tell.</summary>
    protected static void LetRead(NoticeCard card)
    {
        (card.NextButton.Term, card.NextButton.Active) = (Terms.ReadLetter, true);
        card.NextButton.OnClick += card.Click;
    }
}
