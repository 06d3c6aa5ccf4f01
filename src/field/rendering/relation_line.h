#pragma once
#include "core/yondel_behaviour.h"

#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_sprite.h"

namespace yondel {

/// A line in the interface from its parent to one of the parent's siblings.
class RelationLine final : public YondelBehaviour {
public:
    Ref<Transform> TargetTransform;
    bool IsOpen = false;

    void Setup(Transform* target, bool isOpen);
    void InitLine() { lineSprite->SetSize(lineBaseWidth, lineBaseHeight); }
    void SetOpenState(bool isOpen) { lineSprite->SetSpriteName(isOpen ? "Line_on" : "Line_off"); }
    void SetTarget(Transform* target);

private:
    Field<Ref<UISprite>> lineSprite{"lineSprite"};
    Field<int> lineBaseWidth{"lineBaseWidth", 32}, lineBaseHeight{"lineBaseHeight", 32};
};

/// When it starts, sets the depth of its panel or widget relative to the nearest panel or widget above it.
class RelationalDepthAttacher final : public Component {
public:
    /// Invalid uses the object's panel, or its widget if it has no panel.
    enum class Mode { Invalid, Panel, Widget };
    int DepthOffset() const { return depthOffset; }
    void OnStart() override;

private:
    template <class T> bool Attach(Ref<T> own, Ref<T> target);

    Field<Mode> mode{"mode"};
    Field<Ref<UIPanel>> panel{"panel"}, targetPanel{"targetPanel"};
    Field<Ref<UIWidget>> widget{"widget"}, targetWidget{"targetWidget"};
    Field<int> depthOffset{"depthOffset"};
};

} // namespace yondel
