#pragma once
#include "core/yondel_behaviour.h"

#include "engine/camera.h"
#include "engine/scene.h"
#include "engine/ui/ui_anchor.h"
#include "engine/ui/ui_sprite.h"
#include "engine/ui/ui_table.h"

namespace yondel {

/// Anchors a rect to a target that is known only at run time, as cells are anchored to their list.
class UIAnchorAdjuster : public YondelBehaviour {
public:
    enum class AdjustmentDirection { None, Horizontal, Vertical, Both };
    Field<float> Left{"left"}, Right{"right"}, Bottom{"bottom"}, Top{"top"}; // distances from the target's sides
    Field<Ref<Transform>> Target{"targetTransform"};

    UIRect* Rect() const { return rect.Get(); }
    bool IsAdjustHorizontal() const
    {
        return (static_cast<int>(static_cast<const AdjustmentDirection&>(adjustment)) & 1) != 0;
    }
    bool IsAdjustVertical() const
    {
        return (static_cast<int>(static_cast<const AdjustmentDirection&>(adjustment)) & 2) != 0;
    }
    void Resize(Transform& target);
    void Resize();
    void ResizeWithParentRect();
    void OnCreate() override;

private:
    Field<Ref<UIRect>> rect{"rect"}; // none: the object's own
    Field<AdjustmentDirection> adjustment{"adjustment", AdjustmentDirection::Horizontal};
};
bool ReadName(std::string_view name, UIAnchorAdjuster::AdjustmentDirection& direction);

/// Keeps its object at one side or corner of a sprite with the same parent.
class SpriteAnchor : public YondelBehaviour {
public:
    enum class Side { BottomLeft, Left, TopLeft, TopRight, Right, BottomRight, Top, Center, Bottom };
    Field<Ref<UIWidget>> target{"m_target"};
    Field<Side> side{"m_side", Side::Center};
    void UpdatePosition();
    void OnEnable() override { UpdatePosition(); }
    void OnUpdate() override;

private:
    Field<bool> updatedEveryTime{"updatedEveryTime", true};
};
bool ReadName(std::string_view name, SpriteAnchor::Side& side);

/// Finds a camera by the name of its object.
class LinkCameraHelper : public YondelBehaviour {
public:
    /// Returns the first enabled camera whose object has this name, or null.
    static Camera* FindCamera(std::string_view name);
    static Camera* FindMainCamera() { return Camera::Main(); }
    Camera* GetCamera() const { return FindCamera(cameraName); }

private:
    Field<std::string> cameraName{"m_cameraName"};
};
/// Sets the camera of another component on its object to the one found by name. If there is none, the template's stays.
template <class Target, auto Member> class LinkCameraTo : public LinkCameraHelper {
public:
    void OnCreate() override
    {
        auto* target = object.Get<Target>();
        Camera* camera = GetCamera();
        if (target && camera) target->*Member = camera;
    }
    /// Looks for the camera again, since it may have been created after this component.
    void OnStart() override
    {
        if (auto* target = object.Get<Target>(); target && !(target->*Member)) target->*Member = GetCamera();
    }
};
class AnchorHelper : public LinkCameraTo<UIAnchor, &UIAnchor::camera> {};
class ViewPortHelper : public LinkCameraTo<UIViewport, &UIViewport::sourceCamera> {};

/// Gives a widget a minimum size by growing the empty widget inside it.
class UIMinimumSizeGuarantor : public YondelBehaviour {
public:
    void OnUpdate() override;

private:
    Field<Ref<UIWidget>> targetWidget{"targetWidget"}, padWidget{"padWidget"};
    Field<Vec2> targetMinimumSize{"targetMinimumSize", Vec2(0)};
    Field<Ref<UITable>> table{"table"};
};

/// Moves the parts of a window between its two layouts.
class UILayoutChanger : public YondelBehaviour {
public:
    enum class LayoutMode { None, Normal, Campaign };
    void ChangeLayout(LayoutMode mode);
    void ChangeLayoutIsCampaign(bool isCampaign)
    {
        ChangeLayout(isCampaign ? LayoutMode::Campaign : LayoutMode::Normal);
    }

private:
    struct TargetAndRectsSetting : Record {
        Field<Ref<UIRect>> changeTarget{"changeTarget"}, normalRect{"normalRect"}, campaignRect{"campaignRect"};
    };
    Field<std::vector<TargetAndRectsSetting>> settings{"settings"};
};

} // namespace yondel
