namespace ORV.Messaging;

/// <summary>A camp job has ended.</summary>
public sealed record JobCompleteMessage(JobDefinitionModel JobData, DateTime EndTime);
