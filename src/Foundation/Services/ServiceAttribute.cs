namespace Foundation.Services;

/// <summary>
/// Marks what a class needs: <c>[Service] private IGarrisons _garrisons;</c>. The class is partial, since the build writes the rest of it:
/// a <c>Construct</c> that takes these services, in their order, for the <see cref="Container"/> to call. One that may be missing is
/// nullable.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ServiceAttribute : Attribute;
