#pragma once
#include "masterdata/helpers/string_table_helper.h"
#include "ui/dialog/common_dialog_manager.h"

namespace yondel {

/// A notice, by the key of its text and what is filled in:
///     Tell("DIC_MAIL_TEXT_MAX_PROTECT", limit);
template <class... A> void Tell(std::string_view key, const A&... values)
{
    CommonDialogManager::Open_Ok(StringTableHelper::Format(key, values...));
}
/// A question, whose action runs when the player agrees:
///     Ask("DIC_FRIEND_REMOVE_CONFIRM", [id] { Sender().Send(C2A_remove_friend{.target_account_id = id}); });
template <class... A> void Ask(std::string_view key, std::function<void()> onOk, const A&... values)
{
    CommonDialogManager::Open_OkCancel(StringTableHelper::Format(key, values...), std::move(onOk));
}

} // namespace yondel
