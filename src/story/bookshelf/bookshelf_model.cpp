/*
 * Keeps the set of entries with unclaimed rewards in step with the server. An answered list
 * request replaces the whole set. A claim waits under its entry's code until the reply takes it
 * out, removes a paid entry from the set and passes the items on. Listeners hear of the list's
 * answer, of a claim and of its reply, so they can redraw their marks.
 */
#include "story/bookshelf/bookshelf_model.h"

#include "boot/common_dialog_template.h"
#include "core/object_helpers.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/story_table_helper.h"
#include "modes/shared/reward_row.h"
#include "net/answers.h"
#include "net/network_manager.h"
#include "protocol/quests.h"
#include "story/quests/rewards/ui_quest_reward_window.h"
#include "ui/dialog/notices.h"

namespace yondel {

namespace {

void ShowInUsualWindow(const BookshelfModel::Items& items)
{
    BookshelfModel::Items sums;
    for (const auto& item : items) AddUp(sums, item.itemcode, item.count);
    RewardItems shown;
    for (const auto& item : sums) shown.push_back({.code = item.itemcode, .count = item.count});
    Rewards::Present(shown, TextOf("DIC_BOOKSHELF_VIEW_REWARD_LABEL"), " ");
}

} // namespace

void BookshelfModel::Listen() { Hear<&BookshelfModel::OnList, &BookshelfModel::OnReward>(); }

void BookshelfModel::SendRequestGetRewardEventListInfo()
{
    if (!NetworkManager::ExistSender()) return;
    Sender().Send(C2A_request_get_bookshelf_list{.type = 1});
    // Without a sender the flag stays untouched, so nobody waits for an answer to a request that
    // was never sent.
    isListAwaited = true;
}

Routine BookshelfModel::WaitForList()
{
    co_await WaitAtMost(answerTimeLimit, [] { return !Get().isListAwaited; });
}

void BookshelfModel::OnList(const A2C_response_get_bookshelf_list& reply)
{
    // A refusal also ends the waiting, but leaves the set as it was.
    isListAwaited = false;
    if (reply.result == enum_result_state::success) {
        // An empty list gives an empty set, not a missing one; IsEventRewardGot treats these two
        // differently.
        unreceived.emplace();
        // Each block packs 64 flags, and bit n stands for the code db_code + n. With db_code 128
        // and the bits 101, the codes 128 and 130 are added.
        for (const auto& block : reply.history_books.unreceived_comp_list)
            for (unsigned bit = 0; bit < 64; ++bit)
                if ((block.db_bit_merge >> bit & 1) != 0) unreceived->insert(block.db_code + bit);
    }
    onUpdateHistoryRewardList();
}

bool BookshelfModel::ExistNewHistory() const
{
    return std::ranges::any_of(
        BookShelfTablesHelper::GetHistoryDatas(), [this](const auto& row) { return IsNew(row.code); });
}

void BookshelfModel::SendRequestStartPlay(std::uint64_t code) { Sender().Send(C2A_request_play_begin_bookshelf{code}); }
void BookshelfModel::SendRequestEndPlay(std::uint64_t code) { Sender().Send(C2A_request_play_end_bookshelf{code}); }

void BookshelfModel::SendRequstGetPlayReward(std::uint64_t code, std::function<void(const Items&)> onResponseGetReward)
{
    if (!NetworkManager::ExistSender()) return;
    // Stored even if the function is empty, because IsNew looks for the code here. A second claim
    // for the same code replaces the first callback.
    claims[code] = std::move(onResponseGetReward);
    Sender().Send(C2A_request_receive_reward_bookshelf{code});
    onUpdateHistoryRewardList();
}

void BookshelfModel::OnReward(const A2C_response_receive_reward_bookshelf& reply)
{
    // Taken out before the event is raised, so that listeners no longer see this claim as pending.
    const auto claim = claims.extract(reply.code);
    const bool isPaid = reply.result == enum_result_state::success;
    if (isPaid && unreceived) unreceived->erase(reply.code);
    // Dropping them all lets IsNew report their entries again. If one of them is paid later, its
    // items go to the usual window.
    if (!isPaid && !claim) claims.clear(); // a refusal doesn't always contain the entry's code
    onUpdateHistoryRewardList();
    if (reply.result == enum_result_state::error_inventory_limit_over)
        return Tell("DIC_PRESENT_BOX_STACK_LIMIT_MESSAGE");
    if (!isPaid) return CommonDialogTemplate::TellRefusal(reply.result);
    SoundManager::OneShotSE(Sound::SEID::GetRewardSingle);
    if (claim && claim.mapped())
        claim.mapped()(reply.items);
    else
        ShowInUsualWindow(reply.items);
}

} // namespace yondel
