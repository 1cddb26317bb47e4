/*
 * Settles where everything on a stage stands, in one synchronous pass through PlaceAll. The start
 * and the exit come first, then loot, a knowledge point and the points of interest, each with
 * enemies or hazards where they fit, and last whatever is left over. Two shared records steer
 * this: tile values, which fall as tiles are used and so send later things elsewhere, and the
 * grid's taken pixels, which PlaceAndActivatePoiAtPosition marks after each placement. The
 * footpath, the guards and the gatherings are worked out from the resulting positions, so they
 * must follow.
 */
using ORV.Common;
using ORV.StageGenerator.Modules.SetPieces;
using static ORV.Models.Embedded.Knowledge;
using static ORV.StageGenerator.Modules.GameDesign.GameDesignModule;
using static ORV.StageGenerator.Modules.GameDesign.GameDesignPlaceable;

namespace ORV.StageGenerator.Modules.GameDesign;

/// <summary>Places the content of one stage, the most valuable things on the most valuable tiles.</summary>
/// <remarks>It uses up the configuration's lists. The order of its steps is the order of its draws.</remarks>
internal sealed class PlacementRun(
    ICoroutineProvider routines,
    InstantiationService instantiation,
    PlacementGrid grid,
    Transform root,
    GameDesignModuleConfiguration content,
    WonderSite? site,
    Action<SpawnLocationNode>? settle)
{
    /// <summary>Of a pattern of hazards, which takes the one that has most room.</summary>
    private const int HazardTurns = 12;

    /// <summary>Metres of the path from the start to a stranded castaway: whoever joins late finds all fights fought.</summary>
    private const int NearestPartner = 9;
    private const int FarthestPartner = 24;

    /// <summary>
    /// Enemies that have no place yet. TrySpawnEnemyAtTile removes those it places, so
    /// SpawnRemaining gets just the leftovers.
    /// </summary>
    private readonly List<PointOfInterest> _enemies = [];

    /// <summary>Where treasure and lore stand.</summary>
    private readonly List<Vector3> _finds = [];

    /// <summary>
    /// Null until the spawn stands, because the analysis starts from the spawn's tile.
    /// </summary>
    private WalkAnalysis? _walk;

    /// <summary>From the start to the exit, once all is placed.</summary>
    public Footpath? Footpath { get; private set; }

    public ExitGuards? Guards { get; private set; }

    public EnemyGathering? Gathering { get; private set; }

    /// <summary>Tells where the player starts.</summary>
    public Vector3 PlaceAll()
    {
        // A wonder site's start pixel overrides the marker search, and with it the draw that the
        // search would make.
        var spawn = PlaceOnTile(content.PlayerSpawn, grid.Tiles.StartTileIndex, site?.Start);
        UseUp(spawn.Tile);
        _walk = new WalkAnalysis(grid.Tiles, spawn.Tile);
        var exit = PlaceOnTile(content.ExitPoint, grid.Tiles.EndTileIndex);

        // Sorted before anything is placed, since whatever is placed earlier gets first choice of
        // the tiles. The sort is stable: equals keep their configured order.
        content.PointsOfInterest = [.. content.PointsOfInterest.Order(new PointOfInterestValueComparer())];
        content.EnemyGroups = [.. content.EnemyGroups.Order(new EnemyGroupValueComparer())];
        _enemies.AddRange(content.EnemyGroups.SelectMany(group => group.Enemies));
        // Copies each group's list, because TrySpawnEnemyGroupAtTile later removes enemies and
        // whole groups from the originals. Groups of level 2 with 3 enemies, level 1 with 4 and
        // level 1 with 2 come out as 1/2, 1/4, 2/3.
        var weakestFirst = content.EnemyGroups.OrderBy(group => group.Level).ThenBy(group => group.Enemies.Count)
            .Select(group => group.Enemies.ToList()).ToList();

        if (content.StageLoot.Exists())
            PlaceStageLoot(content.StageLoot);
        if (content.KnowledgePoints is [var knowledge, ..])
            PlaceKnowledgePoint(knowledge);
        content.PointsOfInterest.ForEach(PlacePointOfInterest);
        SpawnRemaining(_enemies);
        SpawnRemaining(content.Hazards);

        Footpath = new Footpath(grid, spawn.Position, site, exit.Position, _finds);
        // Sorting needs final positions, and enemies that found no place no longer exist and are
        // dropped. The first find is the loot's place if it got one, since loot is placed before
        // the knowledge point.
        var groups = weakestFirst.ConvertAll(SortByTreasure);
        // The weakest group guards the exit. The gathering below receives the same list object, so
        // a change made to it by one is seen by the other.
        Guards = new ExitGuards(grid, Footpath, spawn.Position, exit.Position, groups.FirstOrDefault() ?? []);
        Guards.Post();
        Gathering = new EnemyGathering(grid, groups);
        BringPartnerToStart(Footpath);
        return spawn.Position;

        // The first of a group stays where it is, and that should be at the treasure.
        List<PointOfInterest> SortByTreasure(List<PointOfInterest> group) => [.. group.Where(enemy => enemy.Exists())
            .OrderBy(enemy => Vector3.Distance(enemy.Transform.Position, _finds.FirstOrDefault()))];
    }

    /// <summary>
    /// Waits for the end of the frame, so that the models are handed out after PlaceAll has
    /// finished. The object may be gone by then, which OrNull catches.
    /// </summary>
    private static IEnumerator<Wait> ApplyAllDefinitions(PointOfInterest placed)
    {
        yield return Wait.EndOfFrame;
        placed.OrNull()?.ApplyAllDefinitions();
    }

    /// <summary>On the surface, with the place of whoever uses it turned to the north, where the shore is.</summary>
    private static void Float(PointOfInterest poi)
    {
        poi.Transform.Position = poi.Transform.Position with { Y = 0 };
        if (poi.GetComponentInChildren<CustomInteractionPoint>()?.InteractionPoint is not { } user)
            return;
        // Atan2 of x and z gives the user's heading from north, and turning back by it leads to
        // north. A user 2 metres to the east has heading 90, so the object turns by -90.
        var away = user.Position - poi.Transform.Position;
        poi.Transform.Rotate(new Vector3(0, -Maths.RadiansToDegrees * MathF.Atan2(away.X, away.Z), 0));
    }

    /// <summary>For what a stage cannot do without: a tile that has no marker for it takes it in its middle.</summary>
    private Spot PlaceOnTile(PointOfInterest? poi, int tileIndex, (int X, int Y)? wanted = null)
    {
        if (!poi.Exists())
            throw new InvalidOperationException("A stage needs a spawn and an exit.");
        var found = wanted is { } pixel
            ? new Spot(grid.TileOf(tileIndex), grid.MiddleOf(pixel))
            : grid.FindSpawnPositionOnTile(grid.TileOf(tileIndex), poi.Positioning);
        if (found is not { } spot)
        {
            Log.Warning($"Tile {grid.TileOf(tileIndex)} has no marker for {poi.GameObject}.");
            spot = grid.GetTileCenter(grid.TileOf(tileIndex));
        }
        PlaceAndActivatePoiAtPosition(poi, spot);
        return spot;
    }

    /// <summary>
    /// Tries each whole metre of the path from 9 to 24 and takes the first where the partner can
    /// stand. If none will do, the partner stays where the normal placement put it.
    /// </summary>
    private void BringPartnerToStart(Footpath way)
    {
        var partner = content.PointsOfInterest.Find(poi => poi.Exists() && poi.GetCoopPartnerModel() is not null);
        for (int metres = NearestPartner; partner.Exists() && metres <= FarthestPartner; metres++)
        {
            var place = grid.OnGround(way.PlaceAfter(metres));
            if (!grid.CanStand(place))
                continue;
            // Moves the transform alone. The grid does not learn of the new place, so searches for
            // free pixels belong before this step.
            partner.Transform.Position = place;
            return;
        }
    }

    /// <summary>
    /// Unlike PlaceOrDestroy, this keeps loot that finds no spot: it stays under the root, but is
    /// not activated here. Once placed, it uses up its tile whether or not enemies fit beside it.
    /// </summary>
    private void PlaceStageLoot(PointOfInterest loot)
    {
        loot.Transform.SetParent(root);
        if (grid.FindPoiSpawnPosition(loot.Positioning) is not { } spot)
            return;
        PlaceAndActivatePoiAtPosition(loot, spot);
        _finds.Add(spot.Position);
        TrySpawnEnemyGroupAtTile(spot.Tile);
        UseUp(spot.Tile);
    }

    private void PlaceKnowledgePoint(PointOfInterest knowledge)
    {
        if (PlaceOrDestroy(knowledge) is not { } tile)
            return;
        // Reads the transform and not the spot that was found, because CenterInTile may have moved
        // the object to the middle of its tile.
        _finds.Add(knowledge.Transform.Position);
        UseUp(tile);
        if (content.Hazards.Count > 0)
            SurroundWithHazard(knowledge, tile);
        else
            TrySpawnOneEnemyAtTile(tile);
    }

    private void PlacePointOfInterest(PointOfInterest poi)
    {
        // A tile at 0 has been used up and was taken for want of a better one, so it gets no
        // enemies.
        if (PlaceOrDestroy(poi) is not { } tile || grid.Tiles.GetTileValue(tile.X, tile.Y) <= 0)
            return;
        // Without enemies the tile loses just 1 of its value: one worth 3 drops to 2 and may still
        // be chosen again before a tile worth 1.
        if (TrySpawnEnemyGroupAtTile(tile))
            UseUp(tile);
        else
            grid.Tiles.ReduceTileValue(tile.X, tile.Y, 1);
    }

    private void SpawnRemaining(List<PointOfInterest> things)
    {
        // The list must not change during this loop. TrySpawnEnemyAtTile removes from _enemies and
        // would break the enumeration if it were called here.
        foreach (var thing in things)
        {
            if (PlaceOrDestroy(thing) is { } tile)
                UseUp(tile);
        }
    }

    /// <summary>Those of the first group that do not fit are placed with the rest.</summary>
    private bool TrySpawnEnemyGroupAtTile((int X, int Y) tile)
    {
        if (content.EnemyGroups is not [var group, ..])
            return false;
        int before = group.Enemies.Count;
        // Runs backwards, so that RemoveAt does not shift the entries still to be visited.
        for (int i = before - 1; i >= 0; i--)
        {
            // An enemy placed singly at the knowledge point is still in its group but no longer in
            // _enemies, so this check keeps it from being placed twice.
            if (_enemies.Contains(group.Enemies[i]) && TrySpawnEnemyAtTile(group.Enemies[i], tile))
                group.Enemies.RemoveAt(i);
        }
        // One placed enemy is enough to retire the group. If 2 of 4 fit, the other 2 wait in
        // _enemies; if none fits, the group stays first and is tried at the next tile.
        return group.Enemies.Count < before && content.EnemyGroups.Remove(group);
    }

    private void TrySpawnOneEnemyAtTile((int X, int Y) tile)
    {
        for (int i = 0; i < _enemies.Count; i++)
        {
            if (TrySpawnEnemyAtTile(_enemies[i], tile))
                return;
        }
    }

    private bool TrySpawnEnemyAtTile(PointOfInterest enemy, (int X, int Y) tile)
    {
        if (grid.FindSpawnPositionOnTile(tile, enemy.Positioning) is not { } spot)
            return false;
        PlaceAndActivatePoiAtPosition(enemy, spot);
        _enemies.Remove(enemy);
        return true;
    }

    /// <summary>Copies of the first hazard take its place. Where none fits, it stays in the list and is placed alone.</summary>
    private void SurroundWithHazard(PointOfInterest knowledge, (int X, int Y) tile)
    {
        var hazard = content.Hazards[0];
        var places = FindHazardPlaces(knowledge, hazard);
        if (places.Count == 0)
            return;

        // Must leave the list before the remaining hazards are placed, as the object itself is
        // destroyed below.
        content.Hazards.RemoveAt(0);
        instantiation.DestroyInstance(hazard.GetComponent<UnitSpawner>()?.UnitInstance);
        foreach (var place in places)
        {
            var copy = instantiation.InstantiateObject(hazard);
            // Set before placing, since ApplyAllDefinitions hands out the model that the copy
            // itself holds.
            copy.SetHazardModel(hazard.GetHazardModel());
            PlaceAndActivatePoiAtPosition(copy, new Spot(tile, place));
        }
        // Destroyed last, because each copy and its model are taken from it.
        instantiation.DestroyInstance(hazard.GameObject);
    }

    private List<Vector3> FindHazardPlaces(PointOfInterest knowledge, PointOfInterest hazard)
    {
        if (knowledge.GetComponent<HazardNodeSpawner>()?.ChooseNodes(content.Region) is not { } template)
            return [];
        var nodes = instantiation.InstantiatePrefabAsChild(template, knowledge.GameObject).Transform;
        nodes = nodes.Find($"{hazard.GetHazardResourceLink()?.Category}") ?? nodes;
        nodes.Rotate(new Vector3(0, RandomStream.Shared.Range(0f, 360f), 0));
        // The sequence is lazy, so MaxBy turns the nodes once for each list it asks for, 30
        // degrees at a time. Among equals the first wins: counts of 3, 5, 5 give the second turn.
        // The results are world positions, so the nodes' final turn does not matter.
        return Enumerable.Range(0, HazardTurns).Select(_ => FindRoomAfterTurning()).MaxBy(places => places.Count)!;

        List<Vector3> FindRoomAfterTurning()
        {
            nodes.Rotate(new Vector3(0, 360f / HazardTurns, 0));
            return
            [
                .. nodes.Children.ToArray()
                    .Where(node => node.Name.StartsWith(HazardChildNodePrefix, StringComparison.Ordinal))
                    .Select(node => grid.FindLevelGround(node.Position))
                    .OfType<Vector3>(),
            ];
        }
    }

    private (int X, int Y)? PlaceOrDestroy(PointOfInterest poi)
    {
        var rules = poi.Positioning;
        // Goes one step down the chain of rules: an Otherwise inside the Otherwise is not tried.
        if ((grid.FindPoiSpawnPosition(rules) ?? FindOtherwise(rules.Otherwise)) is not { } spot)
        {
            instantiation.DestroyInstance(poi.GameObject);
            return null;
        }
        PlaceAndActivatePoiAtPosition(poi, poi.Positioning.CenterInTile ? grid.GetTileCenter(spot.Tile) : spot);
        return spot.Tile;
    }

    private void PlaceAndActivatePoiAtPosition(PointOfInterest poi, Spot spot)
    {
        poi.Transform.SetParent(root);
        poi.Transform.Position = spot.Position;
        // Must come before Shuffle, which may switch this same object off again when the spot
        // stays empty.
        poi.GameObject.SetActive(true);
        if (poi.Positioning.WaterType == WaterPositioning.OnlyWater && spot.Position.Y < 0)
            Float(poi);
        var node = poi.GetComponent<SpawnLocationNode>();
        node?.Shuffle();
        routines.StartCoroutine(ApplyAllDefinitions(poi));
        if (node.Exists())
        {
            // The spawn comes before the walk analysis, and keeps its turn.
            if (node.maxRotation - node.minRotation > 0 && _walk is not null)
                poi.Transform.Rotate(new Vector3(0, _walk.GetSmallestEntryPathRotation(spot.Tile), 0));
            settle?.Invoke(node);
        }
        grid.BlockPoiPositionPixels(spot.Position, poi.Positioning.PixelBlockRadius);
    }

    private Spot? FindOtherwise(GameDesignPlaceable? rules) => rules is null ? null : grid.FindPoiSpawnPosition(rules);

    /// <summary>
    /// A value of 0 does not close a tile. It merely sorts behind those worth more, and still
    /// serves when they have no room.
    /// </summary>
    private void UseUp((int X, int Y) tile) => grid.Tiles.SetTileValue(tile.X, tile.Y, 0);
}
