using Foundation.Services;

namespace Game.NewGame.CustomGames;

/// <summary>A rule that a custom game can change.</summary>
public interface ICustomDataHandler
{
    void CustomInit(CustomData customData);
}

/// <summary>Tells every rule what the custom game wants, in the order of the rules.</summary>
public sealed partial class CustomDataHandlersInitializer
{
    [Service] private IReadOnlyList<ICustomDataHandler> _handlers;

    public void CustomInit(CustomData customData)
    {
        foreach (var handler in _handlers)
            handler.CustomInit(customData);
    }
}
