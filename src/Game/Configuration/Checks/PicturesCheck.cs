using System.Security.Cryptography;
using System.Text.RegularExpressions;

namespace Game.Configuration.Checks;

/// <summary>Checks that every picture named in the content exists, and that no two people have the same face.</summary>
public sealed partial class PicturesCheck : ContentCheck
{
    protected override string FileName => "Assets/Pictures.json";

    protected override void Check()
    {
        var pictures = Path.Combine(Content.Folder, "pictures");
        var drawn = Directory.GetFiles(pictures, "*", SearchOption.AllDirectories)
            .Select(path => Path.ChangeExtension(Path.GetRelativePath(pictures, path), null).Replace('\\', '/'))
            .ToHashSet();

        foreach (var file in Directory.GetFiles(Path.Combine(Content.Folder, "Assets")).Select(path => Path.GetFileName(path)))
        {
            foreach (var name in PictureName()
                .Matches(Content.ReadText($"Assets/{file}"))
                .Select(match => match.Groups[1].Value)
                .Distinct())
                Require(drawn.Contains(name), name, $"is named in Assets/{file}, but there is no such file in pictures/");
        }

        var portraits = Directory.GetFiles(Path.Combine(pictures, "portraits"));
        foreach (var twins in portraits.GroupBy(path => Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(path)))))
            Require(
                twins.Count() == 1,
                Path.GetFileName(twins.First()),
                $"looks like {twins.Count() - 1} others in pictures/portraits: each needs a portrait of his own");
    }

    [GeneratedRegex("\"((?:icons|flags|countries|titles|portraits|resources)/[^\"]+)\"")]
    private static partial Regex PictureName();
}
