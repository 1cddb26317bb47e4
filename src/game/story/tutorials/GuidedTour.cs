using ORV.Controller;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace ORV.Flow;

/// <summary>A script that shows a newcomer round, and keeps out of sight what it has not come to yet.</summary>
public abstract class GuidedTour : FlowScript
{
    private const string Fishing = "skill_t1_fishing";

    /// <summary>Learnt in the Wreck, and needed for the first meal in the camp.</summary>
    protected bool KnowsFishing => Game.ModelCache.Get<CharacterModel>().SkillIds.Contains(Fishing);

    /// <summary>Rings a button, and lets nothing else be clicked.</summary>
    protected void LeadTo(GameObject? button) => PointAt(button, restrict: true, ring: true);

    /// <summary>Leads to a meal in the open backpack, past whatever else has been gathered by then.</summary>
    protected void LeadToFood(GameObject grid, string preferred)
    {
        var backpack = grid.GetComponentInParent<InventoryItemListWithTabs>();
        var tile = backpack?.FindSlot(stack => stack.ItemDefinition.Type == preferred)
            ?? backpack?.FindSlot(stack => stack.ItemDefinition.Category == ItemCategory.Food);
        LeadTo(tile?.GameObject ?? FirstOf(grid));
    }

    /// <summary>Leads to a recipe of the open station, wherever in the list it stands by now.</summary>
    protected void LeadToRecipe(GameObject list, string type) => LeadTo(
        list.GetComponentInParent<BaseCraftingView>()?.BringIntoView(type)
            ?? throw new DeadEndException($"the station does not offer {type}."));

    /// <summary>Whoever speaks up stops the player, who would be left standing with her hands in the air.</summary>
    protected async FlowRun HandsDone()
    {
        while (Game.GameObjectLookupService.GetPlayer()?.GetComponent<Handiwork>() is { IsBusy: true })
            await NextFrame();
    }

    /// <summary>
    /// The game shows at once what she does, but only the server's answer makes it last. Without a line, she has to know what
    /// she waits for.
    /// </summary>
    protected async FlowRun Answered()
    {
        while (!Game.NetworkClient.IsIdle)
        {
            if (!Game.ConnectionStatusService.IsServerReachable())
                Game.ConnectionStatusService.RequireBackend();
            await NextFrame();
        }
    }

    /// <summary>One screen leads to another, over which neither words nor a hand about the world make sense.</summary>
    protected async FlowRun ScreensClosed()
    {
        while (Game.UiService.IsAnyScreenOrPopupOpen() || Game.UiService.HasLoadingElements())
            await NextFrame();
    }

    protected static GameObject FirstOf(GameObject list) =>
        Children(list).FirstOrDefault() ?? throw new DeadEndException($"{list} is empty.");

    /// <summary>When the profile opens, only its first tab stays.</summary>
    protected async FlowRun LimitProfile()
    {
        await Watch(ScreenType.Profile).Opened;
        var tabs = Children(await Need("CharacterProfileScreen", timeOut: 5)).FindAll(child => child.Name == "tab");
        Withhold(tabs);
        await NextFrame();
        GiveBack(tabs.FirstOrDefault());
    }
}
