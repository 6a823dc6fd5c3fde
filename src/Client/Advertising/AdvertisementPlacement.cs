namespace Client.Advertising;

/// <summary>The moments between two screens at which the house panel may show.</summary>
public static class AdvertisementPlacement
{
    public const string ScreenChangePlacement = "ScreenOpened";
    public const string PopupClosed = "PopupClosed";
}
