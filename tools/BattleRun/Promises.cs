using System.Globalization;
using BattleCore;
using ProtoBase;
using ZylFixLib;

namespace BattleRun;

/// <summary>Something that a player gets, and what its text promises him.</summary>
/// <param name="Beside">What the other hero has already, to whom this one is compared: a lower level, or whom the skill belongs to.</param>
public sealed record Promise(
    uint Id,
    string Kind,
    (string Chinese, string English) Name,
    (string Chinese, string English) Text,
    Origin[] Origins,
    Gift Gift,
    Gift? Beside = null
)
{
    /// <summary>It is learnt in a fight, or brought along as if it were.</summary>
    public bool IsCard => Kind == Card;

    public const string Card = "card",
        Burden = "state of a champion";

    public override string ToString() => $"{Id} {Name.English} {Name.Chinese} ({Kind})";
}

/// <summary>All that tables give to a hero for his fights. The client's rows have the texts.</summary>
public sealed class Promises(string content)
{
    readonly Rows m_chinese = new(content, "ResBin"),
        m_english = new(content, "ResBin_en");

    /// <summary>Of what has levels, the last.</summary>
    public IEnumerable<Promise> All =>
        [.. Cards(), .. Moves(), .. Souls(), .. Spirits(), .. Pets(), .. Summons(), .. Forms(), .. Sets(), .. Towers(), .. Champions()];

    /// <summary>Several things may have one number. Any state or skill has one, too, whoever it belongs to.</summary>
    public List<Promise> Find(uint id)
    {
        var found = All.Where(promise => promise.Id == id).ToList();
        if (found.Count == 0 && m_chinese.All<ResDef.BuffConfig>().Exists(row => row.BuffID == id))
            found.Add(new(id, "state", ("", ""), ("", ""), [new(State: (int)id)], Bear((int)id)));
        if (found.Count == 0)
            found.AddRange(Texts<ResDef.SkillBaseConfg>(row => row.SkillID == id).Select(row => Skill(row.Own, row.English, "skill")));
        return found;
    }

    static Promise Skill(ResDef.SkillBaseConfg own, ResDef.SkillBaseConfg english, string kind) =>
        new(
            own.SkillID,
            kind,
            (own.SkillName, english.SkillName),
            (own.SkillDesc, english.SkillDesc),
            [new(Skill: own.SkillID)],
            Cast(own.SkillID)
        );

    IEnumerable<(T Own, T English)> Texts<T>(Func<T, bool>? which = null)
        where T : class, BProtoBaseStruct, new() =>
        m_chinese.All<T>().Zip(m_english.All<T>()).Where(pair => which?.Invoke(pair.First) != false);

    IEnumerable<Promise> Cards()
    {
        var beasts = m_chinese.All<ResDef.SacredBeastFieldConfig>().Select(row => (uint)row.SkillID).ToHashSet();
        var found = m_chinese
            .All<ResDef.CollectItemConfig>()
            .Where(row => (PvpItemFuncType)row.FuncType == PvpItemFuncType.AddBuff)
            .Select(row => (uint)row.FuncParam)
            .ToHashSet();
        var tide = m_chinese.All<ResDef.BeastTideSkillConfig>();
        foreach (var (own, english) in Texts<ResDef.RandomSkillLibraryConfig>(row => row.Desc != ""))
        {
            bool isState = own.Type == (byte)ResDef.RandomSkillType.BuffIDType;
            uint[] levels = tide.Find(row => row.RandomSkillLibID == own.ID) is { } level
                ? [.. tide.Where(row => row.SkillNo == level.SkillNo && row.SkillLv <= level.SkillLv).Select(row => row.RandomSkillLibID)]
                : [own.ID];
            var gift =
                beasts.Contains(own.ID) ? Cast((uint)own.SkillID)
                // works in some modes only, or is found there
                : isState && (found.Contains(own.ID) || own.IsBuffFunc == 0) ? Bear(own.BuffID)
                : Learn(levels);
            yield return new(
                own.ID,
                Promise.Card,
                (own.Name, english.Name),
                (own.Desc, english.Desc),
                [new(Card: own.ID)],
                gift,
                levels.Length > 1 ? Learn(levels[..^1]) : null
            );
            if (levels.Length == 1 && SkillConfigMgr.Instance.GetSubSkillAttrConfig((uint)own.SkillID, 2) is { StackNum: 2 })
                yield return new(
                    own.ID,
                    "card, taken again",
                    (own.Name, english.Name),
                    ("", ""),
                    [],
                    Learn([own.ID, own.ID]),
                    Learn([own.ID])
                );
        }
    }

