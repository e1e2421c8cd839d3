namespace GameLogic;

/// <summary>A feature's part of the role's data.</summary>
public interface IDataCenterModule
{
    void Init();
    void OnRoleLogout();
    void OnUpdate();
}
