/*
 * Shows cross stories on three levels: the heroes of a species, the series of one hero, and a
 * window for a single episode. UICrossStory fills the first two and shows one at a time. The same
 * cell class serves both, and whether its data holds an episode decides if it stands for a hero or
 * for one story. Cells and species badges listen to StoryModel's UpdateCheckedCrossStory, so the
 * marks for new stories follow without refilling the lists. The detail window can replay its
 * episode, and hides the windows around it meanwhile.
 */
#include "story/chapters/cross_stories.h"

#include "characters/character_inventory_info.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_manager.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "masterdata/helpers/yondel_facility_talk_table_helper.h"
#include "story/chapters/story_model.h"
#include "story/chapters/story_replays.h"
#include "story/chapters/ui_story_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

namespace {

using Episodes = std::vector<Row<CharacterStoryData>>;

Episodes CrossStoriesOf(std::uint64_t baseCode)
{
    return CharacterStoryTableHelper::GetCharacterStories(baseCode, StoryType::CROSS);
}
bool IsNew(Row<CharacterStoryData> episode) { return StoryModel::IsNewCrossStory(episode->code); }
std::string NewText(bool isNew) { return isNew ? TextOf("DIC_CMN_NEW") : ""; }

/// The form in which the player owns the hero, or else the hero's first form.
Row<CharacterData> HeroOf(std::uint64_t baseCode)
{
    const auto owned = ItemInventoryModel::Get().GetCharacterFromBase(baseCode);
    return owned ? owned->Data() : CharacterTableHelper::GetBaseCharacterData(baseCode);
}

void ShowHero(UIItemDataIcon& icon, std::uint64_t baseCode)
{
    const auto hero = HeroOf(baseCode);
    if (hero)
        icon.SetupOnlyIcon(IYondelItemData(hero).Icon);
    else
        icon.Clear();
}

/// For an avatar, the name that the player has chosen.
std::string NameOf(std::uint64_t baseCode)
{
    const CharacterData& hero = OrEmpty(CharacterTableHelper::GetBaseCharacterData(baseCode));
    const auto owned = ItemInventoryModel::Get().GetCharacterFromBase(baseCode);
    return owned && hero.gender == GENDER::UNDECIDED ? owned->Name : std::string(hero.name);
}

} // namespace

// Splits a hero's episodes by crossStoryIndex: those with 0 form the hero's own series, and each
// one with 1 opens a shared series. The others join the series with the same orderNo. For example,
// three episodes with orderNo 5 and indexes 1, 2 and 3 give one series of three, titled by the
// first. An episode with index 2 is left out if none with index 1 has its orderNo.
std::vector<CharacterSeriesStory> CharacterSeriesStory::Of(std::uint64_t baseCharacterCode)
{
    const Episodes all = SortedBy(CrossStoriesOf(baseCharacterCode), &CharacterStoryData::orderNo);
    // Filters a fresh copy of `all` by one field. Erasing keeps the order, so the result is still
    // sorted by orderNo.
    const auto those = [&](auto field, std::uint32_t value) {
        Episodes found = all;
        std::erase_if(found, [&](const auto& episode) { return (*episode).*field != value; });
        return found;
    };
    std::vector<CharacterSeriesStory> series;
    if (const Episodes own = those(&CharacterStoryData::crossStoryIndex, 0); !own.empty())
        series.push_back({own.front()->crossStorySeriesTitle, true, own});
    for (const auto& first : those(&CharacterStoryData::crossStoryIndex, 1))
        series.push_back({first->crossStorySeriesTitle, false,
            SortedBy(those(&CharacterStoryData::orderNo, first->orderNo), &CharacterStoryData::crossStoryIndex)});
    return series;
}

UICharacterCrossStoryCell::UICharacterCrossStoryCell() = default;

void UICharacterCrossStoryCell::OnAppear()
{
    Hear<&UICharacterCrossStoryCell::UpdateCellStatus>(StoryModel::Get().UpdateCheckedCrossStory);
}

