using ORV.Tests;
using ORV.Ui;
using ORV.UI;

namespace Bench.Campaign;

/// <summary>Fights the journey's battles, listens to what lessons say in them, and remembers how they went.</summary>
internal sealed class Fighter(Rig rig, Random dice)
{
    private const float LongestBattleSeconds = 600;
    private const int GlancesForALesson = 3;

    private readonly SensiblePlayer _player = new(rig, dice);

    public List<Battle> Battles { get; } = [];

    /// <summary>From the HUD's opening until a screen covers it.</summary>
    public void Fights()
    {
        var (ui, combat) = (rig.Get<UiService>(), rig.Combat());
        string enemies = string.Join('+', combat.AliveEnemies.Select(enemy => enemy.MonsterModel.Definition.Type[6..]));
        int health = combat.PlayerParticipant?.Health ?? 0;
        int healthAfter = health;
        int rings = _player.Rings;
        float seconds = 0;
        while (ui.IsVisible(ScreenType.BattleHud) && !ui.IsAnyScreenOrPopupOpen() && !combat.BattleEnded)
        {
            if ((seconds += SensiblePlayer.FrameSeconds) > LongestBattleSeconds)
                throw new PlayFault($"The battle against {enemies} does not end.");

            // A lesson holds the battle until she has done as it says.
            int glances = GlancesForALesson;
            if (ui.IsVisible(ScreenType.CharacterDialog) || ui.IsVisible(ScreenType.TutorialClickHint))
                rig.Player.Obeys(until: () => glances-- == 0);
            else
                _player.Acts();
            rig.Step(1, SensiblePlayer.FrameSeconds);

            // Many a victory brings a new level, which heals her at once and would hide what the battle has cost.
            if (combat.AliveEnemies.Count > 0)
                healthAfter = Math.Max(0, combat.PlayerParticipant?.Health ?? 0);
        }

        if (enemies.Length > 0)
            Battles.Add(new Battle(enemies, seconds, combat.Victory, health, healthAfter, _player.Rings - rings));
    }
}

/// <summary>One battle, with the player's health before and after.</summary>
internal sealed record Battle(string Enemies, float Seconds, bool IsWon, int Before, int After, int Rings)
{
    /// <summary>Of the health with which she came into it.</summary>
    public double ShareLost => 1 - (double)After / Before;
}
