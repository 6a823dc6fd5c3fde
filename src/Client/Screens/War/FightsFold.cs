using Client.Map.Battles;
using Client.Widgets;
using Engine.Widgets;
using Game.Military.War;

namespace Client.Screens.War;

/// <summary>The rockets and fights of a battle behind a button, on a card that already says how they end.</summary>
public sealed class FightsFold : Column
{
    private const float ViewHeight = 250;

    /// <summary>Above the fights, only the portrait fits.</summary>
    private const float ViewHeightAboveFights = 140;

    private readonly CardPicture _view;
    private readonly RocketExchange _rockets;
    private readonly Fights _fights;
    private readonly Column _all;
    private readonly Button _button = new()
    {
        Term = Terms.AllFights, Look = ButtonLook.Secondary with { Height = Theme.ControlHeight, IconSize = 14 },
    };

    /// <param name="view">The picture of the card, which gives them some of its room.</param>
    /// <param name="isForecast">Whether the battle is still ahead.</param>
    /// <param name="summary">Stands left of the button, which is in the middle without it.</param>
    public FightsFold(CardPicture view, bool isForecast, Label? summary = null)
    {
        _view = view;
        (_rockets, _fights) = (new RocketExchange(isForecast), new Fights(isForecast, isOnCard: true));
        _all = new Column { Children = [_rockets, _fights] };
        _button.OnClick += () => Unfold(!_all.Active);
        Add(new Row { Along = Alignment.Centre, Gap = Theme.BigGap, Children = summary is null ? [_button] : [summary, _button] });
        Add(_all);
        Fold();
    }

    /// <summary>The fights are shown from now on, or hidden.</summary>
    public event Action? OnUnfolded;

    public bool IsUnfolded => _all.Active;

    /// <summary>A battle in which the player is attacked.</summary>
    public void ShowDefence(CountriesBattleResultData battle, BattleColours colours)
    {
        _rockets.Show(battle);
        _fights.ShowDefence(battle, colours);
    }

    /// <summary>For a new battle.</summary>
    public void Fold() => Unfold(false);

    private void Unfold(bool isUnfolded)
    {
        (_all.Active, _button.Icon) = (isUnfolded, isUnfolded ? Icons.Up : Icons.Down);
        _view.Height = isUnfolded ? ViewHeightAboveFights : ViewHeight;
        OnUnfolded?.Invoke();
    }
}
