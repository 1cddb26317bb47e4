namespace ORV.Views;

/// <summary>Shows the player's character, with what is worn on the head, in the image or sprite beside it.</summary>
public sealed class PlayerPortrait : Component
{
    [Inject] private readonly ResourceLinkingService _links = null!;

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker, ModelCache modelCache)
    {
        messageBroker.Sub<CharacterModel>(Show);
        Show(modelCache.Get<CharacterModel>());
    }

    private void Show(CharacterModel character)
    {
        var head = _links.GetPortraitsResourceLink().GetPortrait(character.Face, character.Equipment);
        GetComponent<Image>()?.Sprite = head;
        GetComponent<SpriteRenderer>()?.Sprite = head;
    }
}
