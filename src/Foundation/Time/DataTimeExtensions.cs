namespace Foundation.Time;

/// <summary>Tells how long ago a moment was, by the player's own clock.</summary>
public static class DataTimeExtensions
{
    /// <summary>Below zero for a moment that is still to come.</summary>
    /// <param name="moment">In local time.</param>
    public static TimeSpan GetSpanWithNow(this DateTime moment, TimeProvider time) => time.GetLocalNow().DateTime - moment;

    /// <inheritdoc cref="GetSpanWithNow"/>
    public static int GetSpanWithNowInSeconds(this DateTime moment, TimeProvider time) => (int)moment.GetSpanWithNow(time).TotalSeconds;
}
