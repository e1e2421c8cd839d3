namespace BattleCore;

/// <summary>Turns at random moments, always measured from the direction of the start or of the last bounce.</summary>
public partial class FlyBullet
{
    private SkillFlyBulletMoveMode m_flyMoveParam = null!;
    private FTimer? m_randomChangeDirTimer;
    private Action? m_changeRandomDir;
    private TSVector m_randBaseVelDir;
    private bool m_isRotateToRandomTarget;
    private TSVector m_randomTargetFlyVel;
    private FP m_randomRotateSpeed;

    private void OnStartFly()
    {
        if (m_flyMoveParam.m_flyBulletMoveType == FlyBulletMoveType.MoveRandomChangeDir)
            StartRandomChangeDir();
    }

    private void StartRandomChangeDir()
    {
        StopRandomChangeDir();
        FP wait = TSMath.Max(Context.random.Next(m_flyMoveParam.m_selectMinTime, m_flyMoveParam.m_selectMaxTime), FP.Zero);
        m_randomChangeDirTimer = Context.timerMgr.CreateOnceTimer("StartRandomChangeDir", wait, m_changeRandomDir ??= ChangeRandomDir);
    }

    private void StopRandomChangeDir() => Context.timerMgr.DestroyTimer(ref m_randomChangeDirTimer);

    private void ChangeRandomDir()
    {
        FP degree = Context.random.Next(m_flyMoveParam.m_minDegree, m_flyMoveParam.m_maxDegree);
        if (m_currFlyVel.magnitude <= FP.EN5)
        {
            m_isRotateToRandomTarget = false;
            return;
        }
        m_randomTargetFlyVel = TSQuaternion.Euler(FP.Zero, degree, FP.Zero) * m_randBaseVelDir;
        m_isRotateToRandomTarget = true;
        // In radians, while the turn takes degrees; recorded battles depend on it.
        m_randomRotateSpeed = m_flyMoveParam.m_degreeChangeSpeed * FP.Deg2Rad;
        StartRandomChangeDir();
    }

    private TSVector RotateToRandomDir(TSVector currDir, FP deltaTime)
    {
        var dir = TSVector.RotateTowards(currDir, m_randomTargetFlyVel, deltaTime * m_randomRotateSpeed);
        if (TSVector.Dot(dir, m_randomTargetFlyVel) < FP.EN2 * 95)
            return dir;
        m_isRotateToRandomTarget = false;
        return m_randomTargetFlyVel;
    }
}
