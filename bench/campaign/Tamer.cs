/*
 * Works through the pets in a fixed order: summon, raise ranks, then equip the best. The Picks
 * methods ask PetService afresh for one candidate or null, and Gets clicks through the pet screens
 * until the service confirms the change. HasPlans makes the same choices without a click, so it
 * tells whether Tames would find work.
 */
using ORV.Models;
using ORV.Services;
using ORV.Tests;
using ORV.Views;

namespace Bench.Campaign;

/// <summary>Summons every pet whose charms are complete, raises its rank, and takes the most promising one along.</summary>
internal sealed class Tamer(Hands hands)
{
    private Rig Rig => hands.Rig;

    private PetService Pets => Rig.Get<PetService>();

    public bool HasPlans => PicksSummon() is not null || PicksRankUp() is not null || PicksCompanion() is not null;

    /// <summary>Anywhere in the camp.</summary>
    public void Tames()
    {
        while (PicksSummon() is { } kind)
            Gets(kind.Type, () => Pets.IsPetSummoned(kind.Type), "summon_btn");
        // The old rank is kept for Gets to compare with; the search then starts again, so one pet
        // can rise several times.
        while (PicksRankUp() is { Rank: var before, Type: var type })
            Gets(type, () => Pets.GetPet(type)!.Rank > before, "upgrade_btn");
        if (PicksCompanion() is { Type: var chosen })
            Gets(chosen, () => Pets.IsPetEquipped(chosen), "equip_btn");
    }

    private PetDefinitionModel? PicksSummon() => Pets.GetAllPetDefinitions().Find(Pets.CanUnlock);

    private PetModel? PicksRankUp() => Pets.GetAllPets().Find(pet => pet.Alive && Pets.CanPetRankUp(pet));

    /// <summary>One that will be stronger than the one beside her once it has her own level.</summary>
    private PetModel? PicksCompanion() =>
        Pets.GetAllPets().Where(pet => pet.Alive).MaxBy(PromiseOf) is { } best
        && (Pets.GetEquippedPet() is not { Alive: true } now || PromiseOf(best) > PromiseOf(now)) ? best : null;

    /// <summary>
    /// Compares pets by attack at the highest level, each at its present rank, so a low level does
    /// not count against a new pet. A tie keeps a living companion.
    /// </summary>
    private int PromiseOf(PetModel pet) => Pets.GetPetAttributes(pet.Definition, Pets.GetMaxLevel(), pet.Rank).Attack;

    private void Gets(string type, Func<bool> until, string button)
    {
        // The list item is looked for only while its toggle is off, the button only once it is on,
        // so the button is sought for the pet that is meant.
        bool isDone = hands.Gets(
            until,
            hands.At("Hud", "pet_btn"),
            hands.At(() => Rig.World.Scenes.FindComponents<PetListItem>().Find(item => item.Name == type && !item.Toggle.IsOn)),
            () => IsChosen(type) ? hands.At("PetOverview", button)() : null,
            hands.At("UnlockPet", "confirm_btn"), hands.At("SummonPet", "confirm_btn"), hands.At("PetRankUp", "confirm_btn"));
        if (!isDone)
            throw new PlayFault($"The pen's {button} does nothing for {type}. {hands.Describe()}");
    }

    private bool IsChosen(string type) =>
        Rig.World.Scenes.FindComponents<PetListItem>().Exists(item => item.Name == type && item.Toggle.IsOn);
}
