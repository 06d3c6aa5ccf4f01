#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/color.h"

namespace yondel {

/// One stat of a piece of equipment: its name, its value, and beside that a change or an addition. A layout says which
/// stats a view has, so that its code is a loop:
///     statRows stat=hp, statRows stat=attack
class UIEquipmentStatRow : public YondelBehaviour {
public:
    std::int32_t ValueIn(const ArmorParam& param) const;
    /// What a board with this bonus multiplies the stat by.
    float FactorIn(const ArmorParam& param) const;

    void ShowValue(const ArmorParam& param);
    // These take each other's place.
    /// With an arrow; 0 shows nothing.
    void ShowDifference(std::int64_t difference);
    /// As "+12"; nothing unless it is above 0.
    void ShowAddition(std::int64_t addition);
    /// What the stat would come to with further runes, if that is more.
    void ShowPlannedTotal(const ArmorParam& now, const ArmorParam& planned);

    void OnCreate() override;

private:
    void ShowChange(std::string text, const Color& color, const std::string& arrowName);

    Field<std::string> stat{"stat", "hp"};
    Field<Ref<UILabel>> nameLabel{"statNameLabel"}, valueLabel{"valueLabel"}, addValueLabel{"addValueLabel"};
    Field<Ref<UISprite>> upDownSprite{"upDownSprite"};
    Field<std::string> arrowUpSpriteName{"arrowUpSpriteName", "status_Plusarrow"},
        arrowDownSpriteName{"arrowDownSpriteName", "status_Minusarrow"};
    Field<Color> parameterUpColor{"parameterUpColor", Color{0, 0, 1}},
        parameterDownColor{"parameterDownColor", Color{1, 0, 0}},
        parameterUpByEquipmentBoardColor{"parameterUpByEquipmentBoardColor", Color{1, 1, 0}};
};

using StatRows = std::vector<Ref<UIEquipmentStatRow>>;

} // namespace yondel
