/*
 * Puts the player near the active places of a stage, has her do their gestures, and saves one
 * strip of pictures for each. TakePictures lists the work with FindWork and runs Film on one piece
 * at a time, since all of them share the one player. Film captures the screen while the gesture's
 * animation plays, and Splice then cuts the same window out of the captures and sets them side by
 * side.
 */
using ORV.CampBuildings;
using ORV.Controller;
using ORV.Services;
using ORV.UI;
using ORV.Ui;
using ORV.Views;

namespace ORV.Client;

/// <summary>Films what hands do in stages, for those who make gestures: a strip for each kind of place.</summary>
/// <remarks>Nothing is booked, so every tool is at hand. A red foot marks the picture in which the place answers.</remarks>
internal sealed class GestureFilms(World world, string folder, IEnumerable<string> stages) : StageTour(world, folder, stages)
{
    private const int StepsBetweenPictures = 6;
    private const int StepsToSettle = 30;
    /// <summary>
    /// Ends a film whose animation does not stop: 300 steps with a picture at every sixth give 50
    /// pictures at most.
    /// </summary>
    private const int MostSteps = 300;
    private const int Width = 260;
    private const int Height = 280;
    private const int FootHeight = 5;

    /// <summary>Metres that she walks up to a place.</summary>
    private const float Approach = 0.6f;

    protected override IEnumerator<Wait> TakePictures(string stage, GameObject player, Container container)
    {
        // Nobody is to notice the player, no screen to lie over the hands, and the window to take no time with pictures.
        player.GetComponentsInChildren<Collider>().ForEach(collider => collider.IsEnabled = false);
        container.Resolve<UiService>().HideAll(ScreenType.Loading);
        World.Rendering.HoldsPicture = true;
        foreach (var (name, place, gesture) in FindWork().DistinctBy(work => work.Name))
            yield return Wait.For(Film($"{stage}_{name}", player, place, gesture, container));
        World.Rendering.HoldsPicture = false;
    }

    /// <summary>
    /// A name joins place and animation, so two copies of one template with the same animation
    /// share a name, and TakePictures films only the first.
    /// </summary>
    private List<(string Name, PlaceResponse Place, Gesture Gesture)> FindWork()
    {
        List<(string, PlaceResponse, Gesture)> work = [];
        foreach (var place in World.Scenes.FindComponents<PlaceResponse>().FindAll(place => place.IsActiveAndEnabled))
        {
            var building = place.GetComponent<UpgradableCampBuilding>();
            // A place without a camp building gives nulls here, which OfType drops.
            foreach (var gesture in new[] { place.Gesture, building?.Building, building?.Crafting }.OfType<Gesture>())
                work.Add(($"{place.Name.Replace("(Clone)", "")}_{gesture.Animation}", place, gesture));
        }
        return work;
    }

    private IEnumerator<Wait> Film(string name, GameObject player, PlaceResponse place, Gesture gesture, Container container)
    {
        // The spot is flat: its Y is the world's Z, and the height comes from the terrain.
        var start = place.FindSpot(gesture.Reach + Approach, player.Transform.Position.XZ);
        float height = container.Resolve<PathfindingService>().GetTerrainHeight(start.X, start.Y);
        player.Transform.Position = new Vector3(start.X, height, start.Y);
        for (int step = 0; step < StepsToSettle; step++)
            yield return Wait.NextFrame;

        List<Texture> pictures = [];
        int answer = -1;
        // The count at the moment of letting go is the index of the next picture: after four
        // pictures, the fifth gets the foot. It stays -1, and no picture is marked, if the place
        // does not answer.
        player.RequireComponent<Handiwork>().Use(place, gesture, () => place.WhenLetGo(() => answer = pictures.Count));
        var body = player.RequireComponent<CharacterCustomizationController>();
        for (int step = 0; step < MostSteps; step++)
        {
            yield return Wait.NextFrame;
            bool isAtWork = body.BodyPartAnimators[0]?.GetCurrentState()?.Name == gesture.Animation;
            // Before the first picture she may still be walking up, so only a pause after it ends
            // the film.
            if (!isAtWork && pictures.Count > 0)
                break;
            if (!isAtWork || step % StepsBetweenPictures != 0)
                continue;

            yield return Wait.EndOfFrame;
            pictures.Add(World.Rendering.CaptureScreen());
        }
        if (pictures.Count == 0)
        {
            Log.Error($"She has not set to work at {name}.");
            yield break;
        }

        Save(Splice(pictures, answer, MiddleOf(player, place)), name);
    }

    private Vector2 MiddleOf(GameObject player, PlaceResponse place) => World.Rendering.MainCamera!.WorldToScreenPoint(
        Vector3.Lerp(player.Transform.Position, place.Transform.Position, 0.5f) + Vector3.Up * 0.6f).XY;

    private static Texture Splice(List<Texture> pictures, int answer, Vector2 middle)
    {
        var strip = new Texture(Width * pictures.Count, Height);
        foreach (var (number, picture) in pictures.Index())
        {
            // A middle at 50 would start the cut at -80, so it is moved to 0. Clamp throws if the
            // picture is smaller than the cut.
            int left = Math.Clamp((int)middle.X - Width / 2, 0, picture.Width - Width);
            int bottom = Math.Clamp((int)middle.Y - Height / 2, 0, picture.Height - Height);
            for (int y = 0; y < Height; y++)
            {
                var row = strip.Pixels.Slice(y * strip.Width + number * Width, Width);
                picture.Pixels.Slice((bottom + y) * picture.Width + left, Width).CopyTo(row);
                // Painted after the copy, which would otherwise cover it.
                if (number == answer && y < FootHeight)
                    row.Fill(Color.Red);
            }
        }
        return strip;
    }
}
