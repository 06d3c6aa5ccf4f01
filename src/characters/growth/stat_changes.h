#pragma once
#include "characters/character_parameter_info.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

#include "engine/color.h"

namespace yondel {

/// The stats that the growth windows list, in their order.
constexpr AbilityItems growingStats[] = {AbilityItems::HP, AbilityItems::PhysicalAttack, AbilityItems::PhysicalDefense,
    AbilityItems::MagicAttack, AbilityItems::MagicDefense, AbilityItems::Speed, AbilityItems::Intelligence};

/// Shows one stat before and after a change of level.
class UIStatChangeRow : public YondelBehaviour {
public:
    void SetUp(const std::string& name, const std::string& before, const std::string& after, bool hasRisen);

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, beforeLabel{"beforeLabel"}, afterLabel{"afterLabel"};
    Field<Color> defaultColor{"defaultColor"}, parameterUpColor{"parameterUpColor", Color{0.58f, 0.9f, 0.64f}};
};

/// Shows the stats before and after a change of level.
class UIStatChanges : public YondelBehaviour {
public:
    void SetUp(const CharacterInventoryInfo& character, const CharacterParameterInfo& before,
        const CharacterParameterInfo& after);
    /// A yondel has only the first five stats.
    void SetUp(const YondelLevelTableData& before, const YondelLevelTableData& after);

private:
    Field<Ref<UITable>> table{"table"};
    Field<Template<UIStatChangeRow>> rowTemplate{"rowTemplate"};
    CellList<UIStatChangeRow> rows;
};

} // namespace yondel
