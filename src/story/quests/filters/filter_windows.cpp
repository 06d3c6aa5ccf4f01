/*
 * Lets the player edit the quest filters in windows that share one scheme. Setup copies the stored
 * filter into `nextFilterInfo`, the controls change that copy, and Save writes it back, so nothing
 * takes effect before OK or the save question. ShowChoices redraws a window from the copy. In the
 * destination filter the choice narrows from species to region to area, and each choice runs the
 * finer ones again before ShowDestination refreshes the lists.
 */
#include "story/quests/filters/filter_windows.h"

#include "items/filters/save_question.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/campaigns/banners.h"
#include "player/user_info_model.h"
#include "resources/resources_manager.h"
#include "story/quests/quest_model.h"
#include "ui/dialog/notices.h"
#include "ui/widget/grey_button.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using Place = QuestInfo::QuestDestinationData;
constexpr std::int32_t noSpecies = QuestFilterInfo::speciesNoneCode;

/// Fills the list with the places' names, without duplicates, and selects that of `chosenCode`.
void Offer(UIPopupList& popup, const std::vector<Place>& places, std::string Place::* name, std::uint32_t Place::* code,
    std::uint32_t chosenCode)
{
    // The default entry stays shown if no place has the chosen code.
    std::string shown = TextOf("DIC_SORTKEY_DEFAULT");
    popup.Clear();
    if (!places.empty()) popup.AddItem(shown);
    for (const Place& place : places) {
        // Several quests can lead to the same place, and places with different codes can share a
        // name, so names are compared here.
        if (std::ranges::count(popup.items, place.*name) == 0) popup.AddItem(place.*name);
        if (place.*code == chosenCode) shown = place.*name;
    }
    popup.SetValue(shown, false);
    UIUtility::SetLabelText(popup.label, shown);
    GreyButton(popup.object.Get<UIButton>(), places.empty());
}

} // namespace

void QuestFilterWindow::OnAppear()
{
    Hear(WindowManager::GetInstance()->OnFieldMenuOpen, [this] { Close(); });
}

void QuestFilterWindow::Setup(const QuestCategories& newCategories, QuestFilterModel::FilterType filterCategory)
{
    categories = newCategories;
    currentFilterInfo = QuestFilterModel::Get().GetFilterInfo(filterCategory);
    nextFilterInfo = currentFilterInfo->Duplicate();
    ShowChoices();
}

void QuestFilterWindow::Save()
{
    // The pointer is null until Setup has run. The assignment goes through it, so the filter it
    // points to changes, not just this window's pointer.
    if (currentFilterInfo) *currentFilterInfo = nextFilterInfo.Duplicate();
}

void QuestFilterWindow::OnClickOk()
{
    Save();
    Close();
}

void QuestFilterWindow::OnClickReset()
{
    // This resets the working copy alone; the stored filter keeps its values until Save.
    nextFilterInfo.Reset();
    ShowChoices();
}

void QuestFilterWindow::OnClickClose()
{
    CloseAfterSaveQuestion(
        *this, currentFilterInfo && currentFilterInfo->Duplicate() != nextFilterInfo.Duplicate(), [this] { Save(); });
}

UIQuestSortFilterWindow::UIQuestSortFilterWindow() = default;

void UIQuestSortFilterWindow::OnCreate()
{
    regionPopupList->onChange.Add(*this, [this] { ChooseRegion(regionPopupList->Value()); });
    areaPopupList->onChange.Add(*this, [this] { ChooseArea(areaPopupList->Value()); });
}

void UIQuestSortFilterWindow::ShowChoices()
{
    raceMask->Edit(nextFilterInfo.raceFilter);
    clearTypeMask->Edit(nextFilterInfo.clearTypeFilter);
    questStateMask->Edit(nextFilterInfo.questStateFilter);
    currentTab = nextFilterInfo.selectedSpecies;
    ShowDestination();
}

std::vector<Place> UIQuestSortFilterWindow::Destinations() const
{
    std::vector<Place> places;
    // Quests without a destination are left out. A place appears once for each quest that leads
    // there.
    for (const auto& info : QuestModel::Get().GetInfoByCategories(categories))
        if (info->DestinationData && info->DestinationData->species == currentTab)
            places.push_back(*info->DestinationData);
    return places;
}

void UIQuestSortFilterWindow::ShowDestination()
{
    GreyButton(destinationAllButton, currentTab != noSpecies);
    // A button's position in the list is its species number, so the order of the buttons matters.
    for (int species = 0; const auto& button : speciesButtons) GreyButton(button, species++ != currentTab);
    std::vector<Place> places = Destinations();
    // The chosen region may no longer have any quests.
    if (std::ranges::count(places, nextFilterInfo.selectedRegionCode, &Place::regionCode) == 0)
        nextFilterInfo.selectedRegionCode = 0;
    Offer(*regionPopupList, places, &Place::regionName, &Place::regionCode, nextFilterInfo.selectedRegionCode);
    // The region list needs all places of the tab, but the area list just those of the chosen
    // region, so this has to happen between the two. With areas 11 and 12 in region 1, area 21 in
    // region 2 and region 1 chosen, 11 and 12 remain, and a chosen area 21 is reset to 0 below.
    std::erase_if(places, [this](const Place& place) { return place.regionCode != nextFilterInfo.selectedRegionCode; });
    if (std::ranges::count(places, nextFilterInfo.selectedAreaCode, &Place::areaCode) == 0)
        nextFilterInfo.selectedAreaCode = 0;
    Offer(*areaPopupList, places, &Place::areaName, &Place::areaCode, nextFilterInfo.selectedAreaCode);
}

