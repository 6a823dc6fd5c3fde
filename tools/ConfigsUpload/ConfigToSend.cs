namespace ConfigsUpload;

/// <summary>One setting as the server takes it: its JSON travels as a text.</summary>
internal sealed record ConfigToSend(string key, string type, string? schemaId, string value);
