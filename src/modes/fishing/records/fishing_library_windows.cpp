/*
 * Shows the player's records of caught fish, as a library of all kinds and as a window about a
 * single kind. The library asks the server for the records and fills its cells when the answer
 * arrives; clicking a cell that has a record opens the other window. That one shows the record,
 * description and model first, and offers its tabs only after the ranking has come. Names, crowns
 * and rewards come from master data, sizes and places from the records.
 */
#include "modes/fishing/records/fishing_library_windows.h"

#include "boot/avatar/ui_avatar_component.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/fishing_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "modes/fishing/fishing_display.h"
#include "modes/shared/reward_ladder.h"
#include "net/messages.h"
#include "protocol/field.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

std::optional<fishing_fish_record_struct> RecordOf(
    const std::vector<fishing_fish_record_struct>& records, std::uint64_t fishBaseCode)
{
    // The first match is copied out, so the result stays valid after the list has been replaced.
    const auto found = std::ranges::find(records, fishBaseCode, &fishing_fish_record_struct::fish_base_code);
    return found == records.end() ? std::nullopt : std::optional(*found);
}

} // namespace

void UIFishingLibraryCell::Setup(const std::optional<fishing_fish_record_struct>& newRecord)
{
    record = newRecord;
    // A kind counts as known only if it has both a record and a matching achievement row. Without
    // either, the cell shows the question mark and the texts for an unknown fish.
    const auto fishData = record ? FishingTableHelper::GetFishAchievementData(*record) : nullptr;
    SetActive(icon, bool(fishData));
    SetActive(objIconQuestion, !fishData);
    SetActive(objIconCrown, OrEmpty(fishData).crownNo > 0);
    if (!fishData) {
        SetTextKey(labelFishName, "DIC_FISHING_LIBRARY_NAME_QUESTION");
        return SetTextKey(labelFishSize, "DIC_FISHING_LIBRARY_SIZE_UNKOWN");
    }
    icon->Show(fishData);
    labelFishName->SetText(std::string(fishData->fishName));
    SetTextKey(labelFishSize, "DIC_FISHING_LIBRARY_SIZE_KOWN", record->maxsize.fish_size);
}

void UIFishingLibraryCell::OnClickMe()
{
    // Show searches a list, so the cell passes its own record as a list of one. A cell without a
    // record ignores the click.
    if (record) UIFishingLibraryInfoWindow::Show({*record}, record->fish_base_code);
}

void UIFishingLibraryWindow::OnAppear() { Hear<&UIFishingLibraryWindow::OnRecvFhisingLibrary>(); }

void UIFishingLibraryWindow::Setup()
{
    // Without records, Refresh does nothing, so the table stays empty until the new answer arrives
    // instead of showing old data.
    libraryRecords.reset();
    cells.Clear();
    Sender().Send(C2A_request_fishing_record{});
}

void UIFishingLibraryWindow::OnRecvFhisingLibrary(const A2C_response_fishing_record& answer)
{
    libraryRecords = answer.records;
    Refresh();
}

void UIFishingLibraryWindow::Refresh()
{
    if (!libraryRecords) return;
    // The table has several crowns for each kind of fish; the first is enough to list the kind.
    const auto kinds = SortedBy(All(Master().PartialData->FishAchievementTable, Is(&FishAchievementData::priority, 1)),
        &FishAchievementData::code);
    // The cells follow the table of kinds, not the records, so kinds that the player has never
    // caught are listed too, as unknown.
    cells.Fill(table, cellBase, kinds, [this](UIFishingLibraryCell& cell, Row<FishAchievementData> kind) {
        cell.Setup(RecordOf(*libraryRecords, kind->rewardTargetCode));
    });
}

void UIFishingLibraryInfoWindow::Show(
    const std::vector<fishing_fish_record_struct>& records, std::uint64_t fishBaseCode)
{
    // No window opens if the list has no record of this fish or master data has no row for it, so
    // Setup can rely on `fishData`.
    const auto record = RecordOf(records, fishBaseCode);
    if (const auto fishData = record ? FishingTableHelper::GetFishAchievementData(*record) : nullptr)
        WindowManager::CreateAndOpen<&UIFishingLibraryInfoWindow::Setup>(*record, fishData);
}

void UIFishingLibraryInfoWindow::OnCreate()
{
    tabs.Connect(*this, {toggleFirst, toggleBonus, toggleRanking}, [this](Tab tab) { ShowTab(tab); });
}

void UIFishingLibraryInfoWindow::OnAppear()
{
    using enum WindowIndex;
    Hear<&UIFishingLibraryInfoWindow::OnRecvFishingRanking>();
    WindowManager::SetEffectBlurForceOpenUser(*this, true);
    Hide3DUIWhileOpen();
    HideWhileOpen({FishingWindow, FieldMenu, OthersPopupMenuWindow, FishingLibraryWindow, FishingAreaRecordWindow});
}

