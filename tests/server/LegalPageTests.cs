/*
 * Fetches the pages behind the settings screen's links from a running TestServer and checks the
 * status and a phrase of the text.
 */
using System.Net;

namespace ORV.Server.Tests;

/// <summary>The links of the settings screen lead to something.</summary>
public sealed class LegalPageTests
{
    /// <summary>
    /// The second segment of the path decides the language: us gives English, de German and nl
    /// Dutch. An unknown page name gives 404.
    /// </summary>
    [Theory]
    [InlineData("/tavrin/us/agb", HttpStatusCode.OK, "no terms of use")]
    [InlineData("/tavrin/de/imprint", HttpStatusCode.OK, "kein Impressum")]
    [InlineData("/tavrin/nl/privacy", HttpStatusCode.OK, "voortgang")]
    [InlineData("/tavrin/us/other", HttpStatusCode.NotFound, "")]
    public async Task APageAnswersInThePlayersLanguage(string path, HttpStatusCode status, string words)
    {
        await using var server = await TestServer.Start();

        using var page = await server.Get(path);

        Assert.Equal(status, page.StatusCode);
        Assert.Contains(words, await page.Content.ReadAsStringAsync());
    }
}
