namespace ORV.StageGenerator.Modules.CollisionTiles;

/// <summary>Puts a tile into an image of the designers' views.</summary>
internal static class TilePicture
{
    /// <summary>Turned and mirrored as it is laid.</summary>
    public static void ShowTile(this Image image, CollisionTile tile)
    {
        image.Sprite = new Sprite(tile.texture!);
        image.Transform.LocalEulerAngles = new Vector3(0, 0, tile.rotationDegree);
        image.Transform.LocalScale = new Vector3(tile.flipped ? -1 : 1, 1, 1);
    }
}
