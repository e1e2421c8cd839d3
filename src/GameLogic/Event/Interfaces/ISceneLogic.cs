/*
 * Logic events for scene loading, leaving and camera change, named only in the attribute.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic, "OnSceneLoaded", "OnSceneLeave", "OnCurrCameraChanged")]
public interface ISceneLogic;
