namespace ORV.ActionButton.Implementation;

/// <summary>A place whose button calls whatever the scene has wired to it.</summary>
public sealed class GenericActionButtonLocation : ActionButtonLocation<GenericActionButtonLocation.GenericActionButtonBehaviour>
{
    public Signal Actions { get; } = new();

    public sealed class GenericActionButtonBehaviour : ActionButtonBehaviour
    {
        public override void Trigger() => GetLocation<GenericActionButtonLocation>().Actions.Invoke();
    }
}
