using System.Collections;
using System.Globalization;

namespace GameLogic;

/// <summary>
/// Words for play scripts that show fights: "pilot" lets the hero fight, choose and walk by
/// himself up to the result, "pilot aside" only leans against the right wall until he falls,
/// "film" takes pictures in even steps of battle time, "witness" notes what state each frame has
/// led to, so that two who fight together can be compared, "buff 30422" lays a buff on the hero.
/// </summary>
public static class FightDemos
{
    const float Second = 1,
        Reaction = 0.27f,
        Look = 2,
        Gate = 16,
        Opening = 2,
        Slow = 0.3f,
        Shot = 2;

    public static void Register()
    {
        Dev.Word("chapter", Start);
        Dev.Word("pilot", how => Fight(aside: how == "aside"));
        Dev.Word("film", Film);
        Dev.Word("witness", file => new Node("Witness").Add<Witness>().File = file);
        Dev.Word("buff", id =>
            BattleCoreSys.GetCurrCtrlEntity()?.BuffMgr.AddBuff(int.Parse(id, CultureInfo.InvariantCulture), null, false, 0)
        );
        Dev.Word("answered", _ => RefuseOldOffers());
        Dev.Word("slow", scale => Engine.Time.Scale = float.Parse(scale, CultureInfo.InvariantCulture));
    }

    /// <summary>A choice stands open only while the battle waits for it.</summary>
    static void RefuseOldOffers()
    {
        if (
            UISys.Mgr.GetAllWindowList().Any(window => window is { Visible: true } and ISkillChoice)
            && BattleCoreUtil.CurrBattle?.Context.logic?.OfferTo(Game.Me!.roleid) == null
        )
            throw new InvalidOperationException("the hero is asked again what he has learnt");
    }

    public static void Fight(bool aside = false) => new Node("Pilot").Add<Pilot>().Aside = aside;

    /// <summary>"chapter 4", or "chapter 4 2" for its elite kind.</summary>
    static void Start(string which)
    {
        int[] numbers = [.. which.Split(' ').Select(word => int.Parse(word, CultureInfo.InvariantCulture))];
        LevelNetMsgMgr.Instance.StartChapterReq(
            numbers[0],
            numbers.Length > 1 ? (LevelDifficultType)numbers[1] : LevelDifficultType.DifficultNormal
        );
    }

    /// <summary>"film boss 10 8": ten seconds, eight pictures each, as boss-000 and on. Time passes slowly, so that none is late.</summary>
    static void Film(string what)
    {
        var words = what.Split(' ');
        float Number(int at) => float.Parse(words[at], CultureInfo.InvariantCulture);
        Routine.Start(null, Pictures(words[0], (int)(Number(1) * Number(2)), Second / Number(2)));
    }

    static IEnumerator Pictures(string name, int count, float step)
    {
        Engine.Time.Scale = Slow;
        double due = Engine.Time.Now;
        for (int i = 0; i < count; i++, due += step)
        {
            while (Engine.Time.Now < due || !BattleSys.Instance.GetLevelMgr().IsLoadedStatus)
                yield return null;
            Dev.Look(true);
            yield return Later.EndOfFrame;
            Dev.Picture($"{name}-{i:000}");
            Dev.Look(false);
        }
        Engine.Time.Scale = Second;
    }

    sealed class Pilot : Component, IUICtrlMove
    {
        readonly BattleCore.Watcher m_watcher = new();
        readonly BattleCore.HordeWatcher m_hordeWatcher = new();
        readonly ZylVector2 m_dir = new();
        float m_due,
            m_look,
            m_aside;
        double m_shot;
        bool m_moves,
            m_fought,
            m_leans;
        UIWindow? m_seen;

        public bool Aside { get; set; }

