using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Game.Configuration.Keys;
using Game.NewGame;
using Game.Texts;

namespace Client.Screens.NewGame;

/// <summary>How hard a new game is, in one line. The usual is chosen already, so nobody has to care.</summary>
public sealed class DifficultyChoice : Row
{
    private readonly List<Button> _buttons = [];
    private IGameplaySettingsDataManager _settings = null!;
    private IPreStartGameWorldSettingsManager _choices = null!;
    private IDifficultiesLocalization _names = null!;

    public DifficultyChoice()
    {
        Gap = 8;
        Children = [new Label { Term = Terms.HowHardInShort, Style = Text.Thing, Grow = 1 }];
    }

    public event Action? OnChosen;

    public void Construct(IGameplaySettingsDataManager settings, IPreStartGameWorldSettingsManager choices, IDifficultiesLocalization names) =>
        (_settings, _choices, _names) = (settings, choices, names);

    public void Init()
    {
        if (_buttons.Count == 0)
            foreach (var difficulty in _settings.GetAllGameplayDifficultiesData())
            {
                var button = new Button
                {
                    Name = difficulty.Key,
                    Look = ButtonLook.Secondary,
                    Caption = _names.GetDifficultyName(difficulty.Key) ?? difficulty.Name,
                    Components = [new TextTooltip { Text = _names.GetDifficultyDescription(difficulty.Key) ?? difficulty.Description }],
                };
                button.OnClick += () =>
                {
                    _choices.SetSelectedWorldDifficulty(difficulty);
                    ShowChosen(difficulty.Key);
                    OnChosen?.Invoke();
                };
                _buttons.Add(button);
                Add(button);
            }

        ShowChosen(_choices.GetCurrentPreStartGameWorldSettingsData()?.WorldDifficulty?.Key ?? DifficultyKeys.Normal);
    }

    private void ShowChosen(string key)
    {
        foreach (var button in _buttons)
            button.IsSelected = button.Name == key;
    }
}
