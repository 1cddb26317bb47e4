using ORV.Workshop;
using SceneEngine.Window;

namespace ORV.Client;

/// <summary>Saves pictures of the window for those who cannot look at it.</summary>
internal sealed class Photographer(World world, GameWindow window)
{
    private const float Patience = 90;
    private const float RestSeconds = 0.5f;
    private const float SecondsBetweenPictures = 3;
    private const int PicturesKept = 20;

    /// <summary>
    /// Waits until nothing has loaded or faded for a moment. If that never comes it is an error, with a picture all the same.
    /// </summary>
    public IEnumerator<Wait> TakeOneAndQuit(ISubject subject, string file)
    {
        try
        {
            var clock = world.Clock;
            float lastUnrest = 0;
            while (clock.RealTime - lastUnrest < RestSeconds && clock.RealTime < Patience)
            {
                yield return Wait.EndOfFrame;
                if (!subject.IsReady || !world.IsAtRest)
                    lastUnrest = clock.RealTime;
            }

            if (clock.RealTime >= Patience)
                Log.Error($"The picture did not come to rest within {Patience} seconds.");
            Save(file);
        }
        finally
        {
            world.Application.Quit();
        }
    }

    /// <summary>The names come round again, so that a long run does not fill the disk.</summary>
    public IEnumerator<Wait> KeepTaking(string folder)
    {
        for (int taken = 0; ; taken++)
        {
            yield return Wait.RealSeconds(SecondsBetweenPictures);
            yield return Wait.EndOfFrame;
            Save(Path.Combine(folder, $"{taken % PicturesKept:00}.png"));
        }
    }

    private void Save(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        window.SavePicture(file);
    }
}
