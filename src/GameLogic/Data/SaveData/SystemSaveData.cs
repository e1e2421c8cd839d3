namespace GameLogic;

public enum SystemSetting
{
    Music = 1,
    Sound = 2,

    /// <summary>0 to 100.</summary>
    MusicVolume = 3,
    SoundVolume = 4,
    HideElementDamage = 6,
    HideDamage = 7,
}

public sealed class SystemSaveData : BaseClientData
{
    const int Count = 8;

    [Saved("settingParams")]
    public int[] settingParams = [1, 1, 1, 50, 50, 1, 0, 0];

    public int this[SystemSetting setting]
    {
        get => settingParams[(int)setting];
        set => settingParams[(int)setting] = value;
    }

    public override void Deserialize(DJsonData json)
    {
        base.Deserialize(json);
        if (settingParams.Length < Count)
            Array.Resize(ref settingParams, Count);
    }
}
