using Foundation.Logging;
using Newtonsoft.Json;
namespace Game.Configuration.Checks;

/// <summary>Checks that every file can be read, holds only known members, and belongs to a data set.</summary>
public sealed class SchemaCheck : ContentCheck
{
    private string _file = "";

    protected override string FileName => _file;

    protected override void Check()
    {
        var types = TypesOfFiles();

        // The only file that may be absent.
        var log = $"Assets/{LoggingSettings.ResourcePath}.json";
        if (File.Exists(Path.Combine(Content.Folder, log)))
            types[log] = typeof(LoggingSettings);

        foreach (var (file, type) in types)
        {
            _file = file;
            if (File.Exists(Path.Combine(Content.Folder, file)))
                CheckFile(type);
            else
                Report(file, "is missing");
        }

        foreach (var folder in new[] { "JSON", "Assets" })
        {
            foreach (var path in Directory.GetFiles(Path.Combine(Content.Folder, folder)))
            {
                _file = $"{folder}/{Path.GetFileName(path)}";
                Require(types.ContainsKey(_file), _file, "belongs to no data set: delete it, or correct its name");
            }
        }
    }

    private void CheckFile(Type type)
    {
        var serializer = new JsonSerializer
        {
            MissingMemberHandling = MissingMemberHandling.Error,
            TypeNameHandling = TypeNameHandling.Auto,
            SerializationBinder = GameRecordTypes.Create(),
        };
        serializer.Error += (_, error) =>
        {
            // The reader reports a mistake once for each record around it. Only the innermost report counts.
            if (error.CurrentObject == error.ErrorContext.OriginalObject)
                Report(error.ErrorContext.Path, $"can't be read: {error.ErrorContext.Error.Message}");

            error.ErrorContext.Handled = true;
        };

        using var reader = new JsonTextReader(new StringReader(Content.ReadText(_file)));
        if (serializer.Deserialize(reader, type) is IRemoteConfigsData { IsValidate: false })
            Report(_file, "lacks what the game needs to start");
    }

    private static Dictionary<string, Type> TypesOfFiles()
    {
        var types = new Dictionary<string, Type>();
        foreach (var type in typeof(IRemoteDataManager).Assembly.GetTypes().Where(type => type is { IsAbstract: false, IsClass: true }))
        {
            if (RecordOf(type, typeof(BaseRemoteDataManager<>)) is { } data)
                types[$"JSON/{((IRemoteDataManager)Activator.CreateInstance(type)!).GetSaveFileName()}"] = data;
            else if (RecordOf(type, typeof(BaseShippedAssets<>)) is { } assets)
                types[((IShippedAssets)Activator.CreateInstance(type)!).FilePath] = assets;
        }

        return types;
    }

    private static Type? RecordOf(Type? type, Type generic)
    {
        while (type != null && !(type.IsGenericType && type.GetGenericTypeDefinition() == generic))
            type = type.BaseType;

        return type?.GetGenericArguments()[0];
    }
}
