using Engine.Objects;
using Engine.Widgets;

namespace Toolbox.Widgets;

/// <summary>Leads from a condition to the place where the player can fulfil it.</summary>
public sealed class ConditionHyperLinkButtonView : Component
{
    public required Button Button { get; init; }

    public void Init(Action onClick) => Button.OnClick += onClick;

    public void Enable() => Owner.Active = true;

    public void Disable() => Owner.Active = false;
}
