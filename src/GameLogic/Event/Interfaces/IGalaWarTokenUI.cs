namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IGalaWarTokenUI
{
    void OnGalaWarTokenDataChange(); // war token stored
    void ShowGalaWarTokenBuyUI(); // opens the token purchase
    void ShowGalaWarTokenBuyScoreUI(); // opens the score purchase
}
