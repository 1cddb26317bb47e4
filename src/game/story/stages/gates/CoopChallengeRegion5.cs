namespace ORV.Flow;

/// <summary>Ember Gate: three courts, and nothing besides.</summary>
public sealed class CoopChallengeRegion5 : CoopChallenge;

/// <summary>Carries <see cref="CoopChallengeRegion5"/>.</summary>
public sealed class CoopChallengeRegion5_Component : FlowHost<CoopChallengeRegion5>;
