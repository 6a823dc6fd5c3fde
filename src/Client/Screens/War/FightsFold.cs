using Client.Widgets;
using Engine.Widgets;

namespace Client.Screens.War;

/// <summary>The fights of a battle behind a button, on a card that already says how they end.</summary>
public sealed class FightsFold : Column
{
    private readonly Fights _fights;
    private readonly Button _button = new() { Term = Terms.AllFights, Look = ButtonLook.Filter with { Height = 36, IconSize = 14 } };

    public FightsFold(Fights fights)
    {
        _fights = fights;
        _button.OnClick += () => Show(!_fights.Active);
        Add(new Row { Along = Alignment.Centre, Children = [_button] });
        Add(_fights);
        Fold();
    }

    /// <summary>For a new battle.</summary>
    public void Fold() => Show(false);

    private void Show(bool isUnfolded) => (_fights.Active, _button.Icon) = (isUnfolded, isUnfolded ? Icons.Up : Icons.Down);
}
