using System.Numerics;
using ContentBuilder.Core;
using ContentBuilder.Pictures;

namespace ContentBuilder.Landscapes;

/// <summary>Boards, bricks, flagstones or sand: walls, and with "y", their horizon, floors that run away from the viewer.</summary>
static class Laid
{
    /// <summary>How far a point is from the next joint, which piece it lies on, and how its grain colours it.</summary>
    readonly record struct Spot(float Joint, int Piece, float Grain);

    public static void Paint(Scene scene, Layer layer, int seed)
    {
        var look = layer.Look;
        var flat = scene.Flat(layer);
        bool floor = look.Has("y");
        float s = scene.Scale,
            size = look["n", 1],
            horizon = look["y", 0],
            away = look["z", 0],
            deep = look["k", 1];
        Func<float, float, int, Spot> at = look.Material switch
        {
            "boards" => Boards,
            "bricks" => Bricks,
            "flags" => Flags,
            _ => Sand,
        };
        var heights = new Field(scene.Width, scene.Height);
        var tones = new Field(scene.Width, scene.Height);
        scene.Each(
            (x, y, i) =>
            {
                if (flat.Values[i * 4 + 3] <= 0)
                    return;
                float ux = x / s + scene.Box.Left,
                    uy = y / s + scene.Box.Top,
                    piece = 46 * size,
                    fine = 1;
                if (floor)
                {
                    float below = MathF.Max(uy - horizon, 2);
                    piece = below / 8 * size;
                    fine = Ease.Step(1, 5, piece);
                    (ux, uy) = ((ux - scene.Box.MidX) / piece, 4200 / below / size);
                }
                else
                    (ux, uy) = (ux / piece, uy / piece);
                var spot = at(ux, uy, seed);
                float joint = spot.Joint * piece;
                heights[i] = fine * deep * s * (2.2f * Ease.Step(0, 2.6f, joint) + 0.8f * spot.Grain);
                tones[i] =
                    1
                    + fine
                        * (
                            0.16f * (Noise.Hash(spot.Piece, 1, seed) - 0.5f) + 0.12f * spot.Grain - 0.45f * deep * Ease.Step(1.6f, 0, joint)
                        );
            }
        );
        scene.Each(
            (x, y, i) =>
            {
                float alpha = flat.Values[i * 4 + 3];
                if (alpha <= 0)
                    return;
                float slope = Math.Clamp(
                    (heights.At(x + 1, y) - heights.At(x - 1, y) + heights.At(x, y + 1) - heights.At(x, y - 1)) * 0.35f,
                    -0.6f,
                    0.6f
                );
                var color = Scene.ColorAt(flat, i) * tones[i];
                color = slope > 0 ? Vector3.Lerp(color, scene.Sun, slope * 0.4f) : Vector3.Lerp(color, color * scene.Shade, -slope);
                float haze = away;
                if (floor)
                    haze = Ease.Mix(1, away, Ease.Step(0, 0.4f * (scene.Box.Bottom - horizon), y / s + scene.Box.Top - horizon));
                scene.Pixels[i] = Vector3.Lerp(scene.Pixels[i], Vector3.Lerp(color, scene.Haze, haze * look["fade", 0.8f]), alpha);
            }
        );
    }

    static Spot Boards(float x, float y, int seed)
    {
        int board = (int)MathF.Floor(x);
        float along = y * 0.16f + Noise.Hash(board, 3, seed),
            end = along - MathF.Floor(along),
            side = x - board;
        float grain = Noise.Hills(x * 5 + 2 * Noise.Hills(x, y * 0.3f, 2, seed + 4), y * 0.45f + board * 7, 4, seed);
        return new(MathF.Min(MathF.Min(side, 1 - side), MathF.Min(end, 1 - end) * 6), board * 31 + (int)MathF.Floor(along), grain);
    }

    static Spot Bricks(float x, float y, int seed)
    {
        int row = (int)MathF.Floor(y);
        x = x * 0.55f + (row & 1) * 0.5f + 0.2f * Noise.Hash(row, 2, seed);
        int column = (int)MathF.Floor(x);
        float side = x - column,
            up = y - row;
        return new(
            MathF.Min(MathF.Min(side, 1 - side) * 1.8f, MathF.Min(up, 1 - up)),
            column * 131 + row * 17,
            Noise.Hills(x * 4, y * 3, 4, seed)
        );
    }

    static Spot Flags(float x, float y, int seed)
    {
        int column = (int)MathF.Floor(x),
            row = (int)MathF.Floor(y),
            piece = 0;
        float near = 9,
            next = 9;
        for (int j = row - 1; j <= row + 1; j++)
        for (int i = column - 1; i <= column + 1; i++)
        {
            float distance = Vector2.Distance(
                new(x, y),
                new(i + 0.15f + 0.7f * Noise.Hash(i, j, seed), j + 0.15f + 0.7f * Noise.Hash(i, j, seed + 1))
            );
            if (distance < near)
                (next, near, piece) = (near, distance, i * 131 + j * 17);
            else if (distance < next)
                next = distance;
        }
        return new((next - near) * 0.5f, piece, Noise.Hills(x * 2.5f, y * 2.5f, 4, seed));
    }

    static Spot Sand(float x, float y, int seed) =>
        new(
            1,
            0,
            0.8f * Noise.Hills(x * 2.4f, y * 2.4f, 5, seed) + 0.35f * MathF.Sin(y * 5 + 3 * Noise.Hills(x * 0.7f, y * 0.5f, 3, seed + 3))
        );
}
