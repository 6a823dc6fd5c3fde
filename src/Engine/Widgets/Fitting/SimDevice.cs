namespace Engine.Widgets.Fitting;

/// <summary>Devices whose rounded corners and notches can be tried out while developing.</summary>
public enum SimDevice
{
    None = 0,
    iPhoneX = 1,
    iPhoneXsMax = 2,
    Pixel3XL_LSL = 3,
    Pixel3XL_LSR = 4,
    iPadPortrait = 5,
    iPadLandscape = 6,
}
