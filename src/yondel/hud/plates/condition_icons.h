#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/object_template.h"

namespace yondel {

/// A condition that acts on a fighter.
class UIYondelBattleFieldBuffIcon final : public YondelBehaviour {
public:
    UIYondelBattleFieldBuffIcon(); // where the classes of its widgets are known
    Row<YondelBattleConditionData> Data;
    bool IsActive = false;
    void Setup(Row<YondelBattleConditionData> condition);
    void SetupActive(bool active);

private:
    Field<Ref<UISprite>> icon{"icon"};
};

/// The row of a fighter's conditions. Icons of those that have ended are kept for the next time.
class ConditionIcons {
public:
    void Show(const std::vector<Row<YondelBattleConditionData>>& acting,
        const Template<UIYondelBattleFieldBuffIcon>& from, UITable& table);
    void Clear();

private:
    std::vector<Ref<UIYondelBattleFieldBuffIcon>> icons;
};

} // namespace yondel
