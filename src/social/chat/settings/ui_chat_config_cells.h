#pragma once
#include "core/yondel_behaviour.h"
#include "social/chat/settings/chat_setting.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

// The cells raise events only for changes by the player, not for values that their window sets.

/// A chat category: whether it is a tab, and whether it shows badges.
class UIChatFilterCategoryCell : public YondelBehaviour {
public:
    /// `newIndex` is the category's index in the list.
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

/// A chat type that the player adds to a category or removes from it.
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

/// A phrase, or something else that the player can send with one tap.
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
