using System.Numerics;
using Client.Map.Battles;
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
        Card.Picture = LeaderHead.LandOf(_world, strike.DefenseCountryBattleResult.MainCountry.Key);
        Card.TitleText.Text =
            _world.Say(Terms.StrikeOn, CountryFacts.NameInText.Read(_world, strike.DefenseCountryBattleResult.MainCountry));
        _armies.Init(strike.DefenseCountryBattleResult);
    }

    protected override void ComposeCard()
    {
        LeaderHead.Compose(Card, new Image { Picture = new Picture("icons/radioactive"), Tint = Theme.Gold });
        Card.View.IsBurning = true;
        Card.View.Add(new MushroomCloud
        {
            Time = 2.3f, LocalScale = new Vector2(0.36f), Anchors = Anchors.Bottom, Offset = new Vector2(120, 70),
        });
        Card.SentenceText.Active = false;
        Card.More.Add(_armies);
        Card.Answers = [new Button { Term = Terms.Continue, Look = ButtonLook.BestAnswer, Components = [new CloseScreenButton()] }];
    }
}
