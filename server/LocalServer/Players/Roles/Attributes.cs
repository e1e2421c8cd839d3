using BattleReplay;
using ZylFixLib;
using static ResDef.ActorAttrDataType;
using ActorAttrData = BattleCore.ActorAttrData;

namespace LocalServer.Players;

/// <summary>What its level and all that it wears make of a role.</summary>
sealed class Attributes
{
    const int OwnHealth = 950,
        HealthPerLevel = 100,
        OwnDamage = 40,
        DamagePerLevel = 10,
        Mana = 100,
        Speed = 4,
        NewHeroes = 50;
    const double Raw = 1L << 32;

    /// <summary>An element goes with every blow of whoever has some of it.</summary>
    static readonly (ActorAttrDataType Attack, ActorAttrDataType Rate)[] s_elements =
    [
        (SkyAtk, SkyHitRatio),
        (TerraAtk, TerraHitRatio),
        (OceanAtk, OceanHitRatio),
        (ChaosAtk, ChaosHitRatio),
    ];

    readonly Dictionary<ActorAttrDataType, double> m_flat = [],
        m_ratio = [];
    readonly Tables m_tables;
    ulong? m_fight;

    /// <summary>Running speed, and seconds per attack.</summary>
    readonly double m_speed,
        m_strike;

    public Attributes(Role role, Tables tables)
    {
        m_tables = tables;
        m_speed = Speed * (1 + Features.Horse.Haste(role, tables));
        m_flat[MaxHp] = OwnHealth + HealthPerLevel * (role.Level - 1) + 10.0 * role.Training;
        m_flat[Damage] = OwnDamage + DamagePerLevel * (role.Level - 1) + role.Training;
        var worn = role
            .Worn.Select(piece => (Piece: piece, Row: tables.Find<EquipConfig>(piece.Id)))
            .Where(pair => pair.Row != null)
            .ToList();
        foreach (var (piece, row) in worn)
            AddPiece(piece, row!);
        AddSuits(worn!);
        int weapon = worn.Select(pair => (int)pair.Row!.WeaponType).FirstOrDefault(type => type != 0);
        m_strike = (tables.Find<WeaponConfig>(weapon) ?? tables.Rows<WeaponConfig>()[0]).AttackSpeed;
        foreach (var bonuses in Features.Feature.Bonuses)
            Add(bonuses(role, tables));
    }

    public double this[ActorAttrDataType type] => m_flat.GetValueOrDefault(type) * (1 + m_ratio.GetValueOrDefault(type));
    public long Health => (long)this[MaxHp];

    /// <summary>Lowest star of all worn pieces; 0 while the suit is incomplete.</summary>
    public uint SuitStar { get; private set; }

    /// <summary>One number to compare heroes by; a new one has 100. What counts in hundredths makes all the rest worth more.</summary>
    public ulong Fight => m_fight ??= Weigh();

    ulong Weigh()
    {
        double sum = 0,
            ratio = 1,
            factor = 1;
        foreach (var type in m_flat.Keys)
        {
            var row = m_tables.Find<AttrDataConfig>((int)type);
            double worth = this[type] * (row?.FightValWeight ?? 1);
            switch ((ResFightValType?)row?.FightValType)
            {
                case ResFightValType.FIGHTVAL_TYPE_B_COOPERATE_ADDITION:
                    ratio += worth;
                    break;
                case ResFightValType.FIGHTVAL_TYPE_C_SEPARATE_ADDITION:
                    factor *= 1 + worth;
                    break;
                default:
                    sum += worth;
                    break;
            }
        }
        return (ulong)Math.Max(0, Math.Round(sum * ratio * factor) - NewHeroes);
    }

    /// <summary>What some bonuses alone are worth.</summary>
    public static ulong Worth(Tables tables, IEnumerable<ResAttrImpactData> bonuses)
    {
        double sum = 0;
        foreach (var bonus in bonuses)
            sum += bonus.Value * (tables.Find<AttrDataConfig>(bonus.DataType)?.FightValWeight ?? 0);
        return (ulong)Math.Round((float)sum); // the last digits of a sum of small numbers are noise
    }

    void Add(ActorAttrDataType type, int how, double value)
    {
        if (type == None)
            return;
        var sum = how == (int)ActorAttrAddType.ABSOLUTE_VAL ? m_flat : m_ratio;
        sum[type] = sum.GetValueOrDefault(type) + value;
    }

    void Add(IEnumerable<ResAttrImpactData> bonuses)
    {
        foreach (var bonus in bonuses)
            Add((ActorAttrDataType)bonus.DataType, (int)bonus.AddType, bonus.Value);
    }

    /// <summary>A better prefix raises the piece's own values, stars raise them again, and levels add to them.</summary>
    void AddPiece(Piece piece, EquipConfig row)
    {
        var prefix = m_tables.Find<EquipPrefixParamConfig>(piece.Quality, piece.Prefix);
        var level = m_tables.Find<EquipUpLevelConfig>(row.Type, Math.Min(piece.Level, Features.Equipment.MostLevel(m_tables, row, piece)));
        var star = m_tables.Find<EquipUpStarLvConfig>(row.Type, piece.Star);
        foreach (var own in row.ImpactData)
            Add(
                (ActorAttrDataType)own.DataType,
                (int)own.AddType,
                own.Value * (1 + (prefix?.LevelParam ?? 0)) * (1 + (star?.AttrAddRate ?? 0))
            );
        Add(level?.ImpactData ?? []);
        Add(star?.ImpactData ?? []);
        foreach (uint stone in piece.Stones.Values)
            Add(m_tables.Find<StoneConfig>(stone)?.ImpactData ?? []);
        foreach (var extra in piece.Extras)
            if (extra.Move == 0)
                Add((ActorAttrDataType)extra.Attr, extra.AddType, extra.Value * (1 + (prefix?.AttachAttrParam ?? 0)));
    }

