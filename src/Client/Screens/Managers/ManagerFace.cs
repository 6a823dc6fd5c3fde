using System.Numerics;
using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Values;
using Game.Rewards.Managers;
using SkiaSharp;

namespace Client.Screens.Managers;

/// <summary>The portrait of a manager, cut at its lower edge. Without a contract he is dark.</summary>
public sealed class ManagerFace : Image
{
    /// <summary>The share of the portrait that is cut off at the top, if it is too high.</summary>
    private const float Above = 0.05f;

    private readonly PaintedInBackground<Look> _aside;

    public ManagerFace() => _aside = new(this, Draw) { IsSharp = true };

    /// <summary>Whether the lower corners are round, too. Off where the card goes on below.</summary>
    public bool IsRoundBelow { get; init; } = true;

    /// <summary>Whether its size is animated: then it has to be painted in each size.</summary>
    public bool ChangesSize { get; init; }

    public override bool IsComplete => _aside.IsDone;

    /// <summary>The portrait that stands for all managers of a rarity.</summary>
    public static Picture SomebodyOf(Rarity rarity) => new(rarity switch
    {
        Rarity.Common => "portraits/mina_market_manager",
        Rarity.Rare => "portraits/ines_clockwork_manager",
        Rarity.Epic => "portraits/baron_copper_manager",
        Rarity.Legendary => "portraits/madame_quill_manager",
        _ => "portraits/unit_seven_manager",
    });

    /// <summary>It adapts to its place, and needs no room by itself.</summary>
    protected override Vector2 MeasureContent(Vector2 room) => Vector2.Zero;

    protected override void Paint(Painter painter)
    {
        if (Drawing is not { } drawing)
            return;

        var look = new Look(drawing, Tint, Radius, IsRoundBelow);
        if (ChangesSize)
            Draw(painter.Canvas, new SKSize(Size.X, Size.Y), look);
        else
            _aside.Paint(painter, SKRect.Create(Size.X, Size.Y), look);
    }

    private static void Draw(SKCanvas canvas, SKSize size, Look look)
    {
        var room = SKRect.Create(size);
        var (corner, below) = (new SKPoint(look.Radius, look.Radius), look.IsRoundBelow ? new SKPoint(look.Radius, look.Radius) : default);
        using var corners = new SKRoundRect();
        corners.SetRectRadii(room, [corner, corner, below, below]);

        // Hats reach to the upper edge, hands and what they hold to the lower one.
        var height = size.Width * look.Drawing.Size.Height / look.Drawing.Size.Width;
        var place = height > size.Height
            ? SKRect.Create(0, -Math.Min(height * Above, height - size.Height), size.Width, height)
            : room.AspectFill(look.Drawing.Size);

        canvas.Save();
        canvas.ClipRoundRect(corners, antialias: true);
        look.Drawing.Draw(canvas, place, look.Tint);
        canvas.Restore();
    }

    private readonly record struct Look(Drawing Drawing, Colour Tint, float Radius, bool IsRoundBelow);
}
