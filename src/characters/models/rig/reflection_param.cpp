/*
 * Moves the weight of one blend shape to a goal over time. SetActivePattern sets the resting value
 * and, for eyes and mouth, how they blink and talk. In OnUpdate these two state machines may first
 * pick a new goal through SetValue; then the value advances and is written to the mesh. HasArrived
 * tells them when a movement has ended.
 */
#include "characters/models/rig/reflection_param.h"

#include "core/ui_utility.h"
#include "field/presentation/character_base_model_setting.h"

#include "engine/graphics/mesh.h"
#include "engine/world/renderer.h"

namespace yondel {

namespace {
constexpr float fullWeight = 100;
}

ReflectionParam::ReflectionParam(std::string shape, int index, int target)
    : name(std::move(shape)), index(index), target(target), kind(Kind::Plain)
{
    if (name == "eye") kind = Kind::Eyes;
    if (name == "mouth") kind = Kind::Mouth;
}

void ReflectionParam::SetActivePattern(const CharacterFacePatternData& pattern)
{
    const auto weight = pattern.blendShapsParamList.Find(name);
    if (!weight || !IsTargetParam(pattern.targetFaceIndex)) return;
    defaultChangeTime = pattern.changeSpeed;
    patternValue = *weight;
    SetValue(patternValue);
    if (kind == Kind::Eyes) {
        winkRandomMinTime = pattern.winkWaitTimeMin;
        winkRandomMaxTime = pattern.winkWaitTimeMax;
        winkSpeed = pattern.winkSpeed;
        winkStep = WinkStep::None;
        // Has to follow the assignments above, since the first wait is drawn from the new times.
        if (pattern.enableAutoWink) WaitForWink();
    } else if (kind == Kind::Mouth) {
        enableTalkMouth = pattern.enableTalkMouth;
        talkOpenValue = pattern.taklMouth;
    }
}

/// Small changes run up to twice as fast as changes over the whole range.
void ReflectionParam::SetValue(float value, std::optional<float> speed)
{
    startValue = nowValue;
    endValue = value;
    lerpTime = 0;
    // At a speed of 5, a change by 100 runs at 5 * (2 - 1) = 5 and takes 0.2 seconds; a change by
    // 50 runs at 7.5 and takes about 0.13.
    lerpSpeed = speed.value_or(defaultChangeTime) * (2 - std::abs(value - nowValue) / fullWeight);
}

void ReflectionParam::OnUpdate(const CharacterBaseModelSetting& settings, float delta)
{
    if (winkStep != WinkStep::None) Wink(delta);
    if (enableTalkMouth) Talk();
    if (HasArrived()) return;
    lerpTime += delta * lerpSpeed;
    // Ends on the goal itself, because HasArrived compares exactly. A rounded result could keep
    // the state machines waiting forever.
    nowValue = lerpTime >= 1 ? endValue : Lerp(startValue, endValue, lerpTime);
    Write(settings);
}

/// The shape indices of the second face continue those of the first.
void ReflectionParam::Write(const CharacterBaseModelSetting& settings) const
{
    SkinnedMeshRenderer* face = settings.GetFaceMeshRenderer(target);
    if (!face || !face->mesh) return;
    // If the mesh has 10 shapes, index 12 of the second face is written to shape 2.
    face->SetBlendShapeWeight(target >= 2 ? index - static_cast<int>(face->mesh->blendShapes.size()) : index, nowValue);
}

void ReflectionParam::WaitForWink()
{
    winkStep = WinkStep::Wait;
    winkWaitTime = UIUtility::Random(winkRandomMinTime, winkRandomMaxTime);
}

void ReflectionParam::Wink(float delta)
{
    if (winkStep == WinkStep::Wait) {
        // `bStop` also halts the countdown. A blink that has begun still closes and opens.
        if (bStop || (winkWaitTime -= delta) >= 0) return;
        winkStep = WinkStep::ToClose;
        SetValue(fullWeight, winkSpeed);
    } else if (HasArrived() && winkStep == WinkStep::ToClose) {
        winkStep = WinkStep::ToOpen;
        SetValue(patternValue, winkSpeed);
    } else if (HasArrived()) {
        WaitForWink();
    }
}

// Alternates between open and closed until SetTalkMouth ends it, then returns to the pattern's
// value. `inputTalkOpenValue` is read when an opening begins, so a later change counts from the
// next one.
void ReflectionParam::Talk()
{
    const auto go = [this](TalkStep step, float value) {
        talkStep = step;
        SetValue(value);
    };
    if (talkStep == TalkStep::Start || (talkStep == TalkStep::ToClose && HasArrived()))
        go(TalkStep::ToOpen, inputTalkOpenValue.value_or(talkOpenValue));
    else if (talkStep == TalkStep::ToOpen && HasArrived())
        go(TalkStep::ToClose, 0);
    else if (talkStep == TalkStep::End)
        go(TalkStep::None, patternValue);
}

void ReflectionParam::SetTalkMouth(bool on)
{
    const bool talks = talkStep != TalkStep::None && talkStep != TalkStep::End;
    // Asking again for the current state changes nothing, so the cycle doesn't restart.
    if (kind == Kind::Mouth && on != talks) talkStep = on ? TalkStep::Start : TalkStep::End;
}

} // namespace yondel
