using Foundation.Services;
using Game.Saving;
using Game.World;

namespace Game.Rewards;

/// <summary>
/// Pays rewards of which one part belongs to the world and the other to the player. Each is saved in a file of its own, yet the player gets
/// all of it or nothing, also when the game is closed in the middle.
/// </summary>
public sealed partial class RewardPayments
{
    private readonly HashSet<string> _running = [];

    [Service] private IWorldDataManager _world;
    [Service] private IAutoSaveService _worldSaves;
    [Service] private IGlobalSaveService _saves;

    /// <summary>
    /// Whether the world has such a reward already, but isn't saved with it. The player has taken it, and can't take it again.
    /// </summary>
    public bool IsPaying(string reward) => _running.Contains(reward);

    /// <param name="reward">The kind of reward. While one is paid, the next of its kind isn't.</param>
    /// <param name="turn">Which one of them it is: no world pays for the same turn twice.</param>
    /// <param name="toWorld">Gives money and goods, at once.</param>
    /// <param name="toPlayer">Gives what outlasts the world, and notes that the reward was taken, as soon as the world is saved with its
    /// part.</param>
    /// <returns>False, and the reward can still be taken, while another one is being paid, or when the player has left the world without
    /// saving it.</returns>
    public async Task<bool> Pay(string reward, string turn, Action toWorld, Action toPlayer)
    {
        if (!_running.Add(reward))
            return false;

        try
        {
            var paid = _world.GetCurrentWorldData()!.PaidRewards;
            if (paid.GetValueOrDefault(reward) != turn)
            {
                toWorld();
                paid[reward] = turn;
            }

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
}
