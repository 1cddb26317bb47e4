namespace ORV.Flow;

/// <summary>Wolf Gate: three courts, and nothing besides.</summary>
public sealed class CoopChallengeRegion3 : CoopChallenge;

/// <summary>Carries <see cref="CoopChallengeRegion3"/>.</summary>
public sealed class CoopChallengeRegion3_Component : FlowHost<CoopChallengeRegion3>;