        protected override void OnUpdate()
        {
            bool fights = BattleSys.Instance.IsInBattle();
            if (m_fought && !fights)
            {
                Destroy(Node);
                return;
            }
            m_fought = fights;
            InPutSys.Instance.MoveCtrlUI = this;
            ChooseSkill();
            m_due -= Engine.Time.Delta;
            if (m_due > 0 || BattleCoreUtil.CurrBattle is not { } battle || BattleCoreSys.GetCurrCtrlEntity() is not { } hero)
                return;
            m_due = Reaction;
            if (battle.Context.IsBattleFinish)
            {
                if (BattleSys.Instance.GetLevelMgr().NpcColliderGo is { Active: true, Position: var waits })
                {
                    // somebody or something stands there
                    (m_moves, m_dir.x, m_dir.y) = (true, waits.X - (float)hero.Position.x, waits.Z - (float)hero.Position.z);
                    return;
                }
                float x = (float)hero.Position.x;
                bool isAside = Math.Abs(x) > Opening;
                // in a hurried fight he runs past the gate again and again: leaning on the wall he slips in
                m_leans |= isAside && x * m_aside < 0;
                if (isAside)
                    m_aside = x;
                (m_moves, m_dir.x, m_dir.y) = (
                    true,
                    Math.Abs(x) > 0.4f ? -x : 0,
                    isAside && !m_leans && (float)hero.Position.z > Gate - 5 ? 0 : 3
                );
                return;
            }
            (m_aside, m_leans) = (0, false);
            if (BattleSys.Instance.IsTanShe)
            {
                (m_moves, (m_dir.y, m_dir.x)) = (true, MathF.SinCos(Aside ? 0 : (float)BattleCore.Watcher.Aim(battle.Context, hero)));
                if (Engine.Time.Now < m_shot)
                    return;
                if (m_shot > 0)
                    BattleTanShePage.Shoot();
                m_shot = Engine.Time.Now + Shot;
                return;
            }
            int direction =
                Aside ? 0
                : BattleSys.Instance.IsYiJieShouChao ? m_hordeWatcher.Choose(battle.Context, hero)
                : m_watcher.Choose(battle.Context, hero);
            m_moves = direction >= 0;
            var (sin, cos) = MathF.SinCos(direction * MathF.Tau / BattleCore.Watcher.Directions);
            (m_dir.x, m_dir.y) = (cos, sin);
        }

        /// <summary>
        /// The first card, once the reel stands still; the same from a chest. Whoever
        /// offers something is left alone; a fallen hero waits until his time is over,
        /// and a pause lasts as long as whoever asked for it wants.
        /// </summary>
        void ChooseSkill()
        {
            UIWindow? choice = null;
            foreach (var window in UISys.Mgr.GetAllWindowList())
                if (
                    window
                    is { Visible: true }
                        and (ISkillChoice or StallWindow)
                        and not (ReliveUI or ReliveUIPvp or PauseUI or BeastTideSkillPauseUI)
                )
                    choice = window;
            m_look = choice != null && choice == m_seen ? m_look + Engine.Time.RealDelta : 0;
            m_seen = choice;
            if (m_look <= Look)
                return;
            if (choice is ISkillChoice cards)
                cards.Choose(0);
            else
                choice!.Close();
        }

        public bool TryGetMoveDir(out ZylVector2? dir)
        {
            dir = m_moves ? m_dir : null;
            return m_moves;
        }
    }

    sealed class Witness : Component
    {
        readonly System.Text.StringBuilder m_seen = new();
        (uint Level, uint Frame) m_last;

        public string File { get; set; } = "";

        protected override void OnUpdate()
        {
            if (
                BattleCoreUtil.CurrBattle is not { BattleStep: { } step } battle
                || BattleSys.Instance.GetLevelMgr().CurrStartParam is not { } start
                || (start.m_levelID, step.CurrFrameId) == m_last
            )
                return;
            m_last = (start.m_levelID, step.CurrFrameId);
            m_seen.Append(CultureInfo.InvariantCulture, $"{m_last.Level} {m_last.Frame} {BattleCore.BattleStateHash.Of(battle):x}\n");
        }

        protected override void OnDestroy() => System.IO.File.WriteAllText(File, m_seen.ToString());
    }
}
