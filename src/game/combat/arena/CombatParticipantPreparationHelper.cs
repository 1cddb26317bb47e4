/*
 * Lends figures to the battle and hangs them back afterwards. CombatManager calls Setup first,
 * then SetupPlayer, because a watching pet's bonus needs the player's participant. Fighters pass
 * through Place, which notes where a stage figure came from, hangs it below an entry point and
 * sends it running; a pet that only watches goes through SeatWatcher and never becomes a
 * participant. ParticipantsEntering in the shared CombatModel holds the battle until it is 0
 * again, and WatchEntering ends a wait that lasts too long. CleanUpAfterBattle returns the party
 * and ReparentEnemiesToStage the enemies, both by way of ReturnToStage.
 */
using ORV.Controller;
using ORV.Particles;
using static ORV.Models.BalancingModel;

namespace ORV.Combat;

/// <summary>Takes the fighters from the stage into the arena, lets them run to their places, and gives them back.</summary>
public sealed class CombatParticipantPreparationHelper
{
    /// <summary>
    /// Enemies use their index in the entry point array, 0 and up, as position index; the party's
    /// numbers are negative so that the two can't be confused.
    /// </summary>
    private const int PlayerIndex = -1;
    private const int CoopIndex = -2;
    private const int PetIndex = -3;
    private const float EnteringTimeout = 10;

    /// <summary>Where a pet that only watches sits, seen from its owner's place.</summary>
    private static readonly Vector3 BesideOwner = new(0, 0, 1.5f);

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly RandomService _randomService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly AttributeService _attributeService = null!;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly CombatPreparationService _preparationService = null!;

    /// <summary>
    /// Keyed by figure, with the position local to the noted parent. A figure without an entry
    /// can't be returned, and returning it uses the entry up.
    /// </summary>
    private readonly Dictionary<GameObject, (Transform? Parent, Vector3 Position)> _stagePlaces = [];
    private readonly List<GameObject> _watchingPets = [];
    private CombatManager _manager = null!;

    /// <summary>The enemies that have had a place, in that order; the fallen stay in it.</summary>
    public List<CombatParticipant> ParticipatingEnemies { get; } = [];

    /// <summary>The enemies that wait for a place.</summary>
    public List<CombatParticipant> AllEnemies { get; } = [];

    public List<MonsterCombatParticipant> PendingPartyParticipants { get; } = [];

    /// <summary>
    /// Read through the manager at each access, so nothing that touches it may run before Setup.
    /// </summary>
    private CombatModel Model => _manager.CombatModel;

    /// <summary>
    /// OfType drops the members that are null. Creatures placed by SetupAlly are not among these
    /// three, so looks and the return to the stage pass them by.
    /// </summary>
    private IEnumerable<CombatParticipant> Party =>
        new[] { Model.PlayerParticipant, Model.CoopParticipant, Model.PetParticipant }.OfType<CombatParticipant>();

    /// <summary>
    /// Runs each time the arena is switched on, before any fighter is placed. AllEnemies is not
    /// emptied here but in SetupEnemies, which refills it.
    /// </summary>
    public void Setup(CombatManager manager)
    {
        _manager = manager;
        ParticipatingEnemies.Clear();
        PendingPartyParticipants.Clear();
    }

    /// <summary>They end with the battle: nobody counts the stages of their injuries, which would last for ever.</summary>
    public void EndBuffsOfEnemiesAndPet()
    {
        CombatParticipant?[] fighters = [.. Model.AliveEnemies, .. Model.FallenEnemies, Model.PetParticipant];
        // ToList takes a copy first, so that removing a buff can't disturb the sequence that is
        // being walked.
        foreach (var entity in fighters.OfType<CombatParticipant>().Select(fighter => fighter.Model))
            _buffService.GetBuffs(entity).ToList().ForEach(buff => _buffService.RemoveBuffAndPublish(entity, buff));
    }

    public void SetupPlayer(GameObject player)
    {
        Model.PlayerParticipant = CreateCharacter(player, _modelCache.Get<CharacterModel>());
        Place(Model.PlayerParticipant, PlayerIndex, _manager.PlayerEntrySpawnPoint, _manager.PlayerCombatPositionPoint);
        _messageBroker.Pub(Model);
    }

    public void SetupCoop(GameObject coop)
    {
        // Out comes the weapon that was put away after the last battle.
        coop.GetComponent<CharacterCustomizationController>()?.PutToolAway();
        // The caller has already checked that there is a partner who lives and has joined; without
        // one this would fail.
        Model.CoopParticipant = CreateCharacter(coop, _modelCache.Get<StageModel>().CoopPartnerModel!);
        Place(Model.CoopParticipant, CoopIndex, _manager.CoopEntrySpawnPoint, _manager.CoopCombatPositionPoint);
        _messageBroker.Pub(Model);
    }

