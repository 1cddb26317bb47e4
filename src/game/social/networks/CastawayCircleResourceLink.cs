namespace ORV.ResourceLinking;

/// <summary>The castaways whom the player knows in the friends network; the server has the same ids for them.</summary>
public sealed class CastawayCircleResourceLink : Asset
{
    public Sprite OwnPicture = null!;
    public List<Member> Members = [];

    /// <summary>One acquaintance.</summary>
    [Inline]
    public sealed class Member
    {
        public string Id = "";
        public string Name = "";
        public Sprite Picture = null!;
    }
}
