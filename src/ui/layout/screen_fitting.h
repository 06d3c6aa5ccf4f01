#pragma once
#include "core/yondel_behaviour.h"

#include "engine/camera.h"
#include "engine/object_template.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_widget.h"

namespace yondel {

/// Sizes its object to the screen once, on start. Sizes are in units of the interface; `addPixel` is added to them.
class ScreenScalableBase : public YondelBehaviour {
public:
    enum class ScaleType { BothSides, WidthOnly, HeightOnly };
    Field<int> addPixel{"m_addPixel", 10};

    int GetWidth() const;
    int GetHeight() const;
    void OnStart() override { UpdateScale(); }
    virtual void UpdateScale() = 0;

protected:
    /// The screen's size in the directions that `scaleType` names, otherwise the current size.
    Vec2 Fitted(Vec2 present) const;
    Field<ScaleType> scaleType{"scaleType", ScaleType::BothSides};
};
bool ReadName(std::string_view name, ScreenScalableBase::ScaleType& type);

/// Sets the object's scale to the screen's size.
class ScreenScalableObject : public ScreenScalableBase {
public:
    void UpdateScale() override;
};
/// Sets the visible region of a clipping panel to the screen's size.
class ScreenScalablePanel : public ScreenScalableBase {
public:
    void UpdateScale() override;

private:
    Field<Ref<UIPanel>> targetPanel{"targetPanel"};
};
class ScreenScalableWidget : public ScreenScalableBase {
public:
    void UpdateScale() override;

private:
    Field<Ref<UIWidget>> widget{"m_widget"};
};
/// A widget that covers the whole screen and keeps its proportions.
class ScreenAutoAdjustWidget : public ScreenScalableBase {
public:
    void UpdateScale() override;

private:
    Field<Ref<UIWidget>> widget{"m_widget"};
    Field<Vec2> aspect{"aspect", Vec2(16, 9)};
};

/// On screens narrower than the design, raises the interface's height in units until its whole width fits.
class UtilScalableUIRoot : public YondelBehaviour {
public:
    void UpdateScale();
    void OnUpdate() override;

private:
    Field<int> manualHeight{"manualHeight", 1080}, manualWidth{"manualWidth", 1440};
    Vec2 lastScreen{0};
};

/// Sizes its widget to the device's safe area, which is free of notches and system bars.
class SafeAreaContentFitter : public YondelBehaviour {
public:
    void OnCreate() override;
};

/// Sizes its widget once to the screen at the interface's maximum height.
class PlydraWidgetAutoScaler : public YondelBehaviour {
public:
    void OnStart() override;
};

/// Shortens a camera's viewport along the screen's shorter side, by the ratio of the two sides.
class ViewPortRectResizer : public YondelBehaviour {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    Field<std::string> cameraName{"cameraName", "Main Camera"};
    Ref<Camera> targetCamera;
    Vec2 lastScreen{0};
};

/// Scales a plane in front of an orthographic camera so that one unit of the plane covers one pixel.
class PixelPerfectResizer : public YondelBehaviour {
public:
    Field<Ref<Camera>> camera2D{"camera2D"};
    void OnLateUpdate() override;

private:
    Field<Vec3> planeSize{"planeSize", Vec3(1)};
    Vec3 last{0}; // the camera's orthographic size, and its width and height in pixels
};

class AdjustToScreenResizer : public YondelBehaviour {
public:
    void OnUpdate() override;

private:
    Vec2 lastScreen{0};
};

/// Shows what a camera sees on a plane of the size of the screen.
class PlaneLoader : public YondelBehaviour {
public:
    void OnStart() override;

private:
    Field<Template<SceneObject>> plane{"plane"};
    Field<std::string> shader{"shader"};
    Field<std::string> cameraName{"cameraName", "Main Camera"};
};

/// Scales its object down while a widget is narrower than `BaseWidth`.
class UIChangeScaleByWidget : public YondelBehaviour {
public:
    Field<Ref<UIWidget>> BaseWidget{"BaseWidget"};
    Field<float> BaseWidth{"BaseWidth"}, ScaleLimitMin{"ScaleLimitMin", 0.5f}, ScaleLimitMax{"ScaleLimitMax", 1};
    Field<bool> OnStartOnly{"OnStartOnly"};

    void Setup(UIWidget& widget, bool onStartOnly, std::function<void()> onChanged);
    void ReSetScale();
    void OnStart() override;
    void OnUpdate() override;

private:
    std::function<void()> onChanged; // called once, then forgotten
    int savedWidth = 0;
};

class UIChangeScaleByPanel : public YondelBehaviour {
public:
    Field<Ref<UIPanel>> BasePanel{"BasePanel"};
    Field<float> BaseWidth{"BaseWidth"}, ScaleLimitMin{"ScaleLimitMin", 0.5f}, ScaleLimitMax{"ScaleLimitMax", 1};
    void SetScale();
    void OnUpdate() override;

private:
    float savedWidth = 0;
};

/// Keeps its object's distance from a panel's right edge as it is in the template.
class UIChangePosByPanel : public YondelBehaviour {
public:
    Field<Ref<UIPanel>> BasePanel{"BasePanel"};
    Field<float> BaseSizePosX{"BaseSizePosX"}; // the panel's width at the object's current position
    void SetPosX();
    void OnUpdate() override;
};

} // namespace yondel
