using Foundation.Storage;

namespace Game.Rewards.Offers;

/// <summary>The paid plans and packs that the player holds, by their keys. Nobody sells or grants any yet, so there are none.</summary>
public sealed class PaidPlans
{
    private const string Name = "PaidPlans";

    private IPreferences _preferences = null!;

    public IReadOnlyList<string> Held => _preferences.GetString(Name).Split(',', StringSplitOptions.RemoveEmptyEntries);

    public void Construct(IPreferences preferences) => _preferences = preferences;
}
