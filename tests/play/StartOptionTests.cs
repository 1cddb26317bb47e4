/*
 * Starts the game with options that are incomplete, unknown or out of range, and checks that it
 * ends with code 2 and gives the reason in its first line.
 */
namespace ORV.Tests.Play;

/// <summary>Whoever starts the game from a script must not wait for a window that says nothing.</summary>
public sealed class StartOptionTests
{
    [Theory]
    [InlineData("--show needs the name of what --picture is to show.", "--show", "--picture", "pause.png")]
    [InlineData("--show needs the name of what --picture is to show.", "--picture", "pause.png", "--show", "")]
    [InlineData("There is no option --pictures.", "--show", "Pause", "--pictures", "pause.png")]
    [InlineData("Deutsch is none of the game's languages: English, Dutch, German.", "--language", "Deutsch")]
    public void WhatCannotBeMeantEndsAtOnceAndSaysWhy(string reason, params string[] options)
    {
        using var game = new GameProcess(options);

        Assert.Equal(2, game.AwaitExitCode(TimeSpan.FromMinutes(1)));
        // Output arrives on other threads, so the log is complete only because the exit was
        // awaited first.
        Assert.Equal(reason, game.Log.First());
    }
}
