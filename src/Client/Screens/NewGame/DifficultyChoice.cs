using Client.Views.Economy;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.NewGame;

namespace Client.Screens.NewGame;

/// <summary>How hard a new game is, and what that changes. The normal one is chosen from the start.</summary>
public sealed partial class DifficultyChoice : Column
{
    private readonly List<Button> _buttons = [];
    private readonly Row _row = new() { Gap = 8, Children = [new Label { Term = Terms.HowHardInShort, Style = Text.Thing, Grow = 1 }] };
    private readonly Label _about = new() { Style = Text.Small, Lines = 3 };
    [Service] private IGameplaySettingsDataManager _settings;
    [Service] private IPreStartGameWorldSettingsManager _choices;
    [Service] private WorldSources _world;

    public DifficultyChoice() => (Gap, Children) = (10, [_row, _about]);

    public event Action? OnChosen;

    public void Init()
    {
        if (_buttons.Count == 0)
            foreach (var difficulty in _settings.GetAllGameplayDifficultiesData())
            {
                var button = new Button
                {
                    Name = difficulty.Key,
                    Look = ButtonLook.Secondary,
                    Caption = _world.Texts.GetDifficultyName(difficulty.Key) ?? difficulty.Name,
                };
                button.OnClick += () =>
                {
                    _choices.SetSelectedWorldDifficulty(difficulty);
                    ShowChosen(difficulty.Key);
                    OnChosen?.Invoke();
                };
                _buttons.Add(button);
                _row.Add(button);
            }

        ShowChosen(_choices.GetCurrentPreStartGameWorldSettingsData()?.WorldDifficulty?.Key ?? DifficultyKeys.Normal);
    }

    private void ShowChosen(string key)
    {
        foreach (var button in _buttons)
            button.IsSelected = button.Name == key;

        if (_settings.GetGameplayDifficultyData(key) is { } chosen)
            _about.Text = _world.Say(
                Terms.BeginsWith, Money.Write(chosen.StartMoney), _world.Texts.GetDifficultyDescription(key) ?? chosen.Description);
    }
}
