namespace ORV.Tests;

/// <summary>A tutorial service that knows no lesson, so that none interrupts a test of something else.</summary>
internal sealed class NoLessons : TutorialService
{
    public override TutorialResourceLink? GetTriggerTutorials() => null;
}
