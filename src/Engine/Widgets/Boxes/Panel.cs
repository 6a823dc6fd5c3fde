namespace Engine.Widgets;

/// <summary>The dark plate that a screen, a pop-up or a part of the frame around the map stands on. Clicks end at it.</summary>
public class Panel : Box
{
    public Panel()
    {
        CatchesPointer = true;
        Padding = Theme.BigGap;
    }
}
