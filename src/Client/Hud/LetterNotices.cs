using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Motion;
using Engine.Objects;
using Foundation.Time;
using Foundation.Values;
using Game.Progress.Leaders;

namespace Client.Hud;

/// <summary>
/// Brings letters among the notices beside the map. On each stands who has written it. One that wants an answer waits there for as long as its writer does.
/// </summary>
public abstract class LetterNotices : BaseManagerWithEvents
{
    /// <summary>For which a letter is seen that wants no answer, while the game runs. A faster game makes nobody read faster.</summary>
    private const double SecondsToRead = 25;

    private Tweens _tweens = null!;
    private Clock _clock = null!;

    protected IGameplayScreensManager Screens { get; private set; } = null!;

    protected WorldSources World { get; private set; } = null!;

    private void Construct(IGameplayScreensManager screens, WorldSources world, Tweens tweens, Clock clock) =>
        (Screens, World, _tweens, _clock) = (screens, world, tweens, clock);

    /// <param name="about">Where he writes from, or what he is to the player.</param>
    /// <param name="title">His name, where he only tells something.</param>
    protected NoticeCard Bring(ILeaderInfo? leader, string? about, string? title = null)
    {
        var card = new NoticeCard
        {
            IconImage = { Picture = leader is null ? null : ContentFacts.LeaderPortrait.Read(World, leader), Tint = Colour.White, Width = 60, Height = 75, Radius = 6 },
            CaptionText = { Text = about ?? "", Active = true },
            TitleText = { Text = title ?? (leader is null ? null : ContentFacts.LeaderName.Read(World, leader)) ?? "" },
            AboutText = { Lines = 8 },
        };
        if (title is null)
            card.Gist = card.AboutText;

        Owner.Add(card);
        return card;
    }

    /// <summary>For what is more than a notice can tell.</summary>
    protected static void LetRead(NoticeCard card)
    {
        (card.NextButton.Term, card.NextButton.Active) = (Terms.ReadRivalLetter, true);
        card.NextButton.OnClick += card.Click;
    }

    /// <param name="goOn">Brings the card up to date. False when there is nothing left to wait for.</param>
    protected async Task Wait(Func<bool> goOn)
    {
        while (goOn())
            await Frames.Next(Owner.WhileAlive);
    }

    /// <param name="isDone">Whether the player has answered it, or needs it no longer.</param>
    protected async Task LetBeSeen(NoticeCard card, Func<bool> isDone)
    {
        var left = SecondsToRead;
        await Frames.Until(() => isDone() || (left -= card.ActiveInHierarchy ? _clock.ReadingTime : 0) <= 0, Owner.WhileAlive);
    }

    protected void Leave(NoticeCard card) => card.Leave(_tweens, static () => { });
}