void UICharacterCrossStoryCell::InitializeCell(
    const CharacterLibraryCrossStoryData& data, bool showArrow, std::function<void()> onTap)
{
    // The data must be stored before UpdateCellStatus, which reads it here and again on each later
    // event.
    cellData = data;
    ShowCrossStoryDetail = std::move(onTap);
    SetActive(arrow, showArrow);
    SetActive(unknownIcon, !data.isKnown);
    SetActive(icon, data.isKnown);
    // An unknown hero's icon isn't set up, so the cell doesn't give away who it is.
    if (data.isKnown) ShowHero(*icon, data.baseCharacterCode);
    UpdateCellStatus();
}

// Looks at one episode if the cell has one, and otherwise at all cross stories of the hero. A hero
// with three stories keeps the lock until the rewards of all three are received. An unknown hero
// counts as having no episodes, which leaves the lock and the new mark off.
void UICharacterCrossStoryCell::UpdateCellStatus()
{
    Episodes episodes;
    if (cellData.isKnown)
        episodes = cellData.episode ? Episodes{cellData.episode} : CrossStoriesOf(cellData.baseCharacterCode);
    // An empty list alone isn't enough, because it is also empty for an unknown hero, who has an
    // icon of its own.
    SetActive(disabledMask, cellData.isKnown && episodes.empty());
    SetActive(lockImage, std::ranges::any_of(episodes,
                             [](const auto& episode) { return !StoryModel::Get().IsReceivedReward(episode); }));
    SetLabelText(newLabel, NewText(std::ranges::any_of(episodes, IsNew)));
}

UICrossStorySeries::UICrossStorySeries() = default;

void UICrossStorySeries::SetUp(const CharacterSeriesStory& series)
{
    SetLabelText(title, std::string(series.title));
    cells.Fill(table, storyCell, series.stories, [&](UICharacterCrossStoryCell& cell, Row<CharacterStoryData> episode) {
        // Only episodes of shared series get the arrow. The tap handler keeps its own copy of the
        // episode, because it runs long after this loop.
        cell.InitializeCell({episode->baseCharacterCode, true, episode}, !series.normal,
            [episode] { WindowManager::CreateAndOpen<&UICrossStoryDetailWindow::SetUp>(episode); });
    });
}

UICrossStory::UICrossStory() = default;

void UICrossStory::OnAppear()
{
    Hear<&UICrossStory::UpdateSpeciesBadge>(StoryModel::Get().UpdateCheckedCrossStory);
    UpdateSpeciesBadge();
}

void UICrossStory::ShowSeriesTable(bool isShown)
{
    SetActive(heroesRoot, !isShown);
    SetActive(seriesRoot, isShown);
}

void UICrossStory::OnClickSpecies(int species)
{
    // Species are counted from 1 and the marks from 0, so species 2 lights the second mark and
    // turns off the others.
    for (int each = 1; const auto& mark : speciesMarks) SetActive(mark, each++ == species);
    ShowSeriesTable(false);
    std::vector<CharacterLibraryCrossStoryData> entries;
    // Without a library the list is filled with no entries, which also clears the heroes of the
    // species shown before.
    if (const auto& library = CharacterLibraryManager::GetInstance())
        for (const auto& entry : library->GetCharacterLibraryDatasBySpecies(CharacterLibraryModel::Species(species)))
            entries.push_back({OrEmpty(entry.LibraryData).code, entry.Status != LibraryDataStatus::Unknown});
    heroes.Fill(crossTable, heroCell, std::move(entries), [this](UICharacterCrossStoryCell& cell, const auto& entry) {
        cell.InitializeCell(entry, false, [this, entry] { OpenDetail(entry); });
    });
    OnChangeSelectCharacterData(nullptr);
}

void UICrossStory::OpenSelectCharacterDetail(const CharacterData& hero)
{
    const int species = static_cast<int>(hero.species);
    // A species without a mark falls back to the first one. The list is set up before the detail
    // is opened, because OnClickSpecies switches back to the heroes and reports that none is
    // selected.
    OnClickSpecies(species >= 1 && species <= std::ssize(speciesMarks) ? species : 1);
    if (!CrossStoriesOf(hero.baseCharacterCode).empty()) OpenDetail({hero.baseCharacterCode});
}

