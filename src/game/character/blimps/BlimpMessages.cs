using ORV.Models.Embedded;

namespace ORV.Messaging;

/// <summary>Asks for one bubble that shows a modifier, starting at a point of the screen.</summary>
public sealed record BlimpMessage(Vector3 StartingPos, Modifier Modifier);

/// <summary>Starts a fresh record of the changes to the player's modifiers.</summary>
public sealed record StartModifierBlimpSessionEvent;

/// <summary>Ends the record and shows it as bubbles at a point of the screen.</summary>
public sealed record EndModifierBlimpSessionAndShowEvent(Vector3 Position);
