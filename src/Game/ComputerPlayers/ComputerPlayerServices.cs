using Foundation.Services;
using Game.ComputerPlayers.Behaviours;

namespace Game.ComputerPlayers;

/// <summary>The computer players.</summary>
/// <remarks>
/// <see cref="GameTurnsManager"/> says which one moves, Behaviours what it does, <see cref="AIAttackDelayProvider"/> when attacks come,
/// <see cref="RecentRealWars"/> which ones never do, and <see cref="ComputerPlayerGifts"/> what is free.
/// </remarks>
public static class ComputerPlayerServices
{
    public static Container AddComputerPlayers(this Container services)
    {
        services.Add<ComputerPlayerGifts>();
        services.Add<AIArmyModifiersHandler>().AsAll();
        services.Add<AIAttackDelayProvider>().AsAll();
        services.Add<GameTurnsManager>().AsAll();
        services.Add<AggressiveBehaviourTemplate>().As<IBehaviourTemplate>();
        services.Add<ArmiesBehaviourTemplate>().As<IBehaviourTemplate>();
        services.Add<SphereOfInfluenceBehaviourTemplate>().As<IBehaviourTemplate>();
        services.Add<IdleBehaviourTemplate>().As<IBehaviourTemplate>();
        return services;
    }
}
