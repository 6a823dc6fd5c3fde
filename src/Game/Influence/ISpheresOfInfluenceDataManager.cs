using Game.Configuration;

namespace Game.Influence;

/// <summary>The settings of influence.</summary>
public interface ISpheresOfInfluenceDataManager : IRemoteDataManager
{
    ISphereOfInfluenceSettingsData? GetSphereOfInfluenceSettings(string key);

    SphereOfInfluenceWorldMapRewardSettingsData GetWorldMapRewardSettings();

    /// <summary>A failed revolt divides the followers by this.</summary>
    float GetRevoltFailedFollowersDivideValue();
}
