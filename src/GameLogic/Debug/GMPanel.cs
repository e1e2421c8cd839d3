using System.Globalization;

namespace GameLogic;

public sealed class InputUIController : UiController
{
    public override void RegUIMessage() => On(ICommUI_Event.ShowGmPannel, () =>
        {
            if (GameRuntime.IsDeveloper)
                Ui.Open<GMPanel>();
        });
}

/// <summary>The developers' console with its ready-made lines.</summary>
public sealed partial class GMPanel() : StallWindow(Mood.Moonrise)
{
    const int MostLines = 9,
        Much = 9999999;

    readonly List<string> m_result = [];
    int m_gmCommendindex;

    protected override void OnCreate()
    {
        m_inputLine.Ended.Add(end =>
        {
            if (end.ByEnter)
                Run();
        });
        (string Name, Action Act)[] all =
        [
            ("道具大全|Goods", () => Ui.Open<GMGoodsUI>()),
            ("装备大全|Gear", () => Ui.Open<GMEquipUI>()),
            ("宠物大全|Pets", () => Line("addpet")),
            ("招式大全|Arts", () => Line("addwuxue")),
            ("货币大全|Money", () => Line($"addallmoney {Much}")),
            ("清理背包|Empty the bag", () => Line("clearbag")),
            ("系统全解锁|Open all", () => Line("UnlockRoleSystem")),
            ("解锁关卡|All chapters", () =>
                Each(SelectChapterUI.Story(LevelDifficultType.DifficultNormal).Select(row => $"finchapter {row.ChapterID}"))
            ),
            ("第二天|Day 2", () => Line("day 2")),
            ("第七天|Day 7", () => Line("day 7")),
            ("第三十天|Day 30", () => Line("day 30")),
            ("百万攻击|A giant", () => Line("train 1000000")),
            ("快速开门|Open the gate", () => Line("$open 1")),
            ("留下此战|Keep this fight", () => ShowText(BattleSys.Instance.SaveRecord() ?? "-")),
            ("重看一战|Last fight again", () => Line($"$visitbattle {RecordFile.Last()}")),
            ("跳过引导|Skip the guide", SkillGuide),
            ("当前时间|What time", () => Line("seetime")),
            ("还原时间|True time", () => Line("settime")),
            ("加一天|A day later", () => Line("nextday")),
            ("快一小时|An hour later", () => Line("nexthour")),
            ("刘海屏|Notch", () => Line("$DebugNScreen")),
            ("帧率|Frames", () => Line("$fps")),
            ("日志开关|Log on, off", SwitchLog),
        ];
        m_quick.Fill(all, (button, quick) =>
        {
            button.m_textName.Set(UiCaptions.Translate(quick.Name));
            button.Click(quick.Act);
        });
        m_inputLine.Focus();
    }

    protected override void OnUpdate()
    {
        if (!Engine.Input.Pressed(Key.Up))
            return;
        m_gmCommendindex =
            ClientGm.Instance.GetCommendByIndex(m_gmCommendindex, out string line) ? m_gmCommendindex + 1
            : line != "" ? 1
            : 0;
        if (line != "")
            m_inputLine.Value = line;
    }

    void OnClickRunBtn() => Run();

    void Run()
    {
        string text = m_inputLine.Value;
        if (text == "")
            return;
        ClientGm.Instance.AddCommend(text);
        m_gmCommendindex = 0;
        m_inputLine.Value = "";
        m_result.Clear();
        Each(text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));
        m_inputLine.Focus();
    }

    public void ShowText(string text)
    {
        m_result.AddRange(text.Split('\n'));
        m_labelResult.Set(string.Join('\n', m_result.TakeLast(MostLines)));
    }

    static void Line(string line) => ClientGm.ExcuteGM(line);

    static void Each(IEnumerable<string> lines) => lines.ToList().ForEach(Line);

    void SwitchLog()
    {
        DLogger.IsCloseLog = !DLogger.IsCloseLog;
        DLogger.UpdateLogLevel();
        ShowText(DLogger.IsCloseLog ? "log: off" : "log: on");
    }

    static void SkillGuide()
    {
        if (BattleSys.Instance.IsInBattle())
            BattleSys.Instance.LeaveBattle(true, null);
        GuideSys.Instance.PassGuide();
    }
}

/// <summary>Things of the tables, found by number or name, and put into the bag.</summary>
public abstract partial class GMItemsUI() : StallWindow(Mood.Moonrise)
{
    protected sealed record Thing(uint Id, string Name, string Desc);

    protected abstract IEnumerable<Thing> All { get; }

    protected override void OnCreate() =>
        m_inputSearch.Ended.Add(end =>
        {
            if (end.ByEnter)
                RefreshLater();
        });

    void OnClickSearchBtn() => RefreshLater();

    public override void Refresh()
    {
        string key = m_inputSearch.Value;
        bool byId = int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out _);
        m_items.Fill(
            All.Where(thing =>
                byId
                    ? thing.Id.ToString(CultureInfo.InvariantCulture).StartsWith(key, StringComparison.Ordinal)
                    : thing.Name.Contains(key, StringComparison.Ordinal)
            ),
            (row, thing) =>
            {
                row.m_reward.InitItem(BootyHelper.GetBaseShowData(thing.Id, 1, BootyItemType.BOOTY_ITEM_TYPE_GOODS), false, false);
                row.m_textName.Set(thing.Name);
                row.m_textDesc.Set($"ID:{thing.Id}  {thing.Desc}");
                row.m_btnGet.Click(() =>
                {
                    string count = row.m_inputCount.Value is "" ? "1" : row.m_inputCount.Value;
                    if (int.TryParse(count, NumberStyles.Integer, CultureInfo.InvariantCulture, out _))
                        ClientGm.ExcuteGM($"additem {thing.Id} {count}");
                });
            }
        );
    }
}

public sealed partial class GMGoodsUI : GMItemsUI
{
    protected override IEnumerable<Thing> All =>
        ItemConfigMgr.Instance.GetAllGoosdCfg().Select(row => new Thing((uint)row.ItemID, row.Name, row.Desc));
}

public sealed partial class GMEquipUI : GMItemsUI
{
    protected override IEnumerable<Thing> All =>
        ItemConfigMgr.Instance.GetDicEquiCfg().RawList.Select(row => new Thing((uint)row.ItemID, row.Name, row.Description));
}