    /// <summary>A pet without actions watches, and shows what it does for its owner.</summary>
    public void SetupPet(GameObject? pet)
    {
        if (!pet.Exists() || _modelCache.Get<CharacterModel>().EquippedPet is not { Alive: true } model)
            return;

        if (!model.CanParticipateInCombat())
        {
            // A watcher adds nothing to ParticipantsEntering, so the battle doesn't wait for it.
            // It must be seated before the bonus is shown, because the message appears where the
            // pet then is.
            SeatWatcher(pet, _manager.PlayerCombatPositionPoint);
            ShowPetBonus(pet, model);
            return;
        }

        Model.PetParticipant = new PetCombatParticipant(model, pet.RequireComponent<ParticipantBehaviour>(), _randomService);
        Place(Model.PetParticipant, PetIndex, _manager.PetEntrySpawnPoint, _manager.PetCombatPositionPoint);
        _messageBroker.Pub(Model);
    }

    public void SetupCoopPet(GameObject? pet)
    {
        if (pet.Exists())
            SeatWatcher(pet, _manager.CoopCombatPositionPoint);
    }

    public void SetupEnemies()
    {
        AllEnemies.Clear();
        // The enemies must already be in the model. With five of them and three entry points, the
        // first three are placed in the model's order and two stay in AllEnemies until SetupEnemy
        // is called for a place again.
        AllEnemies.AddRange(Model.Participants.Where(participant => participant.Faction == CombatFaction.Enemies));
        for (int place = 0; place < _manager.EnemyEntrySpawnPoints.Length; place++)
            SetupEnemy(place);
    }

    /// <summary>Gives the place to the first enemy who waits, if there is one.</summary>
    public void SetupEnemy(int place)
    {
        if (AllEnemies is not [var enemy, ..])
            return;

        AllEnemies.RemoveAt(0);
        // The same index serves both arrays, so every entry point needs a combat position with its
        // number.
        Place(enemy, place, _manager.EnemyEntrySpawnPoints[place], _manager.EnemyCombatPositionPoints[place]);
        ParticipatingEnemies.Add(enemy);
    }

    /// <summary>Places a creature that was called to the party's side.</summary>
    public void SetupAlly(MonsterCombatParticipant ally, GameObject entry, GameObject position)
    {
        // The entry point alone decides: the coop's gives the coop's index, and any other counts
        // as the pet's.
        Place(ally, entry == _manager.CoopEntrySpawnPoint ? CoopIndex : PetIndex, entry, position);
        _messageBroker.Pub(Model);
    }

    public void UpdateCombatActionResourceLinks(CombatParticipant participant)
    {
        // Collects the types of ordinary and state actions and of the actions they charge. A
        // participant without ordinary actions also gets the default key, even if it has state
        // actions.
        var actions = participant.PossibleActions.Concat(participant.PossibleStateActions.Values);
        var types = actions.SelectMany(action => new[] { action.Type, action.ChargeCombatAction?.Type }).OfType<string>();
        participant.ResourceLinks =
            (participant.PossibleActions.Count > 0 ? types : types.Append(ResourceLinkingService.DefaultKey))
            .Distinct()
            .ToDictionary(type => type, type => _links.Get<CombatActionResourceLink>(type)!);
    }

    /// <summary>The battle waits for those who run in, but never for more than ten seconds on end.</summary>
    public IEnumerator<Wait> WatchEntering()
    {
        // The step after each frame sets the time back to 0 once nobody is entering. If one
        // fighter arrives after 9 seconds and another sets out later, the second has the full 10;
        // if their runs overlap, the time goes on.
        for (float waited = 0; ; waited = Model.ParticipantsEntering > 0 ? waited : 0)
        {
            yield return Wait.NextFrame;
            // During a pause the time stands still but isn't lost.
            if (!TimeManager.IsPaused && (waited += _manager.World.Clock.DeltaTime) >= EnteringTimeout)
                StopWaiting();
        }
    }

    /// <summary>Whoever is in the middle of an attack keeps their eyes on it.</summary>
    public void GiveAngryLooks()
    {
        var enemies = ParticipatingEnemies.Select(enemy => enemy.ParticipantBehaviour).Where(enemy => !enemy.IsDead).ToList();
        if (Model.ParticipantsEntering > 0 || enemies.Count == 0)
            return;

        // With no action under way this is null, and then nobody is left out below.
        var actor = Model.CurrentAction?.Action.Actor.ParticipantBehaviour;
        foreach (var member in Party.Select(member => member.ParticipantBehaviour).Where(member => member != actor))
            member.Face(enemies[0]);

        foreach (var enemy in enemies.Where(enemy => enemy != actor))
        {
            enemy.Face(Model.PlayerParticipant?.ParticipantBehaviour);
            enemy.PlayTaunt();
        }
    }

