/*
 * Checks that sign-on answers reach the game's listener. The constructor installs the module with
 * the shipped assets, and Init connects the Listener, which notes each callback as a string. One
 * test uses the desktop's own behaviour, the other swaps in a mock that succeeds.
 */
using Com.Quillmoor.Core.Engine.SingleSignOn;
using Com.Quillmoor.Core.Engine.SingleSignOn.Native;
using Com.QuillMoor.Core.Engine.Module;

namespace Modules.Tests;

public sealed class SignOnTests : WorldTest
{
    private readonly SingleSignOnService _service;
    private readonly Listener _game = new();

    public SignOnTests()
    {
        StartWithShippedAssets();
        _service = Modularity.Instance.Install<SingleSignOnModule>().SingleSignOnService;
    }

    [Fact]
    public void OnADesktopSigningInFailsAndSaysSo()
    {
        _service.Init(_game);
        _service.Authenticate();
        // On the desktop the answer is awaited for one step.
        Step();

        Assert.Equal(["failed: A desktop has no player account."], _game.Heard);
        Assert.False(_service.IsAuthenticated());
        Assert.Null(_service.GetVerificationSignature().Token);
    }

    [Fact]
    public void AnAnswerBeforeAnybodyListensIsLoggedAndLost()
    {
        // The mock has to replace the wrapper before Authenticate is called. It answers within the
        // call, so no step is needed.
        World.Scenes.FindComponents<NativeBridge>().Single().Init(new NativeWrapperMock());
        _service.Authenticate();
        Assert.StartsWith("[SingleSingOn]", Assert.Single(TakeErrors()));

        _service.Init(_game);
        _service.Authenticate();
        // Only one entry is expected: the first answer is not kept and replayed once a listener is
        // there.
        Assert.Equal(["signed in: mock-player-social-id"], _game.Heard);
    }

    private sealed class Listener : ISingleSignOnGameCallbacks
    {
        public List<string> Heard { get; } = [];

        public void OnAuthenticationSuccess(string playerSocialID) => Heard.Add($"signed in: {playerSocialID}");

        public void OnAuthenticationFailed(string error) => Heard.Add($"failed: {error}");
    }
}
