/*
 * Implements the large character cells and the choice of the label in their middle. The large cell
 * extends the base cell with a name, HP bar, front label and style button; the name has two
 * labels, of which EnableCenterAlignNameLabel shows one. Enemies and bare icons use the same
 * widgets with lock icon and level hidden. The label manager works on its own, by polling.
 */
#include "characters/cells/character_cells.h"

#include "characters/pickers/ui_select_character_style.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/scene.h"

namespace yondel {

using UIUtility::SetActive;

void UICharacterCellLarge::SetupCharacter(const Character& info)
{
    UICharacterCellBase::SetupCharacter(info);
    ShowName(info->Name);
}

void UICharacterCellLarge::ShowName(const std::string& name)
{
    UIUtility::SetLabelText(nameLabel, name);
    UIUtility::SetLabelText(colosseumNameLabel, name);
}

void UICharacterCellLarge::ShowPictureOnly()
{
    if (!itemDataIcon) return;
    itemDataIcon->ShowLockIcon(false);
    itemDataIcon->ShowLevel(false);
}

void UICharacterCellLarge::SetUpEnemy(const MobData& mobData, bool isLeader)
{
    ShowEnemy(mobData, isLeader);
    ShowName(std::string(mobData.name));
    ClearBadge();
    ShowPictureOnly();
    if (itemDataIcon) itemDataIcon->ShowCollider(false);
}

void UICharacterCellLarge::SetUpIconData(const IconData& iconData, const std::string& name)
{
    ShowAsUnowned();
    ShowPictureOnly();
    if (itemDataIcon) itemDataIcon->SetupOnlyIcon(iconData);
    // The name goes only into the centred label here; the other one is emptied, and its shadow
    // object is hidden below.
    UIUtility::SetLabelText(nameLabel, "");
    UIUtility::SetLabelText(colosseumNameLabel, name);
    ShowNameLabel(false);
    HideHp();
}

void UICharacterCellLarge::SetupFrontLabel(bool enable, const std::optional<std::string>& text)
{
    SetActive(frontLabel, enable);
    // Without a text the label keeps the one it has, so it can be switched on and off alone.
    if (text) UIUtility::SetLabelText(frontLabel, *text);
}

void UICharacterCellLarge::SetupHp(float value)
{
    SetActive(hpBar, true);
    UIUtility::SetProgressBarValue(hpBar, value);
}

void UICharacterCellLarge::HideHp() { SetActive(hpBar, false); }

void UICharacterCellLarge::EnableCenterAlignNameLabel(bool isCenterAlign)
{
    SetActive(colosseumNameLabel, isCenterAlign);
    SetActive(nameLabel, !isCenterAlign);
}

void UICharacterCellLarge::ChangeDisplayType(bool isColosseumType)
{
    UICharacterCellBase::ChangeDisplayType(isColosseumType);
    // The colosseum type uses nameLabel, while the other type uses the centred colosseumNameLabel.
    EnableCenterAlignNameLabel(!isColosseumType);
}

void UICharacterCellLarge::ShowStyleChange(bool show)
{
    // The character is tested before its code is read, so a cell without one hides the button.
    SetActive(styleChangeButtonObj,
        show && CharacterInfo() &&
            ItemInventoryModel::Get().IsShowSelectStyleButton(CharacterInfo()->OriginalBaseCode()));
}

void UICharacterCellLarge::OnClickStyleButton()
{
    if (!CharacterInfo()) return;
    // The list may reuse this cell for another character before the player has chosen a style, so the callback is
    // copied.
    UISelectCharacterStyle::Choose(*CharacterInfo(),
        WhileAlive(*this, [onChange = OnChangeStyle](const Character& chosen) { SafeInvoke(onChange, chosen); }));
}

void UICharacterCellLargeMulti::SetSelectNumber(std::optional<int> num)
{
    SetActive(selectedFrame, num.has_value());
    if (itemDataIcon) itemDataIcon->SetSelectNumber(num);
}

void UICharacterCellCenterLabelManager::OnUpdate()
{
    updateTimer += object.GetScene().time.delta;
    if (updateTimer < UPDATE_TIME) return;
    // The rest beyond the interval is dropped, so checks are at least half a second apart.
    updateTimer = 0;
    bool isFirst = true;
    // Order in the list is priority. If the second and third of three members have an active
    // objActiveManage, the second is shown and the third hidden; the first is skipped, and its
    // objControlActive stays as it was.
    for (const InspectorMember& member : manageMembers)
        if (member.objActiveManage && member.objActiveManage->ActiveSelf())
            SetActive(member.objControlActive, std::exchange(isFirst, false));
}

} // namespace yondel
