// Commands for the scene's characters. They move with the same controllers as characters moved by a server.
#include "characters/models/rig/character_attention_controller.h"
#include "characters/models/rig/character_face_controller.h"
#include "field/map/block_manager.h"
#include "field/objects/remote_object_controller.h"
#include "field/objects/states/object_state_controller.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/database_asset.h"
#include "net/vectors.h"
#include "story/event_scenes/commands/commands.h"
#include "story/event_scenes/event_character_data.h"
#include "story/event_scenes/event_scene_system.h"

namespace yondel::EventScene {
namespace {

/// Does nothing when the scene has no such character.
class CharacterCommand : public EventSceneCommandBase {
public:
    std::uint32_t ObjectId = 0;

protected:
    // Subclasses put their work in Begin and End, which only run with a character. One that
    // overrides OnEnable or OnDisable must call this version, or CurrentCharacter is never set.
    void OnEnable() override
    {
        if ((CurrentCharacter = Character(ObjectId))) Begin(*CurrentCharacter);
    }
    void OnDisable() override
    {
        if (CurrentCharacter) End(*CurrentCharacter);
    }
    virtual void Begin(EventCharacterData& character) = 0;
    // Stays empty for commands whose result outlasts the span, such as a new position.
    virtual void End(EventCharacterData&) {}

    Ref<EventCharacterData> CurrentCharacter;
};

/// Takes the time of its span; without a span, moves at the character's own speed.
class MoveCharacter final : public CharacterCommand {
    // The points come last because Rest takes everything that is left. "1,0,1,0,0,0,0,5,0,0" makes
    // character 1 run, with gravity, through (0,0,0) and (5,0,0).
    void Parameters(CommandParameters& list) override
    {
        list(ObjectId, CurveSplit, MoveStyle, GravityNeglect);
        list.Rest(MovePoints);
    }
    void Begin(EventCharacterData& character) override
    {
        if (!character.RemoteCtrl || MovePoints.empty()) return;
        character.SetMoveStyle(MoveStyle > 0);
        character.IsGravityNeglect = GravityNeglect;

        // The path begins where the character stands, so the way to the first point counts towards
        // the length.
        Vec3 last = character.transform.Position();
        RemoteObjectController::Path path{c3sVector(last)};
        float length = 0;
        for (const Vec3 point : WayPointSystem::CurveRoot(MovePoints, CurveSplit)) {
            // The exchange yields the previous point and stores the current one. From (0,0,0)
            // through (3,0,0) to (3,0,4) the length is 3 + 4 = 7, and after the loop "last" is the
            // goal that Arrive needs.
            length += glm::distance(std::exchange(last, point), point);
            path.push_back(c3sVector(point));
        }
        // A span that is too short counts as no span, and the time then follows from the speed: a
        // length of 7 at speed 3.5 takes 2 seconds.
        float seconds = EndTime - StartTime;
        if (seconds < shortestSpan) {
            // Written as a negation so that NaN is caught as well as 0. Without a usable speed
            // there is no duration to divide out, so the character is put at the goal at once.
            if (!(character.ActualMoveSpeed() > 0)) return Arrive(character, last);
            seconds = length / character.ActualMoveSpeed();
        }
        // The controller is given the time of arrival, not a duration, so the seconds are added to
        // the character's current time.
        character.RemoteCtrl->OnRecvMoveNotify(character.NowTime().AddSeconds(seconds).time, path, true, false);
    }
    static void Arrive(EventCharacterData& character, Vec3 goal)
    {
        BlockManager::ResetTransform(&character, goal);
        character.RemoteCtrl->ResetMoveAndRotate();
    }

