using Foundation.Services;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Players;

namespace Game.ComputerPlayers.Behaviours;

/// <summary>One way for a computer country to spend its turn.</summary>
public interface IBehaviourTemplate
{
    AIBehaviourTemplate GetAIBehaviourTemplateType();

    /// <param name="points">How active the country is.</param>
    /// <returns>Ends when all is done, which may be many frames later.</returns>
    Task MakeMove(string countryKey, float points);
}

/// <summary>The base of all moves. One object makes the moves of all countries, so it keeps no data of a single move.</summary>
public abstract partial class BaseBehaviourTemplate : IBehaviourTemplate, IDisposable
{
    /// <summary>Points per move. More bring less and less.</summary>
    protected const float FullPoints = 2;

    /// <summary>How quickly further points lose their worth beyond <see cref="FullPoints"/>: 0 would count all of them.</summary>
    private const float StaticFactor = 0.05f;

    private readonly CancellationTokenSource _end = new();

    [Service] protected IWorldWarManager Wars { get; private set; }
    [Service] protected IWorldCountriesManager Countries { get; private set; }
    [Service] protected IWorldPlayersManager Players { get; private set; }

    /// <summary>Ends with the world: a waiting move must not continue in the next one.</summary>
    protected CancellationToken WorldEnds => _end.Token;

    public abstract AIBehaviourTemplate GetAIBehaviourTemplateType();

    public abstract Task MakeMove(string countryKey, float points);

    public void Dispose()
    {
        _end.Cancel();
        GC.SuppressFinalize(this);
    }

    public static float ApplyScalingDivision(float value, float staticFactor = StaticFactor, float deadLine = FullPoints) =>
        value <= deadLine ? value : (value - 1) / ((value - 1) * staticFactor + 1) + 1;
}

/// <summary>Lets the turn pass.</summary>
public sealed class IdleBehaviourTemplate : BaseBehaviourTemplate
{
    public override AIBehaviourTemplate GetAIBehaviourTemplateType() => AIBehaviourTemplate.Idle;

    public override Task MakeMove(string countryKey, float points) => Task.CompletedTask;
}
