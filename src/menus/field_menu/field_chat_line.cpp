/*
 * Shows new chat lines over the field in a fixed set of row widgets that are reused in turn.
 * AddChatMessage filters a line, fills a row and sets a deadline, and OnUpdate switches the panel
 * off once the scene's clock reaches it. The panel has two independent switches: its active state
 * follows the deadline, its scale follows the chat window.
 */
#include "menus/field_menu/field_chat_line.h"

#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "social/chat/chat_log_model.h"
#include "social/chat/settings/chat_setting.h"
#include "social/chat/ui_chat_message.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"

#include "engine/scene.h"

namespace yondel {
namespace {

bool IsWantedInField(enum_chattype::type type)
{
    // Without a master entry, with a fixed one, or without a choice by the player, every type
    // passes.
    const ChatSetting::Category* standard = ChatLogModel::MasterChatSetting().GetCategory(ChatSetting::LINE);
    const auto& categories = Config::GetGameConfig().ChatSetting.Value().Categories;
    const auto chosen = std::ranges::find(categories, ChatSetting::LINE, &ChatSetting::Category::Type);
    if (!standard || standard->ActiveFixed || chosen == categories.end()) return true;
    return chosen->Active && std::ranges::count(chosen->ChatTypes, type) > 0;
}

} // namespace

FieldChatLine::FieldChatLine() = default;

void FieldChatLine::OnCreate() { ClearChatMessages(); }

void FieldChatLine::OnUpdate()
{
    if (!disappearTime || object.GetScene().time.now < *disappearTime) return;
    disappearTime.reset();
    UIUtility::SetActive(chatPanel, false);
}

void FieldChatLine::AddChatMessage(const ChatLine& info)
{
    // This comes before the filter, so even a rejected line brings the panel's scale into step
    // with the chat window.
    if (IfOpen(WindowIndex::ChatWindow))
        HideChatMessages();
    else
        ShowChatMessages();
    if (chatMessages.empty() || !IsWantedInField(info->ChatType)) return;

    UIUtility::SetActive(chatPanel, true);
    // The oldest row moves to the end and takes the new text: rows A, B, C become B, C, A.
    std::rotate(chatMessages.begin(), chatMessages.begin() + 1, chatMessages.end());
    UIChatMessage& row = *chatMessages.back();
    row.transform.SetIndex(row.transform.Parent()->Count());
    row.Setup(info, true, false, ChatSetting::FontSize::MEDIUM, ChatSetting::StampType::Default);
    row.ShowMessageBalloon();
    RepositionChatTable();
    for (const auto& each : chatMessages) each->UpdateAnchors();
    disappearTime = object.GetScene().time.now + chatDisplaySecond;
}

void FieldChatLine::HideChatMessages()
{
    if (chatPanel) chatPanel->transform.SetLocalScale(Vec3(0));
}

void FieldChatLine::ShowChatMessages()
{
    if (chatPanel) chatPanel->transform.SetLocalScale(Vec3(1));
}

void FieldChatLine::ClearChatMessages()
{
    for (const auto& row : chatMessages) {
        row->ClearChatLog();
        row->object.SetActive(false);
    }
}

void FieldChatLine::RepositionChatTable()
{
    if (chatTable) chatTable->RequestReposition();
}

} // namespace yondel
