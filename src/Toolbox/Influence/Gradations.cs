using Foundation.Randoms;

namespace Toolbox.Influence;

/// <summary>
/// Divides a picture into bands of the same size, each of which grows out of the ones before: so neighbouring bands lie together, and a row
/// of them is a patch with a ragged edge.
/// </summary>
public static class Gradations
{
    /// <returns>The number of its band for each pixel, row after row. Pixels that are left over belong to the first band.</returns>
    public static int[] Create(int width, int height, int gradations, IRandomSource random)
    {
        var (bands, isFilled) = (new int[width * height], new bool[width * height]);
        var places = bands.Length / gradations;
        if (places == 0)
            return bands;

        var (filled, all) = (0, places * gradations);
        var queue = new Queue<int>(bands.Length);
        var points = new List<int>(places);
        Fill(random.Int(0, width), random.Int(0, height));
        while (filled < all)
        {
            // A band grows at any of its own points. Where all of them are closed in, the oldest open point of the picture helps.
            int point;
            if (points.Count > 0)
            {
                var drawn = random.Int(0, points.Count);
                (point, points[drawn]) = (points[drawn], points[^1]);
                points.RemoveAt(points.Count - 1);
            }
            else
            {
                point = queue.Dequeue();
            }

            var (x, y) = (point % width, point / width);
            Fill(x + 1, y);
            Fill(x - 1, y);
            Fill(x, y + 1);
            Fill(x, y - 1);
        }

        return bands;

        void Fill(int x, int y)
        {
            if (x < 0 || y < 0 || x >= width || y >= height || filled == all || isFilled[y * width + x])
                return;

            if (filled % places == 0)
                points.Clear();

            var pixel = y * width + x;
            (isFilled[pixel], bands[pixel]) = (true, filled++ / places);
            queue.Enqueue(pixel);
            points.Add(pixel);
        }
    }
}
