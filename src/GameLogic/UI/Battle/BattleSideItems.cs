namespace GameLogic;

/// <summary>Calls the skill of the dragon soul whose turn it is.</summary>
public sealed partial class BattleMainUILongHunSkillItem : UIWindowWidget
{
    protected override void OnCreate() => Click(BattleCoreSys.Instance.UseLongHunSkill);

    public void UpdateItem()
    {
        if (BattleSys.Instance.GetMainPlayerEntity() is not { } hero)
            return;
        var skill = hero.ActorData.GetCurLongHunSkillEntry() is { m_skillID: not 0, m_skillLevel: not 0 } entry
            ? LongHunConfigMgr.Instance.GetLongHunSkillCfg((uint)entry.m_skillID, entry.m_skillLevel)
            : null;
        Show(skill != null);
        if (skill == null)
            return;
        m_imgIcon.Set(skill.SkillIcon);
        m_cd.Run(hero.GetLongHunSkillCDPercent().AsFloat(), skill.SkillCoolTime);
    }
}

/// <summary>Calls the summoned beasts, one after the other. The last one's fight must be over first.</summary>
public sealed partial class BattleMainUISummonPetItem : UIWindowWidget
{
    protected override void OnCreate() =>
        Click(() =>
        {
            BattleCoreSys.Instance.SummonPet();
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundBattleClickSummon);
        });

    public void UpdateItem()
    {
        var hero = BattleSys.Instance.Has(ModeTraits.NoSummons) ? null : BattleSys.Instance.GetMainPlayerEntity();
        var next = hero == null ? null : SummonCfgMgr.Instance.GetSummonBaseConfig(hero.ActorData.GetCurSummonID());
        var fights = hero == null ? null : LastOf(hero);
        Show((next ?? fights) != null);
        if ((next ?? fights) is not { } shown)
            return;
        m_imgIcon.Set(shown.FightIcon);
        m_imgIcon.Gray(next == null);
        m_cd.Run(hero!.ActorData.GetSummonCDPercent().AsFloat(), (fights ?? shown).FightTime);
    }

    static SummonBaseConfig? LastOf(ActorEntity hero) =>
        hero.CreateData.m_playerParam?.summonData.m_elemDatas.ElementAtOrDefault(Math.Max(hero.ActorData.CurSummonIndex - 1, 0))
            is { } summon
            ? SummonCfgMgr.Instance.GetSummonBaseConfig(summon.SummonID)
            : null;
}
