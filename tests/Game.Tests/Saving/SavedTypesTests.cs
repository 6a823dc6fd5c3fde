using Foundation.Storage;
using Game.Configuration;
using Game.Saving;
using Game.Tests.World;
using Game.World.Records;

namespace Game.Tests.Saving;

/// <summary>Walks over everything that a save can hold, so that a new record is caught before it stops all saving.</summary>
public sealed class SavedTypesTests
{
    private static readonly Type[] Files = [typeof(WorldData), typeof(Saves), typeof(GlobalSaveData)];

    private static readonly HashSet<Type> Saved = Walk();

    [Fact]
    public void Every_record_that_can_stand_in_for_another_is_known_by_name()
    {
        var named = GameRecordTypes.Create().Types;
        var nameless = Saved.SelectMany(DerivedFrom).Except(named).Select(type => $"{type} is missing in {nameof(GameRecordTypes)}");

        Assert.Empty(nameless.Distinct());
    }

    [Fact]
    public void Every_record_can_be_read_back_as_it_is_when_it_is_new()
    {
        var json = new GameJson(GameRecordTypes.Create());
        foreach (var type in Saved.Where(type => !type.IsAbstract))
            Assert.NotNull(json.Read(json.Write(Activator.CreateInstance(type)), type));
    }

    private static HashSet<Type> Walk()
    {
        var found = new HashSet<Type>(Files);
        for (var waiting = new Queue<Type>(Files); waiting.TryDequeue(out var type);)
        {
            foreach (var part in FullRecord.MembersOf(type).SelectMany(member => RecordsIn(member.PropertyType)).Concat(DerivedFrom(type)))
            {
                if (found.Add(part))
                    waiting.Enqueue(part);
            }
        }

        return found;
    }

    /// <summary>The type itself, or what a list of it holds.</summary>
    private static IEnumerable<Type> RecordsIn(Type type) => type switch
    {
        { IsGenericType: true } => type.GetGenericArguments().SelectMany(RecordsIn),
        { IsArray: true } => RecordsIn(type.GetElementType()!),
        _ => type.IsClass && type != typeof(string) ? [type] : [],
    };

    private static IEnumerable<Type> DerivedFrom(Type type) =>
        typeof(WorldData).Assembly.GetTypes().Where(other => other != type && !other.IsAbstract && other.IsAssignableTo(type));
}
