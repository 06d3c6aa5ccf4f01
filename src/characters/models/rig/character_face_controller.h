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

/// Moves a character's face: of the expressions that were asked for it shows the one of the highest priority, blinks,
/// and opens and closes the mouth for talking. What was asked for outlasts a change of model.
class CharacterFaceController final : public YondelBehaviour {
public:
    static constexpr int DefaultPatternDataCode = 1;

    CharacterFaceController();
    ~CharacterFaceController() override;

    /// The model of this controller; without one nothing changes.
    void SetSetting(MotionController* motionCtrl);
    void SetSettingFromObject(SceneObject& model);
    void OnModelSwitch(MotionController* motionCtrl) { SetSetting(motionCtrl); }
    void OnResetModel(MotionController* motionCtrl) { SetSetting(motionCtrl); }
    /// Whether the model has a face that moves. Without one, Add does nothing.
    bool IsValidReflectionParam() const { return !ReflectionParamList.empty(); }

    /// With a delay it ends by itself; a further one can only make it last longer.
    void Add(int code, float delayRemoveSeconds = 0, std::uint64_t baseCharacterCode = 0, std::uint64_t personCode = 0);
    void Remove(int code);
    void RemoveAll();
    /// Forgets what was asked for, and leaves the face as it is.
    void Restart();
    void SetTalkMouth(bool on, std::optional<float> openMouthSize = {});
    void StopEyeAnimation() { PauseBlinking(true); }
    void StartEyeAnimation() { PauseBlinking(false); }

    /// The version for this person or what he wears, else for this character, else for everybody.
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
    std::map<int, double> DelayRemoveRequestDic; // in real time
};

/// Where the picture of the eyes lies over the time of a cutscene's motion.
struct EyeAnimationClip : Asset, Record {
    Field<Curve> EyeU{"EyeU"}, EyeV{"EyeV"};
};

/// Marks what eyes look at.
class EyeTargetObject final : public Component {};

} // namespace yondel
