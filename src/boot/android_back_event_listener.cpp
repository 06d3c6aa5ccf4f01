#include "boot/android_back_event_listener.h"

#include "ui/window/window_base.h"

#include "engine/input/raw_input.h"
#include "engine/physics/physics.h"
#include "engine/scene.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"

#include <algorithm>
#include <ranges>

namespace yondel {
namespace {

/// These components aren't windows, but get the back key while they are shown.
constexpr std::string_view specificWindowTypeList[] = {
    "UIBattleResultMonsterJoinWindow", "UICharacterEvolutionResult", "UICharacterLimitBreakResult"};
/// These windows never get the back key. A plain WindowBase is a part of the window around it.
constexpr std::string_view ignoreWindowTypeList[] = {"WindowBase", "UITutorialMenuBase", "UIMenuTutorialBase",
    "UITutorialContentsBase", "UIYondelAlertRazuz", "UIBattlePowerNotificationWindow", "UIRealTimeTalkBalloon",
    "UIInstanceDungeonNotificationWindow", "UIFieldMenu", "UIGameMenu", "UIActiveFeedList", "UIBookShelfDiaryWindow",
    "UIBookShelfHistoryWindow", "UIBookShelfMovieWindow", "UIQuestActiveFeedWindow"};

bool IsOneOf(const Component& component, std::span<const std::string_view> types)
{
    return std::ranges::find(types, component.Type().name) != types.end();
}

/// Whether the key passes this window by, for a window behind. A notice that takes no touches doesn't keep the player
/// from tapping the windows behind it, so it doesn't keep the key from them either.
bool IsPassedBy(const WindowBase& window)
{
    const bool isNotice = !window.Type().FindMethod("BackButtonEvent") && !window.object.FirstBelow<BoxCollider>();
    return isNotice || IsOneOf(window, ignoreWindowTypeList);
}

/// The component that gets the back key for this panel: the window to which the panel belongs, or the first window that
/// is open inside that one.
Component* TargetOf(const UIPanel& panel)
{
    for (Component* component : panel.object.Components())
        if (IsOneOf(*component, specificWindowTypeList)) return component;
    for (Transform* at = &panel.transform; at; at = at->Parent()) {
        WindowBase* window = at->object.Get<WindowBase>();
        if (!window || IsPassedBy(*window)) continue;
        for (WindowBase* inner : window->object.Below<WindowBase>())
            if (inner != window && !IsPassedBy(*inner)) return inner;
        return window;
    }
    return nullptr;
}

/// If a button calls the same method, the key works only while the player could tap that button.
bool IsInReach(const Component& window, const MethodInfo& back)
{
    UIScreen& screen = ScreenOf(window);
    bool hasButton = false;
    for (const UIButton* button : window.object.Below<UIButton>(true)) {
        const auto* area = button->object.Get<BoxCollider>();
        if (!area || !button->onClick.Names(window, back)) continue;
        hasButton = true;
        const Vec2 middle = screen.ToPixels(Vec2(area->transform.WorldPoint(area->center)));
        if (button->ActiveAndEnabled() && screen.Hit(middle) == &button->object) return true;
    }
    return !hasButton;
}

} // namespace

void UIAndroidBackEventListener::OnUpdate()
{
    if (!object.GetScene().Service<RawInput>().WentDown(Key::Escape)) return;
    std::erase_if(listeners, [](const auto& listener) { return !listener || !listener->ActiveAndEnabled(); });
    if (!listeners.empty() && listeners.back() == this) OnBackButtonAction();
}

bool UIAndroidBackEventListener::OnBackButtonAction()
{
    for (const UIPanel* panel : object.GetScene().Service<UIScreen>().Panels() | std::views::reverse) {
        // an empty view belongs to a part of the layout that isn't shown
        const bool isSeen = !panel->Hidden() && panel->ViewSize() != Vec2(0);
        Component* target = isSeen ? TargetOf(*panel) : nullptr;
        if (!target) continue;
        const MethodInfo* method = target->Type().FindMethod("BackButtonEvent");
        const bool isTooQuick = TouchInput::Get().IsTooQuickFor(target->object);
        if (method && !isTooQuick && IsInReach(*target, *method)) method->call(*target, {});
        return true;
    }
    return false;
}

} // namespace yondel
