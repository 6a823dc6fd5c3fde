namespace Engine.Display;

/// <summary>Watches over the memory that kept pictures take.</summary>
internal sealed class KeptPictures
{
    private const long Most = 10_000_000;

    public long Pixels { get; set; }

    public bool HasRoomFor(long pixels) => Pixels + pixels <= Most;
}
