namespace ORV.Tests.Screens;

/// <summary>Stands in a stage that is never loaded, and notes how it is left.</summary>
internal sealed class FakeStageService : StageService
{
    public StageModel Stage { get; } = new()
    {
        Id = 7,
        Definition = new() { Region = "region_1", Type = Proto.StageDefinition.Type.STORY },
    };

    public List<string> Calls { get; } = [];

    public override StageModel GetCurrentStage() => Stage;

    public override void ExitStage() => Calls.Add("exit");

    public override void CancelStage() => Calls.Add("cancel");
}
