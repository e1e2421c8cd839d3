using Trigger = BattleCore.SkillRepeatTriggleEvent;

namespace GameLogic;

/// <summary>What a card builds on: it says in one word what to expect, and which of the hero's others it goes with.</summary>
/// <param name="Rank">The more it changes the fight, the rarer its colour.</param>
public sealed record CardKind(string Caption, ColorQuality Rank)
{
    static readonly CardKind s_blade = new("苇刃|Blade", ColorQuality.COLOR_CHEN),
        s_hit = new("连击|Hits", ColorQuality.COLOR_ZI),
        s_fall = new("收割|Falls", ColorQuality.COLOR_ZI),
        s_beside = new("随身|At hand", ColorQuality.COLOR_LAN),
        s_body = new("体魄|Body", ColorQuality.COLOR_LV);
    static readonly Dictionary<int, CardKind> s_known = [];

    public static CardKind Of(int librarySkillId)
    {
        if (!s_known.TryGetValue(librarySkillId, out var kind))
            s_known.Add(librarySkillId, kind = Look(librarySkillId));
        return kind;
    }

    /// <summary>More blades are more hits, and what lives by the fallen wants all of them.</summary>
    public bool Fits(CardKind other) =>
        this == s_blade && other == s_hit || this == s_hit && other == s_blade || this == other && this != s_beside;

    static CardKind Look(int librarySkillId)
    {
        var row = SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById((uint)librarySkillId);
        return (RandomSkillType)(row?.Type ?? 0) switch
        {
            RandomSkillType.SubSkillIDType => s_blade,
            RandomSkillType.AttachSkillIDType => Answers((uint)row!.SkillID),
            _ => s_body,
        };
    }

    /// <summary>Whatever the hero's own blows bring about.</summary>
    static bool Is(BattleCore.SkillElemData elem, Trigger wanted) =>
        elem.m_triggerType == BattleCore.SkillElemTriggerType.TriggerGlobalRepeat && elem.m_triggleRepeat.m_eventType == wanted;

    /// <summary>What it waits for tells what it is.</summary>
    static CardKind Answers(uint skillId)
    {
        if (
            SkillConfigMgr.Instance.GetSkillBaseConfig(skillId) is not { } skill
            || BattleCore.SkillDispConfigMgr.Instance.GetSkillDispData((int)skill.SkillDispID) is not { } works
        )
            return s_beside;
        bool Waits(Trigger wanted) =>
            works.m_allRuleEvent.Any(rule => Is(rule, wanted)) || works.m_allElemShootPoint.Any(point => Is(point, wanted));
        if (Waits(Trigger.KillTarget))
            return s_fall;
        if (Waits(Trigger.ShootEvent))
            return s_hit;
        return s_beside;
    }
}
