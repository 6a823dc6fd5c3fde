using Engine.Objects;
using Engine.Screens;
using Foundation.Storage;
using Foundation.Time;
using Game.Configuration.Keys;

namespace Client.Shell;

/// <summary>
/// Lets the player play for a while between two things that open by themselves and want an answer. Each can wait; all of them together, at
/// their own times, would come every minute.
/// </summary>
public sealed class QuietTime
{
    /// <summary>Real seconds, so that a faster game isn't a more restless one.</summary>
    public const double AfterNews = 270;

    /// <summary>After what can't wait, such as the choice of policies: the player does without them until he has chosen.</summary>
    public const double AfterUrgentNews = 180;

    /// <summary>Who has just fought wants to look at his new country, or to mourn the old one.</summary>
    public const double AfterBattle = 45;

    /// <summary>Even what can't wait lets the player play on after he has closed something that came by itself.</summary>
    public const double ToBreathe = 45;

    /// <summary>Whoever comes into his world sees it first, and is greeted before he hears any news.</summary>
    public const double OnArrival = 8;

    /// <summary>From one offer to the next, whatever they offer.</summary>
    public const double BetweenOffers = 600;

    private Clock _clock = null!;
    private Foreground _foreground = null!;
    private IPreferences _preferences = null!;
    private bool _isRead;
    private double _endsAt = double.NegativeInfinity;
    private double _urgentFrom = double.NegativeInfinity;
    private double _offersFrom = double.NegativeInfinity;

    /// <summary>Whether what can't wait may come.</summary>
    public bool IsTimeForUrgentNews => !_isRead && _clock.RealTime >= _urgentFrom;

    /// <summary>How many wait who can't wait for long. All others let them go first.</summary>
    public int UrgentWaiting { get; set; }

    /// <summary>Whether anything but his country may ask for the player. In his first game he has his hands full.</summary>
    public bool HasSettledIn => _preferences.Has(PreferenceKeys.HasSettledIn);

    /// <summary>Whether the player has had no offer for long enough.</summary>
    public bool IsTimeForOffers => _clock.RealTime >= _offersFrom;

    public void Construct(Clock clock, Foreground foreground, IPreferences preferences) =>
        (_clock, _foreground, _preferences) = (clock, foreground, preferences);

    public void Begin(double seconds) => _endsAt = Math.Max(_endsAt, _clock.RealTime + seconds);

    /// <summary>For what opens in this frame. Whoever reads it for minutes has his peace all the same.</summary>
    public async Task BeginAfterClosing(double seconds, CancellationToken token)
    {
        _isRead = true;
        await Frames.Next(token);
        await Frames.Until(() => _foreground.Top is null, token);
        _isRead = false;
        _urgentFrom = _clock.RealTime + ToBreathe;
        Begin(seconds);
    }

    /// <summary>After a lesson, the player wants to try out what he has learned.</summary>
    public void BeginAfterOffer(CancellationToken token)
    {
        BeginAfterClosing(AfterNews, token).Forget();
        NoteOffer();
    }

    public void NoteOffer() => _offersFrom = _clock.RealTime + BetweenOffers;

    public bool IsOver() => !_isRead && UrgentWaiting == 0 && _clock.RealTime >= _endsAt;
}

/// <summary>Notes when the player has got to know the game.</summary>
public sealed class SettlingIn : Component
{
    /// <summary>Real seconds in one go. Whoever leaves before has hardly begun.</summary>
    private const double Seconds = 900;

    private IPreferences _preferences = null!;

    public void Construct(IPreferences preferences) => _preferences = preferences;

    protected override void WhenCreated() => Note().Forget();

    private async Task Note()
    {
        await Delay.Real(Seconds, Owner.WhileAlive);
        _preferences.SetInt(PreferenceKeys.HasSettledIn, 1);
    }
}
