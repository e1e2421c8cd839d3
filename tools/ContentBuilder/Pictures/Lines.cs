using System.Buffers;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace ContentBuilder.Pictures;

/// <summary>Works along the columns or rows of a picture, eight of them side by side in each vector.</summary>
static class Lines
{
    const int Lanes = 8;

    /// <summary>Changes eight lines at once; the result may lie in either span.</summary>
    public delegate Span<Vector256<float>> Work(Span<Vector256<float>> lines, Span<Vector256<float>> spare);

    public static void Down(float[] values, int width, int height, Work work) =>
        Rows.Each((width + Lanes - 1) / Lanes, Lanes * height, strip =>
        {
            int left = strip * Lanes,
                count = Math.Min(Lanes, width - left);
            var all = ArrayPool<Vector256<float>>.Shared.Rent(2 * height);
            var lines = all.AsSpan(0, height);
            var numbers = MemoryMarshal.Cast<Vector256<float>, float>(lines);
            for (int y = 0; y < height; y++)
                values.AsSpan(y * width + left, count).CopyTo(numbers[(y * Lanes)..]);
            numbers = MemoryMarshal.Cast<Vector256<float>, float>(work(lines, all.AsSpan(height, height)));
            for (int y = 0; y < height; y++)
                numbers.Slice(y * Lanes, count).CopyTo(values.AsSpan(y * width + left));
            ArrayPool<Vector256<float>>.Shared.Return(all);
        });

    /// <typeparam name="T">What a pixel is: a number, or a vector of its four.</typeparam>
    public static void Across<T>(float[] values, int width, int height, Work work)
        where T : struct
    {
        int together = MemoryMarshal.Cast<Vector256<float>, T>([default]).Length;
        Rows.Each((height + together - 1) / together, Lanes * width, strip =>
        {
            int top = strip * together,
                count = Math.Min(together, height - top);
            var rows = MemoryMarshal.Cast<float, T>(values.AsSpan()).Slice(top * width, count * width);
            var all = ArrayPool<Vector256<float>>.Shared.Rent(2 * width);
            var lines = all.AsSpan(0, width);
            var pixels = MemoryMarshal.Cast<Vector256<float>, T>(lines);
            for (int y = 0; y < count; y++)
            {
                var row = rows.Slice(y * width, width);
                for (int x = 0; x < row.Length; x++)
                    pixels[x * together + y] = row[x];
            }
            pixels = MemoryMarshal.Cast<Vector256<float>, T>(work(lines, all.AsSpan(width, width)));
            for (int y = 0; y < count; y++)
            {
                var row = rows.Slice(y * width, width);
                for (int x = 0; x < row.Length; x++)
                    row[x] = pixels[x * together + y];
            }
            ArrayPool<Vector256<float>>.Shared.Return(all);
        });
    }
}
