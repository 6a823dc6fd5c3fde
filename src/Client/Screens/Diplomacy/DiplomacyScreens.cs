using Client.Screens.Diplomacy;
using Game.Diplomacy;
using Game.World.Records;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowRivalLetterScreen(RivalLetterData letter);

    void ShowRulerLetterScreen(RulerLetterData letter);

    void ShowNextAlliesScreen();
}

public sealed partial class GameplayScreensManager
{
    public void ShowRivalLetterScreen(RivalLetterData letter) => Show<LetterScreen>(screen => screen.Init(letter));

    public void ShowRulerLetterScreen(RulerLetterData letter) => Show<LetterScreen>(screen => screen.Init(letter));

    public void ShowNextAlliesScreen() => Show<NextAlliesScreen>(screen => screen.Init());
}

public partial interface IGameplayPopUpsManager
{
    void ShowStartBusinessMissionPopUp(string targetCountryKey);

    void ShowStartStealMissionPopUp(string targetCountryKey);

    BusinessMissionPopUp ShowBusinessMissionPopUp(BusinessMission mission);

    StealMissionPopUp ShowStealMissionPopUp(StealMission mission);

    void ShowLiberationPopUp(IReadOnlyList<string> countriesKeys);

    void ShowGiftPopUp(RelationGift gift);

    RulerWordPopUp ShowRulerWordPopUp(RulerWord word);
}

public sealed partial class GameplayPopUpsManager
{
    public void ShowStartBusinessMissionPopUp(string targetCountryKey) => Show<StartBusinessMissionView>(popUp => popUp.Init(targetCountryKey));

    public void ShowStartStealMissionPopUp(string targetCountryKey) => Show<StartStealMissionView>(popUp => popUp.Init(targetCountryKey));

    public BusinessMissionPopUp ShowBusinessMissionPopUp(BusinessMission mission) => Show<BusinessMissionPopUp>(popUp => popUp.Init(mission));

    public StealMissionPopUp ShowStealMissionPopUp(StealMission mission) => Show<StealMissionPopUp>(popUp => popUp.Init(mission));

    public void ShowLiberationPopUp(IReadOnlyList<string> countriesKeys) => Show<LiberationPopUp>(popUp => popUp.Init(countriesKeys));

    public void ShowGiftPopUp(RelationGift gift) => ShowInLine<GiftPopUp>(popUp => popUp.Init(gift));

    // Each speaks for himself.
    public RulerWordPopUp ShowRulerWordPopUp(RulerWord word) => Show<RulerWordPopUp>(popUp => popUp.Init(word), isSingle: false, Cards);
}
