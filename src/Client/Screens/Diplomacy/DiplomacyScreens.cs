using Client.Screens.Diplomacy;
using Game.Diplomacy;
using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayPopUpsManager
{
    void ShowStartBusinessMissionPopUp(string targetCountryKey);

    void ShowStartStealMissionPopUp(string targetCountryKey);

    BusinessMissionPopUp ShowBusinessMissionPopUp(BusinessMission mission);

    StealMissionPopUp ShowStealMissionPopUp(StealMission mission);

    LiberationPopUp ShowLiberationPopUp(IReadOnlyList<IGameCountryData> freed);

    void ShowGiftPopUp(IReadOnlyList<RelationGift> gifts);
}

public sealed partial class GameplayPopUpsManager
{
    public void ShowStartBusinessMissionPopUp(string targetCountryKey) => Show<StartBusinessMissionView>(popUp => popUp.Init(targetCountryKey));

    public void ShowStartStealMissionPopUp(string targetCountryKey) => Show<StartStealMissionView>(popUp => popUp.Init(targetCountryKey));

    public BusinessMissionPopUp ShowBusinessMissionPopUp(BusinessMission mission) => Show<BusinessMissionPopUp>(popUp => popUp.Init(mission));

    public StealMissionPopUp ShowStealMissionPopUp(StealMission mission) => Show<StealMissionPopUp>(popUp => popUp.Init(mission));

    public LiberationPopUp ShowLiberationPopUp(IReadOnlyList<IGameCountryData> freed) => Show<LiberationPopUp>(popUp => popUp.Init(freed));

    public void ShowGiftPopUp(IReadOnlyList<RelationGift> gifts) => Show<GiftPopUp>(popUp => popUp.Init(gifts), isSingle: false, Cards);
}
