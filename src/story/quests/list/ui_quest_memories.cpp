/*
 * Runs the page of past battles: weekly countdown, difficulty tabs, battle list and reward chest.
 * SetupMemories prepares the tabs and asks the server for the week's records; the reply is stored
 * in memoriesInfos and Rebuild draws the page from it and the chosen difficulty. Changing the tab
 * only rebuilds from the stored records. Claiming a chest marks it as taken at once, and a refusal
 * from the server undoes the mark. When the week ends, OnUpdate starts over with SetupMemories.
 */
#include "story/quests/list/ui_quest_memories.h"

#include "characters/cells/character_cells.h"
#include "field/objects/field_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/icons/ui_simple_get_item_window.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/dates.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "net/messages.h"
#include "net/network_manager.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/battle.h"
#include "protocol/quests.h"
#include "shop/ui_shop_window.h"
#include "story/chapters/ui_story_window.h"
#include "story/quests/list/ui_quest_window.h"
#include "story/quests/rewards/reward_icons.h"
#include "story/quests/rewards/ui_quest_reward_window.h"
#include "ui/dialog/message_windows.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

constexpr std::uint32_t memoriesShopTab = 49;

DateTime At(
    std::uint32_t year, std::uint32_t month, std::uint32_t day, std::uint32_t hour, std::uint32_t minute, int second)
{
    return InstantOf(Calendar(int(year), int(month), int(day), int(hour), int(minute), second));
}

std::vector<Row<BattleMemoriesTableData>> RunningMemories(std::uint32_t difficultyCode)
{
    // The time is captured once, so all rows are compared with the same moment.
    const auto isRunning = [now = GameTime::DateTimeNow()](const BattleMemoriesTableData& row) {
        return At(row.startYear, row.startMonth, row.startDay, row.startHour, row.startMinite, 0) <= now &&
               now <= At(row.endYear, row.endMonth, row.endDay, row.endHour, row.endMinite, 59);
    };
    return SortedBy(All(Master().PartialData->BattleMemoriesTable,
                        Is(&BattleMemoriesTableData::difficultyCode, difficultyCode), isRunning),
        &BattleMemoriesTableData::priority);
}

// Joins the prizes of all draws in table order. Prizes that occur in several draws stay separate
// entries.
std::vector<Row<LotteryItemData>> PrizesOf(std::uint64_t lotteryCode)
{
    std::vector<Row<LotteryItemData>> prizes;
    for (const auto& draw : OrEmpty(LotteryTableHelper::GetLotteryData(lotteryCode)).lotteryDrawList)
        for (const auto& prize : LotteryTableHelper::GetLotteryItemList(draw.lotteryItemDataCode))
            prizes.push_back(&prize);
    return prizes;
}

void ExplainAtFirstVisit()
{
    if (UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial).GetValue(UserFlagKey::IndexTutorialMemoriesBattle) !=
        0)
        return;
    // The flag is set before the window opens, so the explanation counts as seen even if the
    // player leaves it early.
    UserFlagModel::GetInstance().Set(UserFlagKey::CategoryTutorial, UserFlagKey::IndexTutorialMemoriesBattle, 1);
    UICommonDescriptionWindow::Create("Several/Memories/UIMemoriesDescriptionBundle");
}

} // namespace

UIQuestMemories::UIQuestMemories() = default;

// Returns the next weekly deadline, which is always later than `now`. With a point number of 0 the
// target is Thursday, day 4: on a Wednesday, day 3, the sum is (4 + 14 - 3) % 7 = 1 day.
DateTime UIQuestMemories::EndOfWeek(DateTime now)
{
    // BattleMemoriesWeekPointNumber counts from Thursday
    const int weekday = GameSettingsHelper::BattleMemoriesWeekPointNumber % 7 + 4;
    const int hour = GameSettingsHelper::BattleMemoriesTermPointAdjustTime;
    const Calendar today(now, Zone::Japan);
    int days = (weekday + 14 - today.dayOfWeek) % 7;
    // On the day itself the deadline is still ahead until `hour`; from that hour on, the next one
    // is a week away.
    if (days == 0 && today.hour >= hour) days = 7;
    // The day may pass the end of the month, such as 30 + 3, so the conversion has to carry it
    // into the next month.
    return InstantOf(Calendar(today.year, today.month, today.day + days, hour));
}

