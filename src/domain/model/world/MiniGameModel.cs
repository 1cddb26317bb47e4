namespace ORV.Services;

/// <summary>The model of the chests' game, which keeps nothing from one game to the next.</summary>
public sealed class MiniGameModel : IModel;
