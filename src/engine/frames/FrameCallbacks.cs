namespace SceneEngine;

/// <summary>The components that get callbacks in every frame, each kind in its order.</summary>
internal sealed class FrameCallbacks
{
    private readonly CallbackList _start = new(Callback.Started);
    private readonly CallbackList _fixed = new(Callback.FixedUpdate);
    private readonly CallbackList _update = new(Callback.Update);
    private readonly CallbackList _animate = new(Callback.Animate);
    private readonly CallbackList _late = new(Callback.LateUpdate);

    public void Add(Component component)
    {
        if (!component.HasStarted)
            _start.Add(component);
        _fixed.Add(component);
        _update.Add(component);
        _animate.Add(component);
        _late.Add(component);
    }

    /// <summary>Who is switched on later in the frame gets its first update in the next one.</summary>
    public void BeginFrame() => _update.Admit();

    /// <summary>Also starts what start callbacks switch on.</summary>
    public void RunStarts()
    {
        while (_start.Admit())
            _start.Run();
    }

    public void RunFixedUpdates()
    {
        _fixed.Admit();
        _fixed.Run();
    }

    public void RunUpdates() => _update.Run();

    public void RunAnimators()
    {
        _animate.Admit();
        _animate.Run();
    }

    public void RunLateUpdates()
    {
        _late.Admit();
        _late.Run();
    }

    /// <summary>Newcomers wait aside and leavers stay until the next admission, so callbacks may change anything.</summary>
    private sealed class CallbackList(Callback callback)
    {
        private readonly List<Component> _members = [];
        private readonly List<Component> _newcomers = [];

        public void Add(Component component)
        {
            if (!component.Traits.Has(callback) || (component.ListedFor & callback) != 0)
                return;
            component.ListedFor |= callback;
            _newcomers.Add(component);
        }

        /// <summary>Lets newcomers in and leavers go, and tells whether anybody is listed.</summary>
        public bool Admit()
        {
            if (_newcomers.Count > 0)
            {
                _members.AddRange(_newcomers);
                _newcomers.Clear();
                _members.Sort(static (a, b) => (a.Traits.Order, a.InstanceId).CompareTo((b.Traits.Order, b.InstanceId)));
            }

            int kept = 0;
            for (int i = 0; i < _members.Count; i++)
            {
                var member = _members[i];
                if (member.IsActiveAndEnabled && !(callback == Callback.Started && member.HasStarted))
                    _members[kept++] = member;
                else
                    member.ListedFor &= ~callback;
            }
            _members.RemoveRange(kept, _members.Count - kept);
            return kept > 0;
        }

        public void Run()
        {
            var meter = World.Current.Meter;
            foreach (var member in _members)
            {
                bool awaitsStart = !member.HasStarted && member.Traits.Has(Callback.Started);
                if (member.IsActiveAndEnabled && awaitsStart == (callback == Callback.Started))
                {
                    member.Call(callback);
                    meter?.Lap(member);
                }
            }
        }
    }
}