// With 59 minutes and 30 seconds left, the added minute gives 1 hour and 0 minutes. In the last
// seconds the text says 1 minute, not 0.
std::string UIQuestMemories::TimeLeftText(TimeSpan left)
{
    left = left + TimeSpan{60'000}; // rounds up to full minutes, so that 60 minutes are shown as an hour
    if (left.Days() > 0) return TextOf("DIC_MEMORIES_LAST_TIME_FULL", left.Days(), left.Hours(), left.Minutes());
    if (left.Hours() > 0) return TextOf("DIC_MEMORIES_LAST_TIME_MIDDLE", left.Hours(), left.Minutes());
    return TextOf("DIC_MEMORIES_LAST_TIME_LOW", left.Minutes());
}

void UIQuestMemories::OnCreate()
{
    std::vector<Ref<UIToggle>> toggles;
    for (const auto& tab : memoriesTablCells) toggles.push_back(tab->toggle);
    // The tab number is the position in memoriesTablCells, which OnChangeTopTag uses as its index.
    tabs.Connect(*this, toggles, [this](std::size_t tab) { OnChangeTopTag(tab); });
}

void UIQuestMemories::OnAppear()
{
    Hear<&UIQuestMemories::OnRecvBattleMemoriesInfo, &UIQuestMemories::OnRecvBattleMemoriesBounty>();
}

void UIQuestMemories::SetupMemories()
{
    OnClickMemoriesCharacterClose();
    // Also starts the countdown, because OnUpdate does nothing until this is set.
    memoriesLastDay = EndOfWeek(GameTime::DateTimeNow());
    // Worlds number their levels of difficulty, and the tabs of their own layouts, as they like.
    for (const auto& tab : memoriesTablCells)
        tab->Setup(static_cast<std::size_t>(std::ranges::count_if(
            memoriesTablCells, [&](const auto& other) { return other->Priority() < tab->Priority(); })));
    const auto& field = FieldManager::GetInstance();
    const auto last = static_cast<std::size_t>(field ? field->MemoriesBattleCategoryIndex : 0);
    // Has to follow the cells' Setup, since OnChangeTopTag reads the difficulty from the chosen
    // cell. A remembered index that is negative or too large falls back to the first tab; the cast
    // turns a negative one into a huge number.
    tabs.Select(last < memoriesTablCells.size() ? last : 0);
    if (!NetworkManager::ExistSender()) return;
    Sender().Send(C2A_request_battle_memories_info{});
    ExplainAtFirstVisit();
}

void UIQuestMemories::OnUpdate()
{
    if (!memoriesLastDay) return;
    const TimeSpan left = *memoriesLastDay - GameTime::DateTimeNow();
    // SetupMemories sets a deadline in the future, so this happens once per week and not on each
    // update.
    if (left < TimeSpan{}) return SetupMemories();
    labelMemoriesTime->SetText(TimeLeftText(left));
    // The amount shown is that of the item in which this shop tab is paid; without tab data it is
    // 0.
    const auto shop = ShopTableHelper::GetShopTabLineUpData(GameSettingsHelper::GuildShopCode, memoriesShopTab);
    labelMemoriesMoney->SetText(
        std::to_string(shop ? ItemInventoryModel::Get().GetPossessionCount(shop->tabPriceItemCode) : 0));
}

void UIQuestMemories::OnChangeTopTag(std::size_t tab)
{
    nowDiffcultyData = memoriesTablCells.at(tab)->GetDifficultyData();
    // Remembered in the field manager, from where SetupMemories restores the tab.
    if (const auto& field = FieldManager::GetInstance()) field->MemoriesBattleCategoryIndex = static_cast<int>(tab);
    Rebuild();
}

void UIQuestMemories::OnRecvBattleMemoriesInfo(const A2C_response_battle_memories_info& reply)
{
    memoriesInfos = reply.memories_datas;
    Rebuild();
}

// Returns null before the first reply and for a difficulty without a record. The pointer leads
// into memoriesInfos, so it must not be kept beyond the next reply; writing through it changes the
// stored record.
battle_memories_struct* UIQuestMemories::WeekOf(std::uint32_t difficultyCode)
{
    if (!memoriesInfos) return nullptr;
    const auto week = std::ranges::find(*memoriesInfos, difficultyCode, &battle_memories_struct::difficulty);
    return week == memoriesInfos->end() ? nullptr : &*week;
}

void UIQuestMemories::Rebuild()
{
    ShowChests();
    // Until the reply has arrived and a difficulty is chosen, the page shows zeros and empty
    // lists.
    if (!memoriesInfos || !nowDiffcultyData) {
        labelMemoriesClearNowCount->SetText("0");
        labelMemoriesClearMaxCount->SetText("/0");
        rewards.Clear();
        return cells.Clear();
    }
    const BattleMemoriesDifficultyTableData& difficulty = *nowDiffcultyData;
    const battle_memories_struct* week = WeekOf(difficulty.code);
    // Capped at the goal: 7 wins with 5 needed are shown as 5.
    labelMemoriesClearNowCount->SetText(
        std::to_string(week ? std::min(week->clear_count, difficulty.needWinCount) : 0));
    SetTextKey(labelMemoriesClearMaxCount, "DIC_MEMORIES_UNDER_CLEAR_MAX", difficulty.needWinCount);
    auto prizes = PrizesOf(difficulty.rewardCode);
    // Only ever shortens the list, because of the min; surplus prizes are left out.
    prizes.resize(std::min(prizes.size(), static_cast<std::size_t>(int{rewardSlots})));
    rewards.Fill(rewardTable, rewardCell, prizes,
        [](auto& cell, const auto& prize) { cell.Setup(prize->itemCode, prize->itemCount); });
    cells.Fill(gridMemoriesCell, memoriesCell, RunningMemories(difficulty.code),
        [&](auto& cell, const auto& row) { cell.Setup(*this, *row, difficulty); });
}

// Refreshes the large chest of the chosen difficulty together with the marks on all tabs, so both
// agree after each change of a record.
void UIQuestMemories::ShowChests()
{
    ShowChest(OrEmpty(nowDiffcultyData), nowDiffcultyData ? WeekOf(nowDiffcultyData->code) : nullptr);
    for (const auto& tab : memoriesTablCells) tab->SetupAfterConnection(WeekOf(OrEmpty(tab->GetDifficultyData()).code));
}

void UIQuestMemories::OnClickGetBonus()
{
    battle_memories_struct* week = nowDiffcultyData ? WeekOf(nowDiffcultyData->code) : nullptr;
    // Marks the chest as taken and tests the former value in one step, so a second tap before the
    // reply sends no further request.
    if (!week || std::exchange(week->bonus_status, true)) return;
    Sender().Send(C2A_request_battle_memories_bounty{week->difficulty});
    ShowChests();
}

void UIQuestMemories::OnRecvBattleMemoriesBounty(const A2C_response_battle_memories_bounty& reply)
{
    if (reply.result != enum_result_state::success) {
        battle_memories_struct* week = WeekOf(reply.difficulty);
        if (!week) week = WeekOf(OrEmpty(nowDiffcultyData).code); // a refusal doesn't always contain the difficulty
        // Takes back the mark set by OnClickGetBonus, so that the player can try again.
        if (week) week->bonus_status = false;
        ShowChests();
        return Tell("DIC_MEMORIES_BOUNTY_RESULT_ERROR");
    }
    if (!reply.present_rewards.empty())
        UIOverflowPopup::CreateOverflowPopup(object, UIOverflowPopup::Type::STORY_REWARD);
    // Rewards from both lists are added up by item code: 3 and 2 of the same item appear as one
    // entry of 5.
    std::vector<stack_item_struct> sums;
    for (const auto* list : {&reply.rewards, &reply.present_rewards})
        for (const auto& [code, count] : *list) AddUp(sums, code, count);
    UISimpleGetItemWindow::Items items;
    for (const auto& [code, count] : sums) items.emplace_back(code, count);
    // The items are copied into the callback, as the local list ends with this method.
    WindowManager::PerformedToCreateAndWindow<UISimpleGetItemWindow>([items](UISimpleGetItemWindow& window) {
        window.Play(items, TextOf("DIC_MEMORIES_BOUNTY_RESULT_TITLE"), TextOf("DIC_MEMORIES_BOUNTY_RESULT_SUCCESS"));
    });
}

void UIQuestMemories::OnClickMemoriesShop()
{
    FieldManager::ForceSelfMoveStop(false);
    UIShopWindow::OpenShopWindow(
        GameSettingsHelper::GuildShopCode, memoriesShopTab, {}, UIQuestWindow::OpenAtMemories, false, {});
    WindowManager::Close(WindowIndex::QuestList);
}

void UIQuestMemories::CallMemoriesCharacterDialog(const CharacterData& chara, const std::string& message)
{
    // Kept for OnClickMemoriesCharacterStory, which opens this hero's story.
    memoriesCharaData = &chara;
    UIUtility::SetActive(objMemoriesCharacterDialog, true);
    labelMemoriesCharacterDialog->SetText(message);
    iconMemoriesCharacterDialog->SetupOnlyIcon(IYondelItemData(chara).Icon);
}

void UIQuestMemories::OnClickMemoriesCharacterClose() { UIUtility::SetActive(objMemoriesCharacterDialog, false); }

void UIQuestMemories::OnClickMemoriesCharacterStory()
{
    OnClickMemoriesCharacterClose();
    // Relies on CallMemoriesCharacterDialog having set the hero. Closing the dialog only hides it,
    // so the pointer is still set here.
    UIStoryWindow::OpenStoryWindow(*memoriesCharaData, UIStoryWindow::TabType::MainStory, {});
}

} // namespace yondel
