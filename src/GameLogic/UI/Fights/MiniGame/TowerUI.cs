/*
 * Lets the player drag or click a hero onto the floors of two towers, where his strength is
 * measured against whoever waits. InitLevel builds the TowerBoard, and Refresh fills both towers
 * from it and finds the floor where the hero rests. Drops and clicks meet in Go, which has the
 * board settle the move first; the picture follows, through Fight for a win or a loss. While a
 * fight or an ending runs, m_isFight and m_isOver bar further moves. Win leads to the next level
 * or to the result.
 */
namespace GameLogic;

/// <summary>The player carries his hero from floor to floor; whoever he beats gives him his strength.</summary>
public sealed partial class TowerUI() : SceneWindow(Mood.Peaks with { Air = Mood.Breeze })
{
    const float Lifted = 30,
        WinSeconds = 1.6f;

    TowerLevelConfig? m_towerLevel;
    TowerBoard? m_board;
    // m_hot is the floor lit under the dragged hero, m_home the one he rests on; either may be
    // null.
    TowerLayerItem? m_hot,
        m_home;
    // The finger that carries the hero; null while he stands on his floor.
    Pointer? m_finger;
    bool m_isFight,
        m_isOver;

    public override bool IsFixedUI() => false;

    public override bool HoldsNews => true;

    IEnumerable<TowerLayerItem> Floors => m_towerMy.Concat(m_towerMonster);

    protected override void OnCreate()
    {
        GameEvent.Get<ICommUI>().CloseLoadingUI();
        m_itemPlayerActor.Root.Need<UiTouch>();
        var touches = m_itemPlayerActor.Root.Need<PointerEvents>();
        touches.Add(PointerKind.DragStart, finger =>
        {
            // The first finger keeps him: a second one that starts a drag changes nothing.
            if (!m_isFight && !m_isOver)
                m_finger ??= finger;
        });
        touches.Add(PointerKind.DragEnd, finger =>
        {
            // Only the finger that carries him can let him go; with nobody carrying, the ids do
            // not match.
            if (finger.Id == m_finger?.Id)
                Drop();
        });
    }

    public void InitLevel(uint level)
    {
        // An unknown level changes nothing. On first opening m_board then stays null, and Dismiss
        // closes the window as lost.
        if (TowerCfgMgr.Instance.GetTowerLevel(level) is not { } cfg)
            return;
        m_towerLevel = cfg;
        m_board = new(cfg);
        // Lowered here because Win reuses this window for the next level after raising m_isOver.
        m_isOver = false;
        m_isFight = false;
        m_goDesc.Show(cfg.Desc != "");
        m_textDesc.Set(cfg.Desc);
        m_itemPlayerActor.ShowHero(cfg.PlayerScale);
        RefreshLater();
    }

    public override void Refresh()
    {
        if (m_board is not { } board)
            return;
        m_towerMy.Fill(board.Own, (item, floor) => item.Init(floor, foe: false));
        m_towerMonster.Fill(board.Foes, (item, floor) => item.Init(floor, foe: true));
        // The click holds the item, not its floor, so Go reads whichever floor the item shows at
        // that moment.
        foreach (var item in Floors)
            item.Click(() => Go(item));
        // Only the shown floors are searched. If the hero's is not among them, m_home is null and
        // the figure stays where it was.
        m_home = Floors.FirstOrDefault(item => item.Floor == board.Hero);
        m_itemPlayerActor.SetFight(board.Fight);
    }

    // ---- the hero in the player's hand
    protected override void OnUpdate()
    {
        var hero = m_itemPlayerActor.Root;
        if (m_finger is { } finger)
        {
            // The finger is a point on the screen; it goes through the world at the canvas's
            // distance into the space in which the hero moves.
            var at = m_rectContent.ToLocal(UISys.Mgr.Camera.ToWorld(new(finger.Position, UISys.Mgr.Canvas.PlaneDistance)));
            hero.LocalPosition = new(at.X, at.Y - Lifted, hero.LocalPosition.Z);
            Heat(Below());
        }
        else if (m_home != null)
        {
            // Read again each frame, so the hero follows his floor when the towers are laid out
            // anew.
            var at = m_rectContent.ToLocal(m_home.m_tfPlayer.Position);
            hero.LocalPosition = new(at.X, at.Y, hero.LocalPosition.Z);
        }
    }

    void Heat(TowerLayerItem? item)
    {
        // Called every frame of a drag; only a change of floor switches the lights, and at most
        // one is lit.
        if (m_hot == item)
            return;
        m_hot?.m_tfHot.Show(false);
        m_hot = item;
        m_hot?.m_tfHot.Show(true);
    }

