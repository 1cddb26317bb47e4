using ORV.Server;

namespace ORV.Tests.Characters;

public sealed class NewcomerTests
{
    [Theory]
    [InlineData("English", "Castaway")]
    [InlineData("German", "Schiffbrüchige")]
    [InlineData("Dutch", "Schipbreukeling")]
    public void WhoHasNoNameYetIsACastawayInTheirOwnLanguage(string language, string name)
    {
        using var rig = new Rig(new RigSettings { Account = SampleAccount.Fresh, Language = language }).LogIn();

        Assert.Equal(name, rig.Models.Get<CharacterModel>().CharacterName);
    }
}
