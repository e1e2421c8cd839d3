using Raylib_cs;

namespace Engine;

/// <summary>A rectangle of pixels on a page, counted from the lower left.</summary>
readonly record struct Cell(FigurePage Page, int X, int Y, int Width, int Height)
{
    /// <summary>Neither too small nor a waste.</summary>
    public bool Fits(int width, int height) => Width >= width && Height >= height && Width <= width * 2 && Height <= height * 2;
}

/// <summary>A render texture with rows of cells; freed cells serve figures of about the same size.</summary>
sealed unsafe class FigurePage
{
    public const int Side = 2048;

    readonly record struct Row(int Y, int Height, int Used);

    readonly List<Row> rows = [];
    readonly List<Cell> free = [];
    int taken;

    public bool IsEmpty => taken == 0;

    public readonly Texture Texture;
    public readonly uint Buffer = Rlgl.LoadFramebuffer();

    public FigurePage(uint depth)
    {
        var color = Rlgl.LoadTexture(null, Side, Side, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.FramebufferAttach(Buffer, color, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        AttachDepth(depth);
        Textures.Smooth(color);
        Texture = new()
        {
            Name = "figures",
            Width = Side,
            Height = Side,
            Gpu = color,
        };
    }

    public bool TryTake(int width, int height, out Cell cell)
    {
        if (!Find(width, height, out cell))
            return false;
        taken++;
        return true;
    }

    bool Find(int width, int height, out Cell cell)
    {
        if (TryReuse(width, height, out cell))
            return true;
        for (var i = 0; i < rows.Count; i++)
        {
            var row = rows[i];
            if (row.Height != height || row.Used + width > Side)
                continue;
            rows[i] = row with { Used = row.Used + width };
            cell = new(this, row.Used, row.Y, width, height);
            return true;
        }
        var y = rows.Count == 0 ? 0 : rows[^1].Y + rows[^1].Height;
        cell = new(this, 0, y, width, height);
        if (y + height > Side)
            return false;
        rows.Add(new(y, height, width));
        return true;
    }

    /// <summary>The smallest that fits: a new page would cost a frame a tenth of a second.</summary>
    bool TryReuse(int width, int height, out Cell cell)
    {
        var best = -1;
        for (var i = 0; i < free.Count; i++)
            if (free[i].Fits(width, height) && (best < 0 || free[i].Width * free[i].Height < free[best].Width * free[best].Height))
                best = i;
        cell = best < 0 ? default : free[best];
        if (best >= 0)
            free.RemoveAt(best);
        return best >= 0;
    }

    /// <summary>A page without figures begins anew, so that large ones never run out of room.</summary>
    public void Give(Cell cell)
    {
        if (--taken == 0)
        {
            Empty();
            return;
        }
        free.Add(cell);
    }

    public static uint MakeDepth() => Rlgl.LoadTextureDepth(Side, Side, true);

    public void Unload()
    {
        AttachDepth(0); // or it would be deleted along with the buffer
        Rlgl.UnloadFramebuffer(Buffer);
        Rlgl.UnloadTexture(Texture.Gpu);
    }

    void AttachDepth(uint depth) =>
        Rlgl.FramebufferAttach(Buffer, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);

    public void Empty()
    {
        taken = 0;
        rows.Clear();
        free.Clear();
    }
}
