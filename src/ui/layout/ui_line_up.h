#pragma once
#include "core/yondel_behaviour.h"

#include "engine/event.h"
#include "engine/ui/ui_sprite.h"

namespace yondel {

class UILineUp;

/// One item of a line-up: its size there and its place in the order.
class UILineUpItem : public YondelBehaviour {
public:
    Field<int> width{"m_width"}, height{"m_height"};
    Field<int> listIndex{"m_listIndex"}, targetIndex{"m_targetIndex"};
    Field<bool> isBasePointCenter{"m_isBasePointCenter"};
    Field<Ref<UILineUp>> linkLineUp{"m_linkLineUp"}; // a line-up inside this item, whose size the item takes over

    void SetUp(int w, int h, int list_index, int target_index);
    void SetDepth(int depth);
    void OnCreate() override;

protected:
    virtual void _UILineUp_NotifySizeChange(int newWidth, int newHeight);

private:
    void UILineUp_NotifySizeChange(int newWidth, int newHeight) { _UILineUp_NotifySizeChange(newWidth, newHeight); }
};

/// Places the items below it in lines or columns.
class UILineUp : public YondelBehaviour {
public:
    /// The direction in which a line grows, then the one in which further lines are added.
    enum class Arrangement { Right_Down, Right_Up, Left_Down, Left_Up, Down_Right, Down_Left, Up_Right, Up_Left };

    Field<Ref<UISprite>> targetSprite{"targetSprite"};
    Field<bool> autoAdjustToFit{"autoAdjustToFit"}; // a single line is squeezed into the sprite's width
    Field<Arrangement> arrangement{"arrangement", Arrangement::Right_Down};
    Field<int> maxPerLine{"m_maxPerLine"}; // 0: one line
    Field<bool> hideInactive{"m_hideInactive", true};
    Field<int> itemSpaceX{"m_itemSpaceX"}, itemSpaceY{"m_itemSpaceY"};
    Field<int> itemTargetIndex{"m_itemTargetIndex"};
    Field<bool> centeringX{"m_centeringX"}, centeringY{"m_centeringY"};
    Event<int, int> notify; // called with the size after each layout
    std::function<void(UILineUp&)> OnRepositionEnd;

    float Width() const { return totalWidth; }
    float Height() const { return totalHeight; }
    void Reposition() { Place(false); }
    void RepositionReverse() { Place(true); }
    /// Lays the items out in the next frame. The callback is kept for later layouts.
    void RequestReposition(std::function<void(UILineUp&)> onRepositionEnd = {});
    /// Moves the line-up so that content that grows to the right and up has its middle at `center`.
    void Centering(Vec3 center);

    void OnStart() override { Reposition(); }
    void OnUpdate() override;

protected:
    virtual std::vector<UILineUpItem*> GetFindLineUpItem() const { return object.Below<UILineUpItem>(true); }

private:
    void Place(bool reverse);
    float totalWidth = 0, totalHeight = 0;
    bool repositionNow = false;
};
bool ReadName(std::string_view name, UILineUp::Arrangement& arrangement);

} // namespace yondel