void UIFishingLibraryInfoWindow::OnDisappear()
{
    // Takes back the blur that OnAppear forced for this window.
    WindowManager::SetEffectBlurForceOpenUser(*this, false);
    if (avatarLoader) avatarLoader->UnloadAvatar();
}

void UIFishingLibraryInfoWindow::Setup(const fishing_fish_record_struct& newRecord, Row<FishAchievementData> fishData)
{
    const auto& tables = *Master().PartialData;
    record = newRecord;
    // Marks the ranking as not yet received. ShowTab then hides all three panels, and the next
    // reply counts as the first.
    ranking.reset();
    labelFishName->SetText(std::string(fishData->fishName));
    labelFishSize->SetText(ConvertSizetoString(record.maxsize.fish_size));
    labelFishWeight->SetText(ConvertWeighttoString(record.maxsize.fish_weight));
    labelFishSpot->SetText(std::string(OrEmpty(Find(tables.FishSpotTable, record.maxsize.spotid)).name));
    SetActive(rootObjTab, false);
    ShowTab({});
    // The previous fish's model is removed here because the steps below may end without loading
    // another: the kind may have no row, or no NPC to show it.
    avatarLoader->UnloadAvatar();

    const auto kind = Find(tables.FishBaseTable, record.fish_base_code);
    labelFishInfo->SetText(std::string(OrEmpty(kind).description));
    // An unknown kind gets neither a model nor a request for its ranking, so the tabs stay hidden.
    if (!kind) return;
    ShowModel(*kind);
    Sender().Send(C2A_request_fishing_record_ranking{.fishbasecode = record.fish_base_code});
}

void UIFishingLibraryInfoWindow::ShowModel(const FishBaseData& kind)
{
    const auto npc = FieldNpcTableHelper::GetFieldNpcData(kind.fishNpcCode);
    if (!npc) return;
    // The model arrives later, when the window may already be gone, hence WhileAlive around a
    // callback that uses its members.
    avatarLoader->BuildNpcCharacter(
        {.CharacterCode = npc->code, .PersonData = npc->personData}, WhileAlive(*this, [this, npc](Transform& root) {
            root.SetLocalAngles({0, 90, 0});
            PoseModel(*avatarLoader, OrEmpty(npc->personData), npc->bodyRadius);
        }));
}

void UIFishingLibraryInfoWindow::OnRecvFishingRanking(const A2C_response_fishing_record_ranking& answer)
{
    // Only some servers say which fish a reply is for, but the last reply is always that for the fish on display.
    const bool isFirst = !std::exchange(ranking, answer.ranking);
    SetActive(rootObjTab, true);
    // The first reply opens the Info tab. A later one selects the tab that is already open, so the
    // player isn't sent back to Info while reading another.
    tabs.Select(isFirst ? Tab::Info : tabs.Current());
}

void UIFishingLibraryInfoWindow::ShowTab(std::optional<Tab> tab)
{
    // An empty `tab` equals none of the three values, so every panel is hidden. This also
    // guarantees that `*ranking` is read below only when it is set.
    if (!ranking) tab.reset();
    SetActive(rootObjInfo, tab == Tab::Info);
    SetActive(rootObjBonus, tab == Tab::Bonus);
    SetActive(rootObjRanking, tab == Tab::Ranking);
    if (tab == Tab::Bonus) CreateAchievedList();
    if (tab == Tab::Ranking) rankingCells.Fill(rankingTable, rankingCellObject, *ranking, &UIFishingRankingCell::Setup);
}

// Two separate tests mark a crown. It is current if its priority is one above the rewards
// received: with `recivie_reward` 1, that is priority 2. It is cleared by size alone: a record of
// 30 clears a `rewardScore` of 30 but not one of 31. A crown can therefore be both.
void UIFishingLibraryInfoWindow::CreateAchievedList()
{
    std::vector<RewardStep> steps;
    for (const auto& [code, crown] : Master().PartialData->FishAchievementTable)
        if (crown.rewardTargetCode == record.fish_base_code)
            steps.push_back({.title = std::string(crown.name),
                .items = FishRewardsOf(OrEmpty(FishingTableHelper::GetFishAchievementRewardData(crown.rewardCode))),
                .isCurrent = crown.priority == std::int64_t{record.recivie_reward} + 1,
                .isCleared = record.maxsize.fish_size >= crown.rewardScore});
    // The steps were collected in the table's order, and the list shows them the other way round.
    std::ranges::reverse(steps);
    rootObjBonus->Show(std::move(steps));
}

} // namespace yondel
