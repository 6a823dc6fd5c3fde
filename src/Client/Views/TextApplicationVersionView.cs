using System.Numerics;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;

namespace Client.Views;

/// <summary>The version of the game, for reports.</summary>
public sealed partial class TextApplicationVersionView : Component
{
    [Service] private IApplication _application;

    public required Label Text { get; init; }
    public string Prefix { get; init; } = "v ";
    public string Suffix { get; init; } = "";

    /// <summary>In the corner of a menu.</summary>
    public static Label Compose()
    {
        var text = new Label { Style = Engine.Widgets.Text.Small, Anchors = Anchors.BottomLeft, Offset = new Vector2(130, 40) };
        text.Add(new TextApplicationVersionView { Text = text });
        return text;
    }

    protected override void WhenEnabled() => Text.Text = Prefix + _application.Version + Suffix;
}
