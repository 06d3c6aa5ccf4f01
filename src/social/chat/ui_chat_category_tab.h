#pragma once
#include "core/yondel_behaviour.h"
#include "social/chat/settings/chat_setting.h"
#include "ui/forward.h"

namespace yondel {

/// A tab of the chat window, with a badge while it has lines that the player has not seen.
class UIChatCategoryToggleCell : public YondelBehaviour {
public:
    ChatSetting::CategoryType Category() const { return categoryType; }
    const Ref<UIToggle>& Toggle() const { return toggle; }
    void CloseBadge();
    virtual void OnChatLogUpdated();
    void OnEnable() override;
    void OnDisable() override;

protected:
    void ShowBadge(bool show);

private:
    Field<ChatSetting::CategoryType> categoryType{"CategoryType", ChatSetting::WORLD};
    Field<Ref<UIToggle>> toggle{"toggle"};
    Field<Ref<UINotificationBadgeController>> badgeController{"badgeController"};
};

/// The tab for whispers. A tap offers the partners, even if the tab is already open.
class UIChatWisperToggleCell final : public UIChatCategoryToggleCell {
public:
    void OnChatLogUpdated() override;
    void OnButtonClicked();
    void OnEnable() override;
    void OnDisable() override;

private:
    Handlers<&UIChatWisperToggleCell::OnButtonClicked> handlers;
};

} // namespace yondel