    /// <summary>One after the other. What acts by itself takes the place of its lower level, as in the tide.</summary>
    static Gift Learn(uint[] cards) =>
        new(
            hero => hero.SelectSkillList.AddRange(cards),
            hero =>
            {
                foreach (uint card in cards.Distinct().SkipLast(1))
                    if (
                        SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(card)?.Type
                        == (byte)ResDef.RandomSkillType.AttachSkillIDType
                    )
                        hero.ForgetLibrarySkill(card);
            }
        );

    IEnumerable<Promise> Moves()
    {
        var moves = m_chinese
            .All<ResDef.WuXueBaseConfig>()
            .Where(art => (ResDef.WuXueConfigType)art.WuXueType is ResDef.WuXueConfigType.ZhaoShi or ResDef.WuXueConfigType.DianCang)
            .Select(art => art.WuXueID)
            .ToHashSet();
        var cast = m_chinese
            .All<ResDef.WuXueLevelUpConfig>()
            .Where(level => moves.Contains(level.ID))
            .GroupBy(level => level.ID)
            .Select(levels => (uint)levels.MaxBy(level => level.Level)!.SkillID)
            .ToHashSet();
        return Texts<ResDef.SkillBaseConfg>(row => cast.Contains(row.SkillID)).Select(row => Skill(row.Own, row.English, "move"));
    }

    /// <summary>What the dragon's soul does when it is called.</summary>
    IEnumerable<Promise> Souls() =>
        Texts<ResDef.LongHunSkillConfig>()
            .GroupBy(row => row.Own.SkillID)
            .Select(levels => levels.MaxBy(row => row.Own.SkillLv))
            .Select(row => new Promise(
                row.Own.ActiveSkillID,
                "skill of the dragon",
                (row.Own.SKillName, row.English.SKillName),
                (row.Own.SKillDesc, row.English.SKillDesc),
                [new(Skill: row.Own.ActiveSkillID)],
                new(
                    hero => hero.m_allLongHunSkillList.Add(new() { m_skillID = (int)row.Own.SkillID, m_skillLevel = row.Own.SkillLv }),
                    Use: (input, hero) =>
                    {
                        if (!hero.ActorData.LongHunSkillIsInCD())
                            input.SendYuanShenSkillCmd(hero);
                    }
                )
            ));

    IEnumerable<Promise> Spirits() =>
        Texts<ResDef.SpiritSkillLvUpConfig>()
            .GroupBy(row => row.Own.SkillID)
            .Select(levels => levels.MaxBy(row => row.Own.SkillLv))
            .Select(row => new Promise(
                row.Own.SkillID,
                "skill of a spirit",
                (row.Own.SKillName, row.English.SKillName),
                (row.Own.SKillDesc, row.English.SKillDesc),
                [
                    .. m_chinese
                        .All<ResDef.SpiritSkillEffectConfig>()
                        .Where(effect => effect.EffectID == row.Own.EffectID)
                        .Select(effect => new Origin(effect.SkillLibraryID, State: (int)effect.BuffID)),
                ],
                Follow(row.Own.SkillID, row.Own.SkillLv),
                Follow()
            ));

    /// <summary>A spirit at his side, with a skill or a state.</summary>
    public static Gift Follow(uint skill = 0, uint level = 0, int state = 0) =>
        new(
            hero =>
            {
                hero.ShadowData.IsWear = true;
                hero.ShadowData.CurShadowEntry.m_attrData.Damage = Trial.Attack;
                hero.ShadowData.SkillList.Add(new() { SkillID = skill, SkillLevel = level });
            },
            hero => hero.GetShadowPlayerByIdx(0).BuffMgr.AddBuff(state, null, false, 0)
        );

