#include "ui/dialog/common_dialog.h"

#include "core/names.h"
#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "ui/dialog/second_tap.h"

#include "engine/enum_names.h"

namespace yondel {

using ButtonType = CommonDialog::ButtonType;
constexpr EnumName<ButtonType> buttonTypeNames[] = {
    {ButtonType::OK, "OK"}, {ButtonType::YES, "YES"}, {ButtonType::NO, "NO"}, {ButtonType::CANCEL, "CANCEL"}};
bool ReadName(std::string_view name, ButtonType& type) { return FindName(buttonTypeNames, name, type); }

void CommonDialogBtn::OnCreate()
{
    if (buttonEvent) defaultSE = buttonEvent->SeID();
}
void CommonDialogBtn::Setup(bool enable, const std::string& text, std::optional<int> seid)
{
    SetButtonLock(!enable);
    SetButtonEnable(true);
    if (textLabel) textLabel->SetText(text);
    if (buttonEvent) buttonEvent->ChangeSe(seid.value_or(defaultSE));
}
void CommonDialogBtn::SetButtonEnable(bool enable)
{
    if (uiButton) uiButton->SetEnabled(enable);
}
void CommonDialogBtn::SetButtonLock(bool is_lock) { UIUtility::SetActive(uiButton, !is_lock); }

void CommonDialog::OnCreate()
{
    if (btnParent) {
        for (CommonDialogBtn* button : btnParent->Below<CommonDialogBtn>(true)) buttonList.emplace_back(button);
    }
    defaultDepth = NowPanelDepth();
}

void CommonDialog::OpenDialog(DialogRequest req, bool isDisplayCommonLayer, bool useScroll)
{
    // Who is told that his question is replaced may ask another one at once, which is then replaced as well.
    for (int i = 0; i < 8 && IsOpen() && isWaitingAnswer; ++i) {
        const CB_Dialog replaced = std::exchange(callback, {});
        SafeInvoke(onEnd, false);
        if (!replaced) break;
        replaced(Result::Error_OvreWrite, ButtonType::CANCEL, *this);
    }
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    isWaitingAnswer = true;
    const int layer = isDisplayCommonLayer ? LayerUtility::GuiCommon.Layer : LayerUtility::GuiFront.Layer;
    UIUtility::SetLayer(&object, layer);
    WindowBase::Open();
    for (const auto& button : buttonList) {
        const auto setup = [&](const std::string& text, std::optional<int> se) {
            button->Setup(HasAny(req.buttonFlags, button->Type()), text, se);
        };
        switch (button->Type()) {
        case ButtonType::OK:
            setup(req.okText, req.okButtonSe);
            break;
        case ButtonType::YES:
            setup(req.yesText, req.yesButtonSe);
            break;
        case ButtonType::NO:
            setup(req.noText, req.noButtonSe);
            break;
        case ButtonType::CANCEL:
            setup(req.cancelText, req.cancelButtonSe);
            break;
        }
    }
    if (buttonLineup) {
        buttonLineup->Reposition();
        buttonLineup->Centering(Vec3(0));
    }
    if (mainTextLabel) mainTextLabel->SetText(req.text);
    callback = std::move(req.callback);
    SetScroll(useScroll);
    if (UIPanel* panel = uiPanel()) {
        const int depth = std::exchange(RequestDepthOnce, std::nullopt).value_or(defaultDepth);
        panel->SetDepth(depth);
        if (scroll) scroll->Panel().SetDepth(depth + 1);
    }
    CatchSecondTap(*this);
}

void CommonDialog::SetScroll(bool useScroll)
{
    if (!scroll || !scrollCollider) return;
    UIPanel& panel = scroll->Panel();
    panel.UpdateAnchors();
    const bool on = useScroll || (mainTextLabel && panel.ViewSize().y < static_cast<float>(mainTextLabel->Height()));
    scroll->contentPivot = on ? Pivot::TopLeft : Pivot::Left; // also when the text is laid out later
    scroll->ResetPosition();
    scrollCollider->SetEnabled(on);
    UIUtility::SetActive(scroll->verticalScrollBar, on);
}

void CommonDialog::OnClickButton(Ref<SceneObject> pressed)
{
    isWaitingAnswer = false;
    CommonDialogBtn* button = pressed ? pressed->Get<CommonDialogBtn>() : nullptr;
    if (!button) return;
    button->SetButtonLock(true); // not twice
    SafeInvoke(onEnd, true);
    if (callback) {
        const CB_Dialog answered = callback;
        answered(Result::Success, button->Type(), *this);
    } else {
        Close();
    }
    CatchSecondTap(*this);
}

void CommonDialog::OnBackButton()
{
    for (const ButtonType type : {ButtonType::CANCEL, ButtonType::NO, ButtonType::OK}) {
        CommonDialogBtn* button = GetButton(type);
        if (button && button->object.Active()) return OnClickButton(&button->object);
    }
}

CommonDialogBtn* CommonDialog::GetButton(ButtonType type) const
{
    for (const auto& button : buttonList)
        if (button && button->Type() == type) return button.Get();
    return nullptr;
}

void CommonDialog::Close()
{
    if (isWaitingAnswer || !IsOpen()) return;
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    WindowBase::Close();
    callback = {};
}

void CommonDialog::ForceClose()
{
    isWaitingAnswer = false;
    Close();
}

} // namespace yondel
