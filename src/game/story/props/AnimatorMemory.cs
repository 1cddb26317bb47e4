namespace ORV.Flow;

/// <summary>Lets an animator that has left its first state for good go on where it was when the stage was switched off.</summary>
public sealed class AnimatorMemory : Component
{
    /// <summary>The first state counts too: it is an act, such as opening, that is not to be seen again.</summary>
    public bool KeepsFirstState;

    private Animator _animator = null!;
    private float[] _values = [];
    private AnimatorState? _firstState;
    private AnimatorState? _state;
    private float _progress;

    protected override void Created()
    {
        _animator = RequireComponent<Animator>();
        _values = new float[_animator.Parameters.Count];
    }

    protected override void Enabled()
    {
        _firstState = _animator.GetCurrentState();
        if (_state is null)
            return;

        _animator.Play(Animator.IdOf(_state.Name), layer: 0, _progress);
        for (int i = 0; i < _values.Length; i++)
            _animator.SetFloat(_animator.Parameters[i].Id, _values[i]);
    }

    /// <summary>Each frame, because the animator has forgotten it all by the time that this is switched off.</summary>
    protected override void LateUpdate()
    {
        if (!KeepsFirstState && _animator.GetCurrentState() == _firstState)
            return;

        (_state, _progress) = (_animator.GetCurrentState(), _animator.GetNormalizedTime());
        for (int i = 0; i < _values.Length; i++)
            _values[i] = _animator.GetFloat(_animator.Parameters[i].Id);
    }
}
