using Client.Map.Input;
using Client.Screens.War;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Time;
using Foundation.Values;
using Game.Military.Nuclear;
using Game.Military.War;
using Game.World.Countries;

namespace Client.Screens.Nuclear;

/// <summary>What a nuclear strike has destroyed, of others and of the player's good name.</summary>
public sealed class NuclearReportScreen : CardScreen, IInputCanClosedUI
{
    private readonly StruckArmies _armies = new();
    private readonly Button _warButton = new() { Look = ButtonLook.BestAnswer };
    private INuclearService _strikes = null!;
    private WorldSources _world = null!;
    private CountryGuide _guide = null!;
    private IGameCountryData _target = null!;

    public void Construct(INuclearService strikes, WorldSources world, CountryGuide guide) => (_strikes, _world, _guide) = (strikes, world, guide);

    public void Init(WorldUnitAttackToCountryBattleResultData strike)
    {
        (_target, var armies) = (strike.DefenseCountryBattleResult.MainCountry, strike.DefenseCountryBattleResult.ArmiesBattlesResults);
        Card.TitleText.Text = _world.Say(Terms.StrikeOn, CountryFacts.NameInText.Read(_world, _target));
        var (lost, all) = (armies.Sum(army => army.GetTotalLossPower()), armies.Sum(army => army.GetTotalPower()));
        Card.SentenceText.Text = _world.Say(Terms.NuclearLosses, Figures.Power(lost), Figures.Power(all))
            + " " + StrikePriceView.SayWhoFights(_world)
            + " " + _world.Say(Terms.NuclearStrikeDone, CountryFacts.OwnerInText.Read(_world, _target), Figures.Signed(-_strikes.GetWorldOutrage()));
        _armies.Init(strike.DefenseCountryBattleResult);
        _warButton.Active = CountryFacts.IsKnown.Read(_world, _target);
        _warButton.Caption = ChanceFacts.Gist.Read(_world, _target) ?? _world.Say(Terms.Take, CountryFacts.NameInText.Read(_world, _target));
    }

    protected override void ComposeCard()
    {
        Card.Icon = new Picture("icons/radioactive");
        Card.More.Add(_armies);
        _warButton.OnClick += () =>
        {
            Close();
            _guide.LeadToWar(_target).Forget();
        };
        Card.Answers = [new Button { Term = Terms.Continue, Look = ButtonLook.Answer, Components = [new CloseScreenButton()] }, _warButton];
    }
}