    public void KillEnemies()
    {
        // Those still waiting die too, or they could take the places of the fallen. An enemy
        // leaves AllEnemies before it joins the other list, so none comes up twice.
        foreach (var enemy in AllEnemies.Concat(ParticipatingEnemies))
        {
            enemy.Health = 0;
            enemy.ParticipantBehaviour.Die(afterDeathAction: false);
        }
    }

    /// <summary>Only a party that has won goes back: after a defeat the stage is left.</summary>
    public void CleanUpAfterBattle()
    {
        _messageBroker.Pub(new ResetCamera());
        if (_manager.ResultHandler.BattleWinner != CombatFaction.Party)
            return;

        foreach (var figure in Party.Select(member => member.ParticipantBehaviour).Where(figure => figure.Exists()))
        {
            // Player and partner go back even if they fell. The last branch concerns the pet: a
            // dead one is skipped and stays below its arena point.
            if (figure.IsPlayer)
                figure.GetComponent<CharacterCustomizationController>()?.ExitCombatStance();
            else if (figure.IsCoop)
                figure.GetComponent<CharacterCustomizationController>()?.TakeTool(null);
            else if (figure.IsDead)
                continue;

            figure.AnimationStateHandler.SetFloat(CharacterAnimationStates.CombatMode, 0);
            figure.IsEnabled = false;
            ReturnToStage(figure.GameObject);
        }

        foreach (var pet in _watchingPets.Where(pet => pet.Exists()))
        {
            // Gives back the movement that SeatWatcher switched off.
            pet.GetComponent<PetMovementController>()?.IsEnabled = true;
            ReturnToStage(pet);
        }

        _watchingPets.Clear();
    }

    /// <summary>Those who were called into the battle have no place in the stage, and go with the arena.</summary>
    public void ReparentEnemiesToStage()
    {
        foreach (var enemy in ParticipatingEnemies)
        {
            // The condition itself moves the figure, and only after a successful move are the
            // lines below reached. Enemies that never got a place never left the stage, so they
            // need no return.
            if (enemy.ParticipantBehaviour.OrNull()?.GameObject is not { } figure || !ReturnToStage(figure))
                continue;

            enemy.DisableAi();
            figure.SetActive(true);
        }
    }

    /// <summary>What an earlier battle's actions gave has no place in this one; a potion that was drunk for it has.</summary>
    private CharacterCombatParticipant CreateCharacter(GameObject figure, BaseCharacterModel character)
    {
        // The query runs while the loop below removes buffs. Once a buff is gone from CombatBuffs,
        // a second action that gives it no longer matches; a list made beforehand would name it
        // twice.
        var leftOver =
            from action in _modelCache.Get<BalancingModel>().CombatActions.Values
            from effect in action.CombatEffects
            where effect.CombatEffectType == CombatEffectType.Buff && character.CombatBuffs.ContainsKey(effect.Value)
            select character.CombatBuffs[effect.Value];
        foreach (var buff in leftOver)
            _buffService.RemoveBuffAndPublish(character, buff);

        return new CharacterCombatParticipant(character, figure.RequireComponent<ParticipantBehaviour>(), _randomService);
    }

    private void Place(CombatParticipant participant, int index, GameObject entry, GameObject position)
    {
        var figure = participant.ParticipantBehaviour;
        // The place has to be noted before MoveBelow changes the parent. A spawned figure gets no
        // note, which is why ReturnToStage later answers false for it.
        if (participant.IsSpawned)
            _preparationService.SetEnemyStageComponentsEnabled(figure.GameObject, false);
        else
            NoteStagePlace(figure.GameObject);

        // Enemies come from this very list, while the player, partner and pet are new to it.
        if (!Model.Participants.Contains(participant))
            Model.Participants.Add(participant);

        participant.IsCurrentlyParticipating = true;
        UpdateCombatActionResourceLinks(participant);

        // An animator keeps nothing while it is off, so the figure is set up once it stands in the arena.
        MoveBelow(entry, figure.GameObject);
        figure.IsEnabled = true;
        figure.Participant = participant;
        figure.CombatCamera = _manager.CombatCamera;
        figure.Setup(_manager.Config);
        figure.SetParticipantStatusHud(_manager.ParticipantHudContainer, _manager.ParticipantStatusContainerTemplatePrefab);
        RunIn(figure, index, position.Transform);
    }

