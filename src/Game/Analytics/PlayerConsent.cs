using Foundation.Storage;

namespace Game.Analytics;

/// <summary>
/// Whether the game may keep a record of what is done in it. Nothing leaves the machine, so nobody has to be asked, but it is the player's
/// own answer that counts: no, until he says yes.
/// </summary>
public sealed class PlayerConsent
{
    private const string Name = "UserAcceptTerms";

    private IPreferences _preferences = null!;

    public bool IsGiven
    {
        get => _preferences.GetInt(Name) != 0;
        set => _preferences.SetInt(Name, value ? 1 : 0);
    }

    public void Construct(IPreferences preferences) => _preferences = preferences;
}
