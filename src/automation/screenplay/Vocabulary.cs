namespace UIAutomation.Screenplay;

/// <summary>Something that an actor can do, over one frame or many.</summary>
public interface IPerformable
{
    Steps PerformAs(Actor actor);
}

/// <summary>A single touch or wait.</summary>
public interface IAction : IPerformable;

/// <summary>A step made of others.</summary>
public interface ITask : IPerformable;

/// <summary>Something that an actor is able to do.</summary>
public interface IAbility
{
    /// <summary>Binds it to the actor who gets it, and returns itself.</summary>
    IAbility AsActor(Actor actor);
}

/// <summary>Is answered at the moment of asking.</summary>
public interface IQuestion<out TAnswer>
{
    TAnswer AnsweredBy(Actor actor);
}

/// <summary>Asks a question and checks the answer. A wrong one is an error line, and the story goes on.</summary>
public interface IConsequence<T>
{
    void EvaluateFor(Actor actor);
}
