namespace ORV.Services;

/// <summary>Gives a reward for each day of play. It is not built yet, so none is ever due.</summary>
public class DailyLoginService
{
    public void RefreshDailyLoginData()
    {
    }

    public virtual bool ShallDailyLoginRewardScreenBeShown() => false;

    public virtual void OpenDailyLoginRewardScreen() => Unbuilt.Reached("The daily reward");

    /// <summary>True as long as there is no reward to claim.</summary>
    public bool IsTodaysRewardClaimed() => true;
}
