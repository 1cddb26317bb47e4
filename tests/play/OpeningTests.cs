/*
 * Plays a fresh account, where other playthroughs default to a veteran's, from the wreck to the
 * first words in the camp.
 */
using ORV.Server;

namespace ORV.Tests.Play;

public sealed class OpeningTests : IDisposable
{
    private readonly Playthrough _newcomer = new(SampleAccount.Fresh);

    public void Dispose() => _newcomer.Dispose();

    [Fact]
    public void ANewGameLeadsFromTheWreckToTheCamp() => _newcomer.Play(player =>
    {
        player.PlaysTheWreck();
        player.Sees(Element.Widget("CharacterDialog").Saying("Home!"));
    });
}
