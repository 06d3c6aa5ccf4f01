#include "menus/tutorials/ui_tutorial_control.h"

#include "menus/tutorials/tutorial_table.h"
#include "ui/window/window_routines.h"

namespace yondel {

std::optional<WindowIndex> UITutorialControl::WindowOf(const Settings& settings, std::uint32_t code)
{
    for (const TutorialSetting& setting : settings)
        if (setting.code == code) return Tutorial::OfType(TutorialType(int{setting.type})).window;
    return {};
}

void UITutorialControl::RequestFieldTutorial(std::uint32_t tutorialCode, OnComplete onComplete)
{
    Activate(WindowOf(fieldTutorialSettingList, tutorialCode), std::move(onComplete));
}

void UITutorialControl::RequestBattleTutorial(
    const std::string& eventName, std::uint32_t tutorialCode, OnComplete onComplete)
{
    BattleTutorialCode = tutorialCode;
    const auto battle = std::ranges::find(battleTutorialSettingList, eventName,
        [](const auto& one) -> const std::string& { return one.battleEventName; });
    // A replaced battle tutorial doesn't call back: the server repeats a step that the player has failed, so that step
    // isn't complete.
    Activate(battle == battleTutorialSettingList.end() ? std::nullopt : WindowOf(battle->settings, tutorialCode),
        std::move(onComplete), [] {});
}

void UITutorialControl::RequestMenuTutorial(const std::string& flagKey, std::function<void(bool isCutOff)> onComplete)
{
    const Tutorial tutorial = Tutorial::OfKey(flagKey);
    Activate(
        tutorial.isOfMenu ? tutorial.window : std::nullopt, [this, onComplete] { onComplete(isUnseen); },
        [onComplete] { onComplete(true); });
}

void UITutorialControl::RequestColosseumTutorial(TutorialType type, OnComplete onComplete)
{
    Activate(Tutorial::OfType(type).window, std::move(onComplete));
}

void UITutorialControl::RequestTutorialType(TutorialType type, OnComplete onComplete)
{
    const bool isListed = std::ranges::any_of(
        fieldTutorialSettingList, [type](const TutorialSetting& setting) { return setting.type == int(type); });
    Activate(isListed ? Tutorial::OfType(type).window : std::nullopt, std::move(onComplete));
}

void UITutorialControl::Activate(std::optional<WindowIndex> window, OnComplete onComplete, OnComplete whenReplaced)
{
    // Repeated because a callback may itself request a tutorial.
    while (content || OnComplate) {
        StopRoutines();
        if (const auto former = std::exchange(content, {})) {
            if (WindowBase* shown = WindowManager::GetWindow(*former)) shown->object.SetActive(false);
            WindowManager::Delete(*former);
        }
        OnComplate = {};
        SafeInvoke(std::exchange(onReplaced, {}));
    }
    content = window;
    OnComplate = std::move(onComplete);
    onReplaced = std::move(whenReplaced);
    isUnseen = false;
    if (!window) return Close();
    Open();
    StartRoutine(Watch(*window));
}

Routine UITutorialControl::Watch(WindowIndex window)
{
    // The caller may be about to open a window of its own.
    co_await NextFrame();
    isUnseen = !co_await ShowUntilClosed<WindowBase>({}, window);
    // The window was deleted because the player left the place: the tutorial hasn't come to its end.
    if (!isUnseen && !WindowManager::GetWindow(window)) OnComplate = std::exchange(onReplaced, {});
    Close();
}

void UITutorialControl::Close()
{
    WindowBase::Close();
    onReplaced = {};
    SafeInvoke(std::exchange(OnComplate, {}));
}

} // namespace yondel
