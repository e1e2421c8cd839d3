using System.Text;

namespace GameBase;

public static class DStringUtil
{
    public static int GetByteCount(string val) => Encoding.UTF8.GetByteCount(val);

    /// <summary>Takes out what chat cannot show; true when there was anything.</summary>
    public static bool RemoveSurrogate(ref string str)
    {
        int before = str.Length;
        str = string.Concat(str.Where(c => !char.IsSurrogate(c)));
        return str.Length != before;
    }
}

public static class DBitConverter
{
    public static float IntBitsToFloat(int i) => BitConverter.Int32BitsToSingle(i);

    public static int FloatToIntBits(float x) => BitConverter.SingleToInt32Bits(x);
}

/// <summary>Hosts the routines that the game starts on an object.</summary>
public sealed class CoroutineBehaviour : Component;
