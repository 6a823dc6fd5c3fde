using Game.World.Countries;

namespace Game.NewGame.CustomGames;

/// <inheritdoc cref="ICustomDataService"/>
public sealed class CustomDataService : ICustomDataService
{
    private CustomData _customData = new();
    private bool _isCustomMode;

    public CustomData GetCustomData() => _customData;

    public void SetCustomData(CustomData customData)
    {
        _customData = customData;
        _customData.IsInitialized = true;
    }

    public bool IsCustomMode() => _isCustomMode;

    public ICountrySettingsData? GetMySettings() => _customData.MyPlayerSettingsData;

    public void SetCustomMode(bool isCustomMode) => _isCustomMode = isCustomMode;
}
