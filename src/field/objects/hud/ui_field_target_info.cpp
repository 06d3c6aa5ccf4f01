/*
 * Fills a window from the field's focus events and closes it after a delay. A focused object leads
 * to Show and a null one to Hide, which merely starts a countdown that OnUpdate runs down. The
 * three share hideWaitRemainingTime: while it is above 0, a close is pending.
 */
#include "field/objects/hud/ui_field_target_info.h"

#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "field/objects/field_manager.h"
#include "field/objects/field_object_data.h"
#include "masterdata/helpers/string_table_helper.h"
#include "ui/layout/icon.h"
#include "ui/widgets.h"
#include "ui/window/window_base.h"

namespace yondel {

void UIFieldTargetInfo::OnCreate() { UIUtility::SetActive(targetWindow, false); }

void UIFieldTargetInfo::OnAppear()
{
    const auto& field = FieldManager::GetInstance();
    if (!field) return;
    Hear<&UIFieldTargetInfo::OnFocusedCharacterUpdate>(field->OnFocusedCharacterUpdate);
    Hear(field->OnFocusedYondelPost, [this] { Show(TextOf("DIC_CMN_WARPPOST"), 0, std::nullopt); });
}

void UIFieldTargetInfo::OnFocusedCharacterUpdate(FieldObjectData* objectData)
{
    if (objectData)
        Show(objectData->Name, OrEmpty(objectData->battleData).battlePower, objectData->Icon());
    else
        Hide();
}

void UIFieldTargetInfo::Show(
    const std::string& displayName, std::uint32_t displayBp, const std::optional<IconData>& displayIcon)
{
    if (displayName.empty()) return Hide();
    // Cancels a pending close. Otherwise a target focused during the wait would lose its window
    // when the old countdown ends.
    hideWaitRemainingTime = 0;
    WindowBase::OpenWnd(targetWindow);
    UIUtility::SetLabelText(nameLabel, displayName);
    // A power of 0 means there is none to show, as for a warp post, so both the number and its
    // icon disappear.
    UIUtility::SetLabelText(bpLabel, displayBp != 0 ? std::to_string(displayBp) : "");
    UIUtility::SetActive(bpIconObject, displayBp != 0);
    UIUtility::SetActive(targetIcon, displayIcon.has_value());
    if (targetIcon) targetIcon->Set(displayIcon);
    OnChangeActiveTargetInfo(true);
}

void UIFieldTargetInfo::Hide()
{
    // A running countdown isn't restarted, so repeated calls don't delay the close.
    if (hideWaitRemainingTime <= 0) hideWaitRemainingTime = hideWaitTime;
}

void UIFieldTargetInfo::OnUpdate()
{
    if (hideWaitRemainingTime <= 0) return;
    hideWaitRemainingTime -= object.GetScene().time.delta;
    // The frame that brings the countdown to 0 or below is the only one to get past this line, so
    // the close and its event happen once.
    if (hideWaitRemainingTime > 0 || !targetWindow || !targetWindow->object.ActiveSelf()) return;
    WindowBase::CloseWnd(targetWindow);
    OnChangeActiveTargetInfo(false);
}

} // namespace yondel
