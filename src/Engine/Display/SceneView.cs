using Engine.Widgets;
using SkiaSharp;

namespace Engine.Display;

/// <summary>The visible changes of one scene since the last frame.</summary>
internal sealed class SceneView
{
    private readonly List<Widget> _layouts = [];
    private bool _isStructureOld = true;

    public Camera? Camera
    {
        get;
        set
        {
            field = value;
            CameraMoved();
        }
    }

    /// <summary>Where the scene is shown, or null before its first frame.</summary>
    public ScreenArea? Area { get; set; }

    public bool IsCameraMoved { get; set; } = true;

    public bool IsAreaNew { get; set; }

    public List<Widget> Changed { get; } = [];

    /// <summary>Widgets that have changed with everything below them.</summary>
    public List<Widget> GroupsChanged { get; } = [];

    public List<SKRectI> Uncovered { get; } = [];

    public void StructureChanged() => _isStructureOld = true;

    public void CameraMoved() => IsCameraMoved = true;

    public void LayOutSoon(Widget widget) => _layouts.Add(widget);

    /// <summary>Whether widgets were added, removed or sorted anew since the last call.</summary>
    public bool HasNewStructure()
    {
        var isOld = _isStructureOld;
        _isStructureOld = false;
        for (var i = 0; !isOld && i < Changed.Count; i++)
            isOld = Changed[i].HasNewDepth;

        return isOld;
    }

    /// <summary>What a vanished widget leaves behind must be drawn again.</summary>
    public void Uncover(Widget widget)
    {
        if (!widget.Painted.IsEmpty)
            Uncovered.Add(widget.Painted);

        widget.Painted = SKRectI.Empty;
        widget.Step = -1;
    }

    public void LayOut()
    {
        // Widgets may change each other when their sizes change. The number of rounds is limited, so that two of them can't go on forever.
        for (var round = 0; _layouts.Count > 0 && round < 10; round++)
        {
            var count = _layouts.Count;
            for (var i = 0; i < count; i++)
            {
                if (_layouts[i].ActiveInHierarchy)
                    _layouts[i].LayOut();
            }

            _layouts.RemoveRange(0, count);
        }
    }
}
