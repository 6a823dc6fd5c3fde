namespace Game.NewGame.CustomGames;

/// <summary>A rule that a custom game can change.</summary>
public interface ICustomDataHandler
{
    void CustomInit(CustomData customData);
}

/// <summary>Tells every rule what the custom game wants, in the order of the rules.</summary>
public sealed class CustomDataHandlersInitializer
{
    private IReadOnlyList<ICustomDataHandler> _handlers = [];

    public void Construct(IReadOnlyList<ICustomDataHandler> handlers) => _handlers = handlers;

    public void CustomInit(CustomData customData)
    {
        foreach (var handler in _handlers)
            handler.CustomInit(customData);
    }
}
