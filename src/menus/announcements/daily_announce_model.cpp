/*
 * Tells the player about the day's news, a new lottery and a new shop item. Each of the three
 * routines asks through a News member, waits a short time for the reply and shows a window until
 * it is closed. After a wait the routines reach the model through Get() and not through their own
 * members, since a wait may outlast the object. The day's news count as seen once their windows
 * are closed, while lotteries and shop items do so at once, because the game config records which
 * ones were announced.
 */
#include "menus/announcements/daily_announce_model.h"

#include "core/settings/game_config.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/announcements/ui_daily_announce_window.h"
#include "player/user_flag_model.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "shop/lottery/announcement_windows.h"
#include "shop/lottery/lottery_model.h"
#include "shop/shop_model.h"
#include "story/chapters/story_model.h"
#include "story/quests/quest_model.h"
#include "ui/window/awaited_answer.h"
#include "ui/window/if_open.h"
#include "ui/window/window_routines.h"

namespace yondel {

namespace {

struct DailyAnnounce {
    std::string text;
    std::vector<ItemAnnouce> items;

    // Sorts one entry by the type of its master row: texts are joined into a single page, items
    // become cells of a list.
    void Add(const daily_announce_info_struct& info)
    {
        using Type = DailyAnnounceData::AnnounceType;
        const DailyAnnounceData& data = OrEmpty(Find(Master().DailyAnnounceTable, info.code));
        const auto& values = info.param_values;
        if (data.type == Type::Text) {
            const std::vector<FormatArgument> arguments(values.begin(), values.end());
            // A message without parameters is taken as it stands and doesn't go through the
            // formatter.
            text += values.empty() ? std::string(data.message)
                                   : FormatAll(data.message, arguments.data(), arguments.size());
            text += '\n';
        } else if (data.type == Type::Item || data.type == Type::Error) {
            // An entry whose item code isn't found is dropped. The first parameter is the
            // quantity, or 0 if there is none.
            if (const auto item = ItemTableHelper::GetStackItem(data.typeCode))
                items.push_back({OrEmpty(item->icon), std::string(item->name),
                    values.empty() ? 0 : static_cast<std::int32_t>(values.front()), std::string(data.message)});
        }
    }
};

/// False while the tutorial still locks the field menu's button.
bool AreMenusOpen()
{
    return !UserFlagModel::GetCategory(UserFlagKey::CategoryMenuItem)
                .GetFlag(UserFlagKey::IndexMenuItemFieldMenuButton);
}

/// With the "connecting..." window open meanwhile.
template <class Reply> RoutineOf<std::shared_ptr<const Reply>> WaitForUnseen(const News<Reply>& news)
{
    // Lives in the coroutine's frame, so it lasts through the wait and goes when the routine ends.
    const Waiting waiting;
    co_return co_await news.Unseen();
}

} // namespace

Routine DailyAnnounceModel::ShowDailyAnnounceRoutine(std::uint64_t now)
{
    if (IsNextExecuteTimePassed(now)) {
        // Set before the reply comes. If the request fails, the news stay due and the next call
        // asks again.
        nextExecuteTime = now;
        announces.Ask(AnswerTo<A2C_response_daily_announce>(C2A_request_daily_announce{}),
            [now](const A2C_response_daily_announce& reply) {
                // The reply gives seconds and the clock counts milliseconds: 60 sets the next
                // request 60,000 after `now`.
                if (reply.result == enum_result_state::success) Get().nextExecuteTime = now + reply.next * 1000;
            });
    }
    // Also returns news kept from an earlier call, even if nothing was requested this time.
    const auto reply = co_await announces.Unseen();
    DailyAnnounce news;
    if (reply && reply->result == enum_result_state::success)
        for (const auto& info : reply->announce_info_list) news.Add(info);
    using Window = UIDailyAnnounceWindow;
    if (!news.text.empty())
        co_await ShowUntilClosed<Window>([&](Window& window) { window.SetInformationText(news.text); });
    if (!news.items.empty()) {
        co_await ShowUntilClosed<Window>([&](Window& window) { window.SetItemAnnouncement(news.items); });
        WindowManager::Delete(WindowIndex::DailyAnnounceWindow);
    }
    // Reached after the windows have closed. If the routine is cut short before this, the news are
    // kept and shown next time.
    Get().announces.MarkSeen();
    if (!news.text.empty() && StoryModel::Get().IsExistNewStoryQuest()) co_await QuestModel::OpenStoryWindow();
}

Routine DailyAnnounceModel::AnnounceFlagGacha()
{
    // Set before the first wait, so it holds even if no lottery is announced in the end.
    isCheckedFlagGacha = true;
    lotteries.Ask(AnswerTo<A2C_response_preparation_lottery_packs>(C2A_request_preparation_lottery_packs{}));
    const auto reply = co_await WaitForUnseen(lotteries);
    Get().lotteries.MarkSeen(); // the device remembers which ones were announced
    const bool knowsLotteries =
        UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial).GetFlag(UserFlagKey::IndexTutorialLottery);
    if (!reply || !knowsLotteries || !AreMenusOpen()) co_return;
    const auto pack = LotteryModel::GetFlagGachaData(reply->lottery_packes, false);
    if (!pack) co_return;
    co_await ShowUntilClosed<UIFlagGachaAnnounceWindow>([&](auto& window) {
        // The code is copied into the callback, which therefore doesn't depend on `pack` outliving
        // this routine.
        window.SetUp(*pack, [code = pack->code] { Config::GetGameConfig().FlagGachaAnnouncedDatas.AddValue(code); });
    });
}

Routine DailyAnnounceModel::AnnounceFlagShop()
{
    shop.Ask(ShopModel::AwaitLineUp(GameSettingsHelper::MenuShopCode));
    const auto reply = co_await WaitForUnseen(shop);
    Get().shop.MarkSeen();
    if (!reply || reply->result != enum_result_state::success || !AreMenusOpen()) co_return;
    Row<ShopTabLineUpItemData> item;
    std::uint32_t tab = 0;
    // Fills `item` and `tab` by reference; `item` stays empty if there is nothing to announce.
    ShopModel::SetFlagShopItemData(reply->lineup, item, tab, true);
    if (!item) co_return;
    // Recorded before the window opens, unlike a lottery, whose code is recorded by the window's
    // callback.
    Config::GetGameConfig().FlagShopItemAnnouncedDatas.AddValue(item->shopItemCode);
    co_await ShowUntilClosed<UIFlagGachaAnnounceWindow>([&](auto& window) { window.SetUp(item, tab, {}); });
}

void DailyAnnounceModel::StepNextProcess()
{
    // Doesn't stop at the first match. Closing a window lets the routine that waits for it go on.
    for (const WindowIndex index :
        {WindowIndex::DailyAnnounceWindow, WindowIndex::QuestList, WindowIndex::FlagGachaAnnounceWindow})
        if (auto* window = IfOpen<FieldWindow>(index)) window->OnClickClose();
}

} // namespace yondel
