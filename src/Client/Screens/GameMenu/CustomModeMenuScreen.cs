using Client.Screens.NewGame.CustomGames;
using Client.Widgets;
using Engine.Widgets;
using Game.NewGame.CustomGames;

namespace Client.Screens.GameMenu;

/// <summary>The rules by which a custom game is played. They stay as they were when it began.</summary>
public sealed class CustomModeMenuScreen : MenuPanel
{
    private readonly CustomGameView _rules = new(isWide: false) { Interactable = false };
    private ICustomDataService _customData = null!;

    protected override string Title => Terms.RulesOfGame;

    public void Construct(ICustomDataService customData) => _customData = customData;

    public override void Open()
    {
        _rules.Open(_customData.GetCustomData());
        base.Open();
    }

    protected override Widget ComposeBody() => _rules;
}
