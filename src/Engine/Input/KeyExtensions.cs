namespace Engine.Input;

/// <summary>What a key means, whichever block of the keyboard it stands on.</summary>
public static class KeyExtensions
{
    /// <returns>0 to 9, or null for keys that are no digit.</returns>
    public static int? Digit(this Key key) => key switch
    {
        Key.Digit0 or Key.Pad0 => 0,
        >= Key.Digit1 and <= Key.Digit9 => key - Key.Digit1 + 1,
        >= Key.Pad1 and <= Key.Pad9 => key - Key.Pad1 + 1,
        _ => null,
    };
}
