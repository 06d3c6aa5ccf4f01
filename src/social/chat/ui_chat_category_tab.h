#pragma once
#include "core/yondel_behaviour.h"
#include "social/chat/settings/chat_setting.h"
#include "ui/forward.h"

namespace yondel {

/// A tab of the chat window, with a mark while it has lines that the player has not seen.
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

/// The one for whispers. A tap on it offers the partners, also while it is on.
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
