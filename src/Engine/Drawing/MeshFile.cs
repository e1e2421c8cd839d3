using System.Collections.Generic;
using System.IO;
using System.Numerics;
using System.Text;

namespace Engine;

/// <summary>
/// A mesh as it lies on disk (.mesh): corners of some 30 bytes, triangles of three corner numbers, and the names of the nodes
/// that move it. It knows nothing of the engine, so that the content builder writes with the same code.
/// World is left-handed: x right, y up, z away. Triangles run clockwise seen from outside.
/// </summary>
sealed class MeshFile
{
    public struct Corner
    {
        /// <summary>In the space of its node.</summary>
        public Vector3 Position;
        public Vector3 Normal;

        /// <summary>Normal without hard edges, for the outline; width 0 = no outline.</summary>
        public Vector3 OutlineNormal;
        public float OutlineWidth;

        /// <summary>Red, green, blue of 0..1; `Material` tells the light what it shines on.</summary>
        public Vector3 Color;

        /// <summary>255 cloth, 200 hair, 150 metal, 100 skin, 50 glowing, 20 jelly.</summary>
        public byte Material;

        /// <summary>0..1, v from the top.</summary>
        public Vector2 Uv;

        /// <summary>Place in `Nodes`.</summary>
        public byte Node;

        /// <summary>How much wind and motion move it; 0 = stiff.</summary>
        public float Sway;
    }

    const uint Mark = 0x3148534D; // "MSH1"

    public readonly List<string> Nodes = new();
    public readonly List<Corner> Corners = new();
    public readonly List<int> Triangles = new();

    public byte[] Write()
    {
        var stream = new MemoryStream();
        using var w = new BinaryWriter(stream, Encoding.UTF8);
        w.Write(Mark);
        w.Write((byte)Nodes.Count);
        foreach (var name in Nodes)
            w.Write(name);
        w.Write(Corners.Count);
        w.Write(Triangles.Count);
        foreach (var c in Corners)
        {
            w.Write(c.Position.X);
            w.Write(c.Position.Y);
            w.Write(c.Position.Z);
            Write(w, c.Normal);
            Write(w, c.OutlineNormal);
            w.Write((System.Half)c.OutlineWidth);
            w.Write(Byte(c.Color.X));
            w.Write(Byte(c.Color.Y));
            w.Write(Byte(c.Color.Z));
            w.Write(c.Material);
            w.Write((System.Half)c.Uv.X);
            w.Write((System.Half)c.Uv.Y);
            w.Write(c.Node);
            w.Write((System.Half)c.Sway);
        }
        var wide = Corners.Count > ushort.MaxValue;
        foreach (var i in Triangles)
        {
            if (wide)
                w.Write(i);
            else
                w.Write((ushort)i);
        }
        w.Flush();
        return stream.ToArray();
    }

    public static MeshFile Read(byte[] bytes)
    {
        using var r = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        if (r.ReadUInt32() != Mark)
            throw new InvalidDataException("not a mesh file");
        var file = new MeshFile();
        for (int n = r.ReadByte(); n > 0; n--)
            file.Nodes.Add(r.ReadString());
        var corners = r.ReadInt32();
        var triangles = r.ReadInt32();
        if (corners < 0 || triangles < 0 || corners > bytes.Length || triangles > bytes.Length)
            throw new InvalidDataException("damaged mesh file");
        for (var i = 0; i < corners; i++)
        {
            file.Corners.Add(
                new()
                {
                    Position = new(r.ReadSingle(), r.ReadSingle(), r.ReadSingle()),
                    Normal = ReadNormal(r),
                    OutlineNormal = ReadNormal(r),
                    OutlineWidth = (float)r.ReadHalf(),
                    Color = new Vector3(r.ReadByte(), r.ReadByte(), r.ReadByte()) / 255,
                    Material = r.ReadByte(),
                    Uv = new((float)r.ReadHalf(), (float)r.ReadHalf()),
                    Node = r.ReadByte(),
                    Sway = (float)r.ReadHalf(),
                }
            );
        }
        var wide = corners > ushort.MaxValue;
        for (var i = 0; i < triangles; i++)
        {
            var corner = wide ? r.ReadInt32() : r.ReadUInt16();
            if ((uint)corner >= (uint)corners)
                throw new InvalidDataException("damaged mesh file");
            file.Triangles.Add(corner);
        }
        return file;
    }

    static byte Byte(float v) => (byte)(System.Math.Clamp(v, 0, 1) * 255 + 0.5f);

    static void Write(BinaryWriter w, Vector3 normal)
    {
        w.Write((sbyte)(System.Math.Clamp(normal.X, -1, 1) * 127));
        w.Write((sbyte)(System.Math.Clamp(normal.Y, -1, 1) * 127));
        w.Write((sbyte)(System.Math.Clamp(normal.Z, -1, 1) * 127));
    }

    static Vector3 ReadNormal(BinaryReader r) => new Vector3(r.ReadSByte(), r.ReadSByte(), r.ReadSByte()) / 127;
}
