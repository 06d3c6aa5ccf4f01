#pragma once
#include "core/yondel_behaviour.h"
#include "social/chat/settings/chat_setting.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

// They tell what the player changes, not what their window sets.

/// A category of the chat: whether it is a tab, and shows marks.
class UIChatFilterCategoryCell : public YondelBehaviour {
public:
    /// By its place in the list.
    void SetUp(int newIndex, const ChatSetting::Category& category);
    Event<int> CellClicked;
    Event<int, bool> StatusChanged, BadgeDisplaySettingChanged;
    void OnClickCell() { CellClicked(index); }
    void OnCreate() override;

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<UIWidget>> fieldSprite{"fieldSprite"}, battleSprite{"battleSprite"};
    Field<Ref<UIToggle>> statusToggle{"statusToggle"}, badgeDisplaySettingToggle{"badgeDisplaySettingToggle"};
    Field<Ref<SceneObject>> settingButtonObject{"settingButtonObject"};
    Handlers<&UIChatFilterCategoryCell::OnClickCell> handlers;
    int index = 0;
};

/// A chat type that a category shows or not.
class UIChatFilterEditCell : public YondelBehaviour {
public:
    void SetUp(enum_chattype::type newType, bool isFixed, bool isActive);
    Event<enum_chattype::type, bool> StatusChanged;
    void SetActive(bool active);
    enum_chattype::type ChatType() const { return chatType; }
    void OnCreate() override;

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<UIToggle>> statusToggle{"statusToggle"};
    enum_chattype::type chatType{};
};

/// A phrase, or something else that can be sent with one tap.
class UIChatShortcutWordCell : public YondelBehaviour {
public:
    void SetUp(int newIndex, const std::string& text, std::optional<bool> isActive = {});
    Event<int> CellClicked;
    Event<int, bool> StatusChanged;
    void SetActive(bool active);
    void OnClickCell() { CellClicked(index); }
    void OnCreate() override;

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<UIToggle>> statusToggle{"statusToggle"};
    Handlers<&UIChatShortcutWordCell::OnClickCell> handlers;
    int index = 0;
};

} // namespace yondel
