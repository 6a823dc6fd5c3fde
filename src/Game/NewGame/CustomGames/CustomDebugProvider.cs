namespace Game.NewGame.CustomGames;

/// <inheritdoc cref="ICustomDebugProvider"/>
public sealed class CustomDebugProvider : ICustomDebugProvider
{
    private readonly List<ICustomDebug> _receivers = [];

    private ICustomDataService _customDataService = null!;

    public void Construct(ICustomDataService customDataService) => _customDataService = customDataService;

    public void RegisterInitializer(ICustomDebug receiver) => _receivers.Add(receiver);

    public void ForceInit()
    {
        foreach (var receiver in _receivers)
            receiver.InjectCustomData(_customDataService.GetCustomData());
    }
}
