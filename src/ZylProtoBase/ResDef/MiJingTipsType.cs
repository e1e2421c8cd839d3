namespace ResDef;

/// <summary>Tips of the secret realm.</summary>
public enum MiJingTipsType
{
    ShowBossTipsType = 1,
    ShowEliteTipsType = 2,
    ShowBossFuriousTipsType = 3,
    ShowZhaoShiTipsType = 4,
    ShowCollectItemTipsType = 5,
}
