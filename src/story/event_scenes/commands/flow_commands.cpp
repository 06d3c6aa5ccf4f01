// Commands that control the scene itself: its initialization and finalization, jumps and windows.
#include "player/user_flag_model.h"
#include "story/event_scenes/commands/commands.h"
#include "story/event_scenes/event_character_data.h"
#include "story/event_scenes/event_scene_system.h"
#include "story/event_scenes/menu/ui_event_scene_menu.h"
#include "story/staging.h"
#include "ui/window/window_routines.h"

namespace yondel::EventScene {
namespace {

class InitializeCommands final : public EventSceneCommandBase {
    Routine TimeStopProcess() override { return CurrentSystem().InitializeCommands(); }
};

class FinalizeCommands final : public EventSceneCommandBase {
    Routine TimeStopProcess() override { return CurrentSystem().FinalizeCommands(); }
};

/// If several jumps happen in one frame, the first one counts. A skip by the player takes precedence over all of them.
class Goto : public EventSceneCommandBase {
    virtual void Condition(CommandParameters&) {}
    virtual bool Holds() const { return true; }

    void Parameters(CommandParameters& list) final
    {
        Condition(list);
        list(targetCommandTime);
    }
    void OnEnable() final
    {
        if (!CurrentSystem().SkipCommandTime && Holds()) CurrentSystem().SkipCommandTime = targetCommandTime;
    }

    float targetCommandTime = 0;
};

/// Jumps if a column of the avatar's master data has the given value. Never jumps if the scene hasn't created an
/// avatar.
template <auto Column> class IfAvatarGoto final : public Goto {
    void Condition(CommandParameters& list) override { list(code); }
    bool Holds() const override
    {
        constexpr std::uint32_t avatarId = 1;
        const EventCharacterData* avatar = Character(avatarId);
        return avatar && avatar->charaData && static_cast<std::int64_t>((*avatar->charaData).*Column) == code;
    }

    std::uint32_t code = 0;
};

class IfUnderUserFlagValueGoto final : public Goto {
    void Condition(CommandParameters& list) override { list(flagCategory, flagIndex, flagValue); }
    bool Holds() const override { return UserFlagModel::GetCategory(flagCategory).GetValue(flagIndex) <= flagValue; }

    std::uint64_t flagCategory = 0, flagIndex = 0;
    std::int64_t flagValue = 0;
};

/// A section that the player can skip.
class EventSkip final : public EventSceneCommandBase {
    void OnEnable() override { CurrentSystem().OnStartSkipCommand(*this); }
    void OnDisable() override { CurrentSystem().OnEndSkipCommand(*this); }
};

class HideWindow final : public EventSceneCommandBase {
    void OnEnable() override
    {
        tempWindow = &Staging::HideFieldWindows("EventScene:HideWindow", CurrentSystem().transform);
    }
    void OnDisable() override { UIUtility::DeleteObject(tempWindow); }

    Ref<SceneObject> tempWindow;
};

/// The menu is open from initialization to finalization, whatever the command's times are.
class OpenEventMenu final : public EventSceneCommandBase {
    Routine InitializeCommand() override
    {
        Menu = co_await MakeWindow<UIEventSceneMenu>();
        if (Menu) Menu->Set(CurrentSystem());
    }
    Routine FinalizeCommand() override
    {
        if (Menu) std::exchange(Menu, nullptr)->Remove(CurrentSystem());
        co_return;
    }

    Ref<UIEventSceneMenu> Menu;
};

constexpr CommandKind kinds[] = {
    Key<InitializeCommands>("InitializeCommands"),
    Key<FinalizeCommands>("FinalizeCommands"),
    Key<Goto>("Goto"),
    Key<IfAvatarGoto<&CharacterData::species>>("IfAvatarSpeciesGoto"),
    Key<IfAvatarGoto<&CharacterData::gender>>("IfAvatarGenderGoto"),
    Key<IfUnderUserFlagValueGoto>("IfUnderUserFlagValueGoto"),
    Key<EventSkip>("EventSkip"),
    Key<HideWindow>("HideWindow"),
    Key<OpenEventMenu>("OpenEventMenu"),
};

} // namespace

CommandKinds FlowCommands() { return kinds; }

} // namespace yondel::EventScene
