using static ORV.Tests.FirstHour.Newcomer;

namespace ORV.Tests.FirstHour;

/// <summary>The environment's CONTRARY_SEEDS asks for a long run, of so many seeds.</summary>
public sealed class ContraryTests
{
    public static TheoryData<int> Seeds =>
        [.. Enumerable.Range(1, int.TryParse(Environment.GetEnvironmentVariable("CONTRARY_SEEDS"), out int count) ? count : 2)];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void AContraryPlayerGetsThroughTheCampAndIntoTheLookout(int seed)
    {
        using var rig = Create(seed).SkipsTo(Camp).Start();

        new ContraryPlayer(rig, seed, () => rig.HeadsFor(rig.HasFinished(Camp) ? Lookout : Camp)) { Misdeeds = 70, QuitChance = 0.02 }
            .Plays(until: () => rig.Get<StageService>().GetCurrentStage()?.Id == Lookout);
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void AContraryPlayerWinsThePiglet(int seed)
    {
        using var rig = Create(seed).SkipsTo(Stray).Start();

        new ContraryPlayer(rig, seed, () => rig.HeadsFor(Stray)).Plays(until: () => rig.HasFinished(Stray));
    }
}
