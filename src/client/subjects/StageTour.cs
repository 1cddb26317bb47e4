/*
 * Opens the named stages in turn, finds the player by her tag, and lets the subclass's
 * TakePictures finish there before the next stage opens. Names that StageVisit does not know are
 * passed over. Save needs the folder that TakeAllAndQuit creates at its start.
 */
using ORV.Samples;

namespace ORV.Client;

/// <summary>Visits stages one after the other, takes pictures there, and ends the game.</summary>
internal abstract class StageTour(World world, string folder, IEnumerable<string> stages)
{
    protected World World => world;

    public IEnumerator<Wait> TakeAllAndQuit(Container container)
    {
        try
        {
            Directory.CreateDirectory(folder);
            foreach (var visit in stages.Select(StageVisit.Find).OfType<StageVisit>())
            {
                yield return Wait.For(visit.Open(container));
                string name = visit.Seed is { } seed ? $"{visit.StageId}_{seed}" : $"{visit.StageId}";
                if (GameObject.FindWithTag("Player") is not { } player)
                    throw new InvalidOperationException($"Stage {name} has not loaded.");

                yield return Wait.For(TakePictures(name, player, container));
            }
        }
        finally
        {
            // Reached after an exception here too, such as the one for a stage without a player,
            // so a run that nobody watches still ends.
            world.Application.Quit();
        }
    }

    protected abstract IEnumerator<Wait> TakePictures(string stage, GameObject player, Container container);

    protected void Save(Texture picture, string name)
    {
        string file = Path.Combine(folder, $"{name}.png");
        File.WriteAllBytes(file, picture.EncodePng());
        Console.WriteLine(file);
    }
}
