#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/types.h"

#include "engine/animation/clip.h"
#include "engine/date_time.h"

#include <map>
#include <optional>

namespace masterdata {
struct CharacterFacePatternData;
}

namespace yondel {

class CharacterBaseModelSetting;
class MotionController;
class ReflectionParam;

/// Animates a character's face: shows the requested expression with the highest priority, blinks, and moves the mouth
/// for talking. Requested expressions survive a change of model.
class CharacterFaceController final : public YondelBehaviour {
public:
    static constexpr int DefaultPatternDataCode = 1;

    CharacterFaceController();
    ~CharacterFaceController() override;

    /// Sets the model of this controller. Does nothing without a model.
    void SetSetting(MotionController* motionCtrl);
    void SetSettingFromObject(SceneObject& model);
    void OnModelSwitch(MotionController* motionCtrl) { SetSetting(motionCtrl); }
    void OnResetModel(MotionController* motionCtrl) { SetSetting(motionCtrl); }
    /// Whether the model has a face that moves. Without one, Add does nothing.
    bool IsValidReflectionParam() const { return !ReflectionParamList.empty(); }

    /// With a delay, the expression ends by itself after that time. Adding it again can only extend the time.
    void Add(int code, float delayRemoveSeconds = 0, std::uint64_t baseCharacterCode = 0, std::uint64_t personCode = 0);
    void Remove(int code);
    void RemoveAll();
    /// Drops all requested expressions, without changing the face.
    void Restart();
    void SetTalkMouth(bool on, std::optional<float> openMouthSize = {});
    void StopEyeAnimation() { PauseBlinking(true); }
    void StartEyeAnimation() { PauseBlinking(false); }

    /// The version of the expression for this code of the PersonTable or the costume that is worn, or else for this
    /// character, or else for everybody.
    static Row<CharacterFacePatternData> GetPatternData(
        int code, std::uint64_t baseCharacterCode, std::uint64_t personCode);

private:
    struct Requested {
        int code;
        Row<CharacterFacePatternData> pattern;
    };

    void OnUpdate() override;
    void RemoveDue();
    void UpdateFacePatternList();
    void PauseBlinking(bool pause);

    Ref<CharacterBaseModelSetting> setting;
    std::vector<ReflectionParam> ReflectionParamList;
    std::vector<Requested> ActiveFacePatternList;
    Row<CharacterFacePatternData> ActiveFacePattern;
    std::map<int, double> DelayRemoveRequestDic; // for each expression, the real time at which it ends
};

/// The position of the eye texture over the time of a cutscene motion.
struct EyeAnimationClip : Asset, Record {
    Field<Curve> EyeU{"EyeU"}, EyeV{"EyeV"};
};

/// Marks an object at which eyes look.
class EyeTargetObject final : public Component {};

} // namespace yondel
