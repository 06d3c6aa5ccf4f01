/*
 * Fills the panel of one exterior and passes its button presses on to the actions that the owner
 * supplied. SetUp keeps a copy of the exterior along with the actions, and each action later
 * receives that copy. SetUpCurrent goes through SetUp too, with an exterior that has only a name.
 */
#include "yondel/exterior/ui_yondel_exterior_slot_info.h"

#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

using SlotPanel = UIYondelExteriorSlotInfo;

SlotPanel::UIYondelExteriorSlotInfo() = default;

void SlotPanel::SetUp(const YondelExteriorSlotInfo& info, Action applyAction, Action previewAction, Action duelAction)
{
    slotInfo = info;
    OnUpdateApply = std::move(applyAction);
    OnPreview = std::move(previewAction);
    OnUpdateDuelYondelParts = std::move(duelAction);
    UpdateDescription(info.Description);
    UIUtility::EnableButton(changeButton, info.EquipBodyCode != 0);
    UIUtility::EnableButton(descriptionChangeButton, info.EquipBodyCode != 0);
    UIUtility::SetActive(descriptionChangeButton, bool(OnPreview));
    UIUtility::SetActive(duelButton, bool(OnUpdateDuelYondelParts));
}

void SlotPanel::SetUpCurrent(Action applyAction, Action duelAction)
{
    SetUp(
        {.Description = TextOf("DIC_YONDEL_EXTERIOR_SLOT_CURRENT")}, std::move(applyAction), {}, std::move(duelAction));
    // The current exterior is passed without a body code, so SetUp has just disabled this button.
    // The order of the two calls matters.
    UIUtility::EnableButton(changeButton, true);
}

void SlotPanel::UpdateDescription(const std::string& text)
{
    // The copy is updated along with the label, so that later actions and the duel question use
    // the new name.
    slotInfo.Description = text;
    UIUtility::SetLabelText(descriptionLabel, text);
}

void SlotPanel::PressedButtonSprite(bool isPressed) { UIUtility::SetActive(pressedMark, isPressed); }
void SlotPanel::ShowDuelCheck(bool isUsedInDuels) { UIUtility::SetActive(selectedDuelCheckSprite, isUsedInDuels); }

void SlotPanel::OnClickDuelButton()
{
    // The answer may come after the panel is destroyed, in which case the action is dropped.
    Ask("DIC_YONDEL_DUEL_PARTS_SET_MSG", WhileAlive(*this, [this] { SafeInvoke(OnUpdateDuelYondelParts, slotInfo); }),
        slotInfo.Description);
}

} // namespace yondel
