namespace Engine.Display;

/// <summary>Who computes the picture: the graphics card, the processor, or whichever suits the machine.</summary>
public enum RendererChoice
{
    Auto,
    Gpu,
    Cpu,
}
