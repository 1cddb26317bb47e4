namespace ORV.Models;

/// <summary>
/// This device's place in the friends network. It outlasts a logout, or the way back to the account would be lost.
/// </summary>
public sealed class CircleMembershipModel
{
    /// <summary>The secret token; the name has it saved encrypted.</summary>
    public string Password { get; set; } = "";
    public bool IsLoggedIn { get; set; }
}
