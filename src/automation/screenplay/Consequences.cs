namespace UIAutomation.Screenplay;

/// <summary>The answer to a question must suit a matcher.</summary>
public class QuestionConsequence<T>(IQuestion<T> question, Matcher<T> expected) : IConsequence<T>
{
    public void EvaluateFor(Actor actor) => expected.Check(question.AnsweredBy(actor));
}

/// <summary>The answer to a question must be yes.</summary>
public sealed class BooleanQuestionConsequence(IQuestion<bool> question) : QuestionConsequence<bool>(question, Is.True);
