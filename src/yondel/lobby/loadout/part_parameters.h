#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "yondel/lobby/loadout_presets.h"

#include "engine/event.h"

namespace engine {
class UISprite;
}

namespace yondel {

class UIYondelBattleRadarChart;

/// The values of one part or base: one side of the comparison.
class UIYondelBattlePartParameter final : public YondelBehaviour {
public:
    void SetupPartData(const Shared<YondelBattlePartExtendInventoryInfo>& part, bool isEquiping);
    void SetupBaseData(const Shared<YondelBattleBaseExtendInfo>& base, bool isEquiping);

private:
    /// Prepares the widgets for a part or base, or clears them if there is none. Returns `isThere`.
    bool Show(bool isThere, bool isEquiping, bool hasLevel);

    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> partNameLabel{"partNameLabel"}, partLvLabel{"partLvLabel"};
    Field<Ref<SceneObject>> partLvRootObj{"partLvRootObj"}, paramRootObj{"paramRootObj"},
        equipingRootObj{"equipingRootObj"};
    // one line for each value
    Field<Ref<UILabel>> paramColumLabel{"paramColumLabel"}, paramValueLabel{"paramValueLabel"};
};

/// Compares the part or base in use with the selected one.
class UIYondelBattlePartParameterView final : public YondelBehaviour {
public:
    using PartInfo = Shared<YondelBattlePartExtendInventoryInfo>;
    using BaseInfo = Shared<YondelBattleBaseExtendInfo>;
    UIYondelBattlePartParameterView(); // defined where the classes of its widgets are complete
    /// With `openRadarChart`, weapons also show a chart each.
    void SetupInventoryData(const PartInfo& equipingPart, const PartInfo& selectingPart, bool openRadarChart);
    void SetupData(const BaseInfo& equipingBase, const BaseInfo& selectingBase);
    void OnClickClose();
    Event<> onParamViewOff;

private:
    Field<Ref<UIYondelBattlePartParameter>> equipingParam{"equipingParam"}, selectingParam{"selectingParam"};
    Field<Ref<UIYondelBattleRadarChart>> radarChartEquiping{"radarChartEquiping"},
        radarChartSelecting{"radarChartSelecting"};
    Field<Ref<SceneObject>> radarChartEquipingObjects{"radarChartEquipingObjects"},
        radarChartSelectingObjects{"radarChartSelectingObjects"}, compareArrowObject{"compareArrowObject"};
    Handlers<&UIYondelBattlePartParameterView::OnClickClose> handlers;
};

/// Highlights the roles and weapon slots that a part is made for.
class UIYondelBattlePartCompatibilityDisplay final : public YondelBehaviour {
public:
    /// Without a part, nothing is highlighted.
    void Setup(Row<YondelBattlePartsData> part);

private:
    Field<std::vector<Ref<UISprite>>> roleSprites{"roleSprites"};
    Field<Ref<UISprite>> slotSpriteMain{"slotSpriteMain"}, slotSpriteTop{"slotSpriteTop"},
        slotSpriteSub{"slotSpriteSub"};
};

} // namespace yondel
