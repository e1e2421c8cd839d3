using BattleCore;
using ZylFixLib;

namespace BattleRun;

/// <summary>What a hero has in a trial.</summary>
/// <param name="Build">What he brings along.</param>
/// <param name="Enter">What comes over him as he enters.</param>
/// <param name="Use">What he does whenever he has a hand free.</param>
/// <param name="Meet">What his foes have.</param>
public sealed record Gift(
    Action<PlayerCreateParam>? Build = null,
    Action<PlayerEntity>? Enter = null,
    Action<BattleRuntimeInput, PlayerEntity>? Use = null,
    Action<ActorEntity>? Meet = null
);

/// <summary>
/// A hero before a crowd, or before a boss who stands alone. He goes through all that skills wait for: he stands and walks, is struck and
/// shot at, loses a shield, is held, has little health left, falls; others fall before him, and one of them is held. Nothing is left to
/// chance but what he was given, so whatever differs comes from that.
/// </summary>
public sealed class Trial
{
    public const int Health = 10_000,
        Attack = 1000;

    const int Fast = 30,
        ShieldAt = 3 * Fast,
        WalksAt = 5 * Fast,
        StandsAt = 9 * Fast,
        HeldAt = 10 * Fast,
        WeakAt = 12 * Fast,
        CriticalAt = 15 * Fast,
        FallsAt = 19 * Fast,
        GetsUpAt = 23 * Fast,
        End = 25 * Fast;

    const uint Place = 106003,
        SmallOne = 101,
        Boss = 513,
        Claw = 1101,
        Spit = 1102;
    const int Dazed = 30422,
        Mana = 1000;

    /// <summary>Among the crowd.</summary>
    const int Captive = 3;

    /// <summary>Around the hero. The first reaches him by hand, and falls by a few blows; the last one's shots are long in the air.</summary>
    static readonly (double X, double Z)[] s_crowd = [(0.3, 1.4), (-1.5, 3), (1.6, 3.2), (0.8, 5), (2.2, 0.5), (-2, -1.5), (-0.2, 8.2)],
        s_boss = [(0, 2.2)];

    readonly BattleRunner m_battle;
    readonly BattleContext m_context;
    readonly PlayerEntity m_hero;
    readonly Gift? m_gift;
    readonly bool m_isCrowd;
    readonly (double X, double Z)[] m_places;
    readonly ActorEntity?[] m_foes;
    readonly Queue<TSVector> m_steps = new();
    readonly Measure m_measure = new();
    bool m_walks;
    int m_gone;

    public static Measure Of(Gift? gift, bool isCrowd, int seed = 1)
    {
        var hero = BattleStage.MakeHero(Chapter.ReedBlade, Health, Attack);
        hero.m_baseAttrData.MaxMP = hero.MP = Mana;
        hero.HP = Health * 4 / 5;
        gift?.Build?.Invoke(hero);
        var param = new StartLevelParam
        {
            LevelType = LevelLogicType.NormalLevelType,
            m_levelID = Place,
            m_mapID = Place,
            m_progress = 1, // who begins a run does nothing for a while
        };
        param.AddPlayerCreateParam(hero);
        using var battle = BattleRunner.Start(param, seed) ?? throw new InvalidOperationException($"level {Place} does not start");
        return new Trial(battle, isCrowd, gift).Run();
    }

    Trial(BattleRunner battle, bool isCrowd, Gift? gift)
    {
        (m_battle, m_isCrowd, m_gift, m_context) = (battle, isCrowd, gift, battle.Battle.Context);
        m_places = isCrowd ? s_crowd : s_boss;
        m_foes = new ActorEntity?[m_places.Length];
        m_hero = (PlayerEntity)m_context.actorMgr.GetPlayerEntityList()[0];
    }

