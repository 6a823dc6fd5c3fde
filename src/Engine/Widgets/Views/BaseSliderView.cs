namespace Engine.Widgets.Views;

/// <summary>A view that has to do with one slider.</summary>
public abstract class BaseSliderView : BaseUIView
{
    public Slider? Slider { get; set; }

    public void Init(Slider slider) => Slider = slider;
}
