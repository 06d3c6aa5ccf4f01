#pragma once
#include "core/yondel_behaviour.h"

#include "engine/physics/physics.h"
#include "engine/ui/tween.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_sprite.h"
#include "engine/world/renderer.h"

#include <array>

namespace yondel {

/// A colour that clips can move, channel by channel, for widgets.
class WidgetColorModificationBase : public YondelBehaviour {
public:
    enum class UpdateType { Type_Color, Type_Alpha };
    Field<float> r{"r", 1}, g{"g", 1}, b{"b", 1}, a{"a", 1};
    Field<bool> enable{"enable"}; // every frame
    void OnLateUpdate() override
    {
        if (enable) UpdateColor();
    }

protected:
    virtual void UpdateColor() = 0;
    void Take(const Color& color);
    void Give(UIWidget* widget) const;
    Field<UpdateType> updateType{"updateType", UpdateType::Type_Color};
};
class WidgetColorModification : public WidgetColorModificationBase {
public:
    Field<Ref<UIWidget>> widget{"widget"}; // none: the object's own
    void OnStart() override;

protected:
    void UpdateColor() override { Give(widget.Get()); }
};
/// For all widgets that are active below it.
class ChildWidgetColorModification : public WidgetColorModificationBase {
public:
    Field<bool> findUI{"findUI"}; // anew, in this frame
    Field<std::vector<Ref<UIWidget>>> list{"list"};
    bool FindChildWidget();
    bool IsValid() const { return !list.empty(); }
    void OnStart() override;
    void OnLateUpdate() override;

protected:
    void UpdateColor() override;
};
class SpriteColorModification : public WidgetColorModification {};

/// More of what the game does with buttons.
struct PlydraExtensions {
    static void SetColorAll(UIButton& button, const Color& color);
    static void SetColorAllWithoutDisable(UIButton& button, const Color& color);
    static void SetSpriteAll(UIButton& button, const std::string& spriteName);
    static void SetColorState(UIButton& button, UIButton::State state, bool immediate);
    /// With the labels on it.
    static void SetColorRecursive(
        UIButton& button, bool enabled, const Color& enabledColor, const Color& disabledColor);
};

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

/// A ring or fan on the ground, as the renderer of all rings reads it.
struct Ring {
    Vec3 position;
    Quat rotation;
    Vec3 scale;
    float innerPercentage, fanAngle;
    Color color;
};
class RingObject : public Component {
public:
    Ring GetCreateRing() const;
    Field<float> InnerPercentage{"InnerPercentage", 0.8f}, FanAngle{"FanAngle", 1.5f};
    Field<engine::Color> color{"Color", engine::Color{0, 0, 0, 1}};
};

/// Not on phones.
class UIPlatformContolActive : public Component {
public:
    void OnCreate() override;

private:
    Field<bool> IsDisablePhone{"IsDisablePhone"}, IsDisablePC{"IsDisablePC"};
};

class SwapMeshCollider : public Component {
public:
    void OnStart() override;

private:
    Field<std::shared_ptr<Mesh>> swapMesh{"swapMesh"};
};

} // namespace yondel
