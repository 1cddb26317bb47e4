/*
 * Gives the character a set of buffs and reads back what the row in the HUD makes of them. Have
 * replaces the buffs through Change, and Row turns the entries into one line of words, so order
 * and folding can be compared as text. The other tests click entries, listen for sounds or let
 * time pass.
 */
using ORV.Rules;
using static ORV.Helpers.SfxConstants;

namespace ORV.Tests.Screens;

/// <summary>The row of buffs; the veteran starts with roast meat.</summary>
public sealed class BuffsListTests : HudTest
{
    private IEnumerable<Transform> Entries => Hud.BuffsList.ScrollListParent.Transform.Children.ToArray();

    /// <summary>
    /// A buff gives the last part of its type, buff_injury_Cut becoming Cut. Entries without a buff
    /// give their name less the (Clone) that instantiating adds.
    /// </summary>
    private string Row => string.Join(' ', Entries.Select(entry =>
        entry.GetComponent<HudBuffsListItem>()?.GetStageBuffModel().BuffDef.Type.Split('_')[^1]
        ?? entry.Name[..^"(Clone)".Length]));

    [Fact]
    public void TheRowFollowsTheBuffsAndFoldsTooManyDebuffs()
    {
        Have();
        Assert.Equal("hud_buff_hungry_btn", Row);

        Have("food_Cake", "injury_Cut", "injury_Burn");
        Assert.Equal("Cake separator Cut Burn", Row);

        // Two debuffs stand side by side, a third folds them into one button, and going back to
        // two unfolds them.
        Have("food_Cake", "injury_Cut", "injury_Burn", "injury_Fever");
        Assert.Equal("Cake separator hud_buff_negative_btn", Row);

        Have("food_Cake", "injury_Burn", "injury_Fever");
        HideAndShowAgain();
        Assert.Equal("Cake separator Burn Fever", Row);

        Have();
        Assert.Equal("hud_buff_hungry_btn", Row);
    }

    [Fact]
    public void OnlyANewBuffIsHeardAndNotTheFirstFill()
    {
        Have("food_Cake", "injury_Cut", "injury_Burn");
        // Three new buffs make two sounds, as the two debuffs share one.
        Assert.Equal([SfxResource.HealingBuff, SfxResource.ReceiveDebuff], Sounds);

        Game.Broker.Pub(Character);
        HideAndShowAgain();
        Assert.Equal(2, Sounds.Count);
    }

    [Fact]
    public void ABuffInItsLastStageHasNoNumberAndBlinks()
    {
        var item = Part<HudBuffsListItem>();
        Assert.Equal("2", item.RemainingStagesText.Value);

        Game.Get<BuffService>().SetBuffsBlinking(true);
        Change(character => character.StageBuffs.Values.Single().RemainingStages = 0);
        Pass(0.5f);

        Assert.Equal("", item.RemainingStagesText.Value);
        Assert.InRange(item.RequireComponent<CanvasGroup>().Alpha, 0.3f, 0.9f);
    }

    [Theory]
    [InlineData("food_Cake")]
    [InlineData]
    public void FoodAndItsLackAreExplainedOnTheSpot(params string[] buffs)
    {
        // The second case passes no names, so the row holds only the hungry button.
        Have(buffs);
        Game.Click(Entries.Single());
        Game.StepUntil(() => Ui.IsVisible(ScreenType.Tooltip));
    }

    [Fact]
    public void ADebuffLeadsToItsOwnDetails()
    {
        Have("injury_Cut", "injury_Burn");
        Game.Click(Entries.Last());
        Game.StepUntil(() => Ui.IsVisible(ScreenType.Buffs));
        var details = Ui.GetLoadedBaseView<BuffView>(ScreenType.Buffs)!.CurrentBuffSubview;
        Assert.Equal("buff_injury_Burn", details.CurrentBuffModel!.BuffDef.Type);
    }

    private void Have(params string[] buffs) => Change(character =>
    {
        character.StageBuffs.Clear();
        // Buffs are stored by type and start with their full duration.
        foreach (var buff in buffs.Select(name => Balancing.GetBuff($"buff_{name}")))
            character.StageBuffs[buff.Type] = new StageBuffModel { BuffDef = buff, RemainingStages = buff.Duration };
    });
}
