/*
 * Copies in two passes: CopyStructure builds the objects and components and notes each pair in
 * _counterparts, then CopyFields fills them and sends references through that table. The table
 * must be complete before the first field is copied, or a reference to a later part would still
 * point into the original. Specialise uses the same machinery with a table of one pair to redirect
 * references inside an existing tree.
 */
using System.Collections;
using System.Runtime.CompilerServices;

namespace SceneEngine;

/// <summary>Copies trees of objects with their designer fields. References into the tree follow it; all others stay.</summary>
internal sealed class TreeCopier
{
    private readonly Dictionary<EngineObject, EngineObject> _counterparts = [];

    /// <summary>The copy stands in no scene yet.</summary>
    public static GameObject Copy(GameObject original)
    {
        ObjectDisposedException.ThrowIf(original.IsDestroyed, original);
        var copier = new TreeCopier();
        var copy = copier.CopyStructure(original, parent: null);
        // The indexer throws for a component without a counterpart, so CopyStructure has to visit
        // all that this search returns.
        foreach (var component in original.GetComponentsInChildren<Component>(includeInactive: true))
            copier.CopyFields(component, copier._counterparts[component]);
        return copy;
    }

    /// <summary>Puts a component of a derived class in another's place, with its fields and all references to it.</summary>
    public static Component Specialise(Component old, Type derived)
    {
        var replacement = Component.Create(derived);
        old.GameObject.Replace(old, replacement);
        var copier = new TreeCopier { _counterparts = { [old] = replacement } };
        copier.CopyFields(old, replacement);
        // Each component is copied onto itself: plain values come out unchanged, while references
        // and wired calls to the old component now lead to the replacement.
        foreach (var component in old.Transform.Root.GetComponentsInChildren<Component>(includeInactive: true))
            copier.CopyFields(component, component);
        return replacement;
    }

    /// <summary>
    /// The fields are those of the source's class, so the target must be of that class or one
    /// derived from it.
    /// </summary>
    public void CopyFields(object from, object to)
    {
        foreach (var field in DesignerField.Of(from.GetType()))
        {
            if (field.TryToTakeOver(from, to))
                continue;
            object? value = field.Get(from);
            // A signal that the target already has is kept and only its wiring replaced, which
            // also serves signal properties without a setter.
            if (value is SignalBase signal && field.Get(to) is SignalBase own)
                own.WiredCalls = Follow(signal.WiredCalls);
            else
                field.Store(to, CopyValue(value, field.Type));
        }
    }

    private GameObject CopyStructure(GameObject original, Transform? parent)
    {
        var copy = new GameObject(original.Name, (Transform)Component.Create(original.Transform.GetType()))
        {
            Tag = original.Tag,
            Layer = original.Layer,
            IsStatic = original.IsStatic,
            Source = original.Source,
        };
        copy.SetActive(original.ActiveSelf);
        copy.Transform.SetParent(parent, keepWorldPlacement: false);
        _counterparts[original] = copy;

        foreach (var component in original.Components)
        {
            // The transform was made along with the object, so it is paired and not added a second
            // time.
            var counterpart = component is Transform ? copy.Transform : copy.AddComponent(component.GetType());
            counterpart.Source = component.Source;
            _counterparts[component] = counterpart;
        }

        foreach (var child in original.Transform.Children)
            CopyStructure(child.GameObject, copy.Transform);
        return copy;
    }

    private object? CopyValue(object? value, Type declared)
    {
        switch (value)
        {
            // A string is an IEnumerable too, so it must be caught before the case for sequences.
            case null or string:
                return value;
            case EngineObject reference:
                return Follow(reference);
            // The declared type decides, not the value's own: a list in a field declared as object
            // is not rebuilt here.
            case IEnumerable items when Sequences.ItemTypeOf(declared) is { } itemType:
                return Sequences.Create(declared, [.. items.Cast<object?>().Select(item => CopyValue(item, itemType))]);
            case SignalBase signal:
                var signalCopy = (SignalBase)Activator.CreateInstance(signal.GetType())!;
                signalCopy.WiredCalls = Follow(signal.WiredCalls);
                return signalCopy;
            case var _ when !TextValues.CanParse(value.GetType()) && DesignerField.IsRecord(value.GetType()):
                // A struct is cloned whole, so members that are no designer fields come along. A
                // class starts from its constructor and receives its designer fields only.
                object record = value is ValueType
                    ? RuntimeHelpers.GetObjectValue(value)
                    : Activator.CreateInstance(value.GetType(), true)!;
                CopyFields(value, record);
                return record;
            default:
                return value;
        }
    }

    /// <summary>
    /// What has no counterpart is returned as it is, so assets and objects outside the tree are
    /// shared with the original.
    /// </summary>
    private EngineObject Follow(EngineObject reference) => _counterparts.GetValueOrDefault(reference, reference);

    private WiredCall[] Follow(IReadOnlyList<WiredCall> calls) =>
    [
        .. calls.Select(call => new WiredCall(
            Follow(call.Target), call.Method, call.Argument is EngineObject argument ? Follow(argument) : call.Argument)),
    ];
}
