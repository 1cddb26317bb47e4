namespace Com.Quillmoor.Core.ObjectPool;

/// <summary>How a pool grows.</summary>
public enum ObjectPoolType
{
    /// <summary>Keeps no more objects than it was initialised with, but makes new ones when it is empty.</summary>
    FixedSize = 0,

    /// <summary>Keeps whatever it is given and has nothing to give when it is empty.</summary>
    Dynamic = 1,

    /// <summary>Keeps whatever it is given and makes new objects when it is empty.</summary>
    AutoExpand = 2,
}
