using Client.Map.Units;
using Foundation.Services;

namespace Client;

/// <summary>Parts of the game on the screen that aren't built yet. Whoever builds one takes it off this list.</summary>
public static class ServicesToCome
{
    public static Container AddScreensToCome(this Container services)
    {
        services.Add<NoUnits>().AsAll();
        return services;
    }

    private sealed class NoUnits : IWorldUnitsAttackManager
    {
        public bool IsWorldUnitStartAttack => false;
    }
}
