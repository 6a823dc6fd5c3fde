using Client.Hud;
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
    private const int SecondsOfIncome = 30;

    /// <summary>The first one is worth a story.</summary>
    private readonly Button _leave = new();
    private IIncomeBoostService _boosts = null!;
    private NotificationManager _notifications = null!;
    private WorldSources _world = null!;
    private bool _isGivenBack;

    protected override bool HoldsTime => true;

    public Button KeepButton { get; } = new() { Term = Terms.KeepIt, Look = ButtonLook.BestAnswer };

    public void Construct(IIncomeBoostService boosts, NotificationManager notifications, WorldSources world) =>
        (_boosts, _notifications, _world) = (boosts, notifications, world);

    public void Init()
    {
        var found = Math.Floor(_world.Me.Income * SecondsOfIncome);
        _isGivenBack = false;
        KeepButton.Active = found > 0;
        Card.TitleText.Term = found > 0 ? Terms.UfoFell : Terms.UfoIsEmpty;
        Card.SentenceText.Text = found > 0 ? _world.Say(_world.Repertoire.Draw(Terms.UfoFellText), Money.Write(found)) : _world.Say(Terms.UfoIsEmptyText);
        KeepButton.Note = Money.Signed(found);
        (_leave.Term, _leave.Note, _leave.Look) = found > 0 ? (Terms.GiveItBack, _world.Say(Terms.OnlyThanks), ButtonLook.Answer) : (Terms.Continue, "", ButtonLook.BestAnswer);
    }

    /// <summary>Whoever closes the card without an answer has given nothing back.</summary>
    public override void Close()
    {
        if (IsOpen && KeepButton.Active && !_isGivenBack)
            _boosts.GrantInstantIncome(SecondsOfIncome);

        base.Close();
    }

    protected override void ComposeCard()
    {
        Card.Icon = new Picture("signs/ufo");
        Card.Answers = [_leave, KeepButton];
    }

    protected override void WhenCreated()
    {
        KeepButton.OnClick += Close;
        _leave.OnClick += GiveBack;
    }

    private void GiveBack()
    {
        _isGivenBack = true;
        if (KeepButton.Active)
            _notifications.ShowNotification(_world.Repertoire.Draw(Terms.UfoThanks), isHiddenAfterwards: true);

        Close();
    }
}
