namespace Engine.Input;

/// <summary>The keys of a keyboard, by what stands on them on an English one. The numbers are those of the USB standard.</summary>
public enum Key
{
    None = 0,
    A = 4, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit1 = 30, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Digit0,
    Enter = 40, Escape, Backspace, Tab, Space, Minus, Equals, LeftBracket, RightBracket, Backslash,
    Semicolon = 51, Apostrophe, Grave, Comma, Period, Slash, CapsLock,
    F1 = 58, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Insert = 73, Home, PageUp, Delete, End, PageDown, Right, Left, Down, Up,
    PadDivide = 84, PadMultiply, PadMinus, PadPlus, PadEnter,
    Pad1 = 89, Pad2, Pad3, Pad4, Pad5, Pad6, Pad7, Pad8, Pad9, Pad0, PadPeriod,
    LeftControl = 224, LeftShift, LeftAlt, LeftCommand, RightControl, RightShift, RightAlt, RightCommand,
}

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
