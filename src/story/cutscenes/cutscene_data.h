#pragma once
#include "core/common.h"
#include "engine/field.h"
#include "engine/scene_object.h"

// The timeline of a cutscene, as its template has it: each actor has tracks of clips. Times are frames of 1/60 s.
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

/// Where the timeline stands, and where it stood in the frame before.
struct Clock {
    float CurrentFrame = 0, PreviousFrame = 0, DeltaFrame = 0;
};

/// What a kind of clip does to its actor. Frames count from the clip's begin, and may lie outside of it when the
/// timeline has jumped. Whatever a clip doesn't find on its actor, it leaves alone.
class ClipBase : public Record, public Tracked {
public:
    virtual ~ClipBase() = default;
    /// Whenever the actor has become active, or has got its model.
    virtual void OnAwake() {}
    virtual void OnEnter(float /*frame*/) {}
    virtual void OnUpdate(float /*frame*/) {}
    virtual void OnLeave(float /*frame*/) {}

protected:
    /// How much of the clip has passed. One without a length is at its end.
    float Share(float frame) const { return LengthFrame > 0 ? frame / LengthFrame : 1; }

    Ref<SceneObject> actor; // a character's model, else the actor's own object
    float LengthFrame = 0;

private:
    friend class ClipData;
};

/// A span of the timeline, both ends included, with the settings of its kind:
///     { "ClipType": "FadeOut", "BeginFrame": 200, "EndFrame": 230, "Settings": { "FadeColor": "#ffffff" } }
class ClipData {
public:
    int BeginFrame = 0, EndFrame = 0;

    /// It waits to be entered again, without undoing what it may have done.
    void OnAwake(SceneObject& actorObject);
    /// Enters, updates or leaves it. One that the timeline has jumped over is entered all the same.
    void OnUpdate(const Clock& clock);
    /// None when it is of another kind.
    template <class T> T* As() const { return dynamic_cast<T*>(ActiveClip.get()); }

    struct Kind {
        std::string_view name;
        std::shared_ptr<ClipBase> (*make)();
        const engine::FieldType& (*fields)();
    };
    /// None for a name that no kind has.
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
    Field<eTrackGenderType> TargetGenderType{"TargetGenderType"}; // the avatars for whom it plays
    Field<std::string> Name{"Name"};
    Field<std::vector<ClipData>> ClipDatas{"ClipDatas"};
};

/// The first of this name below the root, depth first; the root itself doesn't count.
SceneObject* FindDeep(const SceneObject* root, std::string_view name);

} // namespace yondel::CutsceneData
