/*
 * Holds one shared, read-only Picture for each common sign, so screens refer to a field here
 * instead of repeating a name. An Image that is given one finds its drawing through
 * PictureLibrary, which makes a changed name take effect wherever the field is used.
 */
using Foundation.Values;

namespace Engine.Widgets;

/// <summary>The signs that many screens share. Those of the game's things stand in the data.</summary>
public static class Icons
{
    public static readonly Picture Close = new("signs/close");
    public static readonly Picture Check = new("signs/check");
    public static readonly Picture Plus = new("signs/plus");
    public static readonly Picture Minus = new("signs/minus");
    public static readonly Picture Up = new("signs/up");
    public static readonly Picture Down = new("signs/down");
    public static readonly Picture Left = new("signs/left");
    public static readonly Picture Right = new("signs/right");

    public static readonly Picture Pause = new("signs/pause");
    public static readonly Picture Play = new("signs/play");
    public static readonly Picture Fast = new("signs/fast");
    public static readonly Picture Fastest = new("signs/fastest");

    /// <summary>
    /// From here on the names lie under "icons/", while those above lie under "signs/".
    /// </summary>
    public static readonly Picture Search = new("icons/magnifying-glass");
    public static readonly Picture Lock = new("icons/padlock");
    public static readonly Picture Info = new("icons/info");
    public static readonly Picture Settings = new("icons/gears");
    public static readonly Picture Money = new("icons/cash");
    public static readonly Picture Time = new("icons/stopwatch");
}
