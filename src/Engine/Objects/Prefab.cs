namespace Engine.Objects;

/// <summary>Builds one copy of an object. Built anew each time, copies start fresh and share nothing by accident.</summary>
public delegate T Prefab<out T>()
    where T : SceneObject;