    /// <summary>The floor on which he would land.</summary>
    TowerLayerItem? Below()
    {
        // The test uses the hero's own position, not the finger's, measured in each floor's space
        // with the edges included. CanEnter leaves out roofs and the floor he is on.
        var hero = m_itemPlayerActor.Root;
        foreach (var item in Floors)
            if (
                m_board!.CanEnter(item.Floor)
                && item.Root.ToLocal(hero.Position) is var at
                && item.Root.Rect is var room
                && at.X >= room.X
                && at.X <= room.X + room.W
                && at.Y >= room.Y
                && at.Y <= room.Y + room.H
            )
                return item;
        return null;
    }

    void Drop()
    {
        // Cleared first: if he lands nowhere, the next OnUpdate puts him back on m_home.
        m_finger = null;
        var item = Below();
        Heat(null);
        if (item != null)
            Go(item);
    }

    // ---- what happens there
    void Go(TowerLayerItem item)
    {
        if (m_isFight || m_isOver || m_board is not { } board || !board.CanEnter(item.Floor))
            return;
        var floor = item.Floor;
        // The board changes at once, strength and cleared floors included, so whatever is played
        // afterwards shows something already decided.
        var move = board.Enter(floor);
        if (move is TowerMove.Won or TowerMove.Lost)
            RunSteps(Fight(floor, move == TowerMove.Won));
        else
        {
            if (move == TowerMove.Taken)
                AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundInsideLvUp);
            RefreshLater();
            if (board.IsWon)
                RunSteps(Win());
        }
    }

    IEnumerable<float> Fight(TowerFloor floor, bool wins)
    {
        m_isFight = true;
        try
        {
            // After a win the board already holds the sum. A hero of 50 who beat 30 stands at 80
            // there, and 80 - 30 gives back the 50 to show while they fight. A loss added nothing.
            int before = m_board!.Fight - (wins ? floor.Data.MonsterFight : 0);
            Refresh(); // floors may have moved
            // Refresh has just written the new strength, so the old one is put back until the blow
            // lands.
            m_itemPlayerActor.SetFight(before);
            if (Floors.FirstOrDefault(item => item.Floor == floor) is not { } place)
                yield break;
            // The board has marked a beaten floor as cleared, so Refresh hid its monster; it is
            // needed once more for the fight.
            place.Restore(floor);
            var (winner, loser) = wins ? (m_itemPlayerActor, place.m_monster) : (place.m_monster, m_itemPlayerActor);
            yield return 0.05f;
            winner.Strike(true);
            yield return 0.2f;
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundDefaultHit);
            loser.Fall(true);
            yield return 0.4f;
            winner.Strike(false);
            if (wins)
                m_itemPlayerActor.SetFight(m_board.Fight);
            yield return 0.4f;
            // The actors are used again for later floors and fights, so the fallen pose must be
            // taken back.
            loser.Fall(false);
        }
        finally
        {
            // Lowered on the early exit too, or no further move would be let in.
            m_isFight = false;
        }
        if (!wins)
        {
            End(false);
            yield break;
        }
        RefreshLater();
        // Win raises m_isOver before its first wait and nothing waits between here and there, so
        // no move slips in after m_isFight has dropped.
        if (m_board.IsWon)
            foreach (float wait in Win())
                yield return wait;
    }

    /// <summary>Whatever floor was the last one, a thing or a fight.</summary>
    IEnumerable<float> Win()
    {
        m_isOver = true;
        yield return WinSeconds;
        // A next level of 0 means that this was the last one.
        if (m_towerLevel!.NextLevelID != 0)
            InitLevel(m_towerLevel.NextLevelID);
        else
            ShowResult(true);
    }

    void End(bool isSuccess)
    {
        m_isOver = true;
        ShowResult(isSuccess);
    }

    // After a success only the first callback is given. After a loss the second shows the result
    // again as a success, and the third leaves with true as the second value.
    void ShowResult(bool isSuccess) =>
        GameEvent
            .Get<IChannelMiniGameUI>()
            .ShowMiniGameResult(
                isSuccess,
                () => GameEvent.Get<IJieMiUI>().TowerGameOver(isSuccess, false),
                isSuccess ? null : () => ShowResult(true),
                isSuccess ? null : () => GameEvent.Get<IJieMiUI>().TowerGameOver(false, true)
            );

    /// <summary>Who leaves after the last blow has won.</summary>
    public override void Dismiss()
    {
        // Leaving during a fight or an ending does nothing. With a next level still to come,
        // leaving counts as lost even if this tower is cleared.
        if (m_board == null)
            GameEvent.Get<IJieMiUI>().TowerGameOver(false, false);
        else if (!m_isFight && !m_isOver)
            End(m_board.IsWon && m_towerLevel!.NextLevelID == 0);
    }
}