void UIQuestSortFilterWindow::OnClickSelectedSpecies(int species)
{
    // Tapping the current species again removes the choice.
    ChooseSpecies(species == currentTab ? noSpecies : species);
}
void UIQuestSortFilterWindow::OnClickResetDistribution() { ChooseSpecies(noSpecies); }

void UIQuestSortFilterWindow::ChooseSpecies(std::int32_t species)
{
    currentTab = species;
    // The tab follows every tap, but a species without destinations isn't stored in the filter,
    // which keeps its former species.
    if (species == noSpecies || !Destinations().empty()) nextFilterInfo.selectedSpecies = species;
    ChooseRegion("");
}

void UIQuestSortFilterWindow::ChooseRegion(const std::string& name)
{
    const QuestInfos there = QuestModel::Get().GetDestinationDataList(categories, currentTab, name, 0);
    // All places found carry the given region name, so the first one supplies the code; 0 stands
    // for no region.
    nextFilterInfo.selectedRegionCode = there.empty() ? 0 : there.front()->DestinationData->regionCode;
    ChooseArea("");
}

void UIQuestSortFilterWindow::ChooseArea(const std::string& name)
{
    const auto places = Destinations();
    const auto place = std::ranges::find_if(places,
        [&](const Place& one) { return one.regionCode == nextFilterInfo.selectedRegionCode && one.areaName == name; });
    nextFilterInfo.selectedAreaCode = place == places.end() ? 0 : place->areaCode;
    ShowDestination();
}

void UIQuestSortFilterWindow::OnClickCurrentLocation()
{
    const auto area = WorldAreaTableHelper::Get(UserInfoModel::Get().MasterAreaCode);
    const auto region = area ? MapRegionTableHelper::Get(area->mapRegionCode) : nullptr;
    // If the area or its region isn't in the tables, the filter stays as it was.
    if (!region) return;
    // The order runs from coarse to fine, because ChooseSpecies chooses the region anew and
    // ChooseRegion the area. The other way round, the later calls would overwrite the finer
    // choices.
    ChooseSpecies(static_cast<std::int32_t>(area->species));
    ChooseRegion(std::string(region->name));
    ChooseArea(std::string(area->name));
    if (nextFilterInfo.selectedRegionCode == 0) Tell("DIC_QUEST_FILTER_RESULT_NONE", {.commonLayer = true});
}

void UIQuestEventFilterCell::Setup(std::uint64_t newBannerId, bool isChosen, std::function<void()> newOnClick)
{
    onClick = std::move(newOnClick);
    UIUtility::SetActive(chosenMark, isChosen);
    // This stores the new id and compares it with the old one. ShowChoices sets up the cells again
    // after each tap, and an unchanged banner then keeps its picture.
    if (std::exchange(bannerId, newBannerId) == newBannerId) return;
    UIUtility::DeleteChildren(bannerRoot);
    ResourcesManager::GetInstance().LoadBannerPrafab(
        static_cast<std::int64_t>(newBannerId), WhileAlive(*this, [this, newBannerId](const auto& loaded) {
            // The cell may have been given another banner while this one was loading; a late
            // result is then dropped.
            if (loaded && bannerId == newBannerId) UIUtility::Instantiate(bannerRoot, Template<SceneObject>(loaded));
        }));
}

UIQuestSortEventFilterWindow::UIQuestSortEventFilterWindow() = default;

void UIQuestSortEventFilterWindow::ShowChoices()
{
    clearTypeMask->Edit(nextFilterInfo.clearTypeFilter);
    questStateMask->Edit(nextFilterInfo.questStateFilter);
    const auto banners = SortedBy<std::greater<>>(
        UIBannerManager::InSessionEvents(nextFilterInfo.eventBannerType, 0), &EventBannerTableData::priority);
    UIUtility::SetActive(eventFilterDisabledLabel, banners.empty());
    bannerCellList.Refill(
        eventBannerTable, eventBannerCell, banners, [this](UIQuestEventFilterCell& cell, const auto& banner) {
            cell.Setup(banner->bannerId, std::ranges::count(nextFilterInfo.eventId, banner->bannerId) > 0,
                [this, id = banner->bannerId] {
                    // A tap toggles the banner: from 7 and 9, tapping 7 leaves 9, and tapping 7
                    // again appends it. The id is captured by value, so the handler doesn't depend
                    // on the banner row.
                    if (std::erase(nextFilterInfo.eventId, id) == 0) nextFilterInfo.eventId.push_back(id);
                    ShowChoices();
                });
        });
}

void UIQuestSortStoryFilterWindow::OnClickQuestState(int state)
{
    // One state at a time can be chosen. If it is 2, tapping 2 sets it to 0, and tapping 1 sets it
    // to 1.
    nextFilterInfo.questStateFilter = state == nextFilterInfo.questStateFilter ? 0 : state;
    ShowChoices();
}

void UIQuestSortStoryFilterWindow::ShowChoices()
{
    // The button's position is its state number, so at 0 the first button is the one that isn't
    // grey.
    for (int state = 0; const auto& button : storyStateButtons)
        GreyButton(button, state++ != nextFilterInfo.questStateFilter);
}

} // namespace yondel
