namespace ORV.StageGenerator;

/// <summary>A component that wants the model of the encounter for which its object has been placed.</summary>
public interface IEncounterDefinitionReceiver<T>
    where T : class
{
    T? EncounterDefinition { get; set; }
}
