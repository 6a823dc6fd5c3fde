namespace Game.Events.Policies;

/// <summary>Lets the player choose a policy from time to time.</summary>
public interface IWorldPoliciesManager
{
    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void UpdatePoliciesTime(float seconds);
}
