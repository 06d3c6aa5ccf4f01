#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/color.h"

namespace yondel {

/// One stat of a piece of equipment: name, value, and beside it a change or an addition. The layout names the stat of
/// each row, so the code only loops over the rows:
///     statRows stat=hp, statRows stat=attack
class UIEquipmentStatRow : public YondelBehaviour {
public:
    std::int32_t ValueIn(const ArmorParam& param) const;
    /// The factor by which a board with this bonus multiplies the stat.
    float FactorIn(const ArmorParam& param) const;

    void ShowValue(const ArmorParam& param);
    // The row shows either a difference, an addition or a possible value.
    /// Shows the difference with an arrow up or down; 0 shows nothing.
    void ShowDifference(std::int64_t difference);
    /// Shows the addition as in "+12", and nothing for 0 and below.
    void ShowAddition(std::int64_t addition);
    /// Shows the value that the stat would have with further runes, if that is higher.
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
