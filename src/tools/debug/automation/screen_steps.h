#pragma once
#include "engine/routine.h"
#include "engine/scene.h"
#include "engine/scene_object.h"

#include <string>
#include <string_view>

/// A player's steps, for automations: each waits until what it needs is on the screen, and then operates it as a tap
/// does.
namespace yondel::ScreenSteps {
using namespace engine;

constexpr float lookInterval = 0.1f; // seconds

/// An active component of this class, wherever it is.
template <class T> RoutineOf<Ref<T>> FindObjectOfTypeAsync()
{
    for (;;) {
        if (const auto found = Scene::Current().All<T>(); !found.empty()) co_return found.front();
        co_await Seconds(lookInterval);
    }
}

/// The button on the first object of this name, at the root or below it. Ends without a press when the root goes.
Routine PushButton(Ref<Transform> root, std::string buttonName);
template <class T> Routine PushButton(std::string buttonName)
{
    const Ref<T> found = co_await FindObjectOfTypeAsync<T>();
    co_await PushButton(&found->transform, std::move(buttonName));
}
/// The button whose caption begins with this text, in any case.
Routine PushLabel(Ref<Transform> root, std::string caption);

/// Into the input that the screen shows.
Routine EnterText(std::string text);


} // namespace yondel::ScreenSteps
