using Client.Screens.Diplomacy;
using Game.Diplomacy;

namespace Client.Shell;

public partial interface IGameplayPopUpsManager
{
    void ShowStartBusinessMissionPopUp(string targetCountryKey);

    void ShowStartStealMissionPopUp(string targetCountryKey);

    BusinessMissionPopUp ShowBusinessMissionPopUp(BusinessMission mission);

    StealMissionPopUp ShowStealMissionPopUp(StealMission mission);

    void ShowLiberationPopUp(IReadOnlyList<FreedCountry> countries);

    void ShowGiftPopUp(RelationGift gift);
}

public sealed partial class GameplayPopUpsManager
{
    public void ShowStartBusinessMissionPopUp(string targetCountryKey) =>
        Show<StartBusinessMissionView>(popUp => popUp.Init(targetCountryKey));

    public void ShowStartStealMissionPopUp(string targetCountryKey) => Show<StartStealMissionView>(popUp => popUp.Init(targetCountryKey));

    public BusinessMissionPopUp ShowBusinessMissionPopUp(BusinessMission mission) =>
        Show<BusinessMissionPopUp>(popUp => popUp.Init(mission));

    public StealMissionPopUp ShowStealMissionPopUp(StealMission mission) => Show<StealMissionPopUp>(popUp => popUp.Init(mission));

    public void ShowLiberationPopUp(IReadOnlyList<FreedCountry> countries) => Show<LiberationPopUp>(popUp => popUp.Init(countries));

    public void ShowGiftPopUp(RelationGift gift) => ShowInLine<GiftPopUp>(popUp => popUp.Init(gift), popUp => popUp.IsFor(gift));
}
