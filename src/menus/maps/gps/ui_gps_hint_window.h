#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIGpsHintCell final : public YondelBehaviour {
public:
    void SetUp(Row<GpsHintTableData> data, bool isGot);
    void OnClickMe();

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> labelLimit{"labelLimit"};
    Field<Ref<SceneObject>> objGot{"objGot"};
    Handlers<&UIGpsHintCell::OnClickMe> handlers;
    Row<GpsHintTableData> gpsData;
};

/// The rewards at the real places of an event, and which of them the player has received.
class UIGpsHintWindow final : public FieldWindow {
public:
    void Setup(Row<GpsListTableData> data);
    void OnClose() { Close(); }

private:
    Routine ShowHints(std::uint32_t eventCode);

    Field<Template<UIGpsHintCell>> prefabHintCell{"prefabHintCell"};
    Field<Ref<UIGrid>> rootHintCell{"rootHintCell"};
    Handlers<&UIGpsHintWindow::OnClose> handlers;
    CellList<UIGpsHintCell> cells;
    Running awaited;
};

/// Explains how to find one of the real places that an event rewards.
class UIGpsHintInfoWindow final : public FieldWindow {
public:
    void Setup(Row<GpsHintTableData> data);

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> labelTileInfo{"labelTileInfo"}, labelDescriptionInfo{"labelDescriptionInfo"};
};

} // namespace yondel