    IEnumerable<Promise> Pets() =>
        Texts<ResDef.PetTalentConfig>(row => row.AtkSkill != 0)
            .Select(row => new Promise(
                row.Own.TalentID,
                "talent of a pet",
                (row.Own.TalentName, row.English.TalentName),
                (row.Own.Desc, row.English.Desc),
                [new(Skill: row.Own.AtkSkill)],
                new(hero =>
                {
                    var pet = new PetCreateParam { m_petID = 1, m_normalSkillID = (int)row.Own.AtkSkill };
                    Strengthen(pet.m_attrData);
                    hero.AddPetParam(pet);
                })
            ));

    static void Strengthen(ActorAttrData attributes) =>
        (attributes.Damage, attributes.MaxHP, attributes.AttackSpeed, attributes.MoveSpeed) = (Trial.Attack, Trial.Health, 1, 4);

    /// <summary>Beside a hero who has the same summon without this skill.</summary>
    IEnumerable<Promise> Summons() =>
        Texts<ResDef.SummonSkillConfig>()
            .GroupBy(row => (row.Own.SummonID, row.Own.SkillType))
            .Select(levels => levels.MaxBy(row => row.Own.SkillLv))
            .Select(row => new Promise(
                row.Own.SummonSkillID,
                "skill of a summon",
                (row.Own.SkillName, row.English.SkillName),
                (row.Own.SkillDesc, row.English.SkillDesc),
                [new(Skill: row.Own.SummonSkillID)],
                Call(row.Own.SummonID, row.Own.SkillType, row.Own.SkillLv),
                row.Own.SkillType > 1 ? Call(row.Own.SummonID, row.Own.SkillType - 1, row.Own.SkillLv) : null
            ));

    static Gift Call(uint summon, uint skills, uint level) =>
        new(
            hero =>
            {
                var creature = new PlayerSummonElemData
                {
                    SummonID = summon,
                    SummonLevel = 1,
                    SummonSkillElemDatas =
                    [
                        .. Enumerable
                            .Range(1, (int)skills)
                            .Select(type => new PlayerSummonSkillElemData { SkillType = (uint)type, Level = level }),
                    ],
                };
                Strengthen(creature.AttrData);
                hero.summonData.m_elemDatas.Add(creature);
            },
            Use: (input, hero) =>
            {
                if (!hero.ActorData.SummonIsInCD())
                    input.SendSummonPetCmd(hero);
            }
        );

    /// <summary>Beside a hero who takes the same form without this skill.</summary>
    IEnumerable<Promise> Forms()
    {
        foreach (var (own, english) in Texts<ResDef.BianShenBaseConfig>())
            yield return new(own.BianShenType, "form", (own.BianShenName, english.BianShenName), ("", ""), [], Take(own.BianShenType, []));
        foreach (
            var (own, english) in Texts<ResDef.BianShenSkillLvUpConfig>()
                .GroupBy(row => (row.Own.BianShenType, row.Own.SkillPos))
                .Select(levels => levels.MaxBy(row => row.Own.SkillLv))
        )
            yield return new(
                own.BianShenSkillList[0],
                "skill of a form",
                (own.SKillName, english.SKillName),
                (own.SKillDesc, english.SKillDesc),
                [
                    .. own
                        .BianShenSkillList.Select(BianShenCfgMgr.Instance.GetBianShenSkillIDConfig)
                        .OfType<BianShenSkillIDConfig>()
                        .Select(skill => new Origin(skill.SkillLibraryID, skill.ActiveSkillID, (int)skill.BuffID)),
                ],
                Take(own.BianShenType, own.BianShenSkillList),
                Take(own.BianShenType, [])
            );
    }

    static Gift Take(uint form, uint[] skills) =>
        new(
            hero =>
                hero.AddBianShenData(
                    new()
                    {
                        m_bianShenType = (int)form,
                        m_bianShenStarLv = 1,
                        m_isFighting = true,
                        m_leftBianShenCount = 1,
                        m_allSkillIdList = [.. skills.Where(skill => skill != 0)],
                    }
                ),
            Use: (input, hero) =>
            {
                if (hero.ActorData.GetBianShenEntry(form) is { m_leftBianShenCount: > 0 })
                    input.SendBianShenCmd(hero, form);
            }
        );

