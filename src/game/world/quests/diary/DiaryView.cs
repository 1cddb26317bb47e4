using static ORV.Helpers.SfxConstants;
using static ORV.Views.QuestLogView;

namespace ORV.Views;

/// <summary>The diary: a double page for each quest line, with the story on the left and its quests on the right.</summary>
public sealed class DiaryView : BaseView
{
    private const string Next = "Next";
    private const string Prev = "Prev";
    private const float BlankAtEnd = 12;

    public Button CloseButton = null!;
    public TabHighlightComponent Tabs = null!;
    public HighlightTab QuestLogTab = null!;
    public HighlightTab CalendarLogTab = null!;
    public HighlightTab AchievementsLogTab = null!;
    public HighlightTab AllTabLogTab = null!;
    public QuestTabBadges Badges = null!;
    public Text ChapterHeadlineText = null!;
    public Button PrevChapterButton = null!;
    public Button NextChapterButton = null!;
    public ObjectPool DiaryEntryScrollPanel = null!;
    public ObjectPool ChapterQuestScrollPanel = null!;
    public GameObject NoQuests = null!;
    [Animates(Next, Prev)] public Animator PageFlipAnimator = null!;

    [Inject] private readonly QuestlineService _questlineService = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly AppRatingService _appRatingService = null!;

    private int _activeChapterIndex;
    private int _visibleChapterIndex;
    private (int, bool)? _shownProgress;

    public override void OnScreenShow()
    {
        Subscribe<UiService>()
            .BindButton(CloseButton, Close)
            .BindButton(PrevChapterButton, () => TurnTo(_visibleChapterIndex - 1))
            .BindButton(NextChapterButton, () => TurnTo(_visibleChapterIndex + 1));
        QuestLogTab.SetAction(ShowVisibleChapter);
        CalendarLogTab.SetAction(() => SwitchToQuestLog(SelectedTab.DailyRewards));
        AchievementsLogTab.SetAction(() => SwitchToQuestLog(SelectedTab.Achievements));
        AllTabLogTab.SetAction(() => SwitchToQuestLog(SelectedTab.DailyQuests));
        _activeChapterIndex = _visibleChapterIndex = _questlineService.FindActiveChapterIndex();

        Listen<QuestsModel>(_ => OnQuestsChanged());
        Listen<FreeDailyWaterChangedMessage>(_ => RefreshBadges());
        Listen<LootItemsReachedTargetEvent>(_ => OnRewardLanded());
        _audioService.PlaySfxFromUiResourceLink(SfxResource.MainHudOpen);
    }

    public override void OnScreenActive() => Tabs.SelectTab(QuestLogTab);

    /// <summary>The turning leaf stands upright: the moment to change what lies below it.</summary>
    public void OnPageFlipAnimationEventTriggered() => ShowVisibleChapter();

    private void Close()
    {
        _audioService.PlaySfxFromUiResourceLink(SfxResource.MainHudClose);
        UiService.Hide(ScreenType.Diary);
        _appRatingService.TryOpenAppRating();
    }

    private void SwitchToQuestLog(SelectedTab tab)
    {
        UiService.Hide(ScreenType.Diary);
        UiService.Show(ScreenType.Questlog, tab);
    }

    /// <summary>After a claim the page waits for the reward to land; one that was refused is offered again.</summary>
    private void OnQuestsChanged()
    {
        if (_shownProgress == GetVisibleProgress())
        {
            ShowVisibleChapter();
            return;
        }

        // Other news, as of a new level, may have come before that of the claim, and have offered it again.
        foreach (var row in ChapterQuestScrollPanel.GetComponentsInChildren<DiaryQuestEntryView>())
            row.ClaimRewardButton.Interactable = false;
        RefreshBadges();
    }

    private (int Claimed, bool IsRewardClaimed)? GetVisibleProgress() =>
        _questlineService.Chapters.ElementAtOrDefault(_visibleChapterIndex) is { } chapter
        && _questlineService.GetQuestline(chapter.QuestLineType) is { } line ? (line.CurrentQuest, line.IsRewardClaimed) : null;

    private void RefreshBadges()
    {
        Badges.Refresh();
        _questlineService.MarkQuestlineTooltipAsSeen();
    }

    private void OnRewardLanded()
    {
        int active = _questlineService.FindActiveChapterIndex();
        if (active <= _activeChapterIndex)
        {
            ShowVisibleChapter();
            return;
        }

        _activeChapterIndex = active;
        TurnTo(active, SfxResource.UI021_quest_diary_chapter_new_sfx);
    }

