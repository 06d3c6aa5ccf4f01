#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIConditionIcon;
class UIElementIcon;

/// How well an enemy resists one condition (status effect), and how strongly the condition still affects it.
class UIConditionResistCell : public YondelBehaviour {
public:
    UIConditionResistCell(); // in the source file, where the widget classes are complete
    /// `display` decides which of the marks are shown.
    void SetUp(const ConditionResistDisplayData& display, const ConditionPatternData& pattern);

private:
    Field<Ref<UIConditionIcon>> conditionIcon{"conditionIcon"};
    Field<Ref<UILabel>> conditionNameLabel{"conditionNameLabel"};
    Field<std::vector<Ref<SceneObject>>> resistMarks{"resistIconObjArray"}, scaleMarks{"scaleIconObjArray"};
};

/// Lists how well an enemy resists each status effect.
class UIConditionResistWindow : public FieldWindow {
public:
    UIConditionResistWindow(); // in the source file, where the widget classes are complete
    void SetUp(Row<MobData> mobData, bool showStatus, std::uint32_t level);

private:
    void SetUpStatusInfo(const MobData& mob, std::uint32_t level);

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, characterNameLabel{"characterNameLabel"};
    Field<Ref<UIItemDataIcon>> characterIcon{"characterIcon"};
    Field<Ref<UIElementIcon>> elementIcon{"elementIcon"};
    Field<Ref<SceneObject>> statusRoot{"statusRoot"};
    Field<std::vector<Ref<UILabel>>> statusLabelList{"statusLabelList"};
    Field<Ref<UITable>> conditionResistTable{"conditionResistTable"};
    Field<Template<UIConditionResistCell>> conditionResistCell{"conditionResistCell"};
    CellList<UIConditionResistCell> cells;
};

} // namespace yondel
