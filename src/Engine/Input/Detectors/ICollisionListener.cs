namespace Engine.Input.Detectors;

/// <summary>Hears what touches the area on its own object.</summary>
internal interface ICollisionListener
{
    void Entered(Collision2D collision)
    {
    }

    void Stayed(Collision2D collision)
    {
    }

    void Left(Collision2D collision)
    {
    }
}
