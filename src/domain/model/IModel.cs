namespace ORV.Models;

/// <summary>
/// Marks a client model: one object in the model cache, changed in place and published as its own notification.
/// </summary>
public interface IModel;
