#pragma once
#include "engine/event.h"
#include "engine/ui/ui_widget.h"

namespace engine {

/// Arranges the children of its object.
class UILayout : public Component {
public:
    Field<bool> hideInactive{"hideInactive", true}; // inactive children take no room
    Field<bool> sortsByName{"sortsByName"};
    Event<> onReposition;

    void Reposition();
    /// Arranges them at the next update; a layout that is inactive until then keeps the request.
    void RequestReposition() { requested = true; }
    /// The children that are arranged, in their order.
    std::vector<Transform*> GetChildList() const;

    void OnStart() override { Reposition(); }
    void OnUpdate() override;

protected:
    virtual void Place(const std::vector<Transform*>& children) = 0;

private:
    bool requested = false;
};

/// Rows of cells: each column as wide as its widest child, each row as high as its highest. It grows to the right and
/// down.
class UITable : public UILayout {
public:
    Field<int> columns{"columns"};                                // 0: all in one row
    Field<Vec2> padding{"padding", Vec2(0)};                      // on all sides of each cell
    Field<bool> measuresDescendants{"measuresDescendants", true}; // all widgets below each child, not only its own
    Field<engine::Pivot> pivot{"pivot", engine::Pivot::TopLeft};  // point of the whole table that lies at its object

protected:
    void Place(const std::vector<Transform*>& children) override;
};

/// A grid of cells of one size. With the pivot TopLeft, the first cell is centred on the grid's object.
class UIGrid : public UILayout {
public:
    enum class Arrangement { Horizontal, Vertical }; // lines go to the right, or down
    Field<Arrangement> arrangement{"arrangement", Arrangement::Horizontal};
    Field<int> maxPerLine{"maxPerLine"}; // 0: one line
    Field<float> cellWidth{"cellWidth", 200}, cellHeight{"cellHeight", 200};
    Field<engine::Pivot> pivot{"pivot", engine::Pivot::TopLeft};

protected:
    void Place(const std::vector<Transform*>& children) override;
};
bool ReadName(std::string_view name, UIGrid::Arrangement& arrangement);

} // namespace engine
