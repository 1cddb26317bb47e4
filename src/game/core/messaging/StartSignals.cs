namespace ORV.Signals;

/// <summary>The configuration and the saved models are in the model cache.</summary>
public readonly record struct ConfigurationServiceLoaded;

/// <summary>Configuration, language and logging are ready.</summary>
public readonly record struct BaseGameSystemInitialized;
