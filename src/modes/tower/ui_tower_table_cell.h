#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

struct TowerStructData;

/// An enemy of a floor, small.
class UITowerGridMobCell : public YondelBehaviour {
public:
    /// Without hit points it has no bar.
    void SetUp(const MobData& mob, std::optional<float> hp);

private:
    Field<Ref<UIIcon>> characterIcon{"characterIcon"};
    Field<Ref<UIProgressBar>> hpBar{"hpBar"};
};

/// A floor in the menu of the current tower.
class UITowerTableCell : public YondelBehaviour {
public:
    /// `onPicked` runs when the player has picked it to be played.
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
    std::function<void()> picked;                       // none for a floor that can't be picked
    std::vector<Ref<UITowerGridMobCell>> enemyCellList; // no CellList, which would scroll the floors to their top
};

} // namespace yondel
