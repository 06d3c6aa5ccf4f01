/*
 * Fits widgets, panels, cameras and planes to the screen or to the size of another element. The
 * ScreenScalable classes take their target size from GetWidth, GetHeight and Fitted, and differ in
 * what their UpdateScale applies it to. Other components work once, when created or started, or
 * remember the last size they saw and act in their update only when it has changed. PlaneLoader
 * connects a camera to a plane through a texture and gives the plane its resizers.
 */
#include "ui/layout/screen_fitting.h"

#include "core/objects/small_components.h"

#include "engine/camera.h"
#include "engine/enum_names.h"
#include "engine/graphics/texture.h"
#include "engine/scene.h"
#include "engine/screen.h"
#include "engine/world/renderer.h"

#include <cmath>

namespace yondel {

using ScaleType = ScreenScalableBase::ScaleType;
constexpr EnumName<ScaleType> scaleTypeNames[] = {
    {ScaleType::BothSides, "BothSides"}, {ScaleType::WidthOnly, "WidthOnly"}, {ScaleType::HeightOnly, "HeightOnly"}};
bool ReadName(std::string_view name, ScaleType& type) { return FindName(scaleTypeNames, name, type); }

namespace {
// Prefers the reference set in the template and falls back to the object's own component. The
// result can be null, so callers check it.
template <class T> T* OwnOr(const Ref<T>& given, const SceneObject& object)
{
    return given ? given.Get() : object.Get<T>();
}
} // namespace

// Derives the width from the screen's shape and the height in UI units: 2000x1000 pixels at a
// height of 700 give 1400, plus addPixel.
int ScreenScalableBase::GetWidth() const
{
    const Vec2 screen = ScreenSize();
    return addPixel + static_cast<int>(screen.x / screen.y * ScreenOf(*this).Height());
}
int ScreenScalableBase::GetHeight() const { return addPixel + static_cast<int>(ScreenOf(*this).Height()); }

// The side that is not scaled keeps its present size, cut to a whole number.
Vec2 ScreenScalableBase::Fitted(Vec2 present) const
{
    return {scaleType == ScaleType::HeightOnly ? std::trunc(present.x) : static_cast<float>(GetWidth()),
        scaleType == ScaleType::WidthOnly ? std::trunc(present.y) : static_cast<float>(GetHeight())};
}

void ScreenScalableObject::UpdateScale()
{
    const Vec3 scale = transform.LocalScale();
    // The size itself becomes the scale, which suits content that is one unit wide and high; z is
    // kept.
    transform.SetLocalScale({Fitted(Vec2(scale)), scale.z});
}
void ScreenScalablePanel::UpdateScale()
{
    UIPanel* panel = OwnOr(targetPanel, object);
    if (!panel) return;
    const Vec4 region = panel->BaseRegion();
    panel->SetBaseRegion({region.x, region.y, Fitted({region.z, region.w})});
}
void ScreenScalableWidget::UpdateScale()
{
    UIWidget* target = OwnOr(widget, object);
    if (!target) return;
    const Vec2 size = Fitted(Vec2(target->Width(), target->Height()));
    target->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
}
void ScreenAutoAdjustWidget::UpdateScale()
{
    UIWidget* target = OwnOr(widget, object);
    const Vec2 screen = ScreenSize(), shape = aspect;
    if (!target || shape.y <= 0) return;
    // Picks the leading side so that the widget covers the screen without losing its shape. For a
    // 4:3 widget on a 2:1 screen the width leads, and the height becomes three quarters of it,
    // more than the screen's half.
    const bool wide = shape.x / shape.y < screen.x / screen.y;
    target->SetAspect(shape.x / shape.y, wide ? AspectSource::Width : AspectSource::Height);
    target->SetSize(GetWidth(), GetHeight());
}

void UtilScalableUIRoot::UpdateScale()
{
    auto* root = object.Get<UIRoot>();
    if (!root || manualWidth < 1 || manualHeight < 1) return;
    const Vec2 screen = ScreenSize();
    // Above 1 when the screen is narrower than the design. A 1000x500 design on a 1000x1000 screen
    // gives 2, so the height becomes 1000 and the full design width still fits.
    const float ratio = screen.y * static_cast<float>(manualWidth) / (screen.x * static_cast<float>(manualHeight));
    const int height =
        ratio > 1 ? static_cast<int>(ratio * static_cast<float>(manualHeight)) : static_cast<int>(manualHeight);
    if (root->Height() != height) root->SetHeight(height);
}
void UtilScalableUIRoot::OnUpdate()
{
    // exchange stores the present size and returns the previous one, so UpdateScale runs only
    // after a change.
    if (std::exchange(lastScreen, ScreenSize()) != ScreenSize()) UpdateScale();
}

void SafeAreaContentFitter::OnCreate()
{
    auto* widget = object.Get<UIWidget>();
    if (!widget || !Enabled()) return;
    const UIScreen& screen = ScreenOf(*this);
    const Rect area = SafeArea();
    // The safe area is in pixels, while widget sizes and positions are in UI units.
    const Vec2 low = screen.ToUnits({area.left, area.bottom}), high = screen.ToUnits({area.right, area.top});
    widget->SetSize(static_cast<int>(high.x - low.x), static_cast<int>(high.y - low.y));
    // Starts from the area's centre and shifts by the pivot: a pivot at the left edge has share 0,
    // which moves x back by half the width to the area's left side.
    transform.SetLocalPosition(
        {(low + high) * 0.5f + (ShareOf(widget->Pivot()) - 0.5f) * (high - low), transform.LocalPosition().z});
}

void PlydraWidgetAutoScaler::OnStart()
{
    auto* widget = object.Get<UIWidget>();
    const auto* root = object.Above<UIRoot>();
    const Vec2 screen = ScreenSize();
    if (widget && root)
        widget->SetSize(
            static_cast<int>(static_cast<float>(root->MaximumHeight()) * screen.x / screen.y), root->MaximumHeight());
    // The work is done once, so the component removes itself, even if no widget or root was found.
    object.GetScene().Destroy(this);
}

void ViewPortRectResizer::OnStart()
{
    const SceneObject* found = object.GetScene().Find(cameraName);
    targetCamera = found ? found->Get<Camera>() : nullptr;
}
void ViewPortRectResizer::OnUpdate()
{
    const Vec2 screen = ScreenSize();
    if (!targetCamera || screen == lastScreen) return;
    lastScreen = screen;
    // A 2000x1000 screen gives a viewport of full width and half height, so on a square target the
    // drawn part has the screen's shape.
    targetCamera->viewport =
        screen.y < screen.x ? Vec4(0, 0, 1, screen.y / screen.x) : Vec4(0, 0, screen.x / screen.y, 1);
}

void PixelPerfectResizer::OnLateUpdate()
{
    if (!camera2D) camera2D = Camera::Main();
    if (!camera2D) return;
    const Vec2 pixels = camera2D->PixelSize();
    const Vec3 now(camera2D->orthographicSize, pixels);
    const Vec3 plane = planeSize;
    // Returns before `last` is stored, so sizes that would cause a division by zero are tried
    // again in the next frame.
    if (now == last || pixels.x <= 0 || pixels.y <= 0 || plane.x == 0) return;
    last = now;
    // The orthographic size is half the visible height: 5 on a camera 1000 pixels high gives 10 /
    // 1000 = 0.01 units per pixel.
    const float height = 2 * now.x;
    transform.SetLocalScale(
        {height * camera2D->Aspect() / pixels.x * (plane.y / plane.x), height / pixels.y, transform.LocalScale().z});
}

void AdjustToScreenResizer::OnUpdate()
{
    const Vec2 screen = ScreenSize();
    if (screen == lastScreen) return;
    lastScreen = screen;
    transform.SetLocalScale({screen, 1});
}

void PlaneLoader::OnStart()
{
    const SceneObject* found = plane && !shader.empty() ? object.GetScene().Find(cameraName) : nullptr;
    Camera* camera = found ? found->Get<Camera>() : nullptr;
    // Up to here nothing has changed, so the old children stay if something is missing. The loop
    // below needs immediate destruction, since it ends only when the child count reaches zero.
    if (!camera) return;
    while (transform.Count() > 0) object.GetScene().DestroyNow(&transform.Child(0).object);
    SceneObject& shown = plane.Make(&transform);
    shown.transform.SetLocalPosition(Vec3(0));
    shown.Add<TextureScaleResizer>();
    shown.Add<AdjustToScreenResizer>();
    // The camera draws into this texture and the plane's material shows it, so both must get the
    // same one.
    const auto picture = Texture::NewTarget(1024, 1024, 24);
    if (auto* renderer = shown.FirstBelow<Renderer>()) {
        auto material = std::make_shared<Material>(shader);
        material->SetMainTexture(picture);
        renderer->SetShared({material});
    }
    camera->SetTarget(picture);
}

// Only stores the values; the scale is set by OnStart or a later OnUpdate. With `onStartOnly`,
// call this before OnStart or call ReSetScale yourself.
void UIChangeScaleByWidget::Setup(UIWidget& widget, bool onStartOnly, std::function<void()> changed)
{
    BaseWidget = &widget;
    OnStartOnly = onStartOnly;
    onChanged = std::move(changed);
}
void UIChangeScaleByWidget::ReSetScale()
{
    if (!BaseWidget || BaseWidth <= 0) return;
    savedWidth = BaseWidget->Width();
    // Width 300 against a BaseWidth of 200 gives 1.5, which a ScaleLimitMax of 1.2 cuts to 1.2.
    const float scale =
        std::min(std::max(static_cast<float>(savedWidth) / BaseWidth, float(ScaleLimitMin)), float(ScaleLimitMax));
    transform.SetLocalScale({scale, scale, transform.LocalScale().z});
    // Emptied before the call, so the callback runs once, and one that it sets through Setup is
    // not lost.
    SafeInvoke(std::exchange(onChanged, nullptr));
}
void UIChangeScaleByWidget::OnStart() { ReSetScale(); }
void UIChangeScaleByWidget::OnUpdate()
{
    if (!OnStartOnly && BaseWidget && BaseWidget->Width() != savedWidth) ReSetScale();
}

void UIChangeScaleByPanel::SetScale()
{
    if (!BasePanel || BaseWidth <= 0) return;
    savedWidth = BasePanel->ViewSize().x;
    const float scale = std::min(std::max(savedWidth / BaseWidth, float(ScaleLimitMin)), float(ScaleLimitMax));
    transform.SetLocalScale({scale, scale, transform.LocalScale().z});
}
void UIChangeScaleByPanel::OnUpdate()
{
    if (BasePanel && BasePanel->ViewSize().x != savedWidth) SetScale();
}

void UIChangePosByPanel::SetPosX()
{
    if (!BasePanel) return;
    const float width = BasePanel->ViewSize().x;
    // Moves by half the change in width: from 1000 to 1200 shifts x by 100. Storing the new width
    // afterwards makes the way back shift by -100, so the position does not drift.
    transform.SetLocalPosition(transform.LocalPosition() + Vec3((width - BaseSizePosX) * 0.5f, 0, 0));
    BaseSizePosX = width;
}
void UIChangePosByPanel::OnUpdate()
{
    if (BasePanel && BasePanel->ViewSize().x != BaseSizePosX) SetPosX();
}

} // namespace yondel
