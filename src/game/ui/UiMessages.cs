namespace ORV.Msgs.Ui;

/// <summary>Something has happened in a view.</summary>
public sealed record UiEvent<T>(T Data);

/// <summary>What a view shows has changed.</summary>
public sealed record UiViewUpdate<T>(T? Data = default) : IModel;
