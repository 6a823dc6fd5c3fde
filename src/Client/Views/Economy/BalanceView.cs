using Engine.Widgets;
using Engine.Widgets.Views;
using Foundation.Numbers;
using Game.Economy.Money;
using Game.World.Players;
using Game.World.Records;

namespace Client.Views.Economy;

/// <summary>How money is written everywhere.</summary>
public static class Money
{
    public static string Write(double amount) => amount.ConvertToPriceString() + "$";
}

/// <summary>The player's money, at most once in a frame however often it changes.</summary>
public sealed class BalanceView : BaseUIView
{
    private IWorldPlayersManager? _players;
    private IGameplayEconomyManager? _economy;
    private bool _isOld;

    public required Label Text { get; init; }

    public void Construct(IWorldPlayersManager? players, IGameplayEconomyManager? economy) => (_players, _economy) = (players, economy);

    public override void UpdateView() => Text.Text = Money.Write(_players?.GetMyPlayerData().Balance ?? 0);

    protected override void WhenEnabled()
    {
        _economy?.OnUpdatedPlayerBalance += Notice;
        UpdateView();
    }

    protected override void EachFrame()
    {
        if (!_isOld)
            return;

        _isOld = false;
        UpdateView();
    }

    protected override void WhenDisabled() => _economy?.OnUpdatedPlayerBalance -= Notice;

    private void Notice(PlayerData player) => _isOld = true;
}
