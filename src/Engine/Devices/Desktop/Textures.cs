using Raylib_cs;

namespace Engine;

/// <summary>Brings pictures to the graphics device at their first use.</summary>
sealed unsafe class Textures
{
    const int Magnify = 0x2800,
        Minify = 0x2801,
        WrapU = 0x2802,
        WrapV = 0x2803,
        Linear = 0x2601,
        Smaller = 0x2701,
        Clamp = 0x812F;

    public readonly uint White = Fill(255),
        Clear = Fill(0);
    public readonly Loans Loans = new();

    public uint Of(Texture texture)
    {
        if (texture.Gpu == 0)
            Upload(texture);
        else if (texture.Changed)
            Update(texture);
        return texture.Gpu;
    }

    void Upload(Texture texture)
    {
        if (texture.Pixels is not { } pixels)
        {
            texture.Gpu = Clear;
            return;
        }
        var id = texture.Gpu = Load((void*)pixels.GetPixels(), texture.Width, texture.Height);
        Loans.Add(texture, () => Rlgl.UnloadTexture(id));
        if (texture.IsPortrait)
            Shrink(texture);
        texture.TakeChanges();
        if (texture.IsGlyphs)
            return;
        texture.Pixels = null;
        pixels.Dispose();
    }

    /// <summary>Copies of half the size and so on, for where it is drawn small.</summary>
    static void Shrink(Texture texture)
    {
        int copies;
        Rlgl.GenTextureMipmaps(texture.Gpu, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, &copies);
        Rlgl.TextureParameters(texture.Gpu, Minify, Smaller);
    }

    static void Update(Texture texture)
    {
        var (from, to) = texture.TakeChanges();
        var pixels = texture.Pixels!;
        var start = (byte*)pixels.GetPixels() + from * pixels.RowBytes;
        Rlgl.UpdateTexture(texture.Gpu, 0, from, texture.Width, to - from, PixelFormat.UncompressedR8G8B8A8, start);
        GC.KeepAlive(pixels);
    }

    static uint Fill(byte value)
    {
        var pixel = value * 0x01010101u;
        return Load(&pixel, 1, 1);
    }

    static uint Load(void* pixels, int width, int height)
    {
        var id = Rlgl.LoadTexture(pixels, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Smooth(id);
        return id;
    }

    public static void Smooth(uint id)
    {
        Rlgl.TextureParameters(id, Magnify, Linear);
        Rlgl.TextureParameters(id, Minify, Linear);
        Rlgl.TextureParameters(id, WrapU, Clamp);
        Rlgl.TextureParameters(id, WrapV, Clamp);
    }
}
