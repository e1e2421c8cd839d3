namespace GameLogic;

// What the role can pay with.
public sealed partial class PlayerData
{
    public uint Gold { get; private set; }
    public uint Stma { get; private set; }
    public uint ExtraStma { get; private set; }
    public uint GongXun { get; private set; }
    public uint XianJunBaoJing { get; private set; }
    public uint FeiCuiLing { get; private set; }
    public uint ScoreLing { get; private set; }
    public uint QiHun { get; private set; }
    public uint SuiJiaoYin { get; private set; }
    public uint QiYuanZhenQi { get; private set; }
    public uint QiHunZhenQi { get; private set; }
    public uint LongShi { get; private set; }
    public uint HunLingJieJing { get; private set; }
    public uint DuoBaoTicket { get; private set; }
    public uint DuoBaoPoint { get; private set; }
    public uint XiaKeRoadValue { get; private set; }
    public uint FeedBackTicket { get; private set; }
    public uint TreasureScore { get; private set; }
    public uint MiJingScore { get; private set; }
    public uint TribalLottery { get; private set; }
    public uint TribalScore { get; private set; }
    public uint AstroCredit { get; private set; }
    public int MHZBMoney { get; private set; }
    public uint LeagueMoney { get; private set; }
    public uint BianShenStoneScore { get; private set; }
    public uint DispatchScore { get; private set; }

    void UpdateMoney(CSRoleBaseData b)
    {
        if (b.Diamond != Diamond)
        {
            uint old = Diamond;
            Diamond = b.Diamond;
            Actor.OnMainPlayerDiamondChange(old, Diamond);
            Actor.OnMainPlayerCurrencyChange(CurrencyType.CURRENCY_DIAMOND, old, Diamond);
        }
        if (b.Gold != Gold)
        {
            uint old = Gold;
            Gold = b.Gold;
            Actor.OnMainPlayerGoldChange(old, Gold);
            Actor.OnMainPlayerCurrencyChange(CurrencyType.CURRENCY_GOLD, old, Gold);
        }
        if (b.Stma != Stma)
        {
            uint old = Stma;
            Stma = b.Stma;
            Actor.OnMainPlayerSTMAChange();
            Actor.OnMainPlayerCurrencyChange(CurrencyType.CURRENCY_STMA, old, Stma);
        }
        if (b.ExtraStma != ExtraStma)
        {
            uint old = ExtraStma;
            ExtraStma = b.ExtraStma;
            Actor.OnMainPlayerExtraSTMAChange();
            Actor.OnMainPlayerCurrencyChange(CurrencyType.CURRENCY_EXTRA_STMA, old, ExtraStma);
        }
        if (b.Merit != GongXun)
        {
            GongXun = b.Merit;
            Actor.OnMainPlayerGongXunCntChange();
        }
        Changed(XianJunBaoJing, XianJunBaoJing = b.XianJunBaoJing, CurrencyType.CURRENCY_XIANJUN_BAOJIN);
        Changed(FeiCuiLing, FeiCuiLing = b.JadeiteToken, CurrencyType.CURRENCY_JADEITE_TOKEN);
        Changed(ScoreLing, ScoreLing = b.ScoreToken, CurrencyType.CURRENCY_SCORE_TOKEN);
    }

    static void Changed(uint old, uint now, CurrencyType type)
    {
        if (old != now)
            Actor.OnMainPlayerCurrencyChange(type, old, now);
    }

    // ---- currencies with pushes of their own

    public void UpdateQiHun(uint value)
    {
        (uint old, QiHun) = (QiHun, value);
        Actor.OnMainPlayerQiHunChange(old, value);
    }

    public void UpdateSuiJiaoYin(uint value)
    {
        (uint old, SuiJiaoYin) = (SuiJiaoYin, value);
        Actor.OnMainPlayerSuiJiaoYinChange(old, value);
    }

    public void UpdateQiYuanZhenQi(uint value)
    {
        (uint old, QiYuanZhenQi) = (QiYuanZhenQi, value);
        Actor.OnMainPlayerQiYuanZhenQiChange(old, value);
    }

