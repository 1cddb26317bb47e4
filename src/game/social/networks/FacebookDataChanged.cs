namespace ORV.Services;

/// <summary>Names, friends or pictures of the friends network have changed.</summary>
public readonly record struct FacebookDataChanged;
