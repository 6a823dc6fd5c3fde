using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Motion;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Foundation.Values;
using Game.Diplomacy;
using Game.World.Records;

namespace Client.Hud;

/// <summary>
/// Keeps the letter of another ruler among the notices beside the map, as long as it waits for an answer. Where others need the room, it lies only in the
/// player's office.
/// </summary>
public sealed class RulerNotices : BaseManagerWithEvents
{
    /// <summary>Whoever sees a letter for the first time has so long for it at least. Game time.</summary>
    private const double LeastSecondsToAnswer = 45;

    private RulerLetters _letters = null!;
    private IGameplayScreensManager _screens = null!;
    private WorldSources _world = null!;
    private Tweens _tweens = null!;
    private TimeToAnswer _timeToAnswer = null!;

    public void Construct(RulerLetters letters, IGameplayScreensManager screens, WorldSources world, Tweens tweens, TimeToAnswer timeToAnswer) =>
        (_letters, _screens, _world, _tweens, _timeToAnswer) = (letters, screens, world, tweens, timeToAnswer);

    protected override void SubscribeToEvents() => _letters.OnLetter += Bring;

    protected override void UnsubscribeFromEvents() => _letters.OnLetter -= Bring;

    /// <summary>A letter may have waited for the player to come back.</summary>
    protected override void WhenStarted()
    {
        if (_letters.Letter is { } waiting)
            Bring(waiting);
    }

    private void Bring(RulerLetterData letter) => Show(letter).Forget();

    private async Task Show(RulerLetterData letter)
    {
        if (RulerFacts.Leader.Read(_world, letter) is not { } leader || RulerFacts.Home.Read(_world, letter) is not { } home)
            return;

        var card = new NoticeCard
        {
            IconImage = { Picture = ContentFacts.LeaderPortrait.Read(_world, leader), Tint = Colour.White, Width = 60, Height = 75, Radius = 6 },
            CaptionText = { Text = CountryFacts.Name.Read(_world, home) ?? "", Active = true },
            TitleText = { Text = RulerFacts.Describe(_world, letter) },
            AboutText = { Lines = 1 },
            NextButton = { Term = Terms.ReadRivalLetter, Active = true },
            Weight = NoticeWeight.Light,
        };
        card.OnClick += () => _screens.ShowRulerLetterScreen(letter);
        card.NextButton.OnClick += card.Click;
        Owner.Add(card);
        _timeToAnswer.Begin(card, letter.EndsAt - _world.World!.TotalTime);
        while (letter == _letters.Letter)
        {
            // It waits for room, and would come back too late.
            var secondsLeft = letter.EndsAt - _world.World!.TotalTime;
            if (!card.Active && secondsLeft < LeastSecondsToAnswer)
                break;

            card.AboutText.Text = _world.Say(Terms.RulerAnswerWithin, Figures.Countdown(Math.Ceiling(secondsLeft)));
            await Frames.Next(Owner.WhileAlive);
        }

        _timeToAnswer.End(card);
        card.Leave(_tweens, static () => { });
    }
}