    IEnumerable<Promise> Sets() =>
        Texts<ResDef.EquipSuitConfig>()
            .Select(row => new Promise(
                (uint)row.Own.SuitID,
                "set",
                (row.Own.SuitName, row.English.SuitName),
                ("", ""),
                [],
                new(hero =>
                {
                    foreach (var step in row.Own.SuitActiveList)
                        Own(hero.m_baseAttrData, step.ImpactData);
                })
            ));

    IEnumerable<Promise> Towers() =>
        Texts<ResDef.ElementTeamBaseConfig>()
            .Select(row => new Promise(
                (uint)row.Own.BuffID,
                "state in a tower",
                (row.Own.TowerName, row.English.TowerName),
                (row.Own.TowerDesc, row.English.TowerDesc),
                [new(State: row.Own.BuffID)],
                Bear(row.Own.BuffID)
            ));

    /// <summary>Each of them takes the same.</summary>
    IEnumerable<Promise> Champions() =>
        Texts<ResDef.CustomBossBuffConfig>()
            .DistinctBy(row => row.Own.BuffID)
            .Select(row => new Promise(
                (uint)row.Own.BuffID,
                Promise.Burden,
                (row.Own.BuffName, row.English.BuffName),
                (row.Own.BuffDesc, row.English.BuffDesc),
                [new(State: row.Own.BuffID)],
                new(Meet: foe => foe.BuffMgr.AddBuff(row.Own.BuffID, foe, false, 0))
            ));

    /// <summary>What a hero owns makes him faster by a share; fights count the seconds of a strike.</summary>
    static void Own(ActorAttrData hero, ResDef.ResAttrImpactData gain)
    {
        if ((ResDef.ActorAttrDataType)gain.DataType == ResDef.ActorAttrDataType.AttackSpeed)
            hero.AttackSpeed /= FP.One + FP.FromFloat(gain.Value);
        else
            hero.AddAttrElem((uint)gain.DataType, FP.FromFloat(gain.Value), (ResDef.ActorAttrAddType)gain.AddType);
    }

    /// <summary>What passes comes back.</summary>
    public static Gift Bear(int state)
    {
        void Add(PlayerEntity hero)
        {
            if (hero.BuffMgr.GetBufferItem(state) == null)
                hero.BuffMgr.AddBuff(state, hero, false, 0);
        }
        return new(Enter: Add, Use: (_, hero) => Add(hero));
    }

    /// <summary>As often as he can; what is always on begins once.</summary>
    static Gift Cast(uint skill) =>
        SkillConfigMgr.Instance.GetSkillBaseConfig(skill)?.SkillType == (byte)SkillType.ACTIVE_SKILL
            ? new(
                Use: (input, hero) =>
                {
                    if (hero.SkillCaster is { } caster && !caster.IsSkillInCD(skill))
                        input.SendSkillCmd(hero, skill);
                }
            )
            : new(Enter: hero => hero.SkillCaster?.PlaySkill(skill));

    sealed class Rows(string content, string folder) : TableSource
    {
        readonly Dictionary<Type, object> m_known = [];

        public List<T> All<T>()
            where T : class, BProtoBaseStruct, new()
        {
            if (!m_known.TryGetValue(typeof(T), out object? rows))
                m_known[typeof(T)] = rows = Read<T>() ?? [];
            return (List<T>)rows;
        }

        public override byte[]? Load(string fileName)
        {
            string path = Path.Combine(content, "StreamingAssets", folder, fileName + ".bytes");
            return File.Exists(path) ? File.ReadAllBytes(path) : null;
        }

        public override void Fatal(string message, params object?[] args) =>
            throw new InvalidDataException(string.Format(CultureInfo.InvariantCulture, message, args));

        public override void EditorFatal(string message, params object?[] args) => Fatal(message, args);

        public override void Warning(string message, params object?[] args) => Fatal(message, args);
    }
}
