/*
 * Asks the server for login bonuses and shows them one after another. GetLoginBonus fetches new
 * stamps through News, which keeps them until they were seen, while ViewLoginBonus asks anew and
 * keeps nothing. Both hand the list to PopEventBonusWindow, which shows the stamp cards first,
 * then a summary of them, then the total bonuses. Each window is awaited before the next one
 * opens, and a token held by the running routine tells IsView that this is going on.
 */
#include "menus/announcements/login_bonus_model.h"

#include "characters/panels/ui_character_join_detail_window.h"
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "field/field_scene.h"
#include "items/icons/ui_simple_get_item_window.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/season_table_helper.h"
#include "menus/announcements/event_bonus_windows.h"
#include "menus/campaigns/banner_errands.h"
#include "menus/field_menu/ui_field_menu.h"
#include "protocol/items.h"
#include "ui/dialog/fade.h"
#include "ui/dialog/notices.h"
#include "ui/window/awaited_answer.h"
#include "ui/window/if_open.h"
#include "ui/window/window_routines.h"

namespace yondel {

namespace {

// Bonuses of this type get a plain list of items instead of a stamp card.
constexpr std::uint32_t TYPE_TOTAL_LOGIN = 2;

void LeaveMenus()
{
    if (UIFieldMenu* menu = UIFieldMenu::Current(); menu && WindowManager::IsActivedMenu()) menu->OnClickGameMenu();
}

Routine ShowJoinedCharacter(std::vector<event_bonus_item> items)
{
    // Looks for the first character among the items; further ones get no window.
    const auto given = std::ranges::find(items, enum_item_code_token::character,
        [](const event_bonus_item& item) { return DataUtility::ToCodeToken(item.item_code); });
    if (given == items.end()) co_return;
    // The stamp card may have left the screen faded out.
    FadeManager::FadeIn();
    co_await ShowUntilClosed<UICharacterJoinDetailWindow>([code = given->item_code](auto& window) {
        const auto gender = static_cast<std::uint32_t>(OrEmpty(CharacterTableHelper::GetCharacterData(code)).gender);
        window.SetUpCharacter(code, gender, true, true, false);
    });
    WindowManager::Delete(WindowIndex::CharacterJoinDetailWindow);
}

Routine ShowStampCard(EventBonusDataStruct bonus, event_bonus_info info, bool isGive)
{
    // The card would close at once without a row for this day. Leaving here also keeps the menus
    // open and passes over the messages about items.
    if (!Any(bonus.eventItemDataList, Is(&EventBonusItemData::arrivalNumber, bonus.nowArrivalNumber))) co_return;
    LeaveMenus();
    co_await ShowUntilClosed<UIEventBonusWindow>([=](auto& window) {
        window.Play(bonus.eventBonusData, bonus.eventItemDataList, bonus.nowArrivalNumber, isGive);
    });
    co_await ShowJoinedCharacter(info.items);
    if (info.exclude_items.empty()) co_return;
    FadeManager::FadeIn();
    // Counts the entries of the list, not the sum of their item counts.
    Tell("DIC_CMN_ITEM_GET_INVENTORY_SEND_GIFTBOX_MESSAGE", info.exclude_items.size());
    co_await DialogClosed();
}

Routine ShowTotalBonus(event_bonus_info info)
{
    UISimpleGetItemWindow::Items items;
    for (const auto* list : {&info.items, &info.exclude_items})
        for (const event_bonus_item& item : *list) {
            // Merges both lists by item code: 2 of an item in one and 3 of it in the other give a
            // single entry of 5. The order of first appearance is kept.
            const auto same = std::ranges::find(items, item.item_code, [](const auto& one) { return one.first; });
            (same == items.end() ? items.emplace_back(item.item_code, 0) : *same).second += item.item_count;
        }
    if (items.empty()) co_return;
    const auto window = co_await MakeWindow<UISimpleGetItemWindow>();
    if (!window) co_return;
    window->Play(
        items, TextOf("DIC_EVENT_BONUS_TOTAL_TITLE"), TextOf("DIC_EVENT_BONUS_TOTAL_INFO", info.arrival_number));
    co_await WaitForClose(window);
}

Routine PopEventBonusWindow(std::vector<event_bonus_info> infos, bool isGive)
{
    BannerErrands::StopPlayer();
    if (infos.empty()) co_return;
    std::vector<EventBonusDataStruct> cards;
    std::vector<event_bonus_info> totals;
    for (const event_bonus_info& info : infos) {
        const auto data = EventBonusTableHelper::GetEventBonusData(info.code);
        if (!data) continue;
        if (data->eventBonusType == TYPE_TOTAL_LOGIN) {
            // Held back until the stamp cards and their summary are done.
            totals.push_back(info);
            continue;
        }
        // The reply counts days from 1 and the card from 0, so arrival 5 becomes day 4.
        cards.push_back(
            {info.arrival_number - 1, data, EventBonusTableHelper::GetEventBonusItemList(data->bonusItemDataCode)});
        co_await ShowStampCard(cards.back(), info, isGive);
        const auto& scene = FieldScene::GetInstance();
        const bool isLedAway = !scene || scene->InternalState() != FieldScene::InternalStateType::AreaScene;
        // When merely viewing, the remaining cards, the summary and the totals are dropped once
        // the player has left the area scene. When stamps are given, they are shown regardless.
        if (!isGive && isLedAway) co_return;
    }
    FadeManager::FadeIn();
    // A single card needs no summary, and the player can turn the summary off in its window.
    if (cards.size() > 1 && Config::GetGameConfig().IsShowGotAllEventBonus) {
        LeaveMenus();
        co_await ShowUntilClosed<UIGotEventBonusWindow>([cards](auto& window) { window.Setup(cards); });
    }
    for (const event_bonus_info& info : totals) co_await ShowTotalBonus(info);
}

} // namespace

std::shared_ptr<const void> LoginBonusModel::BeginViewing()
{
    const auto token = std::make_shared<bool>();
    // The model holds the token weakly. It expires when the routine that owns it ends, whichever
    // way, so no exit has to reset a flag.
    viewing = token;
    return token;
}

Routine LoginBonusModel::GetLoginBonus()
{
    const auto whileRunning = BeginViewing();
    if (GameTime::Now().time >= nextLoginBonusUnixtime)
        stamps.Ask(AnswerTo<A2C_response_get_event_bonus>(C2A_request_get_event_bonus{}),
            [](const A2C_response_get_event_bonus& reply) {
                // Counted from the arrival of the reply, in milliseconds: a `next` of 3600 gives
                // 3,600,000 from then. Without a reply the stamps stay due.
                Get().nextLoginBonusUnixtime = GameTime::Now().time + reply.next * 1000;
            });
    if (const auto reply = co_await stamps.Unseen(); reply && reply->result == enum_result_state::success)
        co_await PopEventBonusWindow(reply->info_list, true);
    // Comes after the windows, so stamps whose presentation was cut short are shown again at the
    // next call.
    Get().stamps.MarkSeen();
}

Routine LoginBonusModel::ViewLoginBonus()
{
    const auto whileRunning = BeginViewing();
    const auto reply = co_await WaitForAnswerTo<A2C_response_get_event_bonus>(C2A_request_view_event_bonus{});
    // Without an answer nothing is shown; the message below is for an answer other than success.
    if (!reply) co_return;
    if (reply->result == enum_result_state::success)
        co_await PopEventBonusWindow(reply->info_list, false);
    else
        Tell("DIC_EVENT_BONUS_GOT_ALL", {.commonLayer = true});
}

void LoginBonusModel::StepNextProcess()
{
    if (auto* card = IfOpen<UIEventBonusWindow>())
        card->OnClickSkip();
    else if (auto* summary = IfOpen<UIGotEventBonusWindow>())
        summary->OnClick();
}

} // namespace yondel
