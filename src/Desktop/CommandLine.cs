using Engine.Display;
using Foundation.Storage;

namespace Desktop;

/// <summary>What the player asked for when starting the program.</summary>
public sealed record CommandLine(RendererChoice Renderer, DataFolder Data)
{
    public const string Help = """
        Meridian

          --renderer gpu|cpu   draw with the graphics card or with the processor
          --data DIR           keep saves and preferences in this folder
        """;

    private static readonly DataFolder Home = new(Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify) is { Length: > 0 } known
            ? known
            : AppContext.BaseDirectory,
        "Meridian"));

    /// <returns>Null when something in the arguments can't be understood.</returns>
    public static CommandLine? Parse(ReadOnlySpan<string> arguments)
    {
        var asked = new CommandLine(RendererChoice.Auto, Home);
        while (arguments is [var name, var value, .. var rest])
        {
            CommandLine? next = (name, value) switch
            {
                ("--renderer", "gpu") => asked with { Renderer = RendererChoice.Gpu },
                ("--renderer", "cpu") => asked with { Renderer = RendererChoice.Cpu },
                ("--data", not "") => asked with { Data = new DataFolder(value) },
                _ => null,
            };
            if (next == null)
                return null;

            asked = next;
            arguments = rest;
        }

        return arguments.IsEmpty ? asked : null;
    }
}
