/*
 * Stacks five rows under the UI root without a screen of their own: two plain objectives, then one
 * co-op row for each threat of -3, 0 and 3. Add makes each row from its template and places it by
 * a running count.
 */
namespace ORV.Samples;

/// <summary>The rows that result screens and co-op challenges list.</summary>
public sealed class ObjectiveRowsSample() : ScreenSample(ScreenType.None)
{
    private const float RowPitch = 120;

    private int _rows;

    public void All()
    {
        var boar = World.Current.Resources.Load<Sprite>("pictures/portraits/enemy_boar");
        Add<UiObjective>("objective_row").SetStats(Translate("Objectives.Title_KillAll"), success: true);
        Add<UiObjective>("objective_row").SetStats(Translate("Objectives.Title_NoEquipmentBreaks"), success: false);
        foreach (int threat in (int[])[-3, 0, 3])
            Add<CoopUiObjective>("coop_objective_row").SetStats(Translate("Enemy.enemy_boar"), boar, threat);
    }

    private T Add<T>(string template)
        where T : Component
    {
        // The count goes up with each row, so the offsets run 240, 120, 0, -120 and -240, centred
        // on the third.
        var row = Get<InstantiationService>().InstantiatePrefabAsChild(
            World.Current.Resources.Require<GameObject>($"templates/hud/{template}"), GameObject.FindWithTag("UiRoot")!);
        ((RectTransform)row.Transform).Offset = new Vector2(0, (2 - _rows++) * RowPitch);
        return row.RequireComponent<T>();
    }
}
