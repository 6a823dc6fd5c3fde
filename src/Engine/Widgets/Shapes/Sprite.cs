namespace Engine.Widgets;

/// <summary>A picture in the world. At scale 1 it is one unit wide and high, so a circle of radius r has scale 2r.</summary>
public class Sprite : Image
{
    public Sprite() => (Width, Height) = (1, 1);
}
