using Game.Configuration;

namespace Game.Economy.Science;

/// <summary>The settings of science.</summary>
public interface IScienceDataManager : IRemoteDataManager
{
    IScienceInfo GetScienceInfo();
}
