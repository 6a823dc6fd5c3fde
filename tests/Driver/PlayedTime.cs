namespace Driver;

/// <summary>A wall clock that moves only with the frames that are played, so every run of a test happens at the same moment.</summary>
public sealed class PlayedTime : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2031, 3, 14, 12, 0, 0, TimeSpan.Zero);

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow() => Now;
}
