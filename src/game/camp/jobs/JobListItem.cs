namespace ORV.Views;

/// <summary>A job in the list of what a building's levels bring.</summary>
public sealed class JobListItem : BuildingFunctionListItem;
