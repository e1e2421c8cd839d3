namespace GameLogic;

/// <summary>Places and drawing order on the map of a level.</summary>
public static class LevelHelper
{
    public static int MapHeight { get; set; }

    public static Vector3 ConvertToPosition(Vector2 mapStarPos, Vector2 rowAndColPos, bool scaleY) =>
        new(
            mapStarPos.X + rowAndColPos.X - 1,
            ActorHelper.GroundHeight,
            (mapStarPos.Y + rowAndColPos.Y - 1) * (scaleY ? DMoveUtil.ActorPosScale : 1)
        );

    public static int GetOder(int baseOrder) => baseOrder + MapHeight - 100;

    /// <summary>Further down on the screen: higher.</summary>
    public static int GetSceneItemBaseOrderByZ(float z, float scale) =>
        -(MapHeight / 2) - (int)MathF.Round(z / scale, MidpointRounding.AwayFromZero);
}
