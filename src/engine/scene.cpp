/*
 * Runs the frame loop and manages the life of all objects and components. Frame advances time,
 * runs posted work, swaps in a loaded scene, and then goes through fixed steps, updates, routines,
 * late updates and drawing. Callbacks may create, disable or destroy things at almost any point,
 * so the loops here work by index, on copies or on Refs. Destruction has two stages: DestroyNow
 * runs the callbacks and puts the dead on a list, and Bury frees their memory once those callbacks
 * have returned.
 */
#include "engine/scene.h"

#include "engine/log.h"
#include "engine/main_queue.h"

#include <algorithm>
#include <tuple>

namespace engine {
namespace {
Scene* current = nullptr;
constexpr int mostFixedStepsAFrame = 20;
} // namespace

// A slot of 0 or more means that the component is already listed, so adding it twice has no
// effect. The slot first counts in arrivals; Run later turns it into an index in items.
void UpdateList::Add(Component& component)
{
    if (component.listSlots[slot] >= 0) return;
    component.listSlots[slot] = static_cast<int>(arrivals.size());
    arrivals.push_back(&component);
}

// The slot doesn't tell which of the two lists it counts in, so both are compared with the
// pointer. Entries are set to null, not erased, which keeps the other slots and a loop in Run
// valid.
void UpdateList::Remove(Component& component)
{
    const int at = std::exchange(component.listSlots[slot], -1);
    if (at < 0) return;
    for (auto* list : {&arrivals, &items}) {
        if (static_cast<std::size_t>(at) < list->size() && (*list)[static_cast<std::size_t>(at)] == &component)
            (*list)[static_cast<std::size_t>(at)] = nullptr;
    }
}

void UpdateList::Run()
{
    if (!arrivals.empty()) {
        // Calls go by the type's order, then the type's id, then the component's serial.
        const auto place = [](const Component* c) { return std::tuple(c->type->order, c->type->id, c->serial); };
        std::erase(arrivals, nullptr);
        std::erase(items, nullptr);
        std::ranges::sort(arrivals, {}, place);
        // The new components are merged into the list from its back, so that no second list is needed.
        std::size_t old = items.size();
        items.resize(old + arrivals.size());
        // With items 1, 4 and arrivals 2, 3, the 4 moves to index 3, then 3 goes to index 2 and 2
        // to index 1. Writing never passes the entries still to be read.
        for (; !arrivals.empty(); arrivals.pop_back()) {
            for (; old > 0 && place(arrivals.back()) < place(items[old - 1]); --old)
                items[old + arrivals.size() - 1] = items[old - 1];
            items[old + arrivals.size() - 1] = arrivals.back();
        }
        for (std::size_t i = 0; i < items.size(); ++i) items[i]->listSlots[slot] = static_cast<int>(i);
    }
    // A notice may add or remove components: Add touches only arrivals, and Remove leaves a null
    // here. Newcomers therefore get their first call in the next Run.
    for (std::size_t i = 0; i < items.size(); ++i) {
        Component* component = items[i];
        if (!component) continue;
        if (!component->running) { // it is added again when it is enabled
            Remove(*component);
            continue;
        }
        component->object.GetScene().Start(*component);
        // Asked again because OnStart may have disabled or destroyed the component.
        if (component->running) Guard(component->type->name, [&] { (component->*notice)(); });
    }
}

// The scene that was current is remembered, so that scenes can nest and the destructor can restore
// it.
Scene::Scene() : outer(std::exchange(current, this)) {}

Scene::~Scene()
{
    // A callback may destroy other roots as well, hence the second check of the index. Roots that
    // callbacks create are left to the loop below.
    for (std::size_t i = roots.size(); i-- > 0;) {
        if (i < roots.size()) DestroyNow(&roots[i]->object);
    }
    while (!roots.empty()) DestroyNow(&roots.back()->object);
    Bury();
    // The steps go before the services, to which their work may refer. Services then go in reverse
    // order of being made, so a later one can still use an earlier one as it ends.
    for (auto& step : steps) step.clear();
    for (std::size_t i = serviceOrder.size(); i-- > 0;) services[serviceOrder[i]].reset();
    if (current == this) current = outer;
}

Scene& Scene::Current()
{
    if (!current) throw Error(ErrorKind::None, "there is no scene");
    return *current;
}
Scene* Scene::CurrentOrNone() { return current; }

void Scene::Frame(float seconds)
{
    if (time.captureFps > 0) seconds = 1.0f / static_cast<float>(time.captureFps);
    // A longer frame means that the game was suspended: then real time advances by this many seconds only.
    constexpr float longestReal = 3;
    time.realDelta = std::min(seconds, longestReal);
    // The limit applies before the scale, so a scale above 1 can still make delta larger than the
    // limit.
    time.delta = std::min(seconds, time.longest) * time.scale;
    time.smoothDelta = time.frame == 0 ? time.delta : Lerp(time.smoothDelta, time.delta, 0.2f);
    time.now += time.delta;
    time.realNow += time.realDelta;
    ++time.frame;
    // Posted work comes first, so a Load that it calls takes effect in this same frame.
    RunPosted();
    ReplaceScene();
    RunStep(FrameStep::Input);
    // Gives new components their OnStart before the first fixed step; the second call below does
    // so for those that the fixed steps have created.
    StartNew();
    fixedTime += time.delta;
    // Time left over is carried on: with a fixedDelta of 0.02, a delta of 0.05 gives two steps and
    // leaves 0.01. If more is still due after the limit of steps, the backlog is dropped, as slow
    // steps would otherwise cause ever more steps.
    for (int i = 0; fixedTime >= time.fixedDelta; ++i) {
        if (i >= mostFixedStepsAFrame) {
            fixedTime = 0;
            break;
        }
        fixedTime -= time.fixedDelta;
        fixedUpdates.Run();
        routines.Step(RoutineScheduler::Moment::FixedStep);
        RunStep(FrameStep::Contacts);
    }
    StartNew();
    updates.Run();
    routines.Step(RoutineScheduler::Moment::Update);
    RunStep(FrameStep::Animation);
    lateUpdates.Run();
    RunStep(FrameStep::Layout);
    // Destroyed objects go before drawing, so that a replaced model and its successor are never drawn together.
    Bury();
    RunStep(FrameStep::Draw);
    routines.Step(RoutineScheduler::Moment::FrameEnd);
    RunStep(FrameStep::End);
    // Takes what was marked during drawing, frame-end routines or the End step, so that it doesn't
    // reach the next frame.
    Bury();
}

void Scene::Frames(int count, float seconds)
{
    for (int i = 0; i < count; ++i) Frame(seconds);
}

void Scene::RunStep(FrameStep step)
{
    auto& works = steps[static_cast<int>(step)];
    // The size is read anew each time, so work added to this same moment still runs in this pass.
    for (std::size_t i = 0; i < works.size(); ++i) {
        const auto work = works[i]; // a copy: the work may add further ones
        Guard("frame step", work);
    }
}

void Scene::Start(Component& component)
{
    if (component.started) return;
    // Set before the call, so that OnStart can't be entered a second time from within itself.
    component.started = true;
    Guard(component.type->name, [&] { component.OnStart(); });
}

void Scene::StartNew()
{
    // Components that an OnStart registers are appended and started in this same pass.
    for (std::size_t i = 0; i < unstarted.size(); ++i) {
        Component* component = unstarted[i].Get();
        if (!component) continue;
        // Cleared even for a component that isn't running, so that Register can queue it again
        // later.
        component->awaitsStart = false;
        if (component->running) Start(*component);
    }
    unstarted.clear();
}

void Scene::Register(Component& component)
{
    if (!component.started && !std::exchange(component.awaitsStart, true)) unstarted.emplace_back(&component);
    if (component.type->updates) updates.Add(component);
    if (component.type->updatesLate) lateUpdates.Add(component);
    if (component.type->updatesFixed) fixedUpdates.Add(component);
}

void Scene::Unregister(Component& component)
{
    updates.Remove(component);
    lateUpdates.Remove(component);
    fixedUpdates.Remove(component);
}

SceneObject& Scene::NewObject(std::string name, Transform* parent)
{
    auto* object = new SceneObject(*this, std::move(name));
    object->transform.parent = parent;
    // The parent must be set first, since it decides which list Siblings gives.
    object->transform.Siblings().push_back(&object->transform);
    object->transform.MarkStale();
    return *object;
}

SceneObject& Scene::Create(std::string name, Transform* parent)
{
    // A destroyed parent has already been taken out of the tree, so no later walk from the roots
    // would reach the child.
    if (parent && parent->object.destroyed) throw Error(ErrorKind::None, "created below a destroyed object: " + name);
    SceneObject& object = NewObject(std::move(name), parent);
    object.UpdateActive();
    return object;
}

void Scene::Destroy(SceneObject* object)
{
    if (!object || object->doomed) return;
    object->doomed = true;
    // Held as a Ref, which is empty by the time of Bury if DestroyNow has taken the object in
    // between.
    doomedObjects.emplace_back(object);
}

void Scene::Destroy(Component* component)
{
    if (!component || component->doomed) return;
    component->doomed = true;
    doomedComponents.emplace_back(component);
}

void Scene::DestroyNow(SceneObject* object)
{
    if (!object || object->destroyed) return;
    DestroyTree(*object);
    object->transform.Unlink();
}

void Scene::DestroyNow(Component* component)
{
    if (!component || component->destroyed) return;
    if (component->running) {
        // Cleared before the callback, so that a nested DestroyNow doesn't call OnDisable again.
        component->running = false;
        Guard(component->type->name, [&] { component->OnDisable(); });
        if (component->destroyed) return; // OnDisable has destroyed it
    }
    component->destroyed = true;
    std::erase(component->object.components, component);
    routines.Forget(*component);
    if (component->created) Guard(component->type->name, [&] { component->OnDestroy(); });
    // Repeated for routines that OnDestroy may have started.
    routines.Forget(*component);
    Unregister(*component);
    component->EndLife();
    deadComponents.push_back(component);
}

// Children go before the object's own components, and both from the back. The loop looks at the
// lists afresh each time, because any callback may change them.
void Scene::DestroyTree(SceneObject& object)
{
    object.doomed = true;
    // The callbacks may make further children, or destroy this object themselves.
    while (!object.transform.children.empty() || !object.components.empty()) {
        if (object.transform.children.empty()) {
            DestroyNow(object.components.back());
        } else {
            SceneObject& child = object.transform.children.back()->object;
            DestroyTree(child);
            child.transform.Unlink();
        }
    }
    // A callback may have finished this object in a nested call; listing it twice would free it
    // twice.
    if (object.destroyed) return;
    object.destroyed = true;
    object.activeSelf = object.active = false;
    object.transform.EndLife();
    object.EndLife();
    deadObjects.push_back(&object);
}

void Scene::Bury()
{
    // The lists are taken out before use, as the callbacks may mark more; the loop goes on until
    // none are left.
    while (!doomedObjects.empty() || !doomedComponents.empty()) {
        const auto objects = std::exchange(doomedObjects, {});
        const auto components = std::exchange(doomedComponents, {});
        for (const auto& component : components) DestroyNow(component.Get());
        for (const auto& object : objects) DestroyNow(object.Get());
    }
    while (!deadObjects.empty() || !deadComponents.empty()) {
        const auto components = std::exchange(deadComponents, {});
        const auto objects = std::exchange(deadObjects, {});
        // Components are deleted before objects because each refers to its object.
        for (Component* component : components) delete component;
        for (SceneObject* object : objects) delete object;
    }
}

void Scene::Keep(SceneObject& object)
{
    // ReplaceScene looks only at the roots for the kept flag, so a kept object has to be one.
    if (object.transform.Parent()) object.transform.SetParent(nullptr);
    object.kept = true;
}

bool Scene::Load(const std::string& name)
{
    // A second Load before the next frame replaces the first, and a failed one cancels it.
    next = sceneSource ? sceneSource(name) : nullptr;
    nextName = name;
    if (!next) Log(LogKind::Error, "no such scene: " + name);
    return next != nullptr;
}

void Scene::ReplaceScene()
{
    if (!next) return;
    // Taken out first, so that a Load called by the callbacks below stays pending for the next
    // frame.
    const auto scene = std::exchange(next, nullptr);
    const std::vector<Transform*> old = roots;
    for (Transform* root : old) {
        // Destroying one root may have destroyed others in the copied list, so each is looked up
        // before it is touched.
        if (std::ranges::find(roots, root) != roots.end() && !root->object.kept) DestroyNow(&root->object);
    }
    // The template's top object only holds the roots of the scene together.
    SceneObject& top = detail::BuildTemplate(*this, *scene);
    // Copied because SetParent takes each child out of the list.
    const std::vector<Transform*> children = top.transform.children;
    for (Transform* child : children) child->SetParent(nullptr, false);
    DestroyNow(&top);
    Guard("after loading " + nextName, [this] { loaded(nextName); });
}

SceneObject* Scene::Find(std::string_view path) const
{
    // The path may begin at any depth; from there on it leads from parent to child.
    const auto search = [](const auto& self, const std::vector<Transform*>& list, std::string_view rest,
                            bool begins) -> SceneObject* {
        const auto slash = rest.find('/');
        for (Transform* at : list) {
            if (!at->object.active) continue;
            SceneObject* found = nullptr;
            if (at->object.name == rest.substr(0, slash))
                found = slash == rest.npos ? &at->object : self(self, at->children, rest.substr(slash + 1), false);
            // While no name has matched, the whole path is tried further down. In a tree a, b, c,
            // the path "b/c" fails at a, matches b below it and then needs c as a direct child.
            if (!found && begins) found = self(self, at->children, rest, true);
            if (found) return found;
        }
        return nullptr;
    };
    return search(search, roots, path, true);
}

SceneObject* Scene::FindTag(std::string_view tag) const
{
    const auto search = [&](const auto& self, const std::vector<Transform*>& list) -> SceneObject* {
        for (Transform* at : list) {
            // An inactive object hides everything below it from the search.
            if (!at->object.active) continue;
            if (at->object.tag == tag) return &at->object;
            if (SceneObject* found = self(self, at->children)) return found;
        }
        return nullptr;
    };
    return search(search, roots);
}

void Scene::TellAll(const std::function<void(Component&)>& notice)
{
    // Refs are collected first, since a notice may destroy components that are yet to be told.
    // Components created meanwhile are not told.
    std::vector<Ref<Component>> all;
    for (Component* component : All<Component>()) all.emplace_back(component);
    for (const auto& component : all) {
        if (component && component->running) Guard(component->type->name, [&] { notice(*component); });
    }
}

// Only passes the notice on: Frame and the time go on as before.
void Scene::Pause(bool paused)
{
    TellAll([=](Component& component) { component.OnPause(paused); });
}
void Scene::Focus(bool focused)
{
    TellAll([=](Component& component) { component.OnFocus(focused); });
}
void Scene::Quit()
{
    TellAll([](Component& component) { component.OnQuit(); });
}

} // namespace engine
