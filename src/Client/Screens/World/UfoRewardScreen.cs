using Client.Advertising;
using Client.Shell;
using Client.Views.Economy;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;
using Game.Economy.Boosts;

namespace Client.Screens.World;

/// <summary>What was in the UFO. The game stands still until the player has read it.</summary>
public sealed class UfoRewardScreen : CardScreen, IInputCanClosedUI
{
    /// <summary>One falls every few minutes: more than this, and nobody would need to earn anything else.</summary>
    private const int SecondsOfIncome = 60;

    /// <summary>The first one is worth a story.</summary>
    private static readonly string[] Stories = [Terms.UfoFellText, Terms.UfoFellText2, Terms.UfoFellText3, Terms.UfoFellText4, Terms.UfoFellText5];

    private readonly Button _leave = new() { Components = [new CloseScreenButton()] };
    private readonly RewardButton _reward;
    private IIncomeBoostService _boosts = null!;
    private WorldSources _world = null!;
    private int _fallen;

    public UfoRewardScreen() => _reward = new RewardButton { Button = KeepButton, Placement = "ufo", NamesPrice = true, SavesTickets = true };

    protected override bool HoldsTime => true;

    public Button KeepButton { get; } = new() { Term = Terms.KeepIt, Look = ButtonLook.BestAnswer };

    public void Construct(IIncomeBoostService boosts, WorldSources world) => (_boosts, _world) = (boosts, world);

    public void Init()
    {
        // Nobody pays a ticket for nothing.
        var found = Math.Floor(_world.Me.Income * SecondsOfIncome);
        KeepButton.Active = _reward.IsOffered = found > 0;
        Card.TitleText.Term = found > 0 ? Terms.UfoFell : Terms.UfoIsEmpty;
        Card.SentenceText.Text = found > 0 ? _world.Say(Stories[_fallen++ % Stories.Length], Money.Write(found)) : _world.Say(Terms.UfoIsEmptyText);
        (_leave.Term, _leave.Look) = found > 0 ? (Terms.GiveItBack, ButtonLook.Answer) : (Terms.Continue, ButtonLook.BestAnswer);
    }

    protected override void ComposeCard()
    {
        // Not on its button, which isn't there when there is nothing to keep.
        Card.Add(_reward);
        Card.Icon = new Picture("signs/ufo");
        Card.Answers = [_leave, KeepButton];
    }

    protected override void WhenCreated() => _reward.OnRewardWatched += Keep;

    private void Keep(bool isEarned)
    {
        if (!isEarned)
            return;

        _boosts.GrantInstantIncome(SecondsOfIncome);
        Close();
    }
}
