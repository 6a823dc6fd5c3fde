using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Motion;
using Engine.Objects;
using Foundation.Time;
using Foundation.Values;
using Game.ComputerPlayers;

namespace Client.Hud;

/// <summary>Tells beside the map that the armies of others grow because of the player's conquests, and what helps.</summary>
public sealed class AlarmNotices : BaseManagerWithEvents
{
    /// <summary>Seconds for which the card is seen.</summary>
    private const double Lifetime = 40;

    private IAIArmyModifiersHandler _drills = null!;
    private WorldSources _world = null!;
    private Tweens _tweens = null!;

    public void Construct(IAIArmyModifiersHandler drills, WorldSources world, Tweens tweens) => (_drills, _world, _tweens) = (drills, world, tweens);

    protected override void SubscribeToEvents() => _drills.OnAlarmed += Tell;

    protected override void UnsubscribeFromEvents() => _drills.OnAlarmed -= Tell;

    private void Tell() => Show().Forget();

    private async Task Show()
    {
        var card = new NoticeCard
        {
            IconImage = { Picture = new Picture("icons/target-dummy") },
            TitleText = { Text = _world.Say(Terms.OthersArm) },
            AboutText = { Text = _world.Say(Terms.OthersArmAbout, Figures.Whole(_world.Me.CountCountriesWon()), Figures.Whole(WatchedCountries.SecondsToPrepare / 60)), Lines = 0 },
        };
        var isRead = false;
        card.OnClick += () => isRead = true;
        Owner.Add(card);
        await Frames.Until(() => isRead || card.SecondsSeen >= Lifetime, Owner.WhileAlive);
        card.Leave(_tweens, static () => { });
    }
}
