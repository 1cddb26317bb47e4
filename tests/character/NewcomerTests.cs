/*
 * Logs a fresh account in under three languages and checks that both the default character name
 * and the part of the user name before the hyphen come in the language chosen.
 */
using ORV.Server;

namespace ORV.Tests.Characters;

public sealed class NewcomerTests
{
    [Theory]
    [InlineData("English", "Castaway", "guest")]
    [InlineData("German", "Schiffbrüchige", "gast")]
    [InlineData("Dutch", "Schipbreukeling", "gast")]
    public void WhoHasNoNameYetIsACastawayInTheirOwnLanguage(string language, string name, string guest)
    {
        using var rig = new Rig(new RigSettings { Account = SampleAccount.Fresh, Language = language }).LogIn();

        Assert.Equal(name, rig.Models.Get<CharacterModel>().CharacterName);
        Assert.StartsWith($"{guest}-", rig.Models.Get<PlayerCredentialsModel>().Username);
    }
}
