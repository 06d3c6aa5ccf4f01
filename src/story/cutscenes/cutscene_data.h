#pragma once
#include "core/common.h"
#include "engine/field.h"
#include "engine/scene_object.h"

// The timeline of a cutscene as stored in its template: each actor has tracks of clips. Times are frames of 1/60 s.
namespace yondel::CutsceneData {

constexpr float framesPerSecond = 60;

enum class eRace { None, Human, Elf, Dwarf, Ork, Gessy, LizzardMan };
enum class eGender { Male, Female };
enum class eTrackGenderType { All, Male, Female };
enum class eActorType { System, Camera, CameraTarget, CameraRoot, Character };
enum class eCharacterType { None, Avator, Yondel, Chara, Mob, Npc, MyYondel };
bool ReadName(std::string_view name, eRace& race);
bool ReadName(std::string_view name, eGender& gender);
bool ReadName(std::string_view name, eTrackGenderType& type);
bool ReadName(std::string_view name, eActorType& type);
bool ReadName(std::string_view name, eCharacterType& type);

/// The current position on the timeline, and that of the previous frame.
struct Clock {
    float CurrentFrame = 0, PreviousFrame = 0, DeltaFrame = 0;
};

/// Base of the clip types, which define what happens to the actor. Frames count from the clip's begin, and may lie
/// outside the clip after a jump on the timeline. Clips ignore whatever is missing on their actor.
class ClipBase : public Record, public Tracked {
public:
    virtual ~ClipBase() = default;
    /// Called when the actor becomes active or has got its model.
    virtual void OnAwake() {}
    virtual void OnEnter(float /*frame*/) {}
    virtual void OnUpdate(float /*frame*/) {}
    virtual void OnLeave(float /*frame*/) {}

protected:
    /// The elapsed share of the clip; 1 for a clip without a length.
    float Share(float frame) const { return LengthFrame > 0 ? frame / LengthFrame : 1; }

    Ref<SceneObject> actor; // the character's model, or else the actor's own object
    float LengthFrame = 0;

private:
    friend class ClipData;
};

/// A span of the timeline, both ends included, with the settings of its kind:
///     { "ClipType": "FadeOut", "BeginFrame": 200, "EndFrame": 230, "Settings": { "FadeColor": "#ffffff" } }
class ClipData {
public:
    int BeginFrame = 0, EndFrame = 0;

    /// Resets the clip so that it can be entered again. Doesn't undo its effects.
    void OnAwake(SceneObject& actorObject);
    /// Enters, updates or leaves the clip. Clips that the timeline has jumped over are entered as well.
    void OnUpdate(const Clock& clock);
    /// Null if the clip is of another type.
    template <class T> T* As() const { return dynamic_cast<T*>(ActiveClip.get()); }

    struct Kind {
        std::string_view name;
        std::shared_ptr<ClipBase> (*make)();
        const engine::FieldType& (*fields)();
    };
    /// Null if there is no type with this name.
    static const Kind* FindKind(std::string_view name);

private:
    friend struct FieldKind<ClipData>;
    void* Settings() const { return dynamic_cast<void*>(ActiveClip.get()); }

    const Kind* kind = nullptr;
    std::shared_ptr<ClipBase> ActiveClip;
    enum class eState { Asleep, Standby, Running } State = eState::Asleep;
};

} // namespace yondel::CutsceneData

template <> struct engine::FieldKind<yondel::CutsceneData::ClipData> {
    static const FieldType& Type();
};

namespace yondel::CutsceneData {

struct Track : Record {
    Field<eTrackGenderType> TargetGenderType{"TargetGenderType"}; // the gender of the avatars for which the track plays
    Field<std::string> Name{"Name"};
    Field<std::vector<ClipData>> ClipDatas{"ClipDatas"};
};

/// The first descendant with this name, depth first; excludes the root itself.
SceneObject* FindDeep(const SceneObject* root, std::string_view name);

} // namespace yondel::CutsceneData
