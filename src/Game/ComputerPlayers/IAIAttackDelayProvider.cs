namespace Game.ComputerPlayers;

/// <summary>Keeps the computer players from attacking too soon and too often.</summary>
public interface IAIAttackDelayProvider
{
    /// <param name="seconds">Game time since the last call.</param>
    void DelaysUpdate(float seconds);

    /// <summary>The country was attacked: for a while, the computer players leave it alone.</summary>
    void AddAttackDelay(string countryKey);
}
