namespace Game.Saving;

/// <summary>How much the player has of a currency that outlasts a game.</summary>
public sealed class CurrencySaveData
{
    public string Key { get; set; } = "";
    public int CurrencyCount { get; set; }
}