    public void UpdateQiHunZhenQi(uint value)
    {
        (uint old, QiHunZhenQi) = (QiHunZhenQi, value);
        Actor.OnMainPlayerQiHunZhenQiChange(old, value);
    }

    public void UpdateLongShi(uint value)
    {
        (uint old, LongShi) = (LongShi, value);
        Actor.OnMainPlayerLongShiChange(old, value);
    }

    public void UpdateHunLingJieJing(uint value)
    {
        (uint old, HunLingJieJing) = (HunLingJieJing, value);
        Actor.OnMainPlayerCurrencyChange(CurrencyType.CURRENCY_SPIRIT_CRYSTAL, old, value);
    }

    public void UpdateDuoBaoTicket(uint value)
    {
        (uint old, DuoBaoTicket) = (DuoBaoTicket, value);
        Actor.OnMainPlayerCurrencyChange(CurrencyType.CURRENCY_DUOBAO_TICKET, old, value);
    }

    public void UpdateDuoBaoPoint(uint value)
    {
        (uint old, DuoBaoPoint) = (DuoBaoPoint, value);
        Actor.OnMainPlayerCurrencyChange(CurrencyType.CURRENCY_DUOBAO_POINT, old, value);
    }

    public void UpdateXiaKeRoadValue(uint value) => Changed(XiaKeRoadValue, XiaKeRoadValue = value, CurrencyType.CURRENCY_XIAKE_VALUE);

    public void UpdateFeedBackTicket(uint value) => Changed(FeedBackTicket, FeedBackTicket = value, CurrencyType.CURRENCY_FEEDBACK_TICKET);

    public void UpdateJiangHuActData(uint value) => Changed(TreasureScore, TreasureScore = value, CurrencyType.CURRENCY_TREASURE_SCORE);

    public void UpdateMijingScoreData(uint value) => Changed(MiJingScore, MiJingScore = value, CurrencyType.CURRENCY_MIJING_SCORE);

    public void UpdateTribalCarnivalLottery(uint value) =>
        Changed(TribalLottery, TribalLottery = value, CurrencyType.CURRENCY_TRIBAL_CARNIVAL_LOOTERY_TICKET);

    public void UpdateTribalCarnivalScore(uint value) =>
        Changed(TribalScore, TribalScore = value, CurrencyType.CURRENCY_TRIBAL_CARNIVAL_EXCHANGE_SCORE);

    public void UpdateAstroCredit(uint value) => Changed(AstroCredit, AstroCredit = value, CurrencyType.CURRENCY_ASTRO_CREDIT);

    public void UpdateLeagueMoney(uint value) => Changed(LeagueMoney, LeagueMoney = value, CurrencyType.CURRENCY_LEAGUE_SCORE);

    public void UpdateDispatchMoney(uint value) =>
        Changed(DispatchScore, DispatchScore = value, CurrencyType.CURRENCY_SUMMON_DISPATCH_SCORE);

    public void UpdateMHZBMoney(CSMHZBNotifyMHZBMoneyData data)
    {
        MHZBMoney = data.MHZBMoneyCnt;
        GameEvent.Get<IMHZBUI>().UpdateMHZBMoney();
    }

    public void UpdateBianShenStoneScore(CSNotifyBianShenStoneScore data)
    {
        BianShenStoneScore = data.Score;
        GameEvent.Get<IBianShenUI>().UpdateBianShenStoneScore();
    }

    // ---- questions

