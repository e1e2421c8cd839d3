namespace GameLogic;

/// <summary>Lets the camera follow a little late, and never too far behind.</summary>
public sealed class CameraSmooth
{
    const float SmoothTime = 0.2f,
        MaxDeltaDistance = 0.5f;

    float m_currVel,
        m_currVelX;

    /// <param name="widthLimit">How far it may go sideways; 0: not at all.</param>
    public void SmootFollowCamera(Node cameraTrans, Node followActorTrans, float widthLimit, float ahead)
    {
        var (at, to) = (cameraTrans.Position, followActorTrans.Position);
        at.Z = Ease(at.Z, to.Z + ahead, ref m_currVel);
        at.X = widthLimit == 0 ? 0 : Math.Clamp(Ease(at.X, to.X, ref m_currVelX), -widthLimit, widthLimit);
        cameraTrans.Position = at;
    }

    static float Ease(float at, float to, ref float velocity) =>
        to + Math.Clamp(Calc.SmoothDamp(at - to, 0, ref velocity, SmoothTime, Engine.Time.Delta), -MaxDeltaDistance, MaxDeltaDistance);
}
