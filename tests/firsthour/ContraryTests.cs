/*
 * Lets accounts misbehave in the early stages and demands that they still get through. One test
 * quits by plan after ever more steps; the others give a ContraryPlayer a callback that heads for
 * the goal and let it play until a condition on the rig holds. There the same seed goes to the rig
 * and to the player.
 */
using static ORV.Tests.FirstHour.Newcomer;
using static ORV.Tests.FirstHourVerbs;

namespace ORV.Tests.FirstHour;

public sealed class ContraryTests
{
    /// <summary>One account quits after the first step, the next time after the second, and so on, until it is through.</summary>
    [Theory]
    [InlineData(Wreck)]
    [InlineData(Camp)]
    [InlineData(Lookout)]
    [InlineData(Stray)]
    public void WhoeverQuitsAtEveryBeatStillGetsThrough(int stage)
    {
        using var rig = Create().SkipsTo(stage);
        int beats = 0;
        do
        {
            beats++;
            // Forgetting the line empties the tracked steps, so the count below starts at zero in
            // each round: round 1 stops at the first step, round 2 at the second.
            rig.Quit().Line.Forget();
            rig.Start().PlaysTowards(stage, until: () => rig.HasFinished(stage) || rig.TrackedSteps().Count >= beats);
            if (rig.Models.Get<CharacterModel>().Water < 10)
                rig.Jump(TimeSpan.FromHours(3));
        }
        while (!rig.HasFinished(stage));

        // Reached only once the stage is finished. Fewer than 7 rounds would mean that it was
        // hardly interrupted, more than 35 that quitting costs too much ground.
        Assert.InRange(beats, 7, 35);
    }

    [Theory]
    [MemberData(nameof(Seeds), MemberType = typeof(Newcomer))]
    public void AContraryPlayerGetsAwayFromTheWreck(int seed)
    {
        using var rig = Create(seed).Start();

        new ContraryPlayer(rig, seed, () => rig.HeadsFor(Wreck)) { Misdeeds = 90, QuitChance = 0.015 }
            .Plays(until: () => rig.HasFinished(Wreck));
    }

    [Theory]
    [MemberData(nameof(Seeds), MemberType = typeof(Newcomer))]
    public void AContraryPlayerClimbsTheLookout(int seed)
    {
        using var rig = Create(seed).SkipsTo(Lookout).Start();

        new ContraryPlayer(rig, seed, () => rig.HeadsFor(Lookout)) { Misdeeds = 60, QuitChance = 0.02 }
            .Plays(until: () => rig.HasFinished(Lookout));
    }

    [Theory]
    [MemberData(nameof(Seeds), MemberType = typeof(Newcomer))]
    public void AContraryPlayerGetsThroughTheCampAndIntoTheLookout(int seed)
    {
        using var rig = Create(seed).SkipsTo(Camp).Start();

        new ContraryPlayer(rig, seed, GoOn) { Misdeeds = 70, QuitChance = 0.02 }.Plays(until: () => rig.IsIn(Lookout));

        // Asked anew at each call, so the goal moves from the camp to the lookout within the same
        // play.
        void GoOn() => rig.HeadsFor(rig.HasFinished(Camp) ? Lookout : Camp);
    }

    [Theory]
    [MemberData(nameof(Seeds), MemberType = typeof(Newcomer))]
    public void AContraryPlayerWinsThePiglet(int seed)
    {
        using var rig = Create(seed).SkipsTo(Stray).Start();

        new ContraryPlayer(rig, seed, () => rig.HeadsFor(Stray)).Plays(until: () => rig.HasFinished(Stray));
    }

    [Theory]
    [MemberData(nameof(Seeds), MemberType = typeof(Newcomer))]
    public void AContraryPlayerGetsPastTeaserAndDiary(int seed)
    {
        using var rig = Create(seed).SkipsTo(Lookout).Start();
        // The lookout is finished in good order first, so the contrary play covers only the way
        // from there to stage 3.
        rig.PlaysTowards(Lookout, until: () => rig.HasFinished(Lookout));

        new ContraryPlayer(rig, seed, () => rig.HeadsFor(3)) { MostPatience = 3 }.Plays(until: () => rig.IsIn(3));
    }

    [Theory]
    [MemberData(nameof(Seeds), MemberType = typeof(Newcomer))]
    public void AContraryPlayerEquipsThePiglet(int seed)
    {
        using var rig = Create(seed).SkipsTo(Stray).Start();
        rig.PlaysTowards(Stray, until: () => rig.HasFinished(Stray));

        // The request alone is not enough: an account that equips the pet but stays stuck in the
        // lesson must not pass.
        new ContraryPlayer(rig, seed, () => rig.HeadsFor(Camp)) { MostPatience = 5 }
            .Plays(until: () => rig.Line.Paths.Contains("/pet/equip") && rig.FinishedLessons().Contains("CampPetTutorial"));
    }
}
