namespace Game.Progress.Leaders;

/// <inheritdoc cref="IGameLeaderData"/>
public sealed record GameLeaderData(ILeaderInfo Info) : IGameLeaderData;
