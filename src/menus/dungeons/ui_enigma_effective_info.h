#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class UIEnigmaBuffCell;

/// The rules of an enigma: the heroes who score more, and the passive skills of both sides.
class UIEnigmaEffectiveInfo : public YondelBehaviour {
public:
    UIEnigmaEffectiveInfo();
    void Setup(std::uint32_t enigmaCode, std::vector<std::uint32_t> allyPassiveCodeList,
        std::vector<std::uint32_t> enemyPassiveCodeList);

private:
    Field<Ref<UITable>> scoreUpCharacterTable{"scoreUpCharacterTable"}, allyPassiveTable{"allyPassiveTable"},
        enemyPassiveTable{"enemyPassiveTable"};
    Field<Template<UIIcon>> scoreUpCharacterIcon{"scoreUpCharacterIcon"};
    Field<Template<UIEnigmaBuffCell>> passiveCellBase{"passiveCellBase"};
    CellList<UIIcon> scoreUpCharaIconList;
    CellList<UIEnigmaBuffCell> allyPassiveCellList, enemyPassiveCellList;
};

} // namespace yondel
