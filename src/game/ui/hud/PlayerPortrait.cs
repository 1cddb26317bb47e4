namespace ORV.Views;

/// <summary>Shows the head that is most like the player's character in the image or sprite beside it.</summary>
public sealed class PlayerPortrait : Component
{
    /// <summary>By variant of the hair.</summary>
    public List<Sprite> Female = [];

    /// <inheritdoc cref="Female"/>
    public List<Sprite> Male = [];

    private ORVMessageBroker? _messageBroker;

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker, ModelCache modelCache)
    {
        _messageBroker = messageBroker;
        messageBroker.Sub<CharacterModel>(Show);
        Show(modelCache.Get<CharacterModel>());
    }

    protected override void Destroyed() => _messageBroker?.Unsubscribe<CharacterModel>(Show);

    private void Show(CharacterModel character)
    {
        var heads = character.IsFemale ? Female : Male;
        int hair = character.BodyParts.GetValueOrDefault(BodyPartType.Hair);
        var head = heads[Math.Clamp(hair, 0, heads.Count - 1)];
        GetComponent<Image>()?.Sprite = head;
        GetComponent<SpriteRenderer>()?.Sprite = head;
    }
}
