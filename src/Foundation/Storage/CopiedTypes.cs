using System.Globalization;
using Newtonsoft.Json.Serialization;

namespace Foundation.Storage;

/// <summary>Names the types met while one record is copied, so that the copy needs no table and can make nothing else.</summary>
internal sealed class CopiedTypes : ISerializationBinder
{
    private readonly List<Type> _types = [];

    public Type BindToType(string? assemblyName, string typeName) => _types[int.Parse(typeName, CultureInfo.InvariantCulture)];

    public void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
    {
        var index = _types.IndexOf(serializedType);
        if (index < 0)
        {
            index = _types.Count;
            _types.Add(serializedType);
        }

        assemblyName = null;
        typeName = index.ToString(CultureInfo.InvariantCulture);
    }
}
