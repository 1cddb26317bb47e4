namespace ORV.Views;

/// <summary>The line of an enemy in a co-op challenge: before the fight it tells the threat, afterwards the outcome.</summary>
public sealed class CoopUiObjective : UiObjective
{
    private const int EvenLevelDifference = 2;

    public Button SlotButton = null!;
    public Image EnemyImage = null!;
    public GameObject ThreatEasy = null!;
    public GameObject ThreatNormal = null!;
    public GameObject ThreatHard = null!;

    public override void SetStats(string text, bool success)
    {
        base.SetStats(text, success);
        ShowThreat(null);
    }

    public void SetStats(string enemyName, Sprite? sprite, int threatLevelDifference)
    {
        Show(enemyName, success: null);
        EnemyImage.Sprite = sprite;
        SetThreatLevel(threatLevelDifference);
    }

    /// <param name="difference">By how many levels the enemy is above the players.</param>
    public void SetThreatLevel(int difference) => ShowThreat(difference switch
    {
        < -EvenLevelDifference => ThreatEasy,
        > EvenLevelDifference => ThreatHard,
        _ => ThreatNormal,
    });

    private void ShowThreat(GameObject? shown)
    {
        foreach (var marker in (GameObject[])[ThreatEasy, ThreatNormal, ThreatHard])
            marker.SetActive(marker == shown);
    }
}
