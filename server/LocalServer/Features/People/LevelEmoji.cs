using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Faces for battles: some are there from the start or after a chapter, others cost money or goods.</summary>
static class LevelEmoji
{
    const string Known = "faces";

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_MULTI_GIF);
        game.Entered += Tell;
        game.Entered += Introduce;
        game.Changed += Introduce;
        game.Changed += player =>
        {
            // some come with a chapter
            if (player.Role!.HasNews(Known, player.Role.OpenChapter))
                Tell(player);
        };
        game.Rule<CSUnlockGifReq, CSUnlockGifRes>((player, role, q, _) => Unlock(player, role, (int)q.GifID), Tell);
        game.Rule<CSEquipGifReq, CSEquipGifRes>((player, role, q, _) => Equip(player, role, q.GifID, q.Location), Tell);
        game.Rule<CSUnequipGifReq, CSUnequipGifRes>((_, role, q, _) => TakeOut(role, q.GifID), Tell);
        game.Rule<CSHiddenGifReq, CSHiddenGifRes>(
            (_, role, q, _) =>
            {
                role.FacesHidden = q.Hidden != 0;
                return Refusal.None;
            },
            Tell
        );
        game.Rule<CSLevelSendGifReq, CSLevelSendGifRes>(
            (player, role, q, _) =>
            {
                if (role.Run == null || !role.FaceWheel.ContainsValue(q.GifID))
                    return Refusal.NotAllowed;
                var face = new CSLevelNotifyGif { GifID = q.GifID, RoleID = role.Id };
                player.Push(face);
                role.Run.Party?.TellOthers(player, face);
                return Refusal.None;
            }
        );
    }

    /// <summary>Once they are open a mark leads to them.</summary>
    static void Introduce(Player player)
    {
        const string known = "faces known";
        var role = player.Role!;
        if (role.Counts.Ever(known) > 0 || !FuncOpen.IsOpen(role, player.Server, FuncType.FUNC_TYPE_MULTI_GIF))
            return;
        role.Counts.Add(known);
        RedNode.Set(player, RedNodeType.RedNodeTypeMultiGif);
    }

    static IEnumerable<MultiplayerExpressionConfig> All(Player player) =>
        player.Server.Tables.Rows<MultiplayerExpressionConfig>().Where(row => row.FrameNo == 1);

    static bool Owns(Role role, MultiplayerExpressionConfig face) =>
        role.Faces.Contains(face.GifID)
        || face.ActiveType == (byte)EmojiActiveType.ByChapter && role.OpenChapter > face.ActiveParam.ArrParam[0];

    static void Tell(Player player)
    {
        var role = player.Role!;
        role.Told(Known, role.OpenChapter);
        List<CsMultiplayerGifEntry> faces =
        [
            .. All(player)
                .Select(face => new CsMultiplayerGifEntry
                {
                    GifID = (uint)face.GifID,
                    IsActive = (byte)(Owns(role, face) ? 1 : 0),
                    IsEquip = (byte)(role.FaceWheel.ContainsValue(face.GifID) ? 1 : 0),
                    Location = role.FaceWheel.FirstOrDefault(slot => slot.Value == face.GifID).Key,
                }),
        ];
        player.Push(
            new CSNotifyGifData
            {
                IsAll = 1,
                Hidden = (byte)(role.FacesHidden ? 1 : 0),
                GifList = faces,
            }
        );
    }

    static Refusal Unlock(Player player, Role role, int id)
    {
        if (All(player).FirstOrDefault(row => row.GifID == id) is not { } face)
            return Refusal.Failed;
        if (Owns(role, face))
            return Refusal.TakenAlready;
        int[] price = face.ActiveParam.ArrParam;
        bool paid = (EmojiActiveType)face.ActiveType switch
        {
            EmojiActiveType.ForMoney => role.Pay((CurrencyType)price[0], price[1]),
            EmojiActiveType.ForItem => role.Pay((uint)price[0], price[1]),
            _ => false,
        };
        if (!paid)
            return face.ActiveType == (byte)EmojiActiveType.ByChapter ? Refusal.Locked : Refusal.NotEnough;
        role.Faces.Add(id);
        return Refusal.None;
    }

    static Refusal Equip(Player player, Role role, int id, int slot)
    {
        if (
            slot < 0
            || slot >= player.Server.Tables.Param(FuncIdDef.EquipEmojiMax)
            || All(player).FirstOrDefault(row => row.GifID == id) is not { } face
        )
            return Refusal.Failed;
        if (!Owns(role, face))
            return Refusal.Locked;
        TakeOut(role, id);
        role.FaceWheel[slot] = id;
        return Refusal.None;
    }

    static Refusal TakeOut(Role role, int id)
    {
        foreach (var (slot, _) in role.FaceWheel.Where(known => known.Value == id).ToArray())
            role.FaceWheel.Remove(slot);
        return Refusal.None;
    }
}