    public uint GetMoney(CurrencyType currencyType) =>
        currencyType switch
        {
            CurrencyType.CURRENCY_STMA => Stma,
            CurrencyType.CURRENCY_EXP => Exp,
            CurrencyType.CURRENCY_GOLD => Gold,
            CurrencyType.CURRENCY_DIAMOND => Diamond,
            CurrencyType.CURRENCY_MENPAI_GONGXIAN => MenPaiDataMgr.Instance.GetCurMenPaiGongXian(),
            CurrencyType.CURRENCY_HUNT_EXP => HuntData.Instance.HuntExp,
            CurrencyType.CURRENCY_CARDCHIP => Held(QunYingDataMgr.Instance.CardChipNum),
            CurrencyType.CURRENCY_EQUIP_QIHUN => QiHun,
            CurrencyType.CURRENCY_MERIT => GongXun,
            CurrencyType.CURRENCY_LINGQI => LingGenSysMgr.Instance.GetLingQiCount(),
            CurrencyType.CURRENCY_MAILUO => JingMaiSys.Instance.CurMaiLuo,
            CurrencyType.CURRENCY_SUIJIAOYIN => SuiJiaoYin,
            CurrencyType.CURRENCY_QIYUANZHENQI => QiYuanZhenQi,
            CurrencyType.CURRENCY_QIHUNZHENQI => QiHunZhenQi,
            CurrencyType.CURRENCY_PET_DOMESTICATE => PetData.Taming.Value,
            CurrencyType.CURRENCY_DUOBAO_TICKET => DuoBaoTicket,
            CurrencyType.CURRENCY_DUOBAO_POINT => DuoBaoPoint,
            CurrencyType.CURRENCY_LONGSHI => LongShi,
            CurrencyType.CURRENCY_XIAKE_VALUE => XiaKeRoadValue,
            CurrencyType.CURRENCY_XIANJUN_BAOJIN => XianJunBaoJing,
            CurrencyType.CURRENCY_FEEDBACK_TICKET => FeedBackTicket,
            CurrencyType.CURRENCY_JADEITE_TOKEN => FeiCuiLing,
            CurrencyType.CURRENCY_SCORE_TOKEN => ScoreLing,
            CurrencyType.CURRENCY_TREASURE_SCORE => TreasureScore,
            CurrencyType.CURRENCY_MIJING_SCORE => MiJingScore,
            CurrencyType.CURRENCY_TRIBAL_CARNIVAL_LOOTERY_TICKET => TribalLottery,
            CurrencyType.CURRENCY_TRIBAL_CARNIVAL_EXCHANGE_SCORE => TribalScore,
            CurrencyType.CURRENCY_ASTRO_COIN => WelfareDataMgr.Instance.AstrologyActData.OwnMoneyCnt,
            CurrencyType.CURRENCY_ASTRO_CREDIT => AstroCredit,
            CurrencyType.CURRENCY_THEME_MALL_SCORE => ThemeShopDataMgr.Instance.Score,
            CurrencyType.CURRENCY_XIANJING => XianYuanDataMgr.Instance.XianYuanData?.XianJing ?? 0,
            CurrencyType.CURRENCY_BOND_SCORE => Held(WechatInviteDataMgr.Instance.BondScore),
            >= CurrencyType.CURRENCY_OTHERWORLDLY_ORE and <= CurrencyType.CURRENCY_BELT_ENHANCE_SCROLL => Held(
                SacredEquipDataMgr.Instance.GetCurrencyNumByType(currencyType)
            ),
            CurrencyType.CURRENCY_LINGHUO => SummonDataMgr.Instance.SummonStoveData.LingHuo,
            CurrencyType.CURRENCY_SPIRIT_CRYSTAL => HunLingJieJing,
            CurrencyType.CURRENCY_MHZB => Held(MHZBMoney),
            CurrencyType.CURRENCY_LEAGUE_SCORE => LeagueMoney,
            CurrencyType.CURRENCY_GREAT_ADVENTURE_REEL => Held(FrostTreasureDataMgr.Instance.AdventureReel),
            CurrencyType.CURRENCY_SUMMON_DISPATCH_SCORE => DispatchScore,
            CurrencyType.CURRENCY_BIAN_SHEN_STONE => BianShenStoneScore,
            _ => 0,
        };

    /// <summary>Some counts travel with a sign; a debt pays for nothing.</summary>
    static uint Held(int count) => (uint)Math.Max(0, count);

    /// <summary>How often the need can be paid; 0 when it cannot be paid this many times.</summary>
    public int CheckCurrencyEnoughMultiple(CurrencyType currencyType, uint need, int multiple)
    {
        uint have = GetMoney(currencyType);
        return need == 0 || (long)need * multiple > have ? 0 : (int)(have / need);
    }
}
