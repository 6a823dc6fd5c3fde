using Foundation.Values;
using Game.Rewards.Managers;

namespace Client.Screens.Managers;

/// <summary>The colour of a manager's card, by his rarity.</summary>
public static class ManagerFile
{
    public static Colour ColourOf(Rarity rarity) => rarity switch
    {
        Rarity.Common => Colour.Parse("#A6A6A3"),
        Rarity.Rare => Colour.Parse("#8DAE9F"),
        Rarity.Epic => Colour.Parse("#8FA9D2"),
        Rarity.Legendary => Colour.Parse("#C4AD82"),
        _ => Colour.Parse("#C79C92"),
    };
}
