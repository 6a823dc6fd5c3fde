using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Values;
using Game.Military.Treasures;
using Game.World.Records;

namespace Client.Hud;

/// <summary>Tells beside the map what submarines have brought. What comes while the card is still there is added to it.</summary>
public sealed class TreasureFinds : BaseManagerWithEvents
{
    /// <summary>Behind a sheet the card doesn't grow old.</summary>
    private const double SecondsToSee = 6;

    private readonly Dictionary<string, int> _goods = [];
    private ISubmarineLootService _loot = null!;
    private WorldSources _world = null!;
    private NoticeCard? _card;
    private Label? _moneyText;
    private double _money;
    private double _endsAt;

    public void Construct(ISubmarineLootService loot, WorldSources world) => (_loot, _world) = (loot, world);

    // Most of them come while the player looks at something else.
    protected override void SubscribeToEvents() => _loot.OnTreasureFetched += Show;

    protected override void UnsubscribeFromEvents() => _loot.OnTreasureFetched -= Show;

    protected override void EachFrame()
    {
        if (_card is null || _card.SecondsSeen < _endsAt)
            return;

        _card.Leave();
        (_card, _money) = (null, 0);
        _goods.Clear();
    }

    private void Show(OpenedTreasureData found)
    {
        _money += found.Money;
        foreach (var goods in found.Resources.Where(static goods => goods.ResourceCount > 0))
            _goods[goods.ResourceKey] = _goods.GetValueOrDefault(goods.ResourceKey) + goods.ResourceCount;

        if (_card is null)
        {
            _card = new NoticeCard { IconImage = { Picture = new Picture("icons/strongbox") }, TitleText = { Term = Terms.SunkenTreasure }, AboutText = { Lines = 2 } };
            _card.Content.Add(_moneyText = new Label { Style = Text.Section, Colour = Theme.Good });
            _card.OnClick += () => _endsAt = 0;
            Owner.Add(_card);
        }

        _endsAt = _card.SecondsSeen + SecondsToSee;
        _moneyText!.Text = Money.Signed(Math.Floor(_money));
        _card.AboutText.Text = string.Join(", ", _goods.Select(goods => $"{Figures.Whole(goods.Value)} {_world.Texts.GetResourceNameLocalization(goods.Key)}"));
    }
}
