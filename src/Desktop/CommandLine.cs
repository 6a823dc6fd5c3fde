using Engine.Display;

namespace Desktop;

/// <summary>What the player asked for when starting the program.</summary>
public sealed record CommandLine(RendererChoice Renderer, string? DataFolder)
{
    public const string Help = """
        Meridian

          --renderer gpu|cpu   draw with the graphics card or with the processor
          --data DIR           keep saves and preferences in this folder
        """;

    /// <returns>Null when something in the arguments can't be understood.</returns>
    public static CommandLine? Parse(ReadOnlySpan<string> arguments)
    {
        var asked = new CommandLine(RendererChoice.Auto, null);
        while (arguments is [var name, var value, .. var rest])
        {
            CommandLine? next = (name, value) switch
            {
                ("--renderer", "gpu") => asked with { Renderer = RendererChoice.Gpu },
                ("--renderer", "cpu") => asked with { Renderer = RendererChoice.Cpu },
                ("--data", not "") => asked with { DataFolder = Path.GetFullPath(value) },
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
