using Foundation.Storage;
using Game.Configuration.Checks;

var content = new ShippedContent(args.Length > 0 ? args[0] : ContentFolder.Path);
var findings = ContentCheck.RunAll(content);

foreach (var finding in findings)
    Console.WriteLine(finding);

Console.WriteLine(findings.Count == 0 ? "The content is sound." : $"{findings.Count} findings in '{content.Folder}'.");
return findings.Count == 0 ? 0 : 1;
