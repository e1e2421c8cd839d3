using System.Globalization;

namespace BattleCore;

/// <summary>What developers can do to a running battle, and ask of it. Numbers are whole; each word answers.</summary>
public sealed class BattleGmHandle
{
    private const int Much = 1_000_000;

    public ActorEntity? m_currActor;
    private BattleGmMgr m_gmMgr = null!;

    public ActorEntity? CurrActor
    {
        set => m_currActor = value;
    }

    private ActorEntity Hero => m_currActor!;

    public void Init(BattleGmMgr gmMgr)
    {
        m_gmMgr = gmMgr;
        On("addbuff", "ID [STACKS]", 1, n => Hero.BuffMgr.AddBuff(n[0], Hero, false, Or(n, 1, 0)) ? SeeBuffs() : $"no buff {n[0]}");
        On("rmvbuff", "ID", 1, n =>
        {
            Hero.BuffMgr.RmvBuff(n[0]);
            return SeeBuffs();
        });
        On("seebuff", "", 0, _ => SeeBuffs());
        On("seeattr", "", 0, _ => SeeAttributes());
        On("seerundata", "", 0, _ => SeeRunData());
        On("playskill", "ID", 1, n => PlaySkill((uint)n[0]));
        On("stopskill", "", 0, _ =>
        {
            Hero.SkillCaster?.StopAllSkill();
            return SeeSkill();
        });
        On("seeskill", "", 0, _ => SeeSkill());
        On("seesubskill", "", 0, _ => SeeSubSkills());
        On("learnskill", "ID of the library", 1, n => Learn((uint)n[0]));
        On("setskillspeed", "SPEED", 1, n =>
        {
            if (Hero.SkillCaster is not { } caster || n[0] <= 0)
                return "the speed must be above 0";
            caster.SpeedScale = n[0] * FP.EN2;
            return $"skills at {n[0]}%";
        });
        On("setdecspeed", "PERCENT", 1, n =>
        {
            if (n[0] is < 0 or > 100)
                return "0 to 100 percent";
            Hero.ActorData.m_baseData.SetAttr(ActorAttrDataType.MoveSpeed, Hero.ActorData.m_baseData.MoveSpeed * (100 - n[0]) * FP.EN2);
            Hero.ActorData.MarkBaseImpactDirty();
            return $"{n[0]}% slower";
        });
        On("smash", "", 0, _ => Smash());
        On("maxhp", "[COUNT]", 0, n => Strengthen(Or(n, 0, Much), 1));
        On("niubi", "", 0, _ => Strengthen(Much, 1000));
        On("nodeath", "[TIMES]", 0, n => Count("lives to lose", Hero.ActorData.NoDeathCount = Or(n, 0, Much)));
        On("setnodeath", "TIMES", 1, n => Count("lives to lose", Hero.ActorData.NoDeathCount = n[0]));
        On("setshield", "COUNT", 1, n => Count("shield", Hero.ActorData.Shield = n[0]));
        On("addmp", "COUNT", 1, n => Count("mp", Hero.ActorData.MP += n[0]));
        On("setmp", "COUNT", 1, n => Count("mp", Hero.ActorData.MP = n[0]));
    }

    /// <summary>Whoever sends too little, or no number, reads what the word takes.</summary>
    private void On(string word, string usage, int least, Func<int[], string> act) => m_gmMgr.RegGmCmd(word, param =>
        {
            int[] numbers = new int[param.Count];
            for (int i = 0; i < numbers.Length; i++)
                if (!int.TryParse(param[i], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out numbers[i]))
                    least = int.MaxValue;
            m_gmMgr.Say(
                numbers.Length < least ? $"usage: {word} {usage}"
                : m_currActor == null ? $"{word}: nobody fights here"
                : act(numbers)
            );
        });

    private static int Or(int[] numbers, int at, int or) => at < numbers.Length ? numbers[at] : or;

    private static string Count(string what, int value) => $"{what}: {value}";

    private string PlaySkill(uint skillId)
    {
        if (Hero.SkillCaster is not { } caster || SkillConfigMgr.Instance.GetSkillBaseConfig(skillId) is not { } row)
            return $"no skill {skillId}";
        if (SkillDispConfigMgr.Instance.GetSkillDispData((int)row.SkillDispID) == null)
            return $"skill {skillId} plays {row.SkillDispID}, which nobody has written";
        ActorEntity? target = Hero.Context.actorMgr.FindNearActor(Hero.Position, ActorEntityHelper.GetEnemySide(Hero), FP.Zero, Hero);
        caster.PlaySkill(skillId, target, forceCaster: true, checkCd: false);
        return $"plays {skillId}";
    }

    private string Learn(uint libSkillId)
    {
        if (SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(libSkillId) == null)
            return $"no skill {libSkillId} to learn";
        if (Hero is not PlayerEntity player)
            return "only a hero learns";
        player.LearnSkill(libSkillId);
        player.ApplySubSkills();
        return SeeSubSkills();
    }

    private string Smash()
    {
        var foes = new FMultiList<ActorEntity>();
        Hero.Context.actorMgr.GetAllActorsBySide(ActorEntityHelper.GetEnemySide(Hero), foes);
        int count = 0;
        while (foes.MoveNext())
        {
            if (foes.Current.IsDied)
                continue;
            ActorEntityEventHelper.SendStateEvent(foes.Current, ActorStateEvent.Actor_Die, null);
            count++;
        }
        return $"{count} fallen";
    }

    private string Strengthen(int hp, int attack)
    {
        ActorAttrData attr = Hero.ActorData.m_baseData;
        (attr.MaxHP, attr.Damage) = (hp, attr.Damage * attack);
        Hero.ActorData.MarkBaseImpactDirty();
        Hero.ActorData.HP = Hero.ActorData.AttrData.MaxHP;
        return SeeRunData();
    }

    private string SeeRunData()
    {
        ActorData data = Hero.ActorData;
        return $"hp {data.HP} / {(long)data.AttrData.MaxHP}, mp {data.MP} / {data.AttrData.MaxMP}, attack {(long)data.AttrData.Damage}\n"
            + $"shield {data.Shield} + {data.ShieldNew}, lives to lose {data.NoDeathCount} + {data.NoDeathCountNew}";
    }

    private string SeeAttributes() =>
        string.Join(
            "  ",
            from type in Enum.GetValues<ActorAttrDataType>()
            let value = Hero.ActorData.AttrData.Seen(type)
            where value != 0
            select string.Create(CultureInfo.InvariantCulture, $"{type} {value}")
        );

    private string SeeBuffs() =>
        Hero.BuffMgr.GetBuffCount() == 0
            ? "no buffs"
            : string.Join("  ", Hero.BuffMgr.GetBuffList().ConvertAll(buff => $"{buff.BuffID} x{buff.BuffStackNum}"));

    private string SeeSkill() => Hero.SkillCaster is { CurrSkillId: not 0 and var skill } ? $"casts {skill}" : "casts nothing";

    private string SeeSubSkills() =>
        Hero.SkillCaster?.m_subSkillMgr is { SubSkillList: { Count: > 0 } list }
            ? string.Join("  ", list.Select(skill => $"{skill.m_subSkillId} x{skill.m_stackNum}"))
            : "no sub-skills";
}