    Measure Run()
    {
        m_gift?.Enter?.Invoke(m_hero);
        m_battle.RunFrame();
        m_hero.Position = TSVector.zero;
        Listen(m_hero, ActorEntityEventType.SkillImpacted, damage => m_measure.Taken += damage);
        PlaceFoes();
        foreach (var other in m_context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef).ToArray())
            if (Array.IndexOf(m_foes, other) < 0)
                m_context.actorMgr.DestroyActor(other);
        for (int frame = 0; frame < End; frame++)
        {
            Lead(frame);
            PlaceFoes();
            Strike(frame);
            var (health, place) = ((long)m_hero.ActorData.HP, m_hero.Position);
            m_battle.RunFrame();
            See(frame, health, place);
        }
        return m_measure.Close();
    }

    /// <summary>The hero through his situations.</summary>
    void Lead(int frame)
    {
        var data = m_hero.ActorData;
        data.MP = Mana;
        m_walks = frame is >= WalksAt and < StandsAt;
        m_battle.Input!.SetInputMoveCmd(m_hero, m_walks, (uint)(frame / Fast % 2 * 18000));
        // whoever walks on breaks off what he has begun
        if (frame >= Fast && !m_walks)
            m_gift?.Use?.Invoke(m_battle.Input!, m_hero);
        if (frame == ShieldAt)
            data.ShieldNew += Health / 20;
        if (frame == HeldAt)
            m_hero.BuffMgr.AddBuff(Dazed, null, false, 0);
        if (frame == WeakAt)
            data.HP = data.AttrData.MaxHP / 4;
        if (frame == CriticalAt)
        {
            data.HP = data.AttrData.MaxHP * FP.FromDecimal(0.8m);
            data.m_baseData.CritAtkRatio = FP.One;
            data.m_baseData.CritAtkMulti = FP.Half;
            data.MarkBaseImpactDirty();
        }
        if (frame == FallsAt && !m_hero.IsDied)
            data.HP = Health / 100;
        if (frame == GetsUpAt && m_hero.IsDied)
            m_context.logic!.RelivePlayer(m_hero, FP.One, 0);
    }

    void PlaceFoes()
    {
        m_steps.Enqueue(m_hero.Position);
        if (m_steps.Count > Fast / 2)
            m_steps.Dequeue();
        for (int i = 0; i < m_foes.Length; i++)
        {
            var place = new TSVector(FP.FromDecimal((decimal)m_places[i].X), 0, FP.FromDecimal((decimal)m_places[i].Z));
            if (m_walks && IsFollower(i))
                place = m_steps.Peek();
            if (m_foes[i] is not { IsDied: false } foe)
            {
                if (m_foes[i] != null && ++m_gone % Fast != 0)
                    continue;
                m_foes[i] = foe = Create(place);
            }
            else if (!m_walks || !IsFollower(i))
                m_measure.Pushed += (double)(foe.Position - place).magnitude;
            foe.Position = place;
            if (!m_isCrowd || i > 0)
                foe.ActorData.HP = foe.ActorData.AttrData.MaxHP;
            if (IsCaptive(i) && foe.BuffMgr.GetBufferItem(Dazed) == null)
                foe.BuffMgr.AddBuff(Dazed, null, false, 0);
        }
    }

    /// <summary>He walks behind the hero.</summary>
    bool IsFollower(int foe) => foe == (m_isCrowd ? 1 : 0);

    /// <summary>He is held all the time.</summary>
    bool IsCaptive(int foe) => m_isCrowd && foe == Captive;

    ActorEntity Create(in TSVector place)
    {
        uint monster = m_isCrowd ? SmallOne : Boss;
        var data = ActorEntityCreateData.CreateMonsterCreateData(monster, ActorEntitySide.SideDef);
        data.SetBornPos(place, -TSVector.forward);
        var foe = m_context.actorMgr.CreateActorEntity(data, false)!;
        foe.GetCmpt<AICmpt>()!.PauseAI();
        foe.ActorData.m_baseData.MaxHP = m_isCrowd ? Attack * 4 : 1_000_000;
        foe.ActorData.m_baseData.Damage = Health / 50;
        foe.ActorData.MarkBaseImpactDirty();
        m_gift?.Meet?.Invoke(foe);
        foe.ActorData.HP = foe.ActorData.AttrData.MaxHP;
        Listen(foe, ActorEntityEventType.ProcessDamage, damage =>
        {
            m_measure.Dealt += damage;
            m_measure.Strikes++;
        });
        return foe;
    }

    /// <summary>One by hand, the next with a shot; far enough from each other that both count.</summary>
    void Strike(int frame)
    {
        int turn = frame / (2 * Fast);
        if (frame % (2 * Fast) == 0)
            Strike(m_foes[0], Claw);
        else if (frame % (2 * Fast) == Fast + 2)
        {
            Strike(m_foes[turn % m_foes.Length], Spit);
            Strike(m_foes[^1], Spit);
        }
    }

    void Strike(ActorEntity? foe, uint skill)
    {
        if (foe is { IsDied: false } && !m_hero.IsDied)
            foe.SkillCaster!.PlaySkill(skill, m_hero, checkCd: false);
    }

    /// <param name="health">Before this frame, as the place.</param>
    void See(int frame, long health, in TSVector place)
    {
        if (frame != GetsUpAt)
            m_measure.Healed += Math.Max(0, m_hero.ActorData.HP - health);
        m_measure.Walked += (double)(m_hero.Position - place).magnitude;
        if (m_hero.IsDied)
            m_measure.Down += 1.0 / Fast;
        else if (!m_hero.BuffMgr.CanMove() || !m_hero.BuffMgr.CanSkill())
            m_measure.Bound += 1.0 / Fast;
        for (int i = 0; i < m_foes.Length; i++)
            if (m_foes[i] is { IsDied: false } foe && !IsCaptive(i))
            {
                bool isHeld = !foe.BuffMgr.CanSkill() || !foe.BuffMgr.CanMove();
                double slow = 1 - (double)(foe.ActorData.AttrData.MoveSpeed / foe.ActorData.m_baseData.MoveSpeed);
                m_measure.Held += isHeld ? 1.0 / Fast : 0;
                m_measure.Slowed += isHeld ? 0 : slow / Fast;
            }
        m_measure.Mark(m_hero);
    }

    static void Listen(ActorEntity actor, ActorEntityEventType when, Action<double> note) =>
        actor.Event.AddEventListener<ActorEntity?, DamageInfo, SkillImpactData, SkillImpactSource?>(
            when,
            (_, info, _, _) =>
            {
                if (info.damage > 0)
                    note(info.damage);
            },
            actor
        );
}
