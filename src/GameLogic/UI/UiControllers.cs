namespace GameLogic;

/// <summary>All controllers, in the order in which they hear an event that several of them listen to.</summary>
static class UiControllers
{
    public static void RegistAll(UISys sys)
    {
        sys.AddController<LoginUIController>();
        sys.AddController<LoadingUIController>();
        sys.AddController<WaittingUIController>();
        sys.AddController<GameMainUIController>();
        sys.AddController<ConfirmUIContrller>();
        sys.AddController<BattleUIController>();
        sys.AddController<EquipUIController>();
        sys.AddController<ShopUIController>();
        sys.AddController<FriendUIController>();
        sys.AddController<CommonUIController>();
        sys.AddController<FuncOpenUIController>();
        sys.AddController<SpringGameActUIController>();
        sys.AddController<HorseUIController>();
        sys.AddController<SacredBeastUIController>();
        sys.AddController<WelfareUIController>();
    }
}