    void AddSuits(List<(Piece Piece, EquipConfig Row)> worn)
    {
        foreach (var suit in worn.Where(pair => pair.Row.SuitID != 0).GroupBy(pair => pair.Row.SuitID))
            if (m_tables.Find<EquipSuitConfig>(suit.Key) is { } steps)
                Add(steps.SuitActiveList.Where(step => step.Num > 0 && step.Num <= suit.Count()).Select(step => step.ImpactData));
        if (worn.Count < (int)EquipPosDefine.EquipShoe)
            return;
        var (grade, quality, star) = (
            worn.Min(pair => pair.Row.PinJie),
            worn.Min(pair => pair.Piece.Quality),
            worn.Min(pair => pair.Piece.Star)
        );
        Add(m_tables.Find<EquipQualitySuitConfig>(grade, quality)?.ImpactData ?? []);
        if (m_tables.Rows<EquipStarLvSuitConfig>().Where(row => row.SuitStarLv <= star).MaxBy(row => row.SuitStarLv) is not { } waking)
            return;
        Add(waking.ImpactData);
        SuitStar = (uint)waking.SuitStarLv;
    }

    /// <summary>For windows.</summary>
    public CSActorAttrData Shown() =>
        new()
        {
            MaxHP = Health,
            MaxMP = Mana,
            Damage = (long)this[Damage],
            MoveSpeed = (float)m_speed,
            CritAtkRatio = (float)this[CritAtkRatio],
            CritAtkMulti = (float)this[CritAtkMulti],
            DodgeRatio = (float)this[DodgeRatio],
            CollisionDamageReduceRatio = (float)this[CollisionDamageReduceRatio],
            BulletDamageReduceRatio = (float)this[BulletDamageReduceRatio],
            GuaJiRewardRatio = (float)this[GuaJiRewardRatio],
        };

    /// <summary>
    /// Every one that the role has, for the list of all, and those that
    /// it had when it was told last. Speed is told as the weapon has it.
    /// </summary>
    public CSActorAttrKvData Listed(HashSet<ActorAttrDataType> told)
    {
        ActorAttrDataType[] rates = [.. s_elements.Where(element => this[element.Attack] > 0).Select(element => element.Rate)],
            now = [.. m_flat.Keys.Concat(m_ratio.Keys).Where(type => this[type] != 0).Union(rates)],
            all = [.. now.Union(told).Order()];
        told.Clear();
        told.UnionWith(now);
        // the two great ones are whole numbers and travel as such
        CSActorAttrKvBigItem[] great =
        [
            .. all.Where(IsGreat).Select(type => new CSActorAttrKvBigItem { AttrID = (ushort)type, Value = (long)this[type] }),
        ];
        CSActorAttrKvFloatItem[] others =
        [
            .. all.Where(type => !IsGreat(type))
                .Select(type => new CSActorAttrKvFloatItem
                {
                    AttrID = (ushort)type,
                    Value = (float)(
                        type == AttackSpeed ? m_strike * (1 + this[type])
                        : rates.Contains(type) ? 1
                        : this[type]
                    ),
                }),
        ];
        return new() { AttrBigItem = great, AttrFloatItem = others };

        static bool IsGreat(ActorAttrDataType type) => type is MaxHp or Damage;
    }

    /// <summary>For battles: all that they know, in their measures.</summary>
    public CSActorBattleAttrData Fought()
    {
        // factors start at 100 %, and the limit of a shield is the full health
        var fighter = new ActorAttrData
        {
            MagicPoisonRatio = 1,
            MagicThunderRatio = 1,
            MagicFireRatio = 1,
            MagicIceRatio = 1,
            ShieldUpLimit = 1,
        };
        foreach (var type in m_flat.Keys)
            if (type is not (MaxHp or Damage or MoveSpeed or AttackSpeed))
                fighter.AddAttrElem((uint)type, Exactly(this[type]), ActorAttrAddType.ABSOLUTE_VAL);
        (fighter.MoveSpeed, fighter.AttackSpeed) = (Exactly(m_speed), Exactly(m_strike / (1 + this[AttackSpeed])));
        // an element applies to every attack, with the hero's own critical factor
        if (fighter.SkyAtk > 0)
            (fighter.SkyHitRatio, fighter.SkyAddRatio, fighter.SkyCritAtkMulti) = (1, 1, fighter.CritAtkMulti);
        if (fighter.TerraAtk > 0)
            (fighter.TerraHitRatio, fighter.TerraAddRatio, fighter.GroundCritAtkMulti) = (1, 1, fighter.CritAtkMulti);
        if (fighter.OceanAtk > 0)
            (fighter.OceanHitRatio, fighter.OceanAddRatio, fighter.OceanCritAtkMulti) = (1, 1, fighter.CritAtkMulti);
        if (fighter.ChaosAtk > 0)
            (fighter.ChaosHitRatio, fighter.ChaosAddRatio, fighter.ChaosCritAtkMulti) = (1, 1, fighter.CritAtkMulti);
        var sent = new CSActorBattleAttrData();
        BattleAttrUtil.BattleAttrToCSAttr(fighter, sent);
        (sent.MaxHP, sent.MaxMP, sent.Damage) = (Health, Mana, (long)this[Damage]);
        return sent;
    }

    static FP Exactly(double value) => FP.FromRaw((long)(value * Raw));
}
