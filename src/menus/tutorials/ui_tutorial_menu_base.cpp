#include "menus/tutorials/ui_tutorial_menu_base.h"

#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "field/objects/field_manager.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/tutorials/tutorial_manager.h"
#include "social/chat/chat_log_model.h"
#include "story/ui_drama.h"
#include "ui/widget/balloons.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

#include "core/scope_exit.h"
#include "engine/log.h"

namespace yondel {
namespace {

constexpr float WaitSecond = 0.5f, BackgroundAlpha = 0.6f, patience = 20;
constexpr int navigationEffectUIDepth = 30;

void SetLeadsThroughMenus(bool leads)
{
    if (const auto& tutorials = TutorialManager::GetInstance()) tutorials->TutorialCharacterMenuPopup = leads;
}

} // namespace

UITutorialMenuBase::UITutorialMenuBase() = default;

void UITutorialMenuBase::PlayDramaAndFilter(int, int, std::function<void()> onEnd)
{
    onEnd();
    NOT_BUILT_YET();
}

void UITutorialMenuBase::HideOverlays()
{
    UIUtility::SetActive(guiFront, false);
    UIUtility::SetActive(menuExplain, false);
}

void UITutorialMenuBase::OnAppear()
{
    using enum WindowIndex;
    for (const WindowIndex index : {ChatWindow, YondelWarpWindow, UserInformation, UserInformationCharacter})
        if (WindowManager::IsActiveWindow(index)) WindowManager::Close(index);
    ChatLogModel::GetChatLog().ChatWindowOpend = false;
}

void UITutorialMenuBase::OnDisappear()
{
    if (copiedButton) object.GetScene().Destroy(copiedButton.Get());
    SetLeadsThroughMenus(false);
}

void UITutorialMenuBase::Run(Routine script)
{
    SetLeadsThroughMenus(true);
    if (const auto& field = FieldManager::GetInstance()) field->AbortAutopilot();
    HideOverlays();
    guiFront->SetActive(true);
    guiFrontFilter->SetAlpha(0);
    StartRoutine(RunToEnd(std::move(script)));
}

Routine UITutorialMenuBase::RunToEnd(Routine script)
{
    try {
        co_await std::move(script);
    } catch (const Error& error) {
        Log(LogKind::Warning, object.name + " ends early: " + error.what());
    }
    Close();
}

Routine UITutorialMenuBase::Pause() { co_await Seconds(WaitSecond); }

Routine UITutorialMenuBase::Spotlight(Ref<SceneObject> control, std::string textKey, float height)
{
    return SpotlightWithText(control, TextOf(textKey), height);
}

Routine UITutorialMenuBase::SpotlightWithText(Ref<SceneObject> control, std::string text, float height)
{
    if (!control || !control->Active()) throw Error(ErrorKind::None, "nothing to point at for: " + text);
    guiFrontFilter->SetAlpha(BackgroundAlpha);
    UIUtility::SetLabelText(messageLabel, text);
    menuExplain->SetActive(true);
    menuExplain->transform.SetLocalPosition({0, height, 0});
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);

    // The copy lies over the control and over the filter, which takes all other touches.
    copiedButton = &object.GetScene().Clone(*control, &frontObjectsPanel->transform);
    copiedButton->transform.SetPosition(control->transform.Position());
    const auto isTapped = std::make_shared<bool>();
    copiedButton->Need<UIButton>().onClick.SetOnly(*this, [isTapped] { *isTapped = true; });
    UIFingerNavigation::LoadNavigation(navigationEffectUIDepth, *copiedButton, [](UIFingerNavigation&) {});
    co_await Until([isTapped] { return *isTapped; });

    UIUtility::DeleteObject(copiedButton);
    guiFrontFilter->SetAlpha(0);
    menuExplain->SetActive(false);
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
}

Routine UITutorialMenuBase::PlayDrama(int dramaId, int index)
{
    HideOverlays();
    co_await Until([] { return !UIDrama::IsDramaModeAndUIActived(); });
    const auto hasEnded = std::make_shared<bool>();
    UIDrama::Play(dramaId, index, [hasEnded] { *hasEnded = true; });
    co_await Until([hasEnded] { return *hasEnded; });
    if (UIDrama::Instance) UIDrama::Instance->Close();
    guiFront->SetActive(true);
}

Routine UITutorialMenuBase::WaitUntil(std::function<bool()> condition)
{
    if (!co_await WaitAtMost(patience, std::move(condition))) throw Error(ErrorKind::None, "it has waited in vain");
}

Routine UITutorialMenuBase::WaitForWindow(WindowIndex index)
{
    CommunicationWaiting::OpenWnd();
    const ScopeExit close([] { CommunicationWaiting::CloseWnd(); });
    co_await Pause();
    co_await WaitUntil([index] {
        const WindowBase* window = WindowManager::GetWindow(index);
        return window && window->IsOpend();
    });
}

Routine UITutorialMenuBase::WaitOpenedFieldMenu()
{
    constexpr float menuReopenTime = 5;
    const auto isOpen = [] { return FieldMenu().IsOpenedFieldMenu(); };
    if (co_await WaitAtMost(menuReopenTime, isOpen)) co_return;
    FieldMenu().OpenFieldMenuBar();
    co_await WaitUntil(isOpen);
}

UIFieldMenu& UITutorialMenuBase::FieldMenu()
{
    return *Ref(WindowManager::GetWindow<UIFieldMenu>(WindowIndex::FieldMenu));
}

} // namespace yondel
