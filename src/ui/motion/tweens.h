#pragma once
#include "core/common.h"

#include "engine/ui/tween.h"

namespace engine {
class Material;
}

namespace yondel {

/// Fades the material of an object in the 3D world.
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

/// A colour tween that can update less often than every frame, and doesn't update a disabled widget until its end.
class UIYondelTweenColor : public TweenColor {
public:
    Field<float> WaitTime{"WaitTime"}; // seconds between two steps

protected:
    void Apply(float eased, bool finished) override;

private:
    float wait = 0;
};

/// Gives a scale tween the values, curve and duration of another tween that serves as a template.
class UITweenScaleTemplateHelper : public Component {
public:
    void OnStart() override;
    void PlayForward();

private:
    Field<Ref<SceneObject>> tweenScalePrefab{"tweenScalePrefab"};
    Field<Ref<TweenScale>> tween{"tween"};
};

/// Restarts a tween each time its object becomes active.
class UITweenRestarter : public Component {
public:
    void OnEnable() override;

private:
    Field<Ref<UITweener>> tween{"tween"};
};

} // namespace yondel
