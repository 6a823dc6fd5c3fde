namespace ConfigsUpload;

/// <summary>One setting in the form that the server expects, with its JSON as a text.</summary>
internal sealed record ConfigToSend(string key, string type, string? schemaId, string value);
