using Game.Configuration;

namespace Game.Military.Armies;

/// <summary>The settings of the military tracks.</summary>
public interface IMilitaryDataManager : IRemoteDataManager
{
    IMilitaryInfo GetMilitaryInfo();
}
