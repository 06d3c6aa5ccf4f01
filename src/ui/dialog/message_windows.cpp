/*
 * Shows banners, messages, a text input, description pictures, an overflow popup and a name
 * filter. Most static openers hand WindowManager a function that fills the window, with the
 * arguments captured by value because they may be gone when it runs. The popup is instead
 * instantiated under a parent object once its template has loaded, and destroys itself. Labels,
 * inputs and animations are checked before use, so a layout may lack them.
 */
#include "ui/dialog/message_windows.h"

#include "core/ui_utility.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/if_open.h"
#include "ui/window/window_generator.h"
#include "ui/window/window_manager.h"

#include "engine/enum_names.h"
#include "engine/scene.h"
#include "engine/text.h"

namespace yondel {

using WarningType = UIWarningMessageWindow::Type;
// ReadName finds only the names listed here, so a new Type needs an entry before data can name it.
constexpr EnumName<WarningType> warningNames[] = {{WarningType::Notice, "Notice"}, {WarningType::Warning, "Warning"}};
bool ReadName(std::string_view name, WarningType& type) { return FindName(warningNames, name, type); }

namespace {

void SetText(const Ref<UILabel>& label, std::string text)
{
    if (label) label->SetText(std::move(text));
}

} // namespace

void UIWarningMessageWindow::OpenWarningMessageWindow(const std::string& message, Type type)
{
    WindowManager::CreateAndOpen<UIWarningMessageWindow>(
        [=](UIWarningMessageWindow& window) { window.SetUp(message, type); });
}
void UIWarningMessageWindow::SetUp(const std::string& message, Type type)
{
    SetText(messageLabel, message);
    float speed = 1;
    // The first setting of the wanted type counts. Without one the label keeps its colour and the
    // clip runs at speed 1.
    for (const SettingData& setting : settings) {
        if (setting.type != type) continue;
        if (messageLabel) messageLabel->SetColor(setting.color);
        speed = setting.animationSpeed;
        break;
    }
    if (!anim || anim->States().empty()) return;
    const std::string clip = anim->States().front().name;
    anim->State(clip)->speed = speed;
    anim->Play(clip);
}

void UIMessageWindow::OpenMessageWindow(const std::string& message)
{
    WindowManager::CreateAndOpen<UIMessageWindow>([=](UIMessageWindow& window) { window.Set(message); });
}
void UIMessageWindow::Set(const std::string& text) { SetText(messageLabel, text); }

void UIGameButtonDialogMessage::OnGameButtonDialogMessage()
{
    CommonDialogManager::Open_Ok(StringTableHelper::Get(key));
}

void UICommonInputDialog::Open(Request newRequest)
{
    // The shown dialog is cancelled first, so that its caller hears onCancel before the new
    // request takes its place.
    if (auto* shown = IfOpen<UICommonInputDialog>(WindowIndex::CommonInputDialog)) shown->OnClickCancel();
    WindowManager::CreateAndOpen<UICommonInputDialog>(
        [newRequest = std::move(newRequest)](UICommonInputDialog& window) { window.Setup(newRequest); });
}
void UICommonInputDialog::Setup(Request newRequest)
{
    request = std::move(newRequest);
    const auto textOr = [](const std::string& text, std::string_view key) {
        return text.empty() ? StringTableHelper::Get(key) : text;
    };
    SetText(titleLabel, request.title);
    SetText(confirmLabel, textOr(request.confirmLabelStr, "DIC_CMN_APPROVAL"));
    SetText(cancelLabel, textOr(request.cancelLabelStr, "DIC_CMN_CANCEL"));
    if (!uIInput) return;
    uIInput->characterLimit = request.charaLimit;
    uIInput->SetDefaultText(
        request.defaultContent.empty()
            ? Format(StringTableHelper::Get("DIC_CMN_UNITINPUT_DEFAULT_CONTENT"), request.charaLimit)
            : request.defaultContent);
    uIInput->SetValue(request.content);
}
void UICommonInputDialog::OnClickConfirm()
{
    const std::string text = uIInput ? uIInput->Value() : std::string();
    // A closing confirm takes the request out; otherwise it is copied and stays, so the player can
    // correct a rejected text and confirm again. Either way the local copy keeps the callback
    // alive while it runs, even if it opens the dialog with a new request.
    const Request answered = request.closeOnConfirm ? std::exchange(request, {}) : request;
    // Closes first, because the callback may open the dialog again.
    if (answered.closeOnConfirm) Close();
    SafeInvoke(answered.onConfirm, text);
}
void UICommonInputDialog::OnClickCancel()
{
    if (uIInput) uIInput->SetValue("");
    // Taken out before Close and the callback: onCancel may set up a new request, which must not
    // be cleared afterwards.
    const Request cancelled = std::exchange(request, {});
    Close();
    SafeInvoke(cancelled.onCancel);
}

void UICommonDescriptionWindow::Create(const std::string& scriptObjectPath)
{
    WindowManager::CreateAndOpen<UICommonDescriptionWindow>(
        [=](UICommonDescriptionWindow& window) { window.Initialize(scriptObjectPath); });
}
void UICommonDescriptionWindow::Initialize(const std::string& scriptObjectPath)
{
    if (imagesViewer) imagesViewer->Initialize(Format("UI/Description/Prefab/{0}.asset", scriptObjectPath));
}

std::string UIOverflowPopup::GetLabel(Type type)
{
    // Indexed by Type, so the order must follow the enum. QUEST_REWARD, STORY_REWARD and
    // MEMORIES_REWARD, values 9 to 11, share one text.
    constexpr std::string_view keys[] = {"DIC_CMN_ITEM_BUY_INVENTORY_OVERFLOW_MESSAGE",
        "DIC_CMN_ITEM_GET_INVENTORY_OVERFLOW_MESSAGE", "DIC_CMN_ITEM_GET_BATTLE_RESULT_GOLD_INVENTORY_OVERFLOW_MESSAGE",
        "DIC_CMN_ITEM_GET_BATTLE_RESULT_ITEM_INVENTORY_OVERFLOW_MESSAGE",
        "DIC_CMN_ITEM_GET_BATTLE_RESULT_BOTH_INVENTORY_OVERFLOW_MESSAGE",
        "DIC_CMN_EQUIP_BUY_INVENTORY_OVERFLOW_MESSAGE", "DIC_CMN_EQUIP_CREATE_INVENTORY_OVERFLOW_MESSAGE",
        "DIC_YONDEL_MENU_PARTS_MAX_EQUIP_MESSAGE", "DIC_CMN_ACCESSORY_BUY_INVENTORY_OVERFLOW_MESSAGE",
        "DIC_CMN_ITEM_GET_INVENTORY_SEND_PRESENTBOX_MESSAGE", "DIC_CMN_ITEM_GET_INVENTORY_SEND_PRESENTBOX_MESSAGE",
        "DIC_CMN_ITEM_GET_INVENTORY_SEND_PRESENTBOX_MESSAGE", "DIC_CMN_AUTO_SELL_OVERFLOW_MESSAGE",
        "DIC_CMN_ENIGMA_BATTLE_UNAVAILABLE_MESSAGE"};
    // As an unsigned number a negative value becomes huge, so the single comparison below rejects
    // values on both sides of the table.
    const auto at = static_cast<std::size_t>(type);
    return at < std::size(keys) ? StringTableHelper::Get(keys[at]) : "";
}

void UIOverflowPopup::CreateOverflowPopup(SceneObject& parent, Type type)
{
    // The callback holds the parent by reference and may run after the load has taken a while,
    // hence the tie to the parent's life. A failed load gives null and no popup.
    ResourcesManager::GetInstance().DataLoad(ResourceID::OverflowPopup,
        WhileAlive(parent, [&parent, type](const std::shared_ptr<const ObjectTemplate>& from) {
            auto* popup = from ? UIUtility::InstantiateGetComponent(&parent, Template<UIOverflowPopup>(from)) : nullptr;
            if (popup) popup->Setup(type);
        }));
}
void UIOverflowPopup::Setup(Type type)
{
    SetText(label, GetLabel(type));
    if (anim && !anim->States().empty()) anim->Play(std::string(anim->States().front().name));
    if (object.Active()) StartRoutine(Vanish());
}
Routine UIOverflowPopup::Vanish()
{
    // Waits before it checks, so even a popup without a running clip lives until the next frame
    // and isn't destroyed from within Setup.
    do co_await NextFrame();
    while (anim && anim->Playing());
    object.GetScene().Destroy(&object);
}
void UIOverflowPopup::OnDisable() { object.GetScene().Destroy(&object); }

void UINameFilterWindow::OnStart()
{
    if (nameInputField) nameInputField->SetDefaultText(StringTableHelper::Get("DIC_CMN_INPUT_NAME"));
}
void UINameFilterWindow::Open()
{
    // The window is reused with its old text, so the field is emptied at each opening.
    WindowBase::Open();
    if (nameInputField) nameInputField->SetValue("");
}
void UINameFilterWindow::Close()
{
    // Reports the name before the window closes. An empty name is reported as well, as is a
    // missing field.
    OnEndSettingFilter(nameInputField ? nameInputField->Value() : std::string());
    WindowBase::Close();
}
void UINameFilterWindow::OnClickCloseButton()
{
    if (nameInputField) nameInputField->SetValue("");
    // Calls the base directly: this class's own Close would raise OnEndSettingFilter with the
    // emptied name.
    WindowBase::Close();
}

} // namespace yondel
