#pragma once
#include "core/common.h"

#include "engine/ui/tween.h"

namespace engine {
class Material;
}

namespace yondel {

/// Fades something of the 3D world.
class YondelTweenAlpha : public TweenOf<YondelTweenAlpha, float> {
public:
    YondelTweenAlpha() { from = to = 1; }
    float Value() const;
    void SetValue(float alpha);
    void SetStartToCurrentValue() { from = Value(); }
    void SetEndToCurrentValue() { to = Value(); }

private:
    Material* Target() const;
};

/// A colour tween that can save steps, and takes none while nothing of it is seen.
class UIYondelTweenColor : public TweenColor {
public:
    Field<float> WaitTime{"WaitTime"}; // seconds between two steps

protected:
    void Apply(float eased, bool finished) override;

private:
    float wait = 0;
};

/// A scale tween that moves as the one of a template does.
class UITweenScaleTemplateHelper : public Component {
public:
    void OnStart() override;
    void PlayForward();

private:
    Field<Ref<SceneObject>> tweenScalePrefab{"tweenScalePrefab"};
    Field<Ref<TweenScale>> tween{"tween"};
};

/// A tween that begins anew whenever it comes up.
class UITweenRestarter : public Component {
public:
    void OnEnable() override;

private:
    Field<Ref<UITweener>> tween{"tween"};
};

} // namespace yondel