    /// <summary>The buttons are only updated with the page, so a quick second click may ask for one that is not there.</summary>
    private void TurnTo(int chapter, SfxResource sound = SfxResource.UI022_quest_diary_page_switch_sfx)
    {
        if (chapter < 0 || chapter > _activeChapterIndex)
            return;

        PageFlipAnimator.SetTrigger(chapter < _visibleChapterIndex ? Prev : Next);
        _visibleChapterIndex = chapter;
        _audioService.PlaySfxFromUiResourceLink(sound);
    }

    private void ShowVisibleChapter()
    {
        RefreshBadges();
        _shownProgress = GetVisibleProgress();
        PrevChapterButton.Interactable = _visibleChapterIndex > 0;
        NextChapterButton.Interactable = _visibleChapterIndex < _activeChapterIndex;
        if (_questlineService.Chapters.ElementAtOrDefault(_visibleChapterIndex) is not { } chapter)
            return;

        ChapterHeadlineText.Value =
            LocalizationService.GetFormattedString("QuestlineDiary.HeadlineLeft", _visibleChapterIndex + 1);
        if (chapter.QuestLineType.Length == 0)
            return;

        var definition = _questlineService.GetQuestlineDefinition(chapter.QuestLineType);
        var line = _questlineService.GetQuestline(chapter.QuestLineType);
        bool isPast = _visibleChapterIndex < _activeChapterIndex;
        var quests = definition?.Quests ?? [];
        int claimed = isPast ? quests.Count : line?.CurrentQuest ?? 0;
        RefreshChapterEntries(chapter, name => isPast || quests.Take(claimed).Any(quest => quest.LocaId == name));

        // A chapter that the server has not begun has nothing to do yet.
        RefreshChapterQuests(isPast || line is not null ? definition : null, line, claimed);
        StartRoutine(ScrollToWhatIsNew());
    }

    private void RefreshChapterEntries(DiaryChapter chapter, Func<string, bool> isClaimed) =>
        DiaryEntryScrollPanel.Show<DiaryChapterEntryView, DiaryChapterEntry>(
            chapter.Entries.Where(entry =>
                entry.Text.Length > 0 && (entry.QuestLineQuestName.Length == 0 || isClaimed(entry.QuestLineQuestName))
                && ModelCache.Get<CharacterModel>().StoryProgress >= entry.RequiredStoryProgress),
            (view, entry) => view.UpdateView(Translate($"QuestlineDiary.Story_{entry.Text}"), entry.Image));

    /// <summary>The claimed quests and the next one; after the last quest, that is the reward of the whole line.</summary>
    private void RefreshChapterQuests(QuestlineDefinitionModel? definition, QuestlineModel? line, int claimed)
    {
        NoQuests.SetActive(definition is not { Quests.Count: > 0 });
        if (definition is not { Quests: { Count: > 0 } quests })
        {
            ChapterQuestScrollPanel.ReleaseChildren();
            return;
        }

        ChapterQuestScrollPanel.Show<DiaryQuestEntryView, int>(Enumerable.Range(0, claimed + 1), (row, index) =>
        {
            if (index == quests.Count)
                row.UpdateQuestlineReward(definition, line);
            else if (index == claimed)
                row.UpdateQuestlineQuestReward(line, quests[index], line!.CurrentQuestProgress, isActive: true);
            else
                row.UpdateQuestlineQuestReward(line, quests[index], quests[index].Goal, isActive: false);
        });
    }

    /// <summary>That is at the bottom; the story of an older chapter is read from its beginning.</summary>
    private IEnumerator<Wait> ScrollToWhatIsNew()
    {
        yield return Wait.EndOfFrame;
        ChapterQuestScrollPanel.GetComponentInParent<ScrollArea>()?.VerticalPosition = 0;
        if (DiaryEntryScrollPanel.GetComponentInParent<ScrollArea>() is not { Viewport: { } page } story)
            yield break;

        EndWithBlank(page);
        story.VerticalPosition = _visibleChapterIndex < _activeChapterIndex ? 1 : 0;
    }

    /// <summary>A story that is too long for the page ends with so much that no entry is cut at its top.</summary>
    private void EndWithBlank(RectTransform page)
    {
        var column = DiaryEntryScrollPanel.RequireComponent<ColumnLayout>();
        float room = page.Rect.Size.Y - column.Padding.Top - BlankAtEnd + column.Spacing, blank = BlankAtEnd;
        foreach (var entry in DiaryEntryScrollPanel.Transform.Children.ToArray().Where(it => it.GameObject.ActiveSelf).Reverse())
        {
            float height = ((RectTransform)entry).Rect.Size.Y + column.Spacing;
            if (height > room)
            {
                blank += room;
                break;
            }

            room -= height;
        }

        column.Padding = column.Padding with { Bottom = blank };
    }
}
