using System.Reflection;

namespace Game.Tests;

/// <summary>Takes the place of a service and answers only the questions that a test cares for.</summary>
public class StandIn<T> : DispatchProxy
    where T : class
{
    private readonly Dictionary<string, Func<object?[], object?>> _answers = [];

    public static T For(params (string Question, Func<object?[], object?> Answer)[] answers)
    {
        var service = Create<T, StandIn<T>>();
        foreach (var (question, answer) in answers)
            ((StandIn<T>)(object)service)._answers[question] = answer;

        return service;
    }

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) =>
        _answers.TryGetValue(targetMethod!.Name, out var answer)
            ? answer(args ?? [])
            : throw new NotSupportedException($"This test has no answer for {typeof(T).Name}.{targetMethod.Name}.");
}
