/*
 * Plays the first hour in one go, from the logo to the equipped pet, and checks the skip button of
 * a development build. The long test strings together goals that other tests take one at a time
 * and joins their step lists into one expected order. At its end the client's state is compared
 * with the server's.
 */
using static ORV.Tests.FirstHour.Newcomer;
using static ORV.Tests.FirstHourVerbs;

namespace ORV.Tests.FirstHour;

public sealed class WholeHourTests
{
    /// <summary>
    /// The numbers run on from StrayTests.Steps, which end at 07. The list holds no 13.
    /// </summary>
    private static readonly string[] StepsAtThePen =
    [
        "08 - Player started camp pet and chest tutorial", "09 - Guide player to pet home", "10 - Guide player to unlock pet",
        "11 - Player closed pet overview", "12 - Guided player to premium shop", "14 - Tutorial end",
    ];

    [Theory]
    [MemberData(nameof(Seeds), MemberType = typeof(Newcomer))]
    public void ANewAccountPlaysFromTheLogoToTheEquippedPigletByClicksAlone(int seed)
    {
        using var rig = Create(seed).PlaysOpening();
        rig.PlaysTowards(Lookout, until: () => rig.IsIn(Lookout));
        rig.PlaysLookout();
        var diary = rig.PlaysTowards(3, until: () => rig.IsIn(3));
        foreach (int stage in WayToTheStray[3..])
            rig.PlaysTowards(stage, until: () => rig.HasFinished(stage));
        rig.PlaysTowards(Camp, until: () => rig.Models.Get<CharacterModel>().EquippedPet is not null);
        rig.PlaysTowards(Camp, until: () => !rig.Get<TutorialService>().IsRunning);

        string[] expected =
        [
            .. CampVisitTests.Steps, .. MapLessonTests.Steps, .. MapLessonTests.DiarySteps, .. StrayTests.Steps,
            .. StepsAtThePen,
        ];
        // Steps outside the expected list are dropped first, but one from the list that is
        // repeated, missing or misplaced still fails.
        Assert.Equal(expected, rig.TrackedSteps().Where(expected.Contains));
        Assert.Contains("normal_btn", diary);
        Assert.Equal("pet_piglet", rig.Models.Get<CharacterModel>().EquippedPet!.Type);

        // Somebody who never braces, eats or heals may fall once.
        Assert.InRange(rig.Line.Paths.Count(path => path == "/map/die"), 0, 1);
        rig.AssertAgreesWithServer();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ADevelopmentBuildSkipsTheBeachAndTheCampAtAClickEach(bool fromBattle)
    {
        // The replaced settings file goes in with the rig's creation, so the flag is in place
        // before the start.
        using var rig = Create(assets: new()
        {
            ["settings/ORV.Models.GameConfigurationModel.xml"] =
                "<GameConfigurationModel><IsDevelopmentBuild>true</IsDevelopmentBuild></GameConfigurationModel>",
        }).Start();

        foreach (int stage in (int[])[Wreck, Camp])
        {
            rig.PlayUntil(() => rig.IsIn(stage));
            rig.WaitsForStage();
            // Only the beach has this variant: there the button must also work once combat has
            // begun. In the camp both cases run alike.
            if (fromBattle && stage == Wreck)
                rig.PlaysTowards(Wreck, until: () => rig.TrackedSteps().Contains("Combat begins"));
            rig.Taps(Element.Widget("SkipTutorialButton", "SkipTutorialButton"));
            rig.PlayUntil(() => rig.HasFinished(stage));
        }

        rig.Sees(OnTheMap.Water);
        Assert.Equal(1000, rig.Progress());
    }
}
