#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "modes/shared/reward_row.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

// Windows about one floor of TowerManager's current tower.

class BattleFormationTeam;
class CharacterInventoryInfo;
class UIElementIcon;

/// Opens the window for the tower's type. Does nothing without a floor.
void OpenTowerFloorDetail(Row<TowerFloorData> floor);

/// An enemy, or one of the player's characters. Without `hp` the bar is hidden.
class UITowerFloorDetailCharacterCell : public YondelBehaviour {
public:
    void SetUp(Row<MobData> mob, std::optional<float> hp);
    void SetUp(const CharacterInventoryInfo& character, std::optional<float> hp, std::uint32_t battleCode);
    void OnClickConditionResistInfo();

private:
    void Show(std::string_view name, int attribute, std::optional<float> hp);

    Field<Ref<UIItemDataIcon>> characterIcon{"characterIcon"};
    Field<Ref<UIProgressBar>> hpBar{"hpBar"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<UIElementIcon>> attributeIcon{"attributeIcon"};
    Field<Ref<SceneObject>> noHpObject{"noHpObject"}, conditionResistInfoButton{"conditionResistInfoButton"};
    Handlers<&UITowerFloorDetailCharacterCell::OnClickConditionResistInfo> handlers;
    Row<MobData> enemy;
};

/// The enemies of a floor, or the player's team.
class UITowerFighterGrid : public YondelBehaviour {
public:
    void ShowEnemies(const TowerFloorData& floor);
    void ShowTeam(const BattleFormationTeam& team, std::uint32_t battleCode);

private:
    Field<Ref<UITable>> grid{"grid"};
    Field<Template<UITowerFloorDetailCharacterCell>> cellTemplate{"cellTemplate"};
    CellList<UITowerFloorDetailCharacterCell> cells;
};

/// The rewards of a floor.
class UITowerRewardGrid final : public RewardRow {
public:
    void SetUp(Row<TowerFloorData> floor);
};

/// Asks the player before a battle on the selected floor.
class UITowerBattleStartWindow : public FieldWindow {
public:
    struct Choices {
        std::function<void()> OnBattleStart;
        bool offersSkip = false;
        std::function<void()> OnSkipFloor{}; // empty: the button only says that the floor can't be skipped
    };
    void SetUp(const BattleFormationTeam& team, Choices newChoices);
    void OnClickBattleStart() { Choose(choices.OnBattleStart); }
    void OnClickSkipFloor();

private:
    void Choose(std::function<void()> choice);

    Field<Ref<UILabel>> labelTitle{"labelTitle"};
    Field<Ref<UITowerFighterGrid>> mobGrid{"mobGrid"}, playerGrid{"playerGrid"};
    Field<Ref<UIButton>> floorSkipButton{"floorSkipButton"};
    Handlers<&UITowerBattleStartWindow::OnClickBattleStart, &UITowerBattleStartWindow::OnClickSkipFloor> handlers;
    Choices choices;
};

/// A floor of the permanent tower.
class UITowerFloorDetailWindow : public FieldWindow {
public:
    void SetUp(Row<TowerFloorData> floor);

private:
    Field<Ref<UILabel>> labelTitle{"labelTitle"};
    Field<Ref<UITowerFighterGrid>> mobGrid{"mobGrid"};
    Field<Ref<UITowerRewardGrid>> rewardGrid{"rewardGrid"};
};

/// A floor of an event's tower, with the attributes or species that its rules don't weaken.
class UITowerRestrictedFloorDetailWindow : public UITowerFloorDetailWindow {
public:
    void Setup(Row<TowerFloorData> floor);

private:
    void ShowFavouredAttributes(std::uint32_t battleCode);
    void ShowFavouredSpecies(std::uint32_t battleCode);

    Field<Ref<UILabel>> strategyInfoLabel{"strategyInfoLabel"};
    Field<Ref<SceneObject>> skillLevelLimitLabel{"skillLevelLimitLabel"}, attributeGrid{"attributeGrid"},
        beastIconGrid{"beastIconGrid"};
    Field<std::vector<Ref<UIElementIcon>>> attributeIcons{"attributeIcons"};
    Field<std::vector<Ref<UIIcon>>> beastIcons{"beastIcons"};
};

} // namespace yondel