    int CurveSplit = 0, MoveStyle = 0; // MoveStyle: above 0 the character runs
    bool GravityNeglect = false;
    std::vector<Vec3> MovePoints;
};

class SetCharacterPosition final : public CharacterCommand {
    void Parameters(CommandParameters& list) override { list(ObjectId, Pos, RotY); }
    void Begin(EventCharacterData& character) override
    {
        // The position is set even for a character without a controller. If there is one, it is
        // reset afterwards, as in MoveCharacter::Arrive.
        BlockManager::ResetTransform(&character, Pos, RotY);
        if (character.RemoteCtrl) character.RemoteCtrl->ResetMoveAndRotate();
    }

    Vec3 Pos{0};
    float RotY = 0;
};

class RotateCharacter final : public CharacterCommand {
    void Parameters(CommandParameters& list) override { list(ObjectId, RotY); }
    void Begin(EventCharacterData& character) override
    {
        if (!character.RemoteCtrl) return;
        // The turn is sent as the cancelling of a move at the current position, with a new
        // direction in whole degrees: 450.7 becomes 450 and then 90. The remainder keeps its sign,
        // so -90 stays -90.
        character.RemoteCtrl->OnRecvMoveCancelNotify(
            c3sVectorDirection(character.transform.Position(), TruncateTo<int>(RotY) % 360));
    }

    float RotY = 0;
};

class ActionCharacter final : public CharacterCommand {
public:
    // Public because GetActionListForTarget reads both ids.
    std::uint32_t StartActionId = 0;
    std::optional<std::uint32_t> LoopActionId;

private:
    void Parameters(CommandParameters& list) override { list(ObjectId, StartActionId, LoopActionId); }
    void Begin(EventCharacterData& character) override
    {
        // The reaction is forced when the command starts and lasts until End requests its end.
        // Without a loop id, the state receives an empty optional.
        if (character.StateCtrl)
            character.StateCtrl->ForceChangeState(OBJECT_STATE::REACTION, ReactionExtend{StartActionId, LoopActionId});
    }
    void End(EventCharacterData& character) override
    {
        if (character.StateCtrl) character.StateCtrl->RequestStateEnd(OBJECT_STATE::REACTION);
    }
};

EventCharacterAttentionController* AttentionOf(const EventCharacterData& character)
{
    // Gives null when the character has no attention controller or one of another type, so callers
    // have to check the result.
    return dynamic_cast<EventCharacterAttentionController*>(character.AttentionCtrl.Get());
}

class CharacterAttention final : public CharacterCommand {
    void Parameters(CommandParameters& list) override { list(ObjectId, TargetObjectId, Priotiry); }
    void Begin(EventCharacterData& character) override
    {
        // Both characters must exist: the one that looks and the one that is looked at.
        EventCharacterData* target = Character(TargetObjectId);
        if (auto* attention = AttentionOf(character); attention && target) attention->AddEventObject(*target, Priotiry);
    }
    void End(EventCharacterData& character) override
    {
        // Only the target's id is kept between Begin and End, so the target is looked up again. If
        // it no longer exists, nothing is removed.
        const EventCharacterData* target = Character(TargetObjectId);
        if (auto* attention = AttentionOf(character); attention && target)
            attention->RemoveEventObject(target->ObjectID);
    }

    std::uint32_t TargetObjectId = 0, Priotiry = 0;
};

class PositionAttention final : public CharacterCommand {
    void Parameters(CommandParameters& list) override { list(ObjectId, Pos, Priotiry); }
    void Begin(EventCharacterData& character) override
    {
        if (auto* attention = AttentionOf(character)) attention->AddEventPosition(Pos, Priotiry);
    }
    void End(EventCharacterData& character) override
    {
        // The entry is identified by its priority alone; the position isn't passed.
        if (auto* attention = AttentionOf(character)) attention->RemoveEventPosition(Priotiry);
    }

