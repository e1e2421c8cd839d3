using GameBase;

namespace Game.Tests;

/// <summary>What the device keeps between two runs.</summary>
[Collection("game")]
public class SaveRecordTests
{
    static T Again<T>(T record)
        where T : BaseClientData, new()
    {
        var json = new DJsonData();
        record.Serialize(json);
        return Read<T>(DJson.Serialize(json)!);
    }

    static T Read<T>(string text)
        where T : BaseClientData, new()
    {
        var read = new T();
        read.Deserialize(DJson.Deserialize(text)!);
        return read;
    }

    [Fact]
    public void Lists_and_maps_of_numbers_are_one_text_each()
    {
        Assert.Equal([1, 0, 1, 50, 0, 0, 0, 0], Read<SystemSaveData>("""{"settingParams":"1,0,1,50"}""").settingParams);
        Assert.Equal([1, 1, 1, 50, 50, 1, 0, 0], Read<SystemSaveData>("""{"settingParams":""}""").settingParams);
        Assert.Equal(
            new() { [5] = 1, [-6] = 2 },
            Read<MHZBSaveData>("""{"m_newGuardBeastList":"5_1,-6_2,7,","m_newGenieList":""}""").m_newGuardBeastDict
        );
        var arena = Again(new MHZBSaveData { m_newGenieDict = new() { [3] = 4 } });
        Assert.Equal((0, 4), (arena.m_newGuardBeastDict.Count, arena.m_newGenieDict[3]));
    }

    [Fact]
    public void A_game_whose_folder_was_moved_still_knows_its_settings()
    {
        string known = ClientSaveData.Instance.GetDataKey<SystemSaveData>(),
            home = Files.Data;
        try
        {
            Files.Open(Files.Content, home + "-moved", "");
            Assert.Equal(known, ClientSaveData.Instance.GetDataKey<SystemSaveData>());
        }
        finally
        {
            Files.Open(Files.Content, home, "");
        }
    }

    [Fact]
    public void Only_the_choice_of_the_kind_chosen_last_survives()
    {
        var pets = new CommonChooseSaveData { ChooseType = CommonChooseType.ChoosePet, LastChooseIndexs = [1, 3] };
        Assert.Equal([1, 3], Again(pets).LastChooseIndexs);
        Assert.Empty(Read<CommonChooseSaveData>("""{"ChooseType":2,"LastChooseIndexsChoosePet":"1,3"}""").LastChooseIndexs);
    }

    [Fact]
    public void Activities_and_roles_keep_their_values_apart()
    {
        var activities = new ActivitySaveData();
        var (fund, altar) = (activities["ACTIVITY_TYPE_GROW_FUND"], activities["ACTIVITY_TYPE_HARVEST_ALTAR"]);
        (fund.LastClickTime, altar.SkipAnim) = (7, 1);
        activities = Again(activities);
        Assert.Equal(
            (7, 0, 0, 1),
            (
                activities["ACTIVITY_TYPE_GROW_FUND"].LastClickTime,
                activities["ACTIVITY_TYPE_GROW_FUND"].SkipAnim,
                activities["ACTIVITY_TYPE_HARVEST_ALTAR"].LastClickTime,
                activities["ACTIVITY_TYPE_HARVEST_ALTAR"].SkipAnim
            )
        );

        var treasures = Read<FettersFaBaoSaveData>("""{"m_allClicked77":1,"m_clickedFetterFaBao77":"4,5"}""");
        treasures.m_clickedFaBaoList.Add(9); // by another role
        var json = new DJsonData();
        treasures.Serialize(json);
        Assert.Equal((1, "4,5"), (json.GetIntDataByKey("m_allClicked77"), json.GetStringDataByKey("m_clickedFetterFaBao77")));
        Assert.Equal([9], Again(treasures).m_clickedFaBaoList);
    }

    [Fact]
    public void A_damaged_record_is_as_good_as_none()
    {
        const string name = "damaged choice";
        Engine.Prefs.Set(name, """{"ChooseType":"pets"}""");
        var choice = new CommonChooseSaveData();
        choice.Init(name);
        Assert.Empty(choice.LastChooseIndexs);
    }
}
