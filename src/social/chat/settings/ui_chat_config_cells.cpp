/*
 * Fills the rows of the chat settings' lists and turns the player's taps on their toggles into
 * events. OnCreate connects each toggle once; SetUp may then run again for another row, and stores
 * the index or chat type that later events carry. The cells change no settings themselves, but
 * report the row and its new value to their listener.
 */
#include "social/chat/settings/ui_chat_config_cells.h"

#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "masterdata/helpers/string_table_helper.h"
#include "ui/widgets.h"

#include "engine/physics/physics.h"

namespace yondel {

void UIChatFilterCategoryCell::OnCreate()
{
    // Reads index when the toggle changes, not when the handler is added, so that a cell set up
    // again reports its present row.
    statusToggle->onChange.Add(*this, [this] { StatusChanged(index, statusToggle->Value()); });
    badgeDisplaySettingToggle->onChange.Add(
        *this, [this] { BadgeDisplaySettingChanged(index, badgeDisplaySettingToggle->Value()); });
}
void UIChatFilterCategoryCell::SetUp(int newIndex, const ChatSetting::Category& category)
{
    index = newIndex;
    UIUtility::SetActive(fieldSprite, category.Type != ChatSetting::BATTLE);
    UIUtility::SetActive(battleSprite, category.Type == ChatSetting::BATTLE);
    UIUtility::SetActive(settingButtonObject, category.Type != ChatSetting::WISTPER);
    UIUtility::SetLabelText(nameLabel, Format("{0}. {1}", index + 1, category.Name));
    UIUtility::SetActive(statusToggle, !category.ActiveFixed);
    // The false keeps onChange quiet, so that filling the list isn't taken for a choice by the
    // player.
    statusToggle->SetValue(category.Active, false);
    badgeDisplaySettingToggle->SetValue(category.ShowBadge, false);
}

void UIChatFilterEditCell::OnCreate()
{
    statusToggle->onChange.Add(*this, [this] { StatusChanged(chatType, statusToggle->Value()); });
}
void UIChatFilterEditCell::SetUp(enum_chattype::type newType, bool isFixed, bool isActive)
{
    chatType = newType;
    UIUtility::SetLabelText(
        nameLabel, StringTableHelper::Get("DIC_CHAT_TYPE_" + std::to_string(static_cast<int>(chatType))));
    // A fixed type shows as on even if the player's list lacks it; with its collider off, the
    // toggle then takes no taps.
    SetActive(isFixed || isActive);
    if (auto* area = statusToggle->object.Get<BoxCollider>()) area->SetEnabled(!isFixed);
}
void UIChatFilterEditCell::SetActive(bool active) { statusToggle->SetValue(active, false); }

void UIChatShortcutWordCell::OnCreate()
{
    if (statusToggle) statusToggle->onChange.Add(*this, [this] { StatusChanged(index, statusToggle->Value()); });
}
void UIChatShortcutWordCell::SetUp(int newIndex, const std::string& text, std::optional<bool> isActive)
{
    index = newIndex;
    UIUtility::SetLabelText(nameLabel, text);
    UIUtility::SetActive(statusToggle, isActive.has_value()); // without a value, the phrase can only be selected
    if (isActive) SetActive(*isActive);
}
void UIChatShortcutWordCell::SetActive(bool active)
{
    if (statusToggle) statusToggle->SetValue(active, false);
}

} // namespace yondel
