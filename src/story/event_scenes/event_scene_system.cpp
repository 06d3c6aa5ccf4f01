/*
 * Reads a scene's script into commands and runs them on a clock of its own. SceneStart loads and
 * parses the script. After that, each Advance updates the commands in script order and then moves
 * the clock, by the frame's duration or by a requested jump. A command that holds time ends the
 * pass early, so the clock and the commands after it wait. When no command is pending, End starts
 * WindUp, which reverts the changes and leaves the clearing to EventFinish.
 */
#include "story/event_scenes/event_scene_system.h"
#include "colosseum/menus/notices/ui_field_duel_held_notification.h"
#include "core/guarded.h"
#include "core/scope_exit.h"
#include "core/ui_utility.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_controller.h"
#include "field/presentation/model_light_component.h"
#include "field/scene/entry_steps.h"
#include "menus/field_menu/ui_field_menu.h"
#include "resources/resources_manager.h"
#include "social/chat/chat_log_model.h"
#include "story/event_scenes/event_character_data.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

void CloseMenus()
{
    WindowManager::Close({WindowIndex::GameMenu, WindowIndex::ChatWindow});
    ChatLogModel::GetChatLog().ChatWindowOpend = false;
    const auto* menu = WindowManager::GetWindow<UIFieldMenu>(WindowIndex::FieldMenu);
    if (auto* notice = menu ? menu->GetDuelHeldNotification() : nullptr; notice && notice->IsActiving())
        notice->Close();
}

} // namespace

EventSceneSystem& EventSceneSystem::Create()
{
    auto& system = Scene::Current().Create("EventSceneRootObject_").Add<EventSceneSystem>();
    system.CharacterRootObject = &Scene::Current().Create("CharacterRootObject", &system.transform);
    system.CharacterRootObject->Add<ModelLightComponent>();
    return system;
}

Routine EventSceneSystem::SceneStart(std::uint64_t eventCode, Ref<EventSceneSystem> parentEvent)
{
    const Ref<EventSceneSystem> self = this;
    // If this routine is dropped while the file is loading, the scene would otherwise count as
    // playing forever. After a normal load the flag is false and nothing happens here.
    const ScopeExit endsWhenGivenUp([self] {
        if (self && self->isLoadingSceneFile) self->EventFinish();
    });
    EntrySteps::Progress(0);
    CloseMenus();
    ParentEvent = parentEvent;
    object.name += std::to_string(eventCode);
    // From here on IsPlaying is true, while the loading flag keeps Advance from running a script
    // that isn't there yet.
    PlayingEventCode = eventCode;
    isLoadingSceneFile = true;

    EntrySteps::Progress(0.4f);
    const std::string file = ResourcesPath::GetEventSceneFilePath(eventCode);
    Answer<TextLines> script;
    co_await ControlText::LoadBlockCameraData(file, script.Callback());
    const TextLines lines = co_await script;
    if (!self || !isLoadingSceneFile) co_return; // the scene has been ended meanwhile
    EntrySteps::Progress(0.9f);
    ReadCoomands(lines, file);
    isLoadingSceneFile = false;
}

void EventSceneSystem::ReadCoomands(const TextLines& lines, const std::string& file)
{
    for (const auto& [key, value] : ReadKeyValues(lines, file)) {
        try {
            // An unknown key gives no command and is passed over without a log entry; only items
            // that throw are logged.
            if (auto command = Command::Read(*this, key, value)) CommandList.push_back(std::move(command));
        } catch (const Error& error) {
            Log(LogKind::Warning, Format("{0}: <{1}={2}> is left out: {3}", file, key, value, error.what()));
        }
    }
}

void EventSceneSystem::Advance()
{
    // UpdateCommands has to come last in this condition, because it runs the commands. If it
    // returns false, a requested jump stays stored until the clock is released.
    if (!IsPlaying() || isLoadingSceneFile || !windingUp.Done() || !UpdateCommands()) return;
    // Judged before the clock moves, so commands that Skip marks as started don't end the scene
    // until the next pass. An empty script is over at once.
    const bool isOver = std::ranges::none_of(CommandList, &Command::IsPending);
    if (const auto target = std::exchange(SkipCommandTime, std::nullopt)) {
        commandTime = *target;
        for (const auto& command : CommandList) Guard(command->GetCommand(), [&] { command->Skip(commandTime); });
    } else {
        // The clock moves after the update, so the first pass sees time 0 and commands starting at
        // 0 get their first update there.
        commandTime += object.GetScene().time.delta;
    }
    if (isOver) End();
}

bool EventSceneSystem::UpdateCommands()
{
    for (const auto& command : CommandList) {
        Guard(command->GetCommand(), [&] { command->Update(commandTime); });
        // Commands before the holding one are still updated in each frame, with an unchanged time.
        if (command->HoldsTime()) return false;
    }
    return true;
}

void EventSceneSystem::OnSkipFromUI(const Command& skipCommand)
{
    // Jumps only forward: at time 3, a skip command ending at 10 moves the clock to 10, but at
    // time 12 it does nothing.
    if (commandTime < skipCommand.EndTime) SkipCommandTime = skipCommand.EndTime;
}

void EventSceneSystem::End()
{
    // A second call while the scene is winding up has no effect.
    if (IsPlaying() && windingUp.Done()) windingUp = StartRoutine(WindUp());
}

