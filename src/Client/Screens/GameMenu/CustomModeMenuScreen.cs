using Client.Screens.NewGame.CustomGames;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Services;
using Game.NewGame.CustomGames;

namespace Client.Screens.GameMenu;

/// <summary>The rules of the running custom game. They can't be changed any more.</summary>
public sealed partial class CustomModeMenuScreen : MenuPanel
{
    private readonly CustomGameView _rules = new(canChange: false);
    [Service] private ICustomDataService _customData;

    protected override string Title => Terms.RulesOfGame;

    public override void Open()
    {
        _rules.Open(_customData.GetCustomData());
        base.Open();
    }

    protected override Widget ComposeBody() => _rules;
}
