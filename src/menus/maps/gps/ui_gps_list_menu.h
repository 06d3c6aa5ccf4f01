#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIGpsListCell final : public YondelBehaviour {
public:
    void SetUp(Row<GpsListTableData> data);
    void OnClickMe();

private:
    void ShowPeriod();
    Routine ShowBanner();

    Field<Ref<UISprite>> spriteTime{"spriteTime"};
    Field<Ref<UILabel>> labelInfo{"labelInfo"}, labelTitle{"labelTitle"}, labelTimeLimit{"labelTimeLimit"};
    Field<Ref<SceneObject>> objRootBanner{"objRootBanner"};
    Handlers<&UIGpsListCell::OnClickMe> handlers;
    Row<GpsListTableData> gpsData;
};

/// The events that reward the player for visiting real places.
class UIGpsListMenu final : public FieldWindow {
public:
    void Open() override;

private:
    Field<Template<UIGpsListCell>> prefabListCell{"prefabListCell"};
    Field<Ref<UIGrid>> rootListCell{"rootListCell"};
    Field<Ref<SceneObject>> emptyDisplayRoot{"emptyDisplayRoot"};
    CellList<UIGpsListCell> cellList;
};

/// The buttons on an event's own page, which UIGpsDetailInfoBase loads.
class UIGpsDetailInfo final : public YondelBehaviour {
public:
    void Setup(Row<GpsListTableData> data) { gpsData = data; }
    void OnClickURL();
    void OnClickGPS();
    void OnClickHint();

private:
    Handlers<&UIGpsDetailInfo::OnClickURL, &UIGpsDetailInfo::OnClickGPS, &UIGpsDetailInfo::OnClickHint> handlers;
    Row<GpsListTableData> gpsData;
};

/// Loads and shows the page of an event that rewards visits to real places.
class UIGpsDetailInfoBase final : public FieldWindow {
public:
    void SetUp(Row<GpsListTableData> data);
    void OnClose() { Close(); }

private:
    Routine ShowPage(Row<GpsListTableData> data);

    Field<Ref<UILabel>> titleLabel{"titleLabel"};
    Field<Ref<SceneObject>> rootPrefabObj{"rootPrefabObj"};
    Handlers<&UIGpsDetailInfoBase::OnClose> handlers;
    Running loading;
};

} // namespace yondel
