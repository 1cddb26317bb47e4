using static ORV.Models.BalancingModel;

namespace ORV.Combat;

/// <summary>The timed states of one fighter. They run on game time and lapse by themselves.</summary>
public sealed class CombatStance
{
    public const int Invincible = (int)StanceNumber.Invincible;
    public const int Invisible = (int)StanceNumber.Invisible;
    public const int Taunt = (int)StanceNumber.Taunt;
    public const int Stunned = (int)StanceNumber.Stunned;
    public const int ExhaustedS = (int)StanceNumber.ExhaustedS;
    public const int Confused = (int)StanceNumber.Confused;
    public const int ExhaustedM = (int)StanceNumber.ExhaustedM;
    public const int ExhaustedL = (int)StanceNumber.ExhaustedL;
    public const int ExhaustedXL = (int)StanceNumber.ExhaustedXL;

    /// <summary>The stances below this number have a slot; the two that follow are only declared.</summary>
    public const int Count = 9;
    public const int Counter = 9;
    public const int Immobile = 10;

    private readonly StanceStatus[] _stances = new StanceStatus[Count];

    public bool Has(int stance) => stance is >= 0 and < Count && _stances[stance].End > TimeManager.Time;

    /// <summary>A stance that is running already starts again from now.</summary>
    public void Add(StanceDefinition definition)
    {
        if (definition.Stance is >= 0 and < Count)
            _stances[definition.Stance] = new(TimeManager.Time, TimeManager.Time + definition.Duration, definition.Category);
        else
            LoggingService.LogError($"The stance {definition.Type} has the number {definition.Stance}, which has no slot.");
    }

    /// <summary>The share of the stance that has passed; 0 when it is not running.</summary>
    public float NormalizedTime(int stance) =>
        Has(stance) ? Maths.InverseLerp(_stances[stance].Start, _stances[stance].End, TimeManager.Time) : 0;

    /// <summary>What is running lasts so much longer.</summary>
    public void Prolong(float seconds)
    {
        foreach (ref var status in _stances.AsSpan())
        {
            if (status.End > TimeManager.Time)
                (status.Start, status.End) = (status.Start + seconds, status.End + seconds);
        }
    }

    public void Clear(BuffCategory category)
    {
        foreach (ref var status in _stances.AsSpan())
        {
            if (category == BuffCategory.All || status.Type == category)
                status.End = 0;
        }
    }

    private record struct StanceStatus(float Start, float End, BuffCategory Type);
}
