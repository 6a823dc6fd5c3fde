using System.Collections;
using System.Runtime.CompilerServices;

namespace Engine.Objects;

/// <summary>Scene objects in the order in which they are shown. Children may be added and removed during an enumeration.</summary>
[CollectionBuilder(typeof(ChildList), nameof(Of))]
public sealed class ChildList : IReadOnlyList<SceneObject>
{
    private List<SceneObject> _objects;
    private int _walkers;

    internal ChildList() => _objects = [];

    private ChildList(List<SceneObject> objects) => _objects = objects;

    public int Count => _objects.Count;

    public SceneObject this[int index] => _objects[index];

    public static ChildList Of(ReadOnlySpan<SceneObject> objects) => new([.. objects]);

    public int IndexOf(SceneObject child) => _objects.IndexOf(child);

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<SceneObject> IEnumerable<SceneObject>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal void Insert(int index, SceneObject child) => Changeable().Insert(index, child);

    internal void Remove(SceneObject child)
    {
        // Searched from the end, since whole lists are mostly taken down in that order.
        var index = _objects.LastIndexOf(child);
        if (index >= 0)
            Changeable().RemoveAt(index);
    }

    private List<SceneObject> Changeable()
    {
        if (_walkers > 0)
        {
            _objects = [.. _objects];
            _walkers = 0;
        }

        return _objects;
    }

    public struct Enumerator : IEnumerator<SceneObject>
    {
        private readonly ChildList _list;
        private readonly List<SceneObject> _objects;
        private int _index;

        internal Enumerator(ChildList list)
        {
            _list = list;
            _objects = list._objects;
            _index = -1;
            list._walkers++;
        }

        public readonly SceneObject Current => _objects[_index];

        readonly object IEnumerator.Current => Current;

        public bool MoveNext() => ++_index < _objects.Count;

        public void Reset() => _index = -1;

        public readonly void Dispose()
        {
            if (_list._objects == _objects)
                _list._walkers--;
        }
    }
}
