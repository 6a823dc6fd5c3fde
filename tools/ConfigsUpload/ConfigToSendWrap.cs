namespace ConfigsUpload;

/// <summary>What an upload holds.</summary>
internal sealed record ConfigToSendWrap(string type, IReadOnlyList<ConfigToSend> value);
