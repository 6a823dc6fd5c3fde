using Foundation.Services;

namespace Game.NewGame.CustomGames;

/// <summary>A rule that a custom game can change.</summary>
public interface ICustomDataHandler
{
    void CustomInit(CustomData customData);
}

/// <summary>Gives every service the rules of the custom game, in their order.</summary>
public sealed partial class CustomDataHandlersInitializer
{
    [Service] private IReadOnlyList<ICustomDataHandler> _handlers;

    public void CustomInit(CustomData customData)
    {
        foreach (var handler in _handlers)
            handler.CustomInit(customData);
    }
}
