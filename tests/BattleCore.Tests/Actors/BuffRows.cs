using ProtoBase;

namespace BattleCore.Tests.Actors;

internal static class BuffRows
{
    /// <summary>A buff without end and with one level, unless the test changes them.</summary>
    public static ProtoBaseStruct[] Of(
        int id,
        Action<BuffAttrConfig>? changeLevel = null,
        Action<BuffConfig>? changeBuff = null,
        int levels = 1
    )
    {
        var buff = new BuffConfig
        {
            BuffID = id,
            TimeType = (byte)BuffTimeType.BUFF_TIME_INFINIT,
            ReplaceType = 3,
        };
        changeBuff?.Invoke(buff);
        var rows = new List<ProtoBaseStruct> { buff };
        for (int stack = 1; stack <= levels; stack++)
        {
            var level = new BuffAttrConfig { BuffID = id, StackNum = stack };
            changeLevel?.Invoke(level);
            rows.Add(level);
        }
        return [.. rows];
    }

    public static ProtoBaseStruct[] State(int id, BuffStateID state) => Of(id, changeBuff: buff => buff.State.StateID = (ushort)state);
}
