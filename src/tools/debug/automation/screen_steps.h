#pragma once
#include "engine/routine.h"
#include "engine/scene.h"
#include "engine/scene_object.h"

#include <string>
#include <string_view>

/// Steps of automations: each waits until its widget is active, and then presses it or enters text.
namespace yondel::ScreenSteps {
using namespace engine;

constexpr float lookInterval = 0.1f; // seconds between two checks

/// Waits for an active component of this class anywhere in the scene.
template <class T> RoutineOf<Ref<T>> FindObjectOfTypeAsync()
{
    for (;;) {
        if (const auto found = Scene::Current().All<T>(); !found.empty()) co_return found.front();
        co_await Seconds(lookInterval);
    }
}

/// Presses the button on the first object with this name, at the root or below it. Ends without a press if the root is
/// destroyed.
Routine PushButton(Ref<Transform> root, std::string buttonName);
template <class T> Routine PushButton(std::string buttonName)
{
    const Ref<T> found = co_await FindObjectOfTypeAsync<T>();
    co_await PushButton(&found->transform, std::move(buttonName));
}
/// Presses the button whose caption begins with this text, ignoring case.
Routine PushLabel(Ref<Transform> root, std::string caption);

/// Enters the text into the visible input.
Routine EnterText(std::string text);

} // namespace yondel::ScreenSteps
