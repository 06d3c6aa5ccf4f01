#pragma once
#include "core/yondel_behaviour.h"

#include "engine/camera.h"
#include "engine/object_template.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_widget.h"

namespace yondel {

/// Sizes something to the screen once, when it starts: in units of the interface, with a little more on all sides.
class ScreenScalableBase : public YondelBehaviour {
public:
    enum class ScaleType { BothSides, WidthOnly, HeightOnly };
    Field<int> addPixel{"m_addPixel", 10};

    int GetWidth() const;
    int GetHeight() const;
    void OnStart() override { UpdateScale(); }
    virtual void UpdateScale() = 0;

protected:
    /// The screen's size where the type asks for it, else the present one.
    Vec2 Fitted(Vec2 present) const;
    Field<ScaleType> scaleType{"scaleType", ScaleType::BothSides};
};
bool ReadName(std::string_view name, ScreenScalableBase::ScaleType& type);

/// The object's scale.
class ScreenScalableObject : public ScreenScalableBase {
public:
    void UpdateScale() override;
};
/// What a clipping panel shows.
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

/// Makes the interface higher on screens that are narrower than it was drawn for, until its whole width fits.
class UtilScalableUIRoot : public YondelBehaviour {
public:
    void UpdateScale();
    void OnUpdate() override;

private:
    Field<int> manualHeight{"manualHeight", 1080}, manualWidth{"manualWidth", 1440};
    Vec2 lastScreen{0};
};

/// Keeps the area that the device leaves free of notches and bars.
class SafeAreaContentFitter : public YondelBehaviour {
public:
    void OnCreate() override;
};

/// The screen at the interface's greatest height, once.
class PlydraWidgetAutoScaler : public YondelBehaviour {
public:
    void OnStart() override;
};

/// A square part of the screen for a camera.
class ViewPortRectResizer : public YondelBehaviour {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    Field<std::string> cameraName{"cameraName", "Main Camera"};
    Ref<Camera> targetCamera;
    Vec2 lastScreen{0};
};

/// A plane before a camera, one of its units for each pixel.
class PixelPerfectResizer : public YondelBehaviour {
public:
    Field<Ref<Camera>> camera2D{"camera2D"};
    void OnLateUpdate() override;

private:
    Field<Vec3> planeSize{"planeSize", Vec3(1)};
    Vec3 last{0}; // height seen, and pixels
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

/// Shrinks with a widget that is narrower than `BaseWidth`.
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
    std::function<void()> onChanged; // once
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

/// Stays at the same distance from a panel's right edge as the template has it.
class UIChangePosByPanel : public YondelBehaviour {
public:
    Field<Ref<UIPanel>> BasePanel{"BasePanel"};
    Field<float> BaseSizePosX{"BaseSizePosX"}; // the panel's width that the place is right for
    void SetPosX();
    void OnUpdate() override;
};

} // namespace yondel
