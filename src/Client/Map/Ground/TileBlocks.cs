using Engine.Display;

namespace Client.Map.Ground;

/// <summary>
/// Free tiles. Those of a block share their memory, which is allocated and freed as a whole: a zoom in a large window needs hundreds of
/// tiles within moments.
/// </summary>
internal sealed class TileBlocks
{
    private readonly List<Block> _blocks = [];

    public GroundTile Take()
    {
        // From the first block that has one, so that the last blocks become empty and can be freed.
        foreach (var block in _blocks)
            if (block.Spare.TryPop(out var spare))
                return spare;

        var added = new Block();
        _blocks.Add(added);
        return added.Spare.Pop();
    }

    /// <summary>Frees memory without tiles in use, until only so many tiles are left.</summary>
    public void Shrink(int most)
    {
        for (var i = _blocks.Count - 1; i >= 0 && _blocks.Count * Block.Tiles > most; i--)
        {
            if (_blocks[i].Spare.Count < Block.Tiles)
                continue;

            _blocks[i].Dispose();
            _blocks.RemoveAt(i);
        }
    }

    private sealed class Block : IDisposable
    {
        /// <summary>Tiles in one block of memory: they fill a large page.</summary>
        public const int Tiles = 5;

        private readonly PixelBuffer _memory = new(Tiles * GroundTile.Memory);

        public Block()
        {
            for (var i = 0; i < Tiles; i++)
                Spare.Push(new GroundTile(_memory, i * GroundTile.Memory) { Spare = Spare });
        }

        /// <summary>Free tiles.</summary>
        public Stack<GroundTile> Spare { get; } = [];

        public void Dispose()
        {
            foreach (var tile in Spare)
                tile.Dispose();

            _memory.Dispose();
        }
    }
}
