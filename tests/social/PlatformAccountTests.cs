/*
 * Checks that signing in to the platform holds up the start for five seconds at most, answers its
 * caller once, and links the account even when the sign-in comes late. A hand-driven Platform
 * replaces the real service in the container.
 */
namespace ORV.Tests;

public sealed class PlatformAccountTests
{
    [Theory]
    [InlineData("1000", 1, false)]
    [InlineData("G:42", 1, true)]
    [InlineData("G:42", 6, true)]
    public void TheStartWaitsForThePlatformAtMostFiveSecondsAndGoesOnOnce(string id, float secondsToSignIn, bool isLinked)
    {
        var platform = new Platform(id);
        using var rig = new Rig(new() { Bind = container => container.Replace<QuillCoreSocialService>(platform) }).LogIn();
        rig.Line.Replace("/settings/socialConnect", _ => Line.Envelope(new() { message_settings = new() }));
        List<bool> answers = [];
        // Set after LogIn: until then Authenticate answers false at once, so logging in is not
        // held up.
        platform.IsSlow = true;
        rig.Get<GameCenterService>().Authenticate(answers.Add);
        rig.Rest(TimeSpan.FromSeconds(secondsToSignIn));
        // After 1 second the caller is still waiting; after 6 the time limit has already answered.
        Assert.Equal(secondsToSignIn > 5, answers.Count > 0);

        platform.SignIn();
        rig.Rest(TimeSpan.FromSeconds(6));
        // In the late case the sign-in must not add a second answer to the one from the time
        // limit.
        Assert.Equal([true], answers);
        Assert.Equal(isLinked, rig.Line.Paths.Contains("/settings/socialConnect"));
    }

    private sealed class Platform(string id) : QuillCoreSocialService
    {
        private Action<bool>? _waiting;
        private bool _isSignedIn;

        public bool IsSlow { get; set; }

        /// <summary>
        /// The flag is set before the callback runs, so whoever is called back already finds
        /// IsAuthenticated true. Authenticate must have been called before.
        /// </summary>
        public void SignIn() => _waiting!(_isSignedIn = true);

        public override bool IsAuthenticated() => _isSignedIn;

        public override string GetSocialId() => id;

        public override void Authenticate(Action<bool> callback)
        {
            _waiting = callback;
            if (!IsSlow)
                callback(false);
        }
    }
}
