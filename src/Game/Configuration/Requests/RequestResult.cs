namespace Game.Configuration.Requests;

/// <summary>What a server has answered.</summary>
public sealed record RequestResult<T>
{
    /// <summary>None when nothing came, or nothing that can be understood.</summary>
    public T? ResponceData { get; init; }

    /// <summary>The server couldn't be reached, or there is none.</summary>
    public bool IsNetworkError { get; init; }

    public bool IsHttpError { get; init; }
    public bool IsResponceConvertedError { get; init; }
    public long Code { get; init; }
    public string Response { get; init; } = "";

    /// <summary>The answer that couldn't be understood.</summary>
    public string RequestErrorMessage { get; init; } = "";

    public bool IsValid => !IsNetworkError && !IsHttpError;
}
