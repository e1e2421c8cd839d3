namespace GameLogic;

/// <summary>Between the numbers of the battle core and those of the engine.</summary>
public static class BattleCoreUtil
{
    public static Battle? CurrBattle { get; internal set; }
    public static int FixedFps { get; internal set; }
    public static float FixedDeltaTime { get; internal set; }

    /// <summary>Figures glide a little longer than a frame of the battle lasts, so they never stop in between.</summary>
    public static float SmoothDeltaTime => FixedDeltaTime * 1.5f;

    public static Vector3 TsToVec(in TSVector v) => new(v.x.AsFloat(), v.y.AsFloat(), v.z.AsFloat());

    public static Vector2 TsToVec2(in TSVector2 v) => new(v.x.AsFloat(), v.y.AsFloat());

    public static TSVector2 VecToTs2(Vector3 v) => new(FP.FromFloat(v.X), FP.FromFloat(v.Z));

    /// <summary>Where a ray goes that walls throw back.</summary>
    public static void GetRefractPos(
        Vector3 origin,
        Vector3 direction,
        int reflectCnt,
        float maxDistance,
        int layerMask,
        List<TSVector2> result
    )
    {
        if (CurrBattle is not { } battle)
            return;
        result.Clear();
        var (height, remaining) = (FP.FromFloat(origin.Y), FP.FromFloat(maxDistance));
        var (at, way) = (VecToTs2(origin), VecToTs2(direction));
        result.Add(at);
        for (int i = 0; layerMask != 0 && i < reflectCnt; i++)
        {
            if (!battle.Raycast(at, height, way, remaining, layerMask, out var hit, out var normal))
                break;
            var leg = new TSVector2(hit.x, hit.z) - at;
            var length = leg.magnitude;
            var shortened = ZylFixLib.TSMath.Max(FP.Zero, length - FP.EN2);
            at += length > FP.Zero ? leg * (shortened / length) : leg;
            result.Add(at);
            if (i + 1 == reflectCnt)
                return;
            remaining -= shortened;
            way = TSVector2.Reflect(way, new TSVector2(normal.x, normal.z));
        }
        result.Add(at + way * remaining);
    }
}
