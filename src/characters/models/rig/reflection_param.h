#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include <optional>

namespace yondel {

class CharacterBaseModelSetting;

/// Animates one blend shape of a face towards a weight from 0 to 100. The shape "eye" also blinks, and "mouth" talks.
class ReflectionParam {
public:
    ReflectionParam(std::string name, int index, int target);

    /// Ignores patterns that don't contain this shape or are for another face.
    void SetActivePattern(const CharacterFacePatternData& pattern);
    void OnUpdate(const CharacterBaseModelSetting& settings, float delta);
    /// Whether the shape is meant for this face; 0 stands for all faces.
    bool IsTargetParam(int faceIndex) const { return faceIndex == 0 || faceIndex == target; }
    void SetTalkMouth(bool on);

    bool bStop = false; // no further blink begins
    std::optional<float> inputTalkOpenValue;

private:
    enum class Kind { Plain, Eyes, Mouth };
    enum class WinkStep { None, Wait, ToClose, ToOpen };
    enum class TalkStep { None, Start, ToOpen, ToClose, End };

    void SetValue(float value, std::optional<float> speed = {});
    void WaitForWink();
    void Wink(float delta);
    void Talk();
    void Write(const CharacterBaseModelSetting& settings) const;
    bool HasArrived() const { return nowValue == endValue; }

    std::string name;
    int index, target;
    Kind kind;
    float nowValue = 0, startValue = 0, endValue = 0, lerpSpeed = 1, lerpTime = 0;
    float defaultChangeTime = 5; // changes per second
    float patternValue = 0;

    WinkStep winkStep = WinkStep::None;
    float winkWaitTime = 0, winkRandomMinTime = 5, winkRandomMaxTime = 7, winkSpeed = 8;

    TalkStep talkStep = TalkStep::None;
    float talkOpenValue = 0;
    bool enableTalkMouth = false;
};

} // namespace yondel
