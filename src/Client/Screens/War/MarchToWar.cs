using Client.Hud;
using Client.Map.Layers;
using Client.Shell;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Game.Military.War;
using Game.Session;
using Game.World.Countries;

namespace Client.Screens.War;

/// <summary>Sends the player's home to war and shows the battle, or tells beside its widget why the army can't leave.</summary>
internal sealed partial class MarchToWar : Component
{
    [Service] private IGameplayScreensManager _screens;
    [Service] private IWorldWarManager _wars;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IGameTimeManager _time;
    [Service] private IWorldMapLayersManager _layers;
    [Service] private NotificationManager _notifications;
    private NotificationView? _refusal;

    public void Begin(string homeKey, string targetKey, bool isLiberation)
    {
        var (home, target) = (_countries.GetCountryData(homeKey), _countries.GetCountryData(targetKey));
        var obstacle = _wars.WhyNot(home, target);
        if (obstacle != WarObstacle.None)
        {
            // Without an enemy the screen closes by itself, so no reason is needed.
            if (obstacle != WarObstacle.NoEnemy)
                Warn(obstacle == WarObstacle.NoSoldiers ? Terms.NoSoldiers : Terms.BattleThere);

            return;
        }

        _screens.ClearMap().Forget();
        Owner.GetInParents<CountryPreWarScreen>()!.Close();
        _layers.ShowWorldMapLayer(WorldMapLayer.Default);

        // The player's own pause is lifted for the battle, and restored afterwards.
        if (_time.GetCurrentGameTimeScale() == 0)
            _time.SetGameTimeScale(_time.DefaultNormalTime, isSetCurrentNormalTime: false);

        if (_wars.AttackCountry(home, target, isLiberation) is { } war)
            _screens.ShowCountryBattleScreen(war);
    }

    protected override void WhenDisabled() => _refusal?.HideImmediately();

    /// <summary>Says beside the buttons why nobody marches.</summary>
    public void Warn(string reason)
    {
        if (_refusal != null)
            return;

        _refusal = _notifications.ShowNotification(reason, (Widget)Owner, isHiddenAfterwards: true);
        _refusal?.OnHidden += Forget;
    }

    private void Forget(NotificationView refusal)
    {
        refusal.OnHidden -= Forget;
        _refusal = null;
    }
}
