using Client.Map;
using Client.Map.Input;
using Client.Shell;
using Engine.Widgets;

namespace Client.Hud;

/// <summary>The frame around the map: who the player is, the time, and the ways to everything else.</summary>
public sealed class GameplayScreen : GameScreen
{
    private GameMap _map = null!;

    protected override bool IsInFront => false;

    public void Construct(GameMap map) => _map = map;

    protected override Widget Compose() => new()
    {
        Children = [RefusedClick.Compose(_map), CountryPanel.Compose(), TimePanel.Compose(), MenuButton.Compose(), SavingSign.Compose()],
    };
}
