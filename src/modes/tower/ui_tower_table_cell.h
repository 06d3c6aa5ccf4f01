#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

struct TowerStructData;

/// The small picture of an enemy on a floor.
class UITowerGridMobCell : public YondelBehaviour {
public:
    /// Without `hp` the bar is hidden.
    void SetUp(const MobData& mob, std::optional<float> hp);

private:
    Field<Ref<UIIcon>> characterIcon{"characterIcon"};
    Field<Ref<UIProgressBar>> hpBar{"hpBar"};
};

/// A floor in the menu of the current tower.
class UITowerTableCell : public YondelBehaviour {
public:
    /// `onPicked` is called when the player chooses this floor to play.
    void SetUp(Row<TowerFloorData> floor, const TowerStructData& tower, std::function<void()> onPicked);
    void OnClickFloor();
    void OnClickInformation();

private:
    void DrawEnemyGrid(const TowerStructData& tower, bool showsEnemies);

    Field<Ref<UILabel>> labelFloorNumber{"labelFloorNumber"};
    Field<Ref<UITable>> mobGrid{"mobGrid"};
    Field<Template<UITowerGridMobCell>> mobCell{"mobCell"};
    Field<Ref<SceneObject>> currentFloorEffect{"currentFloorEffect"}, clearedFloorEffect{"clearedFloorEffect"},
        selectFloorEffect{"selectFloorEffect"}, restrictedSprite{"restrictedSprite"};
    Handlers<&UITowerTableCell::OnClickFloor, &UITowerTableCell::OnClickInformation> handlers;

    Row<TowerFloorData> floorData;
    std::function<void()> picked;                       // empty for a floor that can't be chosen
    std::vector<Ref<UITowerGridMobCell>> enemyCellList; // no CellList, which would scroll the floors to the top
};

} // namespace yondel
