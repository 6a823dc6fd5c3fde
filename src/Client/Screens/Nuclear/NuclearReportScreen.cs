using Client.Screens.War;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;
using Game.Military.Nuclear;
using Game.Military.War;

namespace Client.Screens.Nuclear;

/// <summary>What a nuclear strike has destroyed, of others and of the player's good name.</summary>
public sealed class NuclearReportScreen : CardScreen, IInputCanClosedUI
{
    private readonly StruckArmies _armies = new();
    private INuclearService _strikes = null!;
    private WorldSources _world = null!;

    public void Construct(INuclearService strikes, WorldSources world) => (_strikes, _world) = (strikes, world);

    public void Init(WorldUnitAttackToCountryBattleResultData strike)
    {
        var (target, armies) = (strike.DefenseCountryBattleResult.MainCountry, strike.DefenseCountryBattleResult.ArmiesBattlesResults);
        Card.TitleText.Text = _world.Say(Terms.StrikeOn, CountryFacts.NameInText.Read(_world, target));
        var (lost, all) = (armies.Sum(army => army.GetTotalLossPower()), armies.Sum(army => army.GetTotalPower()));
        Card.SentenceText.Text = _world.Say(Terms.NuclearLosses, Figures.Power(lost), Figures.Power(all))
            + " " + _world.Say(Terms.NuclearStrikeDone, CountryFacts.OwnerInText.Read(_world, target), Figures.Signed(-_strikes.GetWorldOutrage()));
        _armies.Init(strike.DefenseCountryBattleResult);
    }

    protected override void ComposeCard()
    {
        Card.Icon = new Picture("icons/radioactive");
        Card.More.Add(_armies);
        Card.Answers = [new Button { Term = Terms.Continue, Look = ButtonLook.BestAnswer, Components = [new CloseScreenButton()] }];
    }
}