    private void RunIn(ParticipantBehaviour figure, int index, Transform position)
    {
        // Each rise needs exactly one fall. CombatManager goes on only at exactly 0, and
        // WatchEntering adds up time only above 0, so a count below 0 would hold the battle with
        // no timeout to end it.
        Model.ParticipantsEntering++;
        (figure.IsEntering, figure.PositionIndex, figure.BattleLocation) = (true, index, position);
        figure.SetInitialPosition(position);
        // Connected before the figure sets out, so that the manager hears of its run too. The hit
        // trigger is what lets a blow's effects be applied at the right moment of the animation.
        figure.AnimationStateHandler.AddAnimationStartedCallback(_manager.AnimationStateHandler.AnimationStateStarted);
        figure.AnimationStateHandler.AddAnimationEndedCallback(_manager.AnimationStateHandler.AnimationStateEnded);
        figure.AddHitTriggerCallback(_manager.Playback.ApplyEffects);
        figure.Face(position.Position);
        figure.MoveToLocation(position);
    }

    private void SeatWatcher(GameObject pet, GameObject ownersPlace)
    {
        NoteStagePlace(pet);
        _watchingPets.Add(pet);
        // Controller and path are stopped before the move, or they could pull the pet away from
        // its seat.
        pet.GetComponent<PetMovementController>()?.IsEnabled = false;
        pet.GetComponent<Game.Pathfinding.PathfindingAgent>()?.StopMovement();
        MoveBelow(ownersPlace, pet);
        // Has to follow MoveBelow, which sets the local position to zero. The look comes last
        // because it depends on where the pet sits, and it needs at least one enemy position.
        pet.Transform.LocalPosition = BesideOwner;
        pet.Transform.LookAt(_manager.EnemyCombatPositionPoints[0].Transform.Position);
    }

    private void ShowPetBonus(GameObject pet, PetModel model)
    {
        var player = Model.PlayerParticipant!.ParticipantBehaviour;
        player.PlayWin(playSound: true);
        pet.GetComponentsInChildren<Animator>().ForEach(animator => animator.SetTrigger(CharacterAnimationStates.Happy));
        var link = _links.Get<PetResourceLink>(model.Type);
        _audioService.PlaySfx(link?.HappySound);
        _messageBroker.Pub(new BlimpMessage(
            _manager.CombatCamera.WorldToScreenPoint(pet.Transform.Position),
            _attributeService.GetPetRankModifier(model.Definition, model.Rank, model.Level)));
        // Without a link, or without a prefab in it, the boost is left out and the rest of the
        // bonus still shows.
        if (link?.BoostFxPrefab.OrNull() is { } boost)
        {
            _instantiationService.InstantiatePrefabAsChild(boost, pet)
                .GetComponent<ParticleAttractor>()?.Init(player.GameObject, true);
        }
    }

    private static void MoveBelow(GameObject point, GameObject figure)
    {
        // The pose is cleared after the parent is set, so the figure stands exactly on the point
        // wherever it was before.
        figure.Transform.SetParent(point.Transform);
        (figure.Transform.LocalPosition, figure.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        figure.SetActive(true);
    }

    private void NoteStagePlace(GameObject figure) =>
        _stagePlaces[figure] = (figure.Transform.Parent, figure.Transform.LocalPosition);

    private bool ReturnToStage(GameObject figure)
    {
        // Remove takes the entry out even if the parent turns out to be gone, so a second call for
        // the same figure answers false.
        if (!_stagePlaces.Remove(figure, out var place) || !place.Parent.Exists())
            return false;

        figure.Transform.SetParent(place.Parent);
        // Only valid once the old parent is back, since the position is local to it. The rotation
        // was not noted and isn't restored.
        figure.Transform.LocalPosition = place.Position;
        return true;
    }

    private void StopWaiting()
    {
        LoggingService.LogError("waited 10 seconds for participants to get ready, marking them as ready");
        // The count releases the battle and the flags tell who was still running, so both are
        // cleared together. Only those still entering are logged, and the model is published last,
        // when both agree.
        Model.ParticipantsEntering = 0;
        foreach (var figure in Model.Participants.Select(participant => participant.ParticipantBehaviour))
        {
            string who = figure.IsPlayer ? "player" : figure.IsCoop ? "coop" : figure.IsPet ? "pet" : figure.Name;
            if (figure.IsEntering)
                LoggingService.LogError($"{who} was entering");

            figure.IsEntering = false;
        }

        _messageBroker.Pub(Model);
    }
}
