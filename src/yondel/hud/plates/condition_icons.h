#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/object_template.h"

namespace yondel {

/// The icon of an active condition.
class UIYondelBattleFieldBuffIcon final : public YondelBehaviour {
public:
    UIYondelBattleFieldBuffIcon(); // defined where the classes of its widgets are complete
    Row<YondelBattleConditionData> Data;
    bool IsActive = false;
    void Setup(Row<YondelBattleConditionData> condition);
    void SetupActive(bool active);

private:
    Field<Ref<UISprite>> icon{"icon"};
};

/// The row of a fighter's condition icons. The icon of a condition that has ended is kept for its return.
class ConditionIcons {
public:
    void Show(const std::vector<Row<YondelBattleConditionData>>& acting,
        const Template<UIYondelBattleFieldBuffIcon>& from, UITable& table);
    void Clear();

private:
    std::vector<Ref<UIYondelBattleFieldBuffIcon>> icons;
};

} // namespace yondel
