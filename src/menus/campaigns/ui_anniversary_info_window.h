#pragma once
#include "field/effects/effect_handle.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIAnniversaryInfoPart;

/// The boosts of this day of the anniversary, and how long they last.
class UIAnniversaryInfoWindow : public FieldWindow {
public:
    void Initialize();

private:
    void OnAppear() override;
    void OnDisappear() override;
    Routine Follow();
    void ShowRestTime();

    Field<Ref<UILabel>> dateLabel{"dateLabel"}, restTimeLabel{"restTimeLabel"};
    Field<Ref<SceneObject>> noneObject{"noneObject"};
    Field<Ref<UITable>> contentTable{"contentTable"};
    Field<Template<UIAnniversaryInfoPart>> infoPartPrefab{"infoPartPrefab"};
    CellList<UIAnniversaryInfoPart> parts;
    EffectHandle resultEffect;
};

} // namespace yondel