    Vec3 Pos{0};
    std::uint32_t Priotiry = 0;
};

class Facial final : public CharacterCommand {
    void Parameters(CommandParameters& list) override { list(ObjectId, PatternTableCode); }
    void Begin(EventCharacterData& character) override
    {
        if (character.FaceCtrl) character.FaceCtrl->Add(PatternTableCode);
    }
    void End(EventCharacterData& character) override
    {
        // Must use the same code as Begin, because the code identifies the pattern to remove.
        if (character.FaceCtrl) character.FaceCtrl->Remove(PatternTableCode);
    }

    int PatternTableCode = 0;
};

class LipSync : public CharacterCommand {
protected:
    // Plain LipSync never reads this value, so it stays empty there. TalkCharacter fills it from
    // its third parameter.
    std::optional<float> OpenMouthSize;

private:
    void Parameters(CommandParameters& list) override { list(ObjectId); }
    void Begin(EventCharacterData& character) override
    {
        if (character.FaceCtrl) character.FaceCtrl->SetTalkMouth(true, OpenMouthSize);
    }
    void End(EventCharacterData& character) override
    {
        if (character.FaceCtrl) character.FaceCtrl->SetTalkMouth(false);
    }
};

/// The line is shown and played even if its speaker is missing. The voice continues after the span.
class TalkCharacter final : public LipSync {
    void Parameters(CommandParameters& list) override { list(ObjectId, EventSceneTalkTableKind, OpenMouthSize); }
    void OnEnable() override
    {
        // The line is chosen by the code of the playing scene together with this command's number,
        // so the same number can mean another line in another scene.
        const auto line = DatabaseAsset::GetInstance().GetCutsceneTalkTableData(
            CurrentSystem().PlayingEventCode.value_or(0), EventSceneTalkTableKind);
        CurrentSystem().OnStartTalkCommand(*this, line);
        // Has to run before the voice starts, because it finds CurrentCharacter, whose object is
        // passed to PlayVoice. A missing speaker leaves null there.
        LipSync::OnEnable();
        if (const auto& sound = SoundManager::GetInstance(); sound && line)
            sound->PlayVoice(
                static_cast<int>(line->voiceID), 1, CurrentCharacter ? &CurrentCharacter->object : nullptr);
    }
    void OnDisable() override
    {
        CurrentSystem().OnEndTalkCommand(*this);
        LipSync::OnDisable();
    }

    std::uint32_t EventSceneTalkTableKind = 0;
};

constexpr CommandKind kinds[] = {
    Key<MoveCharacter>("MoveCharacter"),
    Key<SetCharacterPosition>("SetCharacterPosition"),
    Key<RotateCharacter>("RotateCharacter"),
    Key<ActionCharacter>("ActionCharacter"),
    Key<EventSceneCommandBase>("SetCharacterLookTarget"), // only delays the end of the scene
    Key<CharacterAttention>("CharacterAttention"),
    Key<PositionAttention>("PositionAttention"),
    Key<TalkCharacter>("TalkCharacter"),
    Key<Facial>("Facial"),
    Key<LipSync>("LipSync"),
};

} // namespace

CommandKinds CharacterCommands() { return kinds; }

// Collects the actions that one character uses in the scene, each id once and in order of first
// use.
std::vector<std::uint32_t> GetActionListForTarget(const EventSceneSystem& scene, std::uint32_t objectId)
{
    std::vector<std::uint32_t> actions;
    for (const EventSceneCommandBase* command : scene.FindCommands("ActionCharacter")) {
        // The cast is unchecked and relies on the table above, which ties the key
        // "ActionCharacter" to this class.
        const auto& action = static_cast<const ActionCharacter&>(*command);
        if (action.ObjectId != objectId) continue;
        // Without a loop, the start id simply appears twice and the second is dropped. Commands
        // with 5 and loop 6, then 6 alone, then 5 and loop 7 give 5, 6, 7.
        for (const std::uint32_t id : {action.StartActionId, action.LoopActionId.value_or(action.StartActionId)})
            if (std::ranges::count(actions, id) == 0) actions.push_back(id);
    }
    return actions;
}

} // namespace yondel::EventScene
