using UIAutomation.Engine3d;
using UIAutomation.Engine3d.ext;

namespace ORV.Tests;

/// <summary>Obeys a script for a while, then misbehaves, again and again; at last it only obeys, and must get through.</summary>
/// <remarks>It quits and starts the game anew, so whatever it is given must ask the rig for services each time.</remarks>
/// <param name="whenLeftAlone">Goes on where no script points and nothing is in the way.</param>
public sealed class ContraryPlayer(Rig rig, int seed, Action? whenLeftAlone = null)
{
    private static readonly Vector2[] Sizes = [new(1920, 1080), new(1280, 720), new(640, 360), new(2560, 1080), new(1024, 768)];

    private readonly Random _random = new(seed);
    private readonly List<string> _deeds = [];

    public int Misdeeds { get; init; } = 40;

    /// <summary>The most glances, of a third of a second each, for which it is good between two misdeeds.</summary>
    public int MostPatience { get; init; } = 10;

    /// <summary>A share of the misdeeds. Each start begins the stage anew, so with many it never sees the end of one.</summary>
    public double QuitChance { get; init; } = 0.04;

    private Vector2 AnyPixel => new Vector2(_random.NextSingle(), _random.NextSingle()) * rig.World.ScreenSize;

    private Vector2? AskedFor =>
        new ScriptGuide(rig.Container).FindWhatIsAsked().Split(' ') is [ScriptGuide.Click, var x, var y, ..]
            ? new Vector2(Wire.ReadFloat(x), Wire.ReadFloat(y))
            : null;

    public void Plays(Func<bool> until)
    {
        try
        {
            for (int misdeed = 0; misdeed < Misdeeds && !until(); misdeed++)
            {
                int glances = _random.Next(MostPatience + 1);
                Obey(until: () => glances-- == 0 || until());
                if (!until())
                    Misbehave();
            }

            Obey(until);
        }
        catch (Exception problem)
        {
            string before = string.Join(" / ", _deeds.TakeLast(30));
            throw new PlayFault($"Contrary seed {seed}: {problem.Message}\nBefore: {before}", problem);
        }
    }

    private void Obey(Func<bool> until) => rig.Player.Obeys(until, watch: _deeds.Add, whenLeftAlone: () =>
    {
        if (!rig.Copes())
            whenLeftAlone?.Invoke();
    });

    private void Misbehave()
    {
        Action[] misdeeds =
        [
            GoAstray, ClickBesidePointer, ClickIntoCorner, ClickImpatiently, CloseWhatOpens, PressEscape, TryAButton, Resize,
            Minimise, LoseConnection, LoseBattle,
        ];
        var misdeed = _random.NextDouble() < QuitChance ? Quit : misdeeds[_random.Next(misdeeds.Length)];
        _deeds.Add(misdeed.Method.Name.ToUpperInvariant());
        misdeed();
    }

    private void GoAstray()
    {
        var pixel = AnyPixel;
        for (int clicks = _random.Next(1, 5); clicks > 0; clicks--)
        {
            rig.Clicks(pixel);
            rig.Step(_random.Next(60));
        }
    }

    private void ClickBesidePointer() =>
        rig.Clicks((AskedFor ?? AnyPixel) + new Vector2(_random.Next(-150, 150), _random.Next(-150, 150)));

    /// <summary>Of what a lesson has lit.</summary>
    private void ClickIntoCorner()
    {
        if (rig.LitCorners() is { Count: > 0 } corners)
            rig.Clicks(corners[_random.Next(corners.Count)]);
    }

    private void ClickImpatiently()
    {
        var pixel = AskedFor ?? AnyPixel;
        for (int clicks = _random.Next(2, 6); clicks > 0; clicks--)
        {
            rig.Clicks(pixel);
            rig.Step(_random.Next(4));
        }
    }

    /// <summary>In the first frame in which its cross can be reached.</summary>
    private void CloseWhatOpens()
    {
        if (AskedFor is { } asked)
            rig.Clicks(asked);
        for (int frame = 0; frame < 20; frame++, rig.Step())
        {
            if (rig.FindWayOut() is not { } cross)
                continue;

            rig.Clicks(cross);
            return;
        }
    }

    private void PressEscape()
    {
        for (int presses = _random.Next(1, 4); presses > 0; presses--)
        {
            rig.World.Input.PressKey(Key.Escape);
            rig.Step(_random.Next(1, 20));
        }
    }

    private void TryAButton()
    {
        if (rig.ButtonsInReach() is not { Count: > 0 } buttons)
            return;

        var button = buttons[_random.Next(buttons.Count)];
        _deeds.Add(button.Name);
        rig.Clicks(button);
    }

    private void Resize() => rig.World.ScreenSize = Sizes[_random.Next(Sizes.Length)];

    private void Minimise()
    {
        rig.World.Application.SetPaused(true);
        rig.Step(_random.Next(30));
        rig.Jump(TimeSpan.FromSeconds(_random.Next(30)));
        rig.World.Application.SetPaused(false);
    }

    /// <summary>The game rightly logs the requests that fail meanwhile.</summary>
    private void LoseConnection()
    {
        Assert.Empty(rig.TakeErrors());
        rig.Line.IsCut = true;
        int glances = _random.Next(2, 12);
        rig.Player.Obeys(until: () => glances-- == 0);
        rig.Rest(TimeSpan.FromSeconds(_random.Next(20)));
        rig.Line.IsCut = false;
        rig.Step(2);
        Assert.DoesNotContain(rig.TakeErrors(), error => error.Contains("Exception"));
    }

    private void LoseBattle()
    {
        if (!rig.Shows(ScreenType.BattleHud) || rig.Combat().PlayerParticipant is not { Health: > 0 } castaway)
            return;

        castaway.Health = 1;
        rig.Rest(TimeSpan.FromSeconds(15));
    }

    private void Quit() => (_random.Next(2) == 0 ? rig.Quit() : rig.Kill()).Start();
}
