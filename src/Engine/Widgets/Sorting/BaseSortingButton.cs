/*
 * Makes a sorting button a component, with the order left to subclasses.
 */
using Engine.Objects;

namespace Engine.Widgets.Sorting;

/// <inheritdoc cref="ISortingButton"/>
public abstract class BaseSortingButton : Component, ISortingButton
{
    public abstract void Sort();
}
