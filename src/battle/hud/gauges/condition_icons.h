#pragma once
#include "battle/conditions/condition_controller.h"
#include "core/game_time.h"
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class UIConditionIcon : public YondelBehaviour {
public:
    void Set(Row<IconData> iconData);
    void SetFrame(const std::string& spriteName);

private:
    Field<Ref<UIIcon>> iconSprite{"iconSprite"};
    Field<Ref<UISprite>> frameSprite{"frameSprite"};
};

/// Shows the stack count and the remaining time, and disappears when that is over. Conditions without an end are never
/// shown.
class UIBattleConditionIcon final : public UIConditionIcon {
public:
    using UIConditionIcon::Set;
    void Set(const ConditionController::StackedCondition& condition, GameTime now);

private:
    void OnUpdate() override;
    void ShowTime();

    Field<Ref<UILabel>> stackLabel{"stackLabel"};
    Field<Ref<UISprite>> timeSprite{"timeSprite"};
    Field<bool> isDecrease{"isDecrease", true};
    float remainingTime = 0, totalConditionTime = 0;
};

class UIConditionIconList final : public YondelBehaviour {
public:
    /// sprite of the frame; empty for the default one
    std::string FrameSpriteName;
    void Set(const std::vector<ConditionController::StackedCondition>& conditionList);
    void Set(const std::vector<Row<ConditionEffectData>>& conditionList);

private:
    Field<Template<UIConditionIcon>> originalIconPrefab{"originalIconPrefab"};
    Field<Ref<UITable>> grid{"grid"};
    CellList<UIConditionIcon> iconList;
};

/// Shows the number of war effects on a character.
class UIWarCharaEffectCountCell final : public YondelBehaviour {
public:
    void SetupCount(std::uint32_t count);

private:
    Field<Ref<UILabel>> coutLabel{"coutLabel"};
};

} // namespace yondel
