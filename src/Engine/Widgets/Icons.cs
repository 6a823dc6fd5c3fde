using Foundation.Values;

namespace Engine.Widgets;

/// <summary>The signs that the toolkit itself draws. Those of the game's things stand in the data.</summary>
public static class Icons
{
    public static readonly Picture Close = new("icons/cancel");
    public static readonly Picture Check = new("icons/check-mark");
    public static readonly Picture Search = new("icons/magnifying-glass");
    public static readonly Picture Lock = new("icons/padlock");
    public static readonly Picture Info = new("icons/info");
    public static readonly Picture Settings = new("icons/gears");
    public static readonly Picture Back = new("icons/previous-button");
    public static readonly Picture Next = new("icons/next-button");
    public static readonly Picture Money = new("icons/cash");
    public static readonly Picture Time = new("icons/stopwatch");
}
