/*
 * Loads the template of a window or widget, makes an inactive instance and passes it to the
 * actions that have gathered meanwhile. LoadStart enters the generator in `createList`, where
 * FindGenerator finds it, so later requests can add an action instead of loading twice; OnDestroy
 * removes it. `made` holds the instance from its making until the actions begin, and a generator
 * destroyed in that span destroys the instance too.
 */
#include "ui/window/window_generator.h"

#include "ui/window/window_making.h"

#include "engine/log.h"
#include "engine/scene.h"
#include "engine/ui/touch.h"

namespace yondel {
namespace {
std::vector<Ref<WindowGenerator>> createList; // the generators that are loading

template <class Match> WindowGenerator* Find(const Match& match)
{
    for (const auto& generator : createList)
        if (generator && match(*generator)) return generator.Get();
    return nullptr;
}
} // namespace

WindowGenerator* WindowGenerator::FindGenerator(WindowIndex index)
{
    return Find([&](const WindowGenerator& generator) { return generator.CreateWindowIndex == index; });
}
WindowGenerator* WindowGenerator::FindGenerator(yondel::ResourceID id)
{
    return Find([&](const WindowGenerator& generator) { return generator.ResourceID == id; });
}
WindowGenerator* WindowGenerator::FindGenerator(const std::function<bool(WindowIndex)>& match)
{
    return Find([&](const WindowGenerator& generator) {
        // Generators of shared widgets have no window index and are passed over.
        return generator.CreateWindowIndex && match(*generator.CreateWindowIndex);
    });
}

void WindowGenerator::DeleteGenerator(WindowIndex index)
{
    if (WindowGenerator* generator = FindGenerator(index)) generator->object.GetScene().DestroyNow(generator);
}

void WindowGenerator::LoadStart()
{
    // Also removes an earlier entry of this generator, so a repeated start doesn't list it twice.
    std::erase_if(createList, [this](const auto& generator) { return !generator || generator == this; });
    createList.emplace_back(this);
    WaitUIControl::LoadStart();
}

void WindowGenerator::OnDestroy()
{
    if (made) object.GetScene().Destroy(made.Get());
    std::erase_if(createList, [this](const auto& generator) { return !generator || generator == this; });
}

SceneObject& WindowGenerator::Instantiate(const ObjectTemplate& from)
{
    // Lasts until the function returns, so the instance is still being made when it is switched
    // off below.
    const WindowMaking making;
    SceneObject& instance = object.GetScene().Make(from, CreateUIParent ? &CreateUIParent->transform : nullptr);
    instance.name = from.Name();
    instance.SetActive(false);
    return instance;
}

Routine WindowGenerator::Load()
{
    if (made) object.GetScene().Destroy(std::exchange(made, nullptr).Get()); // left over from an interrupted attempt
    Answer<std::shared_ptr<const ObjectTemplate>> loaded;
    if (CreateWindowIndex)
        ResourcesManager::GetInstance().DataLoad(*CreateWindowIndex, loaded.Callback());
    else if (ResourceID)
        ResourcesManager::GetInstance().DataLoad(*ResourceID, loaded.Callback());
    else
        co_return;
    const auto from = co_await loaded;
    if (!from) {
        Log(LogKind::Error,
            "no template for " + (CreateWindowIndex ? "window " + std::string(NameOf(*CreateWindowIndex))
                                                    : "resource " + std::to_string(int(*ResourceID))));
        co_return;
    }
    made = &Instantiate(*from);
    // Set before the actions, since opening the window reads it to look up requests to hide it.
    if (CreateWindowIndex) made->Need<WindowBase>().ThisWindowIndex = CreateWindowIndex;
    // Requests that arrive during this frame still find the generator and join its actions.
    co_await NextFrame();
    const Ref<SceneObject> alive = std::exchange(made, nullptr);
    if (isPlayerRequest) object.GetScene().Service<TouchInput>().ContinuePlayerRequest();
    // Each action may destroy the window or add another action.
    for (std::size_t i = 0; i < CreateAction.size() && alive; ++i) {
        // A copy, because an action that adds another can make the vector move its elements while
        // this one runs.
        const auto action = CreateAction[i];
        Guard(from->path, [&] { action(*alive->Get<WindowBase>()); });
    }
    for (std::size_t i = 0; i < CreateActionResource.size() && alive; ++i) {
        const auto action = CreateActionResource[i];
        Guard(from->path, [&] { action(*alive); });
    }
}

// The generator becomes a component of component_parent, while the widget is made below
// create_ui_parent.
void WindowGenerator::MakeResource(std::function<void(SceneObject&)> action, yondel::ResourceID id,
    const Ref<SceneObject>& component_parent, const Ref<SceneObject>& create_ui_parent)
{
    if (!component_parent) return;
    WindowGenerator* generator = FindGenerator(id);
    // A generator with another parent makes a different widget.
    if (!generator || generator->CreateUIParent != create_ui_parent) {
        generator = &component_parent->Add<WindowGenerator>();
        generator->ResourceID = id;
        generator->CreateUIParent = create_ui_parent;
        generator->CreateActionResource.push_back(std::move(action));
        // Comes after the id, parent and action are set, since Load reads them.
        generator->LoadStart();
    } else {
        generator->CreateActionResource.push_back(std::move(action));
    }
}

} // namespace yondel
