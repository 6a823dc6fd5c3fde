using Client.Screens.Treasures;

namespace Client.Shell;

public partial interface IGameplayPopUpsManager
{
    /// <returns>Ends when the player has taken what is in the treasure, or at once where a lesson lets nothing open.</returns>
    Task ShowSubmarineLootSlotsPopUp();
}

public sealed partial class GameplayPopUpsManager
{
    public Task ShowSubmarineLootSlotsPopUp() => Show<SubmarineLootSlotsPopUp>().GetResult();
}
