/*
 * Compares values with expectations and reports a failure to the log instead of throwing. Check
 * asks Matches first, and only on failure joins DescribeTo and DescribeMismatch into one error; Is
 * supplies matchers made from a text and a predicate.
 */
using System.Text;

namespace UIAutomation.Screenplay;

/// <summary>Judges a value, and says in words what it expects and what it has found instead.</summary>
public abstract class Matcher<T>
{
    public bool Matches(T actual) => Matches(actual, new StringBuilder());

    /// <summary>
    /// Check runs this twice for a failing value, the second time for its text, so an override must
    /// bear repeating.
    /// </summary>
    public abstract bool Matches(T actual, StringBuilder mismatchDescription);

    public abstract void DescribeTo(StringBuilder description);

    public virtual void DescribeMismatch(T actual, StringBuilder description) => Matches(actual, description);

    /// <summary>A value that does not match is an error line.</summary>
    public void Check(T actual)
    {
        if (Matches(actual))
            return;

        var text = new StringBuilder("\nExpected: ");
        // This follows Matches, so a matcher can describe a value that it remembered there.
        // Is.EqualTo(3).Check(5) logs 3 as expected, but "was 5".
        DescribeTo(text);
        DescribeMismatch(actual, text.Append("\n     but: "));
        Log.Error(text.ToString());
    }
}

/// <summary>The everyday matchers.</summary>
public static class Is
{
    public static Matcher<bool> True => EqualTo(true);

    public static Matcher<T> EqualTo<T>(T expected) => new Plain<T>($"{expected}", actual => Equals(actual, expected));

    public static Matcher<string> Containing(string part) =>
        new Plain<string>($"a string containing {part}", actual => actual.Contains(part, StringComparison.Ordinal));

    private sealed class Plain<T>(string expectation, Predicate<T> holds) : Matcher<T>
    {
        public override bool Matches(T actual, StringBuilder mismatchDescription)
        {
            mismatchDescription.Append($"was {actual}");
            return holds(actual);
        }

        public override void DescribeTo(StringBuilder description) => description.Append(expectation);
    }
}
