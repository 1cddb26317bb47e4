using ORV.Models;
using ORV.Tests;
using ORV.Ui;
using ORV.UI;
using ORV.Views;

namespace Bench.Campaign;

/// <summary>Gets things done by clicks: does what a script asks first, and else clicks its way to what is wanted.</summary>
internal sealed class Hands(Rig rig)
{
    /// <summary>Below the limit at which <see cref="Player.Obeys"/> calls a player stuck.</summary>
    private const int GlancesOfAChunk = 600;

    private bool _isScrolling;

    public Rig Rig => rig;

    public UiService Ui => rig.Get<UiService>();

    /// <summary>The button of an element that a click would reach now.</summary>
    public Func<Vector2?> At(params string[] names) => At(Element.Widget(names));

    public Func<Vector2?> At(Element element) => () =>
        rig.Player.Look(element) is { IsEnabled: true } sight
        && rig.World.Widgets.HitTest(sight.Centre).OrNull()?.Transform.Path.Split('/').Contains(sight.Name) == true
            ? sight.Centre
            : null;

    /// <summary>The same for a widget that is known by what it shows; one that is out of view is scrolled to.</summary>
    public Func<Vector2?> At(Func<Component?> find) => () =>
    {
        if (find().OrNull() is not { GameObject.ActiveInHierarchy: true } widget)
            return null;

        var centre = ((RectTransform)widget.Transform).ScreenRect.Center;
        if (rig.World.Widgets.HitTest(centre).OrNull()?.Transform.IsChildOf(widget.Transform) == true)
            return centre;

        if (widget.GetComponentInParent<ScrollArea>().OrNull() is { } area)
        {
            var gap = centre - ViewOf(area).Center;
            Scrolls(widget, area.Vertical ? MathF.Sign(gap.Y) : -MathF.Sign(gap.X));
        }
        return null;
    };

    /// <summary>The tile of a stack of the backpack, which the storage shows too.</summary>
    public Component? TileOf(int id)
    {
        Component? tiles = rig.Shows(ScreenType.Inventory)
            ? Ui.GetLoadedBaseView<InventoryView>(ScreenType.Inventory)!.InventorySlotList
            : rig.Shows(ScreenType.Storage) ? Ui.GetLoadedBaseView<StorageView>(ScreenType.Storage)!.Inventory : null;
        var stacks = rig.Models.Get<InventoryModel>().Items.ToList();
        stacks.Sort();
        return tiles?.GetComponentsInChildren<InventoryItemSlot>().ElementAtOrDefault(stacks.FindIndex(stack => stack.Id == id));
    }

    /// <summary>Turns the wheel over the list that holds the widget, unless something lies in front of it.</summary>
    public void Scrolls(Component widget, float notches)
    {
        // Over anything else the wheel would zoom the stage.
        if (widget.GetComponentInParent<ScrollArea>().OrNull() is { } area && ViewOf(area).Center is var centre
            && rig.World.Widgets.HitTest(centre).OrNull()?.Transform.IsChildOf(area.Transform) == true)
        {
            rig.World.Input.TurnWheel(notches, centre);
            _isScrolling = true;
        }
    }

    private static Rect ViewOf(ScrollArea area) => (area.Viewport ?? (RectTransform)area.Transform).ScreenRect;

    /// <summary>Plays until something is so. Scripts go first; the move is for when they ask nothing.</summary>
    /// <returns>Whether it came about within so many glances of a third of a second.</returns>
    public bool Plays(Func<bool> until, Action move, int mostGlances = 20_000)
    {
        while (mostGlances > 0 && !until())
        {
            int glances = Math.Min(GlancesOfAChunk, mostGlances);
            mostGlances -= glances;
            rig.Player.Obeys(() => glances-- <= 0 || until(), move);
        }
        return until();
    }

    /// <summary>Clicks the last of the steps that is in reach, again and again, and closes what is still open then.</summary>
    public bool Gets(Func<bool> until, params Func<Vector2?>[] steps)
    {
        const int Patience = 60;
        bool isDone = Plays(until, () =>
        {
            if (rig.BusyWith is not null)
                return;

            _isScrolling = false;
            if (Enumerable.Reverse(steps).Select(step => step()).FirstOrDefault(pixel => pixel is not null) is { } pixel)
                rig.Clicks(pixel);
            else if (!_isScrolling)
                rig.Copes();
        }, Patience);
        Clears();
        return isDone;
    }

    /// <summary>Clicks her way to a button, and that button as long as it can be clicked.</summary>
    /// <param name="way">Each step once, in order.</param>
    public void Exhausts(Func<Vector2?> harvest, params Func<Vector2?>[] way)
    {
        const int Patience = 6;
        var (next, idle) = (0, 0);
        Plays(() => idle > Patience, () =>
        {
            if (rig.BusyWith is not null)
                return;

            idle++;
            var pixel = harvest();
            if (pixel is null && next < way.Length)
                pixel = way[next]() is { } step && ++next > 0 ? step : null;
            if (pixel is null)
                return;

            rig.Clicks(pixel.Value);
            idle = 0;
        }, mostGlances: 120);
        Clears();
    }

    /// <summary>What a stuck player sees.</summary>
    public string Describe() => $"Open: {string.Join(", ", ScreenTypeExtension.Values.Where(rig.Shows))}. "
        + $"Busy: {rig.BusyWith}. Last step: {rig.TrackedSteps().LastOrDefault()}. "
        + $"In reach: {string.Join(", ", rig.ButtonsInReach().Select(button => button.Transform.Path).Take(8))}";

    /// <summary>Closes or answers all that is open.</summary>
    public void Clears()
    {
        int calm = 0;
        Plays(() => calm > 1, () => calm = rig.Copes() ? 0 : calm + 1, mostGlances: 400);
    }
}
