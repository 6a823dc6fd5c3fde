namespace Engine.Widgets.Tooltips;

/// <summary>Explains by a text.</summary>
public sealed class DefaultTextTooltip : BaseTooltip
{
    public required Label TextContent { get; set; }

    public void Init(string content) => TextContent.Text = content;
}
