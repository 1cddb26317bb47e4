namespace ORV.Workshop;

/// <summary>What the window is opened on.</summary>
public interface ISubject
{
    /// <summary>Whether it has all that it waits for, so that a picture of it is worth taking.</summary>
    bool IsReady { get; }

    void Open();
}
