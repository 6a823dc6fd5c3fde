using Foundation.Values;

namespace Client.Map.Ground;

/// <summary>Colours as they lie in the memory of a picture.</summary>
internal static class Pixels
{
    public static uint Of(Colour colour) => 0xFF000000 | (uint)colour.Red << 16 | (uint)colour.Green << 8 | colour.Blue;

    /// <param name="share">Of the second colour, from 0 to 255.</param>
    public static uint Mix(uint first, uint second, uint share)
    {
        share += share >> 7;
        var redBlue = ((first & 0xFF00FF) * (256 - share) + (second & 0xFF00FF) * share) >> 8 & 0xFF00FF;
        var green = ((first & 0x00FF00) * (256 - share) + (second & 0x00FF00) * share) >> 8 & 0x00FF00;
        return 0xFF000000 | redBlue | green;
    }
}
