/*
 * Gathers the heroes who have story episodes and shows those of one species at a time in a grid.
 * HeroesWithStories collects the heroes and their flags into storyQuestDataList, which the species
 * badges, the species filter and the cells all read. Selecting a tab stores its species and fills
 * the grid from the start, while Refresh reloads the data and keeps the species. A click on a cell
 * opens the hero's story window and clears that hero's flag in the list, so that the badges can be
 * drawn again.
 */
#include "story/quests/list/ui_quest_story_view.h"

#include "core/object_helpers.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "story/chapters/story_model.h"
#include "story/chapters/ui_story_window.h"
#include "story/quests/filters/quest_filter_model.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using StoryState = QuestFilterModel::StoryState;

// HaveStory keeps the heroes whose last normal episode is not cleared yet, and NoStory keeps those
// who have cleared it. A filter value without a case lets every hero pass.
bool Passes(StoryState filter, std::uint64_t baseCode, const CharacterStoryData& lastEpisode)
{
    switch (filter) {
    case StoryState::CanAdvance:
        return StoryModel::Get().CanAdvanceStory(baseCode);
    case StoryState::HaveStory:
        return !StoryModel::Get().IsCleardStory(lastEpisode.code);
    case StoryState::NoStory:
        return StoryModel::Get().IsCleardStory(lastEpisode.code);
    default:
        return true;
    }
}

std::vector<StoryQuestData> HeroesWithStories()
{
    const StoryModel& model = StoryModel::Get();
    const auto filter = static_cast<StoryState>(
        QuestFilterModel::Get().GetFilterInfo(QuestFilterModel::FilterType::StoryHeroView)->questStateFilter);
    std::vector<StoryQuestData> heroes;
    for (const auto& [baseCode, rows] : Master().CharacterStoryTable) {
        const auto episodes = CharacterStoryTableHelper::GetCharacterStories(baseCode, StoryType::NORMAL);
        const auto owned = ItemInventoryModel::Get().GetCharacterFromBase(baseCode);
        // Heroes whom the player doesn't own are listed too, with their base data.
        const auto hero = owned ? owned->Data() : CharacterTableHelper::GetBaseCharacterData(baseCode);
        // The test for empty episodes has to come before Passes, because back() on an empty list
        // is undefined.
        if (!hero || episodes.empty() || !Passes(filter, baseCode, *episodes.back())) continue;
        StoryQuestData& entry = heroes.emplace_back(hero);
        for (const CharacterStoryInfo& episode : model.GetStoriesByCharacterBaseCode(baseCode, StoryType::NORMAL)) {
            // One episode is enough to set a flag: if two episodes are read and a third is not,
            // newFlag ends up true.
            entry.newFlag |= !episode.IsAlreadyRead();
            entry.hasReward |= episode.IsCleared() && !model.IsReceivedReward(episode.Data);
            entry.isProgress |= episode.IsProgress();
        }
    }
    return heroes;
}

std::string NewText(bool isNew) { return isNew ? TextOf("DIC_CMN_NEW") : ""; }

} // namespace

void UIQuestStoryCell::SetUp(const StoryQuestData& storyData, std::function<void()> onOpened)
{
    hero = storyData.hero;
    ClickAction = std::move(onOpened);
    icon->SetupOnlyIcon(IYondelItemData(hero).Icon);
    nameLabel->SetText(std::string(hero->name));
    newBadge->SetText(NewText(storyData.newFlag));
    // At most one of the two progress icons shows: a hero in progress who can advance gets
    // canAdvanceIcon, and one who can't gets progressIcon.
    const bool canAdvance = storyData.isProgress && StoryModel::Get().CanAdvanceStory(hero->baseCharacterCode);
    UIUtility::SetActive(treasureChestSprite, storyData.hasReward);
    UIUtility::SetActive(progressIcon, storyData.isProgress && !canAdvance);
    UIUtility::SetActive(canAdvanceIcon, canAdvance);
}

