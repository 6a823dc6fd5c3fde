namespace Engine.Input;

/// <summary>Wants to know when the pointer is over its object or anything below it. For widgets and components.</summary>
public interface IHoverTarget
{
    void PointerEntered(Pointer pointer);

    void PointerLeft(Pointer pointer);
}