/// Ends commands that are still running, and reverts the scene's changes unless its script has already done so.
Routine EventSceneSystem::WindUp()
{
    // Routines are stopped first, so that none goes on changing the field while the rest is
    // reverted. Interrupt already calls FinalizeCommand on a command that holds time, and
    // FinalizeCommands below may call it again, so an override must cope with two calls.
    for (const auto& command : CommandList) co_await Guarded(std::string(command->GetCommand()), command->Interrupt());
    for (const auto& command : CommandList) Guard(command->GetCommand(), [&] { command->Disable(); });
    if (needsFinalizing) co_await FinalizeCommands();
    EventFinish();
}

void EventSceneSystem::EventFinish()
{
    UIUtility::DeleteChildren(CharacterRootObject);
    CharacterList.clear();
    CommandList.clear();
    PlayingEventCode.reset();
    isLoadingSceneFile = false;
}

Routine EventSceneSystem::InitializeCommands()
{
    // Set before the first wait, so that a scene ended halfway through initialization is still
    // reverted.
    needsFinalizing = true;
    ResourcesManager::ReleaseAllResources(false);
    co_await NextFrame();
    const CameraComponent* camera = CameraUtil::FindCameraComponent();
    // Without such a command in the script, the player keeps control of the camera and there is
    // nothing to give back later.
    if (camera && camera->Control && !FindCommands("SwitchEventSceneCamera").empty()) {
        PreCameraControl = camera->Control;
        PreCameraControl->DetachInputControlEvent();
        prePose = CameraPose::Of(*PreCameraControl);
    }
    for (const auto& command : CommandList)
        co_await Guarded(std::string(command->GetCommand()), command->InitializeCommand());
    co_await NextFrame();
    ResourcesManager::ReleaseAllResources(false);
}

Routine EventSceneSystem::FinalizeCommands()
{
    std::vector<Command*> byPriority;
    for (const auto& command : CommandList) byPriority.push_back(command.get());
    // Highest first; the stable sort keeps script order among equals. LoadMap, with 100, thus
    // comes before commands with the default 0.
    std::ranges::stable_sort(byPriority, std::greater(), &Command::Priority);
    for (Command* command : byPriority)
        co_await Guarded(std::string(command->GetCommand()), command->FinalizeCommand());
    // Cleared only after all commands are done, so WindUp repeats a finalization that was stopped
    // midway.
    needsFinalizing = false;

    CameraComponent* camera = CameraUtil::FindCameraComponent();
    // The exchange makes sure that the control is handed back once, even if finalization runs
    // again.
    if (const auto control = std::exchange(PreCameraControl, nullptr); control && camera) {
        prePose.ApplyTo(*control);
        control->AttachInputControlEvent();
        camera->SetCameraControl(control);
    }
    co_await NextFrame();
    ResourcesManager::ReleaseAllResources(false);
}

// The pointers are valid until EventFinish clears the command list.
std::vector<EventSceneSystem::Command*> EventSceneSystem::FindCommands(std::string_view key) const
{
    std::vector<Command*> found;
    for (const auto& command : CommandList)
        if (command->GetCommand() == key) found.push_back(command.get());
    return found;
}

bool EventSceneSystem::IsExistCommandInParent(std::string_view key) const
{
    // The search starts at the parent, so this scene's own commands don't count, and an outermost
    // scene gets false.
    return ParentEvent && (!ParentEvent->FindCommands(key).empty() || ParentEvent->IsExistCommandInParent(key));
}

bool EventSceneSystem::IsCommandRunnigInParent(std::string_view key) const
{
    return ParentEvent && (std::ranges::any_of(ParentEvent->FindCommands(key), &Command::InTime) ||
                              ParentEvent->IsCommandRunnigInParent(key));
}

void EventSceneSystem::AddCharacterList(std::uint32_t objectID, EventCharacterData& objectData)
{
    // A later character with a used id isn't registered, but it still goes under the root and is
    // therefore deleted with the others.
    CharacterList.try_emplace(objectID, &objectData);
    objectData.transform.SetParent(&CharacterRootObject->transform);
}

EventCharacterData* EventSceneSystem::GetCharaData(std::uint32_t objectID) const
{
    const auto found = CharacterList.find(objectID);
    return found == CharacterList.end() ? nullptr : found->second.Get();
}

void EventSceneSystem::DestoryCharacter(std::uint32_t objectId)
{
    if (EventCharacterData* character = GetCharaData(objectId)) character->DeleteThisObject();
    // Frees the id; try_emplace would otherwise keep the old entry when a new character is added
    // under it.
    CharacterList.erase(objectId);
}

void EventSceneSystem::SetActiveAllCharacter(bool isActive) { UIUtility::SetActive(CharacterRootObject, isActive); }

void EventSceneSystem::EnqueueEffect(int id, EffectController& effect) { CachedEffectList[id].emplace_back(&effect); }

Ref<EffectController> EventSceneSystem::DequeueEffect(int id)
{
    // Effects come out in the order they were stored. Looking up an unknown id creates an empty
    // queue, which gives null.
    auto& queue = CachedEffectList[id];
    if (queue.empty()) return nullptr;
    const Ref<EffectController> first = queue.front();
    queue.pop_front();
    return first;
}

} // namespace yondel
