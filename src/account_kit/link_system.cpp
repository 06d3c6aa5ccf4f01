/*
 * Keeps the kit's state in one scene object, which the first Initialize creates. Each
 * initialisation puts a new LinkWrapper there, and Kit hands it out as a shared_ptr, so operations
 * under way keep the old one alive. Lines for log listeners wait in postActions until OnUpdate
 * runs them.
 */
#include "account_kit/link_system.h"

#include "account_kit/link_system_object.h"

#include "engine/log.h"
#include "engine/scene.h"

namespace ZumbrelLink {

void LinkSystem::Initialize(const LinkConfig& config) { Initialize(LinkContext{.Config = config}); }

void LinkSystem::Initialize(LinkContext context)
{
    Scene* scene = Scene::CurrentOrNone();
    if (!scene) throw LinkException("ZumbrelLink is unavailable while editing.");
    if (!LinkSystemObject::isValid()) {
        SceneObject& made = scene->Create("ZumbrelLinkWrapper");
        scene->Keep(made);
        // GetInstance below relies on OnCreate having registered the component when Add returns.
        made.Add<LinkSystemObject>();
    }
    LinkSystemObject& object = *LinkSystemObject::GetInstance();
    if (!object.postActions.empty())
        throw LinkException("ZumbrelLink is processing something. Can not initialize now.");
    // Replaces only the wrapper. The running payment and the unsaved token belong to the scene
    // object and stay.
    object.kit = std::make_shared<LinkWrapper>(std::move(context));
    if (object.kit->context.Config.EnableDeviceTracking) // a failure here doesn't keep the player from playing
        Guard("tracking", [&] { LinkWebAPIRequest::Idfv = object.kit->context.AuthBridge->GetIdfv(); });
}

LinkConfig LinkSystem::Config()
{
    const auto& object = LinkSystemObject::GetInstance();
    return object && object->kit ? object->kit->context.Config : LinkConfig();
}

void LinkSystem::Log(const std::string& message)
{
    if (!DebugEnabled) return;
    engine::Log(LogKind::Info, std::string(logPrefix) + message);
    InvokeLogListeners(message);
}

void LinkSystem::InvokeLogListeners(const std::string& message)
{
    const auto& object = LinkSystemObject::GetInstance();
    // Copies the message, since the caller's string may be gone when the action runs.
    if (object && !logListeners.Empty()) object->PostAction([=] { logListeners(message); });
}

std::shared_ptr<LinkWrapper> LinkSystemObject::Kit()
{
    if (!GetInstance() || !GetInstance()->kit) throw LinkException("ZumbrelLink is not initialized.");
    return GetInstance()->kit;
}

void LinkSystemObject::OnUpdate()
{
    while (!postActions.empty()) {
        // Taken off the queue before it runs, so an action that throws isn't repeated, and the
        // last one finds the queue empty and may call Initialize. Actions posted meanwhile run in
        // the same loop.
        const auto action = std::move(postActions.front());
        postActions.pop_front();
        action();
    }
}

} // namespace ZumbrelLink
