using net;
using static ProtoBase.PbError.ErrorType;

public class MessageTests
{
    readonly PbStack m_stack = new();

    (ErrorType Result, byte[] Bytes) Pack(ProtoBaseStruct record, int room = 1 << 19)
    {
        var buf = new PbWriteBuf(room);
        var result = record.pack(buf, 0, m_stack);
        return (result, buf.beginPtr![..buf.position]);
    }

    string Hex(ProtoBaseStruct record)
    {
        var (result, bytes) = Pack(record);
        Assert.Equal(PB_NO_ERROR, result);
        return Convert.ToHexString(bytes);
    }

    [Fact]
    public void Known_messages_give_known_bytes()
    {
        Assert.Equal(
            "0000000001020000000461626300",
            Hex(
                new CSRoleCreateReq
                {
                    Sex = 1,
                    BodyType = 2,
                    RoleName = "abc",
                }
            )
        );
        Assert.Equal("000000", Hex(new CSActorAttrKvData()));
        Assert.Equal(121, Pack(new CSAdConfigEntry()).Bytes.Length);
        Assert.Equal("3F000000", Hex(new CSHeatBeatReq { HeatEchoTime = 0.5f }));
        Assert.Contains("0000000180000000", Hex(new CSBattleLevelStartParam { MonsterHpWeakenRatio = 3L << 31 }));

        // the list after this count always travels whole
        var (_, some) = Pack(new CSEquipDecomposeRes { EquipCnt = 3 });
        var (_, none) = Pack(new CSEquipDecomposeRes());
        Assert.Equal(none.Length, some.Length);
        Assert.Equal(260, some.Length - Pack(new ProtoResult()).Bytes.Length - Pack(new CSBootyAwardList()).Bytes.Length);
    }

    [Fact]
    public void The_modes_of_a_battle_always_travel()
    {
        var plain = Pack(new CSBattleLevelStartParam()).Bytes.Length;
        Assert.Equal(plain, Pack(new CSBattleLevelStartParam { HasWorldBossData = 1 }).Bytes.Length);
        Assert.True(plain > 8 + Pack(new CSBattleLevelWorldBossData()).Bytes.Length);
    }

    [Fact]
    public void A_union_carries_the_member_that_its_selector_names()
    {
        Assert.Equal(4, Pack(new CSNotifyWorldBossEvent { BossEventType = 3 }).Bytes.Length);
        Assert.Equal(PB_ERR_ARG_IS_NULL, Pack(new CSNotifyWorldBossEvent { BossEventType = 1 }).Result);
        var passed = new CSNotifyWorldBossEvent { BossEventType = 2 };
        passed.create();
        Assert.Equal(12, Pack(passed).Bytes.Length);
    }

    [Fact]
    public void Counts_must_fit_their_arrays()
    {
        var bag = new CSMailQueryListRes { MailCount = 50 };
        Assert.Equal(PB_NO_ERROR, Pack(bag).Result);
        bag.MailCount = 51;
        Assert.Equal(PB_ERR_REF_LEN_TOO_BIG, Pack(bag).Result);
        bag.MailCount = -1;
        Assert.Equal(PB_ERR_REF_LEN_TOO_SMALL, Pack(bag).Result);
        byte[] minus = [0xff, 0xff, 0xff, 0xff],
            many = [0, 0, 0, 51];
        Assert.Equal(PB_ERR_REF_LEN_TOO_SMALL, new CSMailQueryListRes().unpack(new PbReadBuf(minus, 4), 0, m_stack));
        Assert.Equal(PB_ERR_REF_LEN_TOO_BIG, new CSMailQueryListRes().unpack(new PbReadBuf(many, 4), 0, m_stack));
        Assert.Equal(PB_ERR_REF_LEN_TOO_BIG, Pack(new CSNotifyWuXueData { WuXueCnt = uint.MaxValue }).Result);
        Assert.Equal(PB_ERR_REF_LEN_TOO_BIG, Pack(new CSRoleData { HaveBaseData = 2 }).Result);
    }

    [Fact]
    public void A_list_that_was_given_counts_itself()
    {
        var given = new CSMailQueryListRes { MailListData = [new() { MailID = 7 }, new() { MailID = 8 }] };
        Assert.Equal([7ul, 8ul], given.Keep().MailListData.Select(mail => mail.MailID));
        Assert.Equal(
            [5u, 6u],
            new CSItemUseReq { Param = [5, 6] }
                .Keep()
                .Param.Select(number => (uint)number)
        );
        given.MailListData = [new()];
        Assert.Equal(1, given.MailCount);

        // a count that was set holds, and who merely touches a list sends nothing
        given.MailCount = 0;
        Assert.Empty(given.Keep().MailListData);
        Assert.Empty(
            new CSItemUseReq { ParamCnt = 0, Param = [5, 6] }
                .Keep()
                .Param
        );
        var touched = new CSMailQueryListRes();
        touched.MailListData[3].MailID = 9;
        Assert.Equal(0, touched.MailCount);
        Assert.Empty(touched.Keep().MailListData);

        // too many are refused, not cut off
        Assert.Equal(PB_ERR_REF_LEN_TOO_BIG, Pack(new CSItemUseReq { Param = new int[11] }).Result);
    }

