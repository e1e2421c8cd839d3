using System.Reflection;
using BattleCore;
using net;
using ZylFixLib;

namespace BattleReplay;

/// <summary>An actor's attributes between the battle and the wire. Fixed-point values travel as their raw bits.</summary>
public static class BattleAttrUtil
{
    const int MostMoves = 20;

    sealed record Pair(FieldInfo Wire, Func<ActorAttrData, FP> Get, Action<ActorAttrData, FP> Set);

    static readonly Pair[] s_pairs = [.. Pairs()];

    /// <summary>Equal names mean the same attribute; one has another name on the wire.</summary>
    static IEnumerable<Pair> Pairs()
    {
        foreach (var core in typeof(ActorAttrData).GetProperties())
        {
            string name = core.Name == nameof(ActorAttrData.ZhaoShiCD) ? nameof(CSActorBattleAttrData.SkillCDSub) : core.Name;
            if (
                core.PropertyType == typeof(FP)
                && typeof(CSActorBattleAttrData).GetField(name) is { } wire
                && wire.FieldType == typeof(long)
            )
                yield return new(
                    wire,
                    core.GetMethod!.CreateDelegate<Func<ActorAttrData, FP>>(),
                    core.SetMethod!.CreateDelegate<Action<ActorAttrData, FP>>()
                );
        }
    }

    public static void CSAttrToBattleAttr(CSActorBattleAttrData csAttrData, ActorAttrData attrData)
    {
        (attrData.MaxHP, attrData.Damage, attrData.MaxMP) = (csAttrData.MaxHP, csAttrData.Damage, csAttrData.MaxMP);
        foreach (var pair in s_pairs)
            pair.Set(attrData, FP.FromRaw((long)pair.Wire.GetValue(csAttrData)!));
        for (int i = 0; i < csAttrData.ZhaoShiAttrCount; i++)
        {
            var move = csAttrData.ZhaoShiAttrList[i];
            attrData.AddZhaoShiAttr(move.ZhaoShiID, move.AttrID, FP.FromRaw(move.Value));
        }
    }

    public static void BattleAttrToCSAttr(ActorAttrData attrData, CSActorBattleAttrData csAttrData)
    {
        (csAttrData.MaxHP, csAttrData.Damage, csAttrData.MaxMP) = ((long)attrData.MaxHP, (long)attrData.Damage, attrData.MaxMP);
        foreach (var pair in s_pairs)
            pair.Wire.SetValue(csAttrData, pair.Get(attrData).RawValue);
        foreach (var move in attrData.m_zhaoListAtrrList.Take(MostMoves))
            csAttrData.ZhaoShiAttrList[csAttrData.ZhaoShiAttrCount++] = new()
            {
                ZhaoShiID = move.ZhaoShiID,
                AttrID = move.AttrID,
                Value = move.Value.RawValue,
            };
    }
}
