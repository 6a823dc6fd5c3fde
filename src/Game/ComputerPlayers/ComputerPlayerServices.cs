using Foundation.Services;

namespace Game.ComputerPlayers;

/// <summary>Those who play against the player.</summary>
public static class ComputerPlayerServices
{
    public static Container AddComputerPlayers(this Container services)
    {
        services.Add<NoTurns>().AsAll();
        services.Add<NoAttacks>().AsAll();
        return services;
    }

    private sealed class NoTurns : IGameTurnsManager
    {
        public void Init() { }

        public void UpdateTurns(float seconds, float time) { }
    }

    private sealed class NoAttacks :
        IAIAttackDelayProvider,
        IAIArmyModifiersHandler
    {
        public void Init() { }

        public void DelaysUpdate(float seconds) { }

        public void AddAttackDelay(string countryKey) { }
    }
}