/// <summary>A floor: whoever waits there, or what lies there.</summary>
public sealed partial class TowerLayerItem : UIWindowWidget
{
    public TowerFloor Floor { get; private set; } = null!;

    public void Init(TowerFloor floor, bool foe)
    {
        Floor = floor;
        m_imgBg.Show(!floor.Data.IsRoof);
        m_imgRoof.Show(floor.Data.IsRoof);
        m_imgBg.Set(foe ? "tower-foe" : "tower-floor");
        m_imgRoof.Set(foe ? "tower-foe-roof" : "tower-roof");
        // An actor is shown only for a monster or a gift that has not been dealt with; bare floors
        // and roofs have none.
        m_monster.Show(!floor.IsCleared && !floor.IsEmpty && !floor.Data.IsRoof);
        if (m_monster.Visible)
            Restore(floor);
    }

    /// <summary>He is still there while they fight.</summary>
    public void Restore(TowerFloor floor)
    {
        m_monster.Show(true);
        if (floor.HasMonster)
            m_monster.InitMonster(floor.Data);
        else
            m_monster.InitEquip(floor.Data);
    }
}

/// <summary>Somebody and his strength, or a thing and what it adds.</summary>
public sealed partial class TowerActor : UIWindowWidget
{
    /// <summary>
    /// Up to and including 100000 the number is written in full. Above that the rest is cut off,
    /// not rounded: 129999 becomes 12W.
    /// </summary>
    const int Short = 100_000,
        TenThousand = 10_000;
    /// <summary>
    /// Towards is the yaw of a monster; the hero gets its negative, so that the two are turned
    /// opposite ways.
    /// </summary>
    const float Foot = -42,
        Towards = 110;

    /// <summary>
    /// The monster whose model was set last, so that a refresh does not load the same one again.
    /// </summary>
    uint m_shown;

    protected override void OnCreate()
    {
        m_model.Root.LetTouchesThrough();
        m_model.UIActor.Display.DisplayInfo.IsHuntAnime = true; // they fight here
    }

    static string Words(int fight) => fight > Short ? $"{fight / TenThousand}W" : $"{fight}";

    public void SetFight(int fight) => m_textFignt.Set(Words(fight));

    public void ShowHero(float scale)
    {
        m_model.UpdateMainPlayerModel();
        Stand(scale, -Towards);
    }

    void Stand(float scale, float yaw)
    {
        m_model.ChangeScale(scale);
        m_model.ChangeLocalPos(new(0, Foot, 300));
        m_model.ChangeRotaY(yaw);
        m_model.SetBool(AnimatorParamDefine.Show, true);
    }

    public void InitMonster(TowerLayer cfg)
    {
        m_model.Show(true);
        m_imgEquip.Show(false);
        SetFight(cfg.MonsterFight);
        m_goGift.Show(cfg.HasGift);
        if (cfg.HasGift)
            m_imgGift.Set(Icon(cfg));
        m_textGift.Set(string.Format(cfg.GiftFormat, Words(cfg.BootyFight)));
        // The texts above are set each time. Model, scale and stance are left alone if the monster
        // is the same or has no row.
        if (m_shown == cfg.MonsterID || MonsterCfgMgr.Instance.GetMonsterCfg(cfg.MonsterID) is not { } monster)
            return;
        m_shown = cfg.MonsterID;
        m_model.UpdateMonsterModel(monster.ModelID);
        Stand(cfg.MonsterScale, Towards);
    }

    public void InitEquip(TowerLayer cfg)
    {
        m_model.Show(false);
        m_goGift.Show(false);
        m_imgEquip.Show(true);
        m_imgEquip.Set(Icon(cfg));
        // The label that shows a monster's strength here tells what the thing adds.
        m_textFignt.Set(string.Format(cfg.GiftFormat, Words(cfg.BootyFight)));
    }

    static string Icon(TowerLayer cfg) => ItemConfigMgr.Instance.GetEquipCfg(cfg.BootyEquipID)?.Icon ?? "";

    public void Strike(bool strikes)
    {
        // Show and SkillIndex change together: the resting stance is dropped for the blow and
        // taken up again afterwards.
        m_model.SetBool(AnimatorParamDefine.Show, !strikes);
        m_model.SetInteger(AnimatorParamDefine.SkillIndex, strikes ? 1 : 0);
    }

    public void Fall(bool falls)
    {
        m_model.SetBool(AnimatorParamDefine.Show, !falls);
        m_model.SetBool(AnimatorParamDefine.Death, falls);
    }
}
