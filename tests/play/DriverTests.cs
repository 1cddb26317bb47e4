/*
 * Provokes an error inside the running game and checks the report that Playthrough throws for it,
 * picture file included.
 */
namespace ORV.Tests.Play;

public sealed class DriverTests
{
    [Fact]
    public void AnErrorLineEndsTheRunWithStepPictureAndLog()
    {
        using var game = new Playthrough();

        var fault = Assert.Throws<PlayFault>(() => game.Play(player =>
        {
            player.Sees(OnTheMap.Water);
            player.Commands("Path", "nowhere");
        }));

        Assert.StartsWith("The game has logged an error: [Exception] FormatException: 'nowhere' is no pair", fault.Message);
        // Starting the game is step 01 and the look at the water 02, so the command is 03.
        Assert.Contains("Step:    03 command Path nowhere", fault.Message);
        Assert.Contains("Wire.ReadPair", fault.Message);
        string picture = fault.Message.Split("Picture: ")[1].Split('\n')[0];
        Assert.Equal("PNG"u8, File.ReadAllBytes(picture).AsSpan(1, 3));
    }
}
