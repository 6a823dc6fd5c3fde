using Client.Shell;
using Engine.Objects;
using Engine.Screens;
using Foundation.Services;
using Game.World.Countries;

namespace Client.Screens.War;

/// <summary>Leads from the plans of a war to the army. Leaving the army leads back, unless the player goes elsewhere from there.</summary>
internal sealed partial class ArmyVisit : Component
{
    [Service] private IGameplayScreensManager _screens;
    [Service] private IScreensSequencesHandler _sequences;
    private IGameCountryData _home = null!;
    private IGameCountryData _target = null!;

    public void Begin(IGameCountryData home, IGameCountryData target)
    {
        (_home, _target) = (home, target);
        _screens.ShowCountryUpgradeArmyScreen(home);
        Owner.GetInParents<CountryPreWarScreen>()!.Close();
        _sequences.OnOpenPreWarScreen += ComeBack;
        _screens.OnOpenedScreen += End;
    }

    public void End(object? sender = null, IScreen? opened = null)
    {
        _sequences.OnOpenPreWarScreen -= ComeBack;
        _screens.OnOpenedScreen -= End;
    }

    protected override void WhenDestroyed() => End();

    private void ComeBack() => _screens.ShowCountryPreWarScreen(_home, _target);
}
