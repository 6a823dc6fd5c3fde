namespace Foundation.Logging;

/// <summary>The part of the game that an entry of the log comes from.</summary>
[Flags]
public enum LogChannel
{
    None = 0,
    General = 1,
    Data = 2,
    MapView = 4,
    GameService = 8,
    UI = 16,
    Initialization = 32,
    ThirdPartyService = 64,
    Special = 128,
    Tutorial = 256,
    Audio = 512,
    All = 1023,
}
