using System.Numerics;
using Engine.Display;
using Engine.Widgets;
using Foundation.Values;
using Game.Rewards.Managers;
using SkiaSharp;

namespace Client.Screens.Managers;

/// <summary>The portrait of a manager, cut below to the place that it gets. Who isn't hired stands in the shade.</summary>
public sealed class ManagerFace : Image
{
    private const float Above = 0.05f;

    private readonly SKRoundRect _corners = new();

    /// <summary>Whether the lower corners are round, too. Else something goes on below it.</summary>
    public bool IsRoundBelow { get; init; } = true;

    /// <summary>Somebody who stands for all who are as rare.</summary>
    public static Picture SomebodyOf(Rarity rarity) => new(rarity switch
    {
        Rarity.Common => "portraits/mina_market_manager",
        Rarity.Rare => "portraits/ines_clockwork_manager",
        Rarity.Epic => "portraits/baron_copper_manager",
        Rarity.Legendary => "portraits/madame_quill_manager",
        _ => "portraits/unit_seven_manager",
    });

    /// <summary>It takes the room that it gets, and asks for none.</summary>
    protected override Vector2 MeasureContent(Vector2 room) => Vector2.Zero;

    protected override void Paint(Painter painter)
    {
        if (Drawing is not { } drawing)
            return;

        var room = new SKRect(0, 0, Size.X, Size.Y);
        var (corner, below) = (new SKPoint(Radius, Radius), IsRoundBelow ? new SKPoint(Radius, Radius) : default);
        _corners.SetRectRadii(room, [corner, corner, below, below]);

        // Hats reach to the upper edge, hands and what they hold to the lower one.
        var height = Size.X * drawing.Size.Height / drawing.Size.Width;
        var place = height > Size.Y
            ? SKRect.Create(0, -Math.Min(height * Above, height - Size.Y), Size.X, height)
            : room.AspectFill(drawing.Size);

        painter.Canvas.Save();
        painter.Canvas.ClipRoundRect(_corners, antialias: true);
        drawing.Draw(painter.Canvas, place, Tint);
        painter.Canvas.Restore();
    }
}
