/*
 * Ids wait in a queue until UpdateNewFriendImages sends one of them to the network, and the answer
 * is either saved or remembered as a failure before the next id is taken. When the queue has run
 * dry, a coroutine waits a second, searches the friends in the model cache for a picture that is
 * still missing, and starts the round again. GetSprite serves the views from the stored files and
 * remembers the sprites it has made.
 */
using System.Diagnostics.CodeAnalysis;
using ORV.Rules;

namespace ORV.Services;

/// <summary>
/// Fetches the pictures of the friends network one at a time, and keeps them as files named after their owners.
/// </summary>
internal sealed class SocialPictures(
    CastawayCircle network,
    ConfigurationService files,
    ModelCache modelCache,
    ORVMessageBroker broker,
    ICoroutineProvider routines)
{
    public const string PathSuffix = "/picture?width=100&height=100";

    private const string FileType = ".png";
    private const int Size = 100;
    private const float SecondsBeforeCheck = 1;

    private readonly Queue<string> _queue = [];
    private readonly Dictionary<string, Sprite> _sprites = [];

    /// <summary>Those whose picture did not come; the check passes them over, or it would ask every second for ever.</summary>
    private readonly HashSet<string> _failed = [];
    private bool _isFetching;

    public bool Has([NotNullWhen(true)] string? id) => SocialTokens.IsId(id) && files.ImageExists(id + FileType);

    public Sprite? GetSprite(string? id)
    {
        if (!Has(id))
            return null;
        // A remembered sprite counts while its texture exists; after that the file is loaded again
        // and the entry replaced.
        if (_sprites.TryGetValue(id, out var known) && known.Texture.Exists())
            return known;
        return files.LoadImage(id + FileType, Size, Size) is { } texture
            ? _sprites[id] = new Sprite(texture) { Pivot = Vector2.Zero }
            : null;
    }

    public void Save(string id, Texture picture)
    {
        files.SaveImage(id + FileType, picture);
        // The remembered sprite still shows the old picture; without it the next GetSprite reads
        // the new file.
        _sprites.Remove(id);
        broker.Pub(new FacebookDataChanged());
    }

    public void Enqueue(string id)
    {
        if (SocialTokens.IsId(id))
            _queue.Enqueue(id);
    }

    public void UpdateNewFriendImages()
    {
        // With A (already stored), B and C waiting, A is dropped, B is requested and ends the
        // loop, and C waits until OnFriendImage comes back here.
        while (!_isFetching && _queue.TryDequeue(out string? id))
        {
            if (Has(id))
                continue;

            // Set before the request, so that an answer arriving while Get still runs can clear
            // it; set afterwards, it would stay true and block the queue.
            _isFetching = true;
            network.Get(id + PathSuffix, answer => OnFriendImage(id, answer));
        }

        if (!_isFetching)
            routines.StartCoroutine(CheckFriendImages());
    }

    public void DeleteAll()
    {
        _queue.Clear();
        _failed.Clear();
        _sprites.Clear();
        files.DeleteImages();
    }

    private void OnFriendImage(string id, GraphResult answer)
    {
        _isFetching = false;
        if (answer.Picture is { } picture)
            Save(id, picture);
        else
            _failed.Add(id);
        // Runs after a failure as well, so one missing picture does not hold up those behind it.
        UpdateNewFriendImages();
    }

    private IEnumerator<Wait> CheckFriendImages()
    {
        yield return Wait.Seconds(SecondsBeforeCheck);
        var ids = modelCache.Get<PlayerAccountListModel>().FacebookFriends.Select(friend => friend.FacebookId);
        // One missing id is enough, because its answer leads back to this check for the next.
        if (ids.FirstOrDefault(id => SocialTokens.IsId(id) && !Has(id) && !_failed.Contains(id)) is { } missing)
        {
            Enqueue(missing);
            UpdateNewFriendImages();
        }
    }
}