void UIQuestStoryCell::OnClickIcon()
{
    newBadge->SetText("");
    UIStoryWindow::OpenStoryWindow(*hero, UIStoryWindow::TabType::MainStory, {});
    SafeInvoke(ClickAction);
}

void UIQuestStoryView::OnCreate()
{
    std::vector<Ref<UIToggle>> toggles = speciesTabs;
    toggles.insert(toggles.begin(), nullptr); // the species Unknown has no tab
    tabs.Connect(*this, toggles, [this](Species species) {
        lastSelectedRace = species;
        ShowHeroes(true);
    });
}

void UIQuestStoryView::Setup(bool focusNewIcon)
{
    using enum CharacterLibraryModel::Species;
    storyQuestDataList = HeroesWithStories();
    ShowBadges();
    // A later Setup without focus must not drop a request that ShowHeroes has yet to use up, hence
    // the or.
    isFocusing |= focusNewIcon;
    // Picks the first species in this order that has an unread episode. If there is none, the last
    // selected species stays.
    for (const Species species : {Human, Elf, Dwarf, Ork, Gessy, LizzardMan, Ancient}) {
        if (!focusNewIcon || !HasNew(species)) continue;
        lastSelectedRace = species;
        break;
    }
    tabs.Select(lastSelectedRace);
}

void UIQuestStoryView::Refresh()
{
    storyQuestDataList = HeroesWithStories();
    ShowBadges();
    ShowHeroes(false);
}

bool UIQuestStoryView::HasNew(Species species) const
{
    return std::ranges::any_of(storyQuestDataList,
        [&](const auto& entry) { return entry.newFlag && static_cast<Species>(entry.hero->species) == species; });
}

void UIQuestStoryView::ShowBadges()
{
    // The counter is raised before its use, so the first badge belongs to species 1. badgeList
    // must follow the order of the species.
    for (int species = 0; const auto& badge : badgeList)
        badge->SetText(NewText(HasNew(static_cast<Species>(++species))));
}

void UIQuestStoryView::ShowHeroes(bool fromStart)
{
    std::vector<std::size_t> shown;
    for (std::size_t i = 0; i < storyQuestDataList.size(); ++i)
        if (static_cast<Species>(storyQuestDataList[i].hero->species) == lastSelectedRace) shown.push_back(i);
    UIUtility::SetActive(noItemGo, shown.empty());
    const auto setUp = [this](UIQuestStoryCell& cell, std::size_t index) {
        const StoryQuestData& entry = storyQuestDataList.at(index);
        // The hero is captured instead of the index, since Refresh can replace the list before the
        // click comes.
        cell.SetUp(entry, [this, hero = entry.hero] {
            for (auto& one : storyQuestDataList) one.newFlag &= one.hero != hero;
            ShowBadges();
        });
    };
    if (fromStart)
        cells.Fill(storyCharacterGrid, questStoryCell, shown, setUp);
    else
        cells.Refill(storyCharacterGrid, questStoryCell, shown, setUp);
    // The focus request is used up below even if this species has no unread hero.
    const auto firstNew =
        std::ranges::find_if(shown, [this](std::size_t index) { return storyQuestDataList[index].newFlag; });
    // Delayed by a frame: after requesting the focus, the caller selects a tab, which rebuilds the grid.
    if (std::exchange(isFocusing, false) && firstNew != shown.end())
        DelayNextFrame(
            *this, [this, index = firstNew - shown.begin(), count = std::ssize(shown)] { ScrollToNew(index, count); });
}

void UIQuestStoryView::ScrollToNew(std::ptrdiff_t index, std::ptrdiff_t count)
{
    // Maps the index to the range 0 to 1: the third of five heroes gives 2 / 4 = 0.5. A single
    // hero would make the divisor 0.
    if (count > 1 && storyScrollView->Overflows())
        storyScrollView->SetDragAmount(0, static_cast<float>(index) / static_cast<float>(count - 1), true);
}

} // namespace yondel
