using ZylFixLib;

namespace BattleCore.Tests.Numbers;

internal static class SineTable
{
    private static readonly Lazy<byte[]> s_file = new(Fix64LutBuilder.Build);

    public static byte[] File => s_file.Value;

    public static void Load()
    {
        if (!Fix64LutData.IsLoaded)
            Fix64LutData.LoadLut(File);
    }
}
