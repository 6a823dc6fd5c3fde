using Foundation.Services;
using Game.Saving;
using Game.World;

namespace Game.Rewards;

/// <summary>
/// Pays rewards of which one part belongs to the world and the other to the player. Each part is saved in a file of its own, yet the player
/// gets both or none, also when the game is closed in the middle.
/// </summary>
public sealed partial class RewardPayments
{
    private readonly HashSet<string> _running = [];

    [Service] private IWorldDataManager _world;
    [Service] private IAutoSaveService _worldSaves;
    [Service] private IGlobalSaveService _saves;

    /// <summary>Whether such a reward is in the world already, but not saved yet. It can't be taken again meanwhile.</summary>
    public bool IsPaying(string reward) => _running.Contains(reward);

    /// <param name="reward">The kind of reward. Only one of a kind is paid at a time.</param>
    /// <param name="turn">Identifies the reward: no world pays the same one twice.</param>
    /// <param name="toWorld">Gives money and goods, at once.</param>
    /// <param name="toPlayer">
    /// Gives the part that outlives the world, and notes that the reward was taken, as soon as the world is saved.
    /// </param>
    /// <returns>
    /// False, and the reward can still be taken, while another one is being paid, or when the world was left without a save.
    /// </returns>
    public async Task<bool> Pay(string reward, string turn, Action toWorld, Action toPlayer)
    {
        if (!_running.Add(reward))
            return false;

        try
        {
            PayToWorld(reward, turn, toWorld);

            // In this order: a crash in between must not take the reward without giving it.
            if (!await _worldSaves.SaveInPeace())
                return false;

            await _saves.SaveTogether(toPlayer);
            return true;
        }
        finally
        {
            _running.Remove(reward);
        }
    }

    /// <summary>Gives the world's part alone, if it hasn't been given yet.</summary>
    public void PayToWorld(string reward, string turn, Action toWorld)
    {
        var paid = _world.GetCurrentWorldData()!.PaidRewards;
        if (paid.GetValueOrDefault(reward) == turn)
            return;

        toWorld();
        paid[reward] = turn;
    }
}
