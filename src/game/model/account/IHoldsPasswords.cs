namespace ORV.Models;

/// <summary>A saved model with passwords in it, which must not reach a file as they are.</summary>
public interface IHoldsPasswords
{
    /// <summary>A copy in which every password has gone through <paramref name="change"/>.</summary>
    IHoldsPasswords WithPasswords(Func<string, string> change);
}