    [Fact]
    public void A_used_message_keeps_old_elements_and_a_copy_does_not()
    {
        var five = new CSMailQueryListRes { MailCount = 5 };
        for (int i = 0; i < 5; i++)
            five.MailListData[i].MailID = (ulong)i + 10;
        var two = new CSMailQueryListRes { MailCount = 2 };
        two.MailListData[1].MailID = 99;
        var received = new CSMailQueryListRes();
        foreach (var sent in new[] { five, two })
        {
            var bytes = Pack(sent).Bytes;
            Assert.Equal(PB_NO_ERROR, received.unpack(new PbReadBuf(bytes, bytes.Length), 0, m_stack));
        }
        Assert.Equal(14ul, received.MailListData[4].MailID);

        var kept = received.Keep();
        received.MailListData[1].MailID = 0;
        Assert.Equal([0ul, 99ul], kept.MailListData.Select(m => m.MailID));
    }

    [Fact]
    public void Walking_a_list_gives_the_elements_in_use()
    {
        var awards = new CSBootyAwardList { AwardItemCnt = 2 };
        Assert.Empty(awards.AwardItem);
        awards.AwardItem[1].AwardItemID = 5;
        Assert.Equal([0, 5], awards.AwardItem.Select(a => a.AwardItemID));
        awards.AwardItem = [new() { AwardItemID = 9 }];
        Assert.Equal(9, Assert.Single(awards.AwardItem).AwardItemID);
        Assert.Throws<ArgumentOutOfRangeException>(() => awards.AwardItem[1]);

        // a block that did not travel is empty in a copy, whatever the sender's object held
        var role = new CSRoleData();
        role.BagData.ItemData[3].ItemGID = 1;
        Assert.Empty(role.Keep().BagData.ItemData);
    }

    [Fact]
    public void A_packet_says_its_length_and_version()
    {
        var pkg = new CSPkg { Head = { Cmd = 2009, Echo = 7 } };
        pkg.create();
        Assert.Equal("324307D90014000100000007" + "00000000" + "00000000", Hex(pkg));
        Assert.Equal(0, pkg.Head.PkgLen);

        pkg.Head.Cmd = 2010;
        Assert.Equal(PB_ERR_ARG_IS_NULL, Pack(pkg).Result);
        pkg.Head.Cmd = 2000;
        Assert.Equal(16, Pack(pkg).Bytes.Length);
        var (full, head) = Pack(pkg.Head, room: 10);
        Assert.Equal((PB_ERR_WRITE_BUFF_INSUFFIX, 8), (full, head.Length));
    }

    [Fact]
    public void A_packet_too_long_for_its_length_field_is_refused()
    {
        var request = new CSLevelVerifyBattleReq();
        request.InputData.DataSize = 70_000;
        var pkg = new CSPkg { Head = { Cmd = 4119 }, Body = { Message = request } };
        Assert.Equal(PB_ERR_WRITE_BUFF_INSUFFIX, Pack(pkg).Result);
    }

    [Fact]
    public void A_packet_that_is_not_all_there_changes_nothing()
    {
        var sent = new CSPkg { Head = { Cmd = 2009 }, Body = { Message = new CSHeatBeatReq { HeatEchoTime = 3 } } };
        var bytes = Pack(sent).Bytes;
        var received = new CSPkg();
        Assert.Equal(PB_NO_ERROR, received.unpack(new PbReadBuf(bytes, bytes.Length), 0, m_stack));
        Assert.Equal(3, received.Body.HeatBeatReq.HeatEchoTime);

        var cut = new PbReadBuf(bytes, bytes.Length - 1);
        Assert.NotEqual(PB_NO_ERROR, received.unpack(cut, 0, m_stack));
        Assert.Equal(0, cut.getUsedSize());
        bytes[7] = 2;
        Assert.Equal(PB_ERR_NET_CUTVER_INVALID, received.unpack(new PbReadBuf(bytes, bytes.Length), 0, m_stack));
    }

    [Fact]
    public void Requests_name_their_replies()
    {
        Assert.IsAssignableFrom<IRequest<CSMailQueryListRes>>(new CSMailQueryListReq());
        Assert.IsAssignableFrom<IRequest<CSLevelOpenNextStageRes>>(new CSLevelOpenNextStageReq());
        Assert.Equal((4150, 14010), (((IRequest)new CSLevelOpenNextStageReq()).ReplyId, ((IRequest)new CSCardResolveReq()).ReplyId));
    }

    [Fact]
    public void A_dump_names_what_a_message_carries()
    {
        var mails = new CSMailGetAllAttachReq { MailCount = 2 };
        mails.AllMailID[1] = 7;
        Assert.Equal("CSMailGetAllAttachReq { MailCount: 2, AllMailID: [0, 7] }", mails.Keep().Dump());
        Assert.Contains("RoleName: \"abc\"", new CSRoleCreateReq { RoleName = "abc" }.Dump());
    }
}
