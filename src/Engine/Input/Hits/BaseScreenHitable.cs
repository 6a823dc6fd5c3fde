using Engine.Screens;

namespace Engine.Input.Hits;

/// <summary>Does something to a screen.</summary>
public abstract class BaseScreenHitable : BaseHitable
{
    public BaseScreen? Screen { get; set; }
}
