namespace Engine.Widgets.Sorting;

/// <summary>A button that brings a table into its order.</summary>
public interface ISortingButton
{
    void Sort();
}
