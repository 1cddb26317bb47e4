/*
 * Compares the overlaps of this step with those of the last and calls the components on both
 * sides. Report swaps the two lists, has FindContacts refill and sort the current one, and looks
 * each contact up in the other list. Callbacks run only after the search is over, so they cannot
 * disturb the walk over the group's colliders.
 */
namespace SceneEngine;

/// <summary>
/// Remembers which volumes overlap, and reports at each fixed step what has changed: exits first, then enters and stays.
/// </summary>
internal sealed class Triggers(ColliderGroup volumes)
{
    private readonly List<int> _near = [];
    private List<Contact> _before = [];
    private List<Contact> _now = [];

    public void Report()
    {
        (_before, _now) = (_now, _before);
        FindContacts();
        foreach (var contact in _before)
        {
            // A contact's key holds both lives, so a collider switched off and on again matches no
            // old contact: the old one ends silently and a new one enters.
            if (_now.BinarySearch(contact) < 0)
                Tell(contact, Callback.TriggerExited);
        }
        foreach (var contact in _now)
            Tell(contact, _before.BinarySearch(contact) < 0 ? Callback.TriggerEntered : Callback.TriggerStayed);
    }

    private void FindContacts()
    {
        _now.Clear();
        var colliders = volumes.Colliders;
        foreach (var trigger in colliders)
        {
            if (!trigger.IsTrigger)
                continue;

            _near.Clear();
            // The tree compares boxes only, so Overlap still has to test the exact shapes.
            volumes.Tree.FindNear(trigger.Bounds, _near);
            foreach (int index in _near)
            {
                var other = colliders[index];
                // Two triggers find each other twice, and the one with the lower id keeps the
                // pair: of 3 and 7, the find made by 7 is dropped.
                bool isFoundFromOtherSide = other.IsTrigger && other.InstanceId < trigger.InstanceId;
                if (!isFoundFromOtherSide && other.GameObject != trigger.GameObject && Overlap.Between(trigger, other))
                    _now.Add(new Contact(trigger, trigger.Life, other, other.Life));
            }
        }
        // BinarySearch in Report relies on this order, in this step and, after the swap, in the
        // next.
        _now.Sort();
    }

    private static void Tell(Contact contact, Callback callback)
    {
        if (contact.IsAlive)
            Tell(contact.Trigger, callback, contact.Other);
        // Asked again, because the first side's callbacks may have switched off either collider.
        if (contact.IsAlive)
            Tell(contact.Other, callback, contact.Trigger);
    }

    private static void Tell(Collider collider, Callback callback, Collider other)
    {
        var components = collider.GameObject.Components;
        // Works on a copy, since a callback may add or remove components; those destroyed
        // meanwhile are skipped below.
        using var listeners = ScratchList<Component>.Rent();
        for (int i = 0; i < components.Count; i++)
            listeners.Items.Add(components[i]);

        foreach (var listener in listeners.Items)
        {
            if (listener.Exists())
                listener.Call(callback, other: other);
        }
    }

    /// <summary>
    /// An overlap. It dies without a word when either side is switched off, even if it is on again by the next step.
    /// </summary>
    private readonly record struct Contact(Collider Trigger, int TriggerLife, Collider Other, int OtherLife)
        : IComparable<Contact>
    {
        public bool IsAlive => Trigger.Life == TriggerLife && Other.Life == OtherLife;

        private (int, int, int, int) Key => (Trigger.InstanceId, Other.InstanceId, TriggerLife, OtherLife);

        public int CompareTo(Contact other) => Key.CompareTo(other.Key);
    }
}
