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

/// What one part or base is worth: one side of the comparison.
class UIYondelBattlePartParameter final : public YondelBehaviour {
public:
    void SetupPartData(const Shared<YondelBattlePartExtendInventoryInfo>& part, bool isEquiping);
    void SetupBaseData(const Shared<YondelBattleBaseExtendInfo>& base, bool isEquiping);

private:
    /// None clears it.
    bool Show(bool isThere, bool isEquiping, bool hasLevel);

    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> partNameLabel{"partNameLabel"}, partLvLabel{"partLvLabel"};
    Field<Ref<SceneObject>> partLvRootObj{"partLvRootObj"}, paramRootObj{"paramRootObj"},
        equipingRootObj{"equipingRootObj"};
    Field<Ref<UILabel>> paramColumLabel{"paramColumLabel"}, paramValueLabel{"paramValueLabel"}; // a line for each value
};

/// Compares what the yondel has with what the player has chosen.
class UIYondelBattlePartParameterView final : public YondelBehaviour {
public:
    using PartInfo = Shared<YondelBattlePartExtendInventoryInfo>;
    using BaseInfo = Shared<YondelBattleBaseExtendInfo>;
    UIYondelBattlePartParameterView(); // where the classes of its widgets are known
    /// Weapons also have a chart each.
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

/// Lights up the roles and the weapon slots that a part is made for.
class UIYondelBattlePartCompatibilityDisplay final : public YondelBehaviour {
public:
    /// None fits nothing.
    void Setup(Row<YondelBattlePartsData> part);

private:
    Field<std::vector<Ref<UISprite>>> roleSprites{"roleSprites"};
    Field<Ref<UISprite>> slotSpriteMain{"slotSpriteMain"}, slotSpriteTop{"slotSpriteTop"},
        slotSpriteSub{"slotSpriteSub"};
};

} // namespace yondel
