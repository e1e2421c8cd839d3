using Raylib_cs;

namespace Engine;

/// <summary>A pair of shaders on the graphics device.</summary>
sealed unsafe class Program(string vertex, string fragment)
{
    readonly Raylib_cs.Shader shader = Raylib.LoadShaderFromMemory(vertex, fragment);

    public int Place(string uniform) => Raylib.GetShaderLocation(shader, uniform);

    public void Use() => Rlgl.EnableShader(shader.Id);

    public static void Set(int place, Vector4 v) => Rlgl.SetUniform(place, &v, (int)ShaderUniformDataType.Vec4, 1);

    public static void Set(int place, int v) => Rlgl.SetUniform(place, &v, (int)ShaderUniformDataType.Int, 1);

    public static void Set(int place, ReadOnlySpan<Vector4> all)
    {
        fixed (Vector4* first = all)
            Rlgl.SetUniform(place, first, (int)ShaderUniformDataType.Vec4, all.Length);
    }
}
