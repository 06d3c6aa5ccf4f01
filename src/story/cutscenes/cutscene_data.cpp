/*
 * Reads the tracks' data and drives each clip through its states. A clip is read or copied as
 * Asleep, OnAwake gives it an actor and puts it on Standby, and OnUpdate enters, updates and
 * leaves it as the clock passes its frames. Leaving returns it to Standby, so it can play again
 * when the clock comes back.
 */
#include "story/cutscenes/cutscene_data.h"
#include "core/ui_utility.h"
#include "engine/json.h"

namespace yondel::CutsceneData {
namespace {

/// For enumerations whose values count from 0.
template <class T> bool ReadInOrder(std::initializer_list<std::string_view> names, std::string_view name, T& member)
{
    const auto found = std::ranges::find(names, name);
    // The position in the list is the value, so a list must match its enumeration's order: "Elf"
    // is at 2 and gives 2. An unknown name leaves the member as it was.
    if (found != names.end()) member = static_cast<T>(found - names.begin());
    return found != names.end();
}

} // namespace

bool ReadName(std::string_view name, eRace& race)
{
    return ReadInOrder({"None", "Human", "Elf", "Dwarf", "Ork", "Gessy", "LizzardMan"}, name, race);
}
bool ReadName(std::string_view name, eGender& gender) { return ReadInOrder({"Male", "Female"}, name, gender); }
bool ReadName(std::string_view name, eTrackGenderType& type)
{
    return ReadInOrder({"All", "Male", "Female"}, name, type);
}
bool ReadName(std::string_view name, eActorType& type)
{
    return ReadInOrder({"System", "Camera", "CameraTarget", "CameraRoot", "Character"}, name, type);
}
bool ReadName(std::string_view name, eCharacterType& type)
{
    return ReadInOrder({"None", "Avator", "Yondel", "Chara", "Mob", "Npc", "MyYondel"}, name, type);
}

void ClipData::OnAwake(SceneObject& actorObject)
{
    if (!ActiveClip) return;
    // Actor and length are set first, because the clip's own OnAwake may use them.
    ActiveClip->actor = &actorObject;
    ActiveClip->LengthFrame = static_cast<float>(EndFrame) - static_cast<float>(BeginFrame);
    ActiveClip->OnAwake();
    State = eState::Standby;
}

void ClipData::OnUpdate(const Clock& clock)
{
    // Only OnAwake ends Asleep, and only with an ActiveClip, so the pointer is valid once the
    // first test has passed.
    if (State == eState::Asleep || !ActiveClip->actor) return;
    const auto begin = static_cast<float>(BeginFrame), end = static_cast<float>(EndFrame);
    const float now = clock.CurrentFrame, frame = now - begin;
    if (State == eState::Standby) {
        // Tests the whole stretch since the last update, in either direction, so that a short clip
        // isn't jumped over. For a clip from 10 to 11, a step from 9 to 12 still enters it, with
        // frame 2, and the next update leaves it.
        const auto [from, to] = std::minmax(clock.PreviousFrame, now);
        if (clock.DeltaFrame == 0 || to < begin || from > end) return;
        State = eState::Running;
        ActiveClip->OnEnter(frame);
    } else if (now < begin || now > end) {
        State = eState::Standby;
        return ActiveClip->OnLeave(frame);
    }
    ActiveClip->OnUpdate(frame);
}

SceneObject* FindDeep(const SceneObject* root, std::string_view name)
{
    return root ? Utility::FindSceneObject(*root, name) : nullptr;
}

} // namespace yondel::CutsceneData

const engine::FieldType& engine::FieldKind<yondel::CutsceneData::ClipData>::Type()
{
    using yondel::CutsceneData::ClipData;
    // not a Record: a clip's settings depend on its kind, so layouts can't check them
    static const FieldType type{FieldType::Shape::Calls,
        [](void* field, const Json& value, const FieldContext& context) {
            ClipData& clip = *static_cast<ClipData*>(field);
            clip.kind = ClipData::FindKind(value["ClipType"].Text());
            if (!clip.kind) return false;
            clip.BeginFrame = TruncateTo<int>(value["BeginFrame"].Number());
            // Without an EndFrame the clip lasts one frame: a begin of 30 gives an end of 31.
            clip.EndFrame = TruncateTo<int>(value["EndFrame"].Number(clip.BeginFrame + 1.0));
            clip.ActiveClip = clip.kind->make();
            const Json* settings = value.Find("Settings");
            return !settings || clip.kind->fields().read(clip.Settings(), *settings, context);
        },
        [](void* to, const void* from, const ObjectCopies& copies) {
            const ClipData& source = *static_cast<const ClipData*>(from);
            ClipData& clip = *static_cast<ClipData*>(to) = source;
            if (!clip.kind) return;
            // The copy gets an instance of its own, since two actors sharing one would overwrite
            // each other's actor and state. It starts Asleep and must be woken before it plays.
            clip.ActiveClip = clip.kind->make();
            clip.State = ClipData::eState::Asleep;
            clip.kind->fields().copy(clip.Settings(), source.Settings(), copies);
        }};
    return type;
}