void UICrossStory::OpenDetail(const CharacterLibraryCrossStoryData& data)
{
    if (!data.isKnown) return;
    ShowSeriesTable(true);
    SetLabelText(characterLabel, NameOf(data.baseCharacterCode));
    rows.Fill(
        seriesTable, crossStorySeries, CharacterSeriesStory::Of(data.baseCharacterCode), &UICrossStorySeries::SetUp);
    OnChangeSelectCharacterData(HeroOf(data.baseCharacterCode));
}

// Collects the species that have news first, then sets every badge, so that badges without news
// are cleared too. Only owned heroes that aren't monsters count here, whereas a hero's cell marks
// new stories without asking for ownership.
void UICrossStory::UpdateSpeciesBadge()
{
    std::set<int> withNews;
    for (const auto& episode : CharacterStoryTableHelper::GetAllCharacterStories(StoryType::CROSS)) {
        const auto owned = ItemInventoryModel::Get().GetCharacterFromBase(episode->baseCharacterCode);
        if (owned && !owned->IsMonster() && IsNew(episode))
            withNews.insert(static_cast<int>(OrEmpty(owned->Data()).species));
    }
    for (int species = 1; const auto& badge : speciesBadgeList)
        SetLabelText(badge, NewText(withNews.contains(species++)));
}

UICrossStoryDetailWindow::UICrossStoryDetailWindow() = default;

void UICrossStoryDetailWindow::SetUp(Row<CharacterStoryData> episode)
{
    // PlayLog reads this row, so SetUp has to run before the log button can be used.
    crossStoryData = episode;
    StoryModel::Get().CheckCorossStory(episode->code);
    details->Show(*episode, [this] { Close(); });
    ShowHero(*icon, episode->baseCharacterCode);
    logButton->SetEnabled(StoryModel::Get().IsReceivedReward(episode));
}

void UICrossStoryDetailWindow::SetTemporarilyHideWindow(bool isHidden)
{
    using enum WindowIndex;
    for (const WindowIndex window :
        {CharacterWindow, CharacterLibraryDetailWindow, StoryWindow, CrossStoryDetailWindow})
        WindowManager::SetTemporarilyHideWindow(*this, window, isHidden);
}

// Replays the episode. Both checks come before the first change to the windows, so an early return
// leaves everything as it was.
void UICrossStoryDetailWindow::PlayLog()
{
    const auto talk = YondelFacilityTalkTableHelper::GetYondelFacilityTalkDataByStoryCode(crossStoryData->code);
    if (!StoryReplays::CheckNotInEnigma() || !talk) return;
    SetTemporarilyHideWindow(true);
    WindowManager::IgnoreEffectBlurUser();
    // Only this step depends on the window. `show` itself isn't tied to it, so the list of blur
    // users is cleared even if the window is gone when the replay ends.
    const std::function<void()> reopen = WhileAlive(*this, [this] { SetTemporarilyHideWindow(false); });
    const auto show = [reopen] {
        WindowManager::ClearIgnoreEffectBlurUserList();
        reopen();
    };
    const std::function<void()> comeBack = WhileAlive(*this, [this, talk] {
        // If the story window is no longer active after the replay, it is opened again at the
        // hero's cross stories.
        if (const auto hero = HeroOf(crossStoryData->baseCharacterCode);
            hero && !WindowManager::IsActiveWindow(WindowIndex::StoryWindow))
            UIStoryWindow::OpenStoryWindow(*hero, UIStoryWindow::TabType::ClossStory, {});
        // Rewards are shown only for a talk that is an event scene without a drama, and only while
        // the reward isn't received. With dramaCode 0 and eventSceneCode 12 they appear, with
        // dramaCode 7 they don't.
        if (talk->dramaCode <= 0 && talk->eventSceneCode != 0 && !StoryModel::Get().IsReceivedReward(crossStoryData))
            StoryReplays::ShowRewards(*crossStoryData);
    });
    StoryReplays::PlayTalk(*talk, StoryReplays::HoweverItEnds(show, comeBack));
}

} // namespace yondel
