#pragma once
#include "core/action_data_base.h"
#include "core/common.h"
#include "core/motion_id.h"
#include "core/shared.h"

#include "engine/math.h"

#include <optional>
#include <span>
#include <string>
#include <vector>

namespace engine {
class SceneObject;
class Transform;
} // namespace engine

namespace yondel {

/// A line of an action file, cut at its commas.
using ActionColumns = std::span<const std::string_view>;

/// Base of the kinds of rows that an action has (effects, sounds and so on). Each kind lists its columns once, for
/// reading and for writing.
template <class Self, ACTIONDATA_TYPE Type> struct ActionRow : ActionDataBase {
    ActionRow() { type = Type; }
    /// Throws Error(Format) if a required number is missing.
    void Load(ActionColumns codes);
    std::string ExportText() const override;
    std::shared_ptr<ActionDataBase> Clone() const override
    {
        return std::make_shared<Self>(static_cast<const Self&>(*this));
    }
};

struct ActionMaterialColorData final : ActionRow<ActionMaterialColorData, ACTIONDATA_TYPE::MATERIAL_COLOR> {
    std::int32_t tableCode = 0;
    float timeLimit = 0; // the action's time at which the colour ends; 0 for never
    bool isDeleteTogetherActionEnd = false;
};

struct DrawEffectData final : ActionRow<DrawEffectData, ACTIONDATA_TYPE::EFFECT> {
    /// A slot (100 to 114) holds one effect, which the next effect for this slot replaces.
    enum class EffectPlayType : std::uint32_t { Normal, DeleteActionEnd, StandAlone, Slot_100 = 100, Slot_114 = 114 };

    std::uint32_t selfEffectID = 0, othersEffectID = 0; // effects on the player's own character and on all others
    bool loop = false;
    Vec3 offsetPosition{0}, offsetRotation{0};
    std::string linkTargetName; // the bone that the effect follows
    float triggerInvocationTime = 0;
    std::int32_t triggerNumber = 0;
    float scale = -1; // from -1 up to 0: the character's scale of effects; below -1: that of its distant model
    EffectPlayType PlayType = EffectPlayType::StandAlone;
    float playSpeed = 1;

    bool IsDependentOnMainAction() const override { return true; }
    bool IsDeleteTogetherActionEnd() const { return PlayType == EffectPlayType::DeleteActionEnd; }
    bool IsStandAlone() const { return PlayType == EffectPlayType::StandAlone; }
    /// None without a name, or when the model has no such bone. Looked up once for each model.
    Transform* GetLinkTargetObject(SceneObject& targetRootObject) const;

private:
    mutable Ref<Transform> linkTargetObject;
};
using EffectPlayType = DrawEffectData::EffectPlayType;

struct ActionCharacterFaceData final : ActionRow<ActionCharacterFaceData, ACTIONDATA_TYPE::CHARACTER_FACE> {
    std::int32_t tableCode = 0;
    float timeLimit = 0;
    std::uint64_t baceCharacterCode = 0;
};

struct SeData final : ActionRow<SeData, ACTIONDATA_TYPE::SE> {
    std::int32_t seID = 0;
    float volume = 1, pitch = 1;
    std::string linkTargetName; // the bone at which the sound plays
    bool enableListener = false;
};

struct TriggerData final : ActionRow<TriggerData, ACTIONDATA_TYPE::TRIGGER> {
    std::string triggerType, param;
};

enum class ACTION_EVENTDATA_TYPE : std::int32_t { NONE_EVENT, HIT_CAMERA_VIBRATION, CAMERA_VIBRATION };

struct EventData final : ActionRow<EventData, ACTIONDATA_TYPE::EVENT> {
    ACTION_EVENTDATA_TYPE eventType = ACTION_EVENTDATA_TYPE::NONE_EVENT;
    std::int32_t eventID = 0;
};

struct ActionRealTimeTalkData final : ActionRow<ActionRealTimeTalkData, ACTIONDATA_TYPE::REAL_TIME_TALK> {
    std::uint32_t kind = 0;
};

struct ActionCameraEffectData final : ActionRow<ActionCameraEffectData, ACTIONDATA_TYPE::CAMERA_EFFECT> {
    std::uint32_t CameraEffectCode = 0; // a camera shake
    std::uint32_t HeavySkillAnimationCode = 0, LightSkillAnimationCode = 0;
    float HeavySkillAnimationPlaySeconds = 0, LightSkillAnimationPlaySeconds = 0, LightSkillAnimationStartTime = 0;
};

/// An action of a character: a motion, and rows that play effects, sounds and others at their times.
struct ActionData {
    static constexpr std::size_t VARIATION_INDEX = 6;
    static constexpr int EveryVariation = -1;

    std::uint32_t actionID = 0;
    MOTION_ID motionID = F_IDLE;
    bool isLoop = false;
    std::optional<float> lifeTime; // how long the action lasts; none: as long as its motion
    float playSpeedRate = 1;
    int variation = EveryVariation; // only characters of this variation use the action
    std::vector<std::shared_ptr<ActionDataBase>> list_action;

    /// Reads an action without its effects, sounds and other rows. Throws Error(Format) if id or variation isn't a
    /// number.
    static ActionData Read(ActionColumns codes);
    /// Makes a copy with effects, sounds and other rows of its own; a plain copy shares them.
    ActionData DeepCopy() const;
};

/// The actions of one character, with unique ids. A controller may share them with others.
using ActionDatas = std::vector<Shared<ActionData>>;
using SharedActions = Shared<ActionDatas>;

} // namespace yondel
