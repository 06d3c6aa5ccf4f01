#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include <array>

namespace yondel {

class ColosseumObjectData;

/// A row of the list: a character of the colosseum with the stats that the client computes and what passive skills add
/// to each, or the name of a team.
class UIColosseumCharacterCellBase : public YondelBehaviour {
public:
    struct RowOfCell {
        const char* teamName = nullptr;
        const ColosseumObjectData* character = nullptr;
    };
    void Setup(const RowOfCell& row);

protected:
    /// `baseHp` is the HP from level and equipment.
    virtual void SetupLabels(const ColosseumObjectData& data, std::int32_t baseHp) = 0;
    Field<Ref<UILabel>> maxHpLabel{"maxHpLabel"}, passiveHpLabel{"passiveHpLabel"};

private:
    void Show(const ColosseumObjectData& data);
    Field<Ref<SceneObject>> figures{"figures"};
    Field<Ref<UILabel>> teamNameLabel{"teamNameLabel"}, nameLabel{"nameLabel"}, codeLabel{"codeLabel"},
        costumeCodeLabel{"costumeCodeLabel"}, lvLabel{"lvLabel"}, equipmentMainRarityLabel{"equipmentMainRarityLabel"},
        equipmentMainNameLabel{"equipmentMainNameLabel"}, equipmentSubRarityLabel{"equipmentSubRarityLabel"},
        equipmentSubNameLabel{"equipmentSubNameLabel"}, atkLabel{"atkLabel"}, matLabel{"matLabel"},
        defLabel{"defLabel"}, mdfLabel{"mdfLabel"}, passiveAtkLabel{"passiveAtkLabel"},
        passiveMatLabel{"passiveMatLabel"}, passiveDefLabel{"passiveDefLabel"}, passiveMdfLabel{"passiveMdfLabel"};
};

/// A cell for a character of a deck, whose HP isn't known yet.
class UIColosseumDeckCharacterCell final : public UIColosseumCharacterCellBase {
    void SetupLabels(const ColosseumObjectData& data, std::int32_t baseHp) override;
};

/// A cell for a character on the map.
class UIColosseumInstanceCharacterCell final : public UIColosseumCharacterCellBase {
    void SetupLabels(const ColosseumObjectData& data, std::int32_t baseHp) override;
    Field<Ref<UILabel>> posXLabel{"posXLabel"}, posYLabel{"posYLabel"}, posZLabel{"posZLabel"},
        registLabel{"registLabel"}, weakLabel{"weakLabel"}, stateLabel{"stateLabel"}, currentHpLabel{"currentHpLabel"};
};

/// Writes an amount above its percentage: "＋25\n(10%)".
std::string PassiveText(std::int32_t share, double percent);
/// `rate` percent of `status`, rounded towards 0.
std::int32_t GetPassiveStatusParam(std::int32_t status, double rate);

} // namespace yondel
