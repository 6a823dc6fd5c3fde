using Foundation.Services;
using Game.Configuration.Keys;
using Game.Influence;
using Game.World.Players;

namespace Driver;

public static partial class Examples
{
    public static CountryRevoltData Revolt(Container services)
    {
        var me = services.Get<IWorldPlayersManager>().GetMyPlayerData().Key;
        return new CountryRevoltData
        {
            CountryKey = Foreign,
            RevoltOwnerKey = me,
            RevoltSourceKey = SphereKeys.Sphere(me, SphereKeys.Religion),
            RevoltChanceValue = 0.75f,
        };
    }

    public static CountryRevoltResultData RevoltResult(Container services)
    {
        var revolt = Revolt(services);
        return new CountryRevoltResultData(revolt.CountryKey, revolt.RevoltOwnerKey, revolt.RevoltSourceKey, IsSuccessfully: true);
    }
}
