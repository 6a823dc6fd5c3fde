using System.Globalization;
using Benchmarks;

// dotnet run --project tests/Benchmarks -c Release [parts of names]
if (args is [DataBenchmark.ColdStart, var playerFolder])
{
    Console.WriteLine(DataBenchmark.Load(playerFolder).ToString(CultureInfo.InvariantCulture));
    return;
}

if (args is [RestlessPlayer.Name, .. var settings])
{
    Environment.ExitCode = RestlessPlayer.Run(settings);
    return;
}

if (args is [FirstGame.Command, var program])
{
    FirstGame.Play(program);
    return;
}

if (args is [Evening.Command, var width, var height])
{
    Evening.Play(int.Parse(width), int.Parse(height));
    return;
}

var benchmarks = typeof(IBenchmark).Assembly.GetTypes()
    .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IBenchmark)))
    .Select(type => (IBenchmark)Activator.CreateInstance(type)!)
    .OrderBy(benchmark => benchmark.Names[0], StringComparer.Ordinal);
foreach (var benchmark in benchmarks)
{
    var wanted = benchmark.Names.Where(IsWanted).ToHashSet();
    if (wanted.Count == 0)
        continue;

    foreach (var figure in benchmark.Run().Where(figure => IsWanted(figure.Name)))
    {
        Console.WriteLine(figure);

        // The benchmark stops after the last figure that was asked for, since the rest can take minutes.
        wanted.Remove(figure.Name);
        if (wanted.Count == 0)
            break;
    }
}

bool IsWanted(string name) => args.Length == 0 || args.Any(part => name.Contains(part, StringComparison.Ordinal));
