#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The name and the picture of the map on which a season is fought.
class UIColosseumMapInfoWindow final : public FieldWindow {
public:
    void SetUp(Row<ColosseumMapData> data);
    void OnClickHelp();

private:
    void OnDisappear() override;

    Field<Ref<SceneObject>> templateRoot{"templateRoot"};
    Field<Ref<UILabel>> mapNameLabel{"mapNameLabel"};
    Handlers<&UIColosseumMapInfoWindow::OnClickHelp> handlers;
    Ref<SceneObject> mapInfoObject;
};

} // namespace yondel
