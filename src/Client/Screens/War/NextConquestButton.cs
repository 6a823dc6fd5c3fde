using Client.Shell;
using Client.Views.Economy;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Time;
using Game.Progress;

namespace Client.Screens.War;

/// <summary>
/// After a victory, leads straight to the country that is the best bargain now: "Next: Slovakia · 12k$". Whoever is on the march needn't look for it in his
/// lists. As long as there is none that he could pay, it takes no room, and in a lesson, where all is free.
/// </summary>
public sealed class NextConquestButton : Button
{
    private IGameplayScreensManager _screens = null!;
    private ConquestAdvisor _advisor = null!;
    private WorldSources _world = null!;
    private WayToWin? _next;
    private int _looks;

    public NextConquestButton() => Active = false;

    public void Construct(IGameplayScreensManager screens, ConquestAdvisor advisor, WorldSources world) => (_screens, _advisor, _world) = (screens, advisor, world);

    public void Show()
    {
        Active = false;
        Find(++_looks).Forget();
    }

    /// <summary>Where he was is closed first, so that he comes back to his map.</summary>
    public override void Click()
    {
        base.Click();
        if (_next is { } next && _world.Countries.GetMyCountryGameData() is { } home)
            _screens.ShowCountryPreWarScreen(home, next.Country);
    }

    private async Task Find(int look)
    {
        if (!double.IsFinite(_world.Purse) || await _advisor.FindBargain(WhileAlive) is not { Road: Road.War } next || next.Price > _world.Purse || look != _looks)
            return;

        _next = next;
        var name = CountryFacts.Name.Read(_world, next.Country);
        Caption = next.Price > 0 ? _world.Say(Terms.NextConquest, name) + Text.Dot + Money.Write(next.Price) : _world.Say(Terms.NextConquest, name);
        Active = true;
    }
}
