using Client.Screens.War;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.Military.War;

namespace Client.Screens.Nuclear;

/// <summary>What a nuclear strike has destroyed.</summary>
public sealed partial class NuclearReportScreen : CardScreen, IInputCanClosedUI
{
    private readonly StruckArmies _armies = new();
    [Service] private WorldSources _world;

    public void Init(WorldUnitAttackToCountryBattleResultData strike)
    {
        Card.TitleText.Text =
            _world.Say(Terms.StrikeOn, CountryFacts.NameInText.Read(_world, strike.DefenseCountryBattleResult.MainCountry));
        _armies.Init(strike.DefenseCountryBattleResult);
    }

    protected override void ComposeCard()
    {
        // Not the sights of the country that was struck.
        Card.Picture = RocketScene.Base;
        LeaderHead.Compose(Card, new Image { Picture = new Picture("icons/radioactive"), Tint = Theme.Gold });
        Card.SentenceText.Active = false;
        Card.More.Add(_armies);
        Card.Answers = [new Button { Term = Terms.Continue, Look = ButtonLook.BestAnswer, Components = [new CloseScreenButton()] }];
    }
}
