#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

class YondelBattleFieldCharacterAIMob;
class YondelBattleFieldCharacterBase;
class YondelBattleFieldCharacterYondel;

/// The plate over a fighter: name, HP and conditions. Enemies show theirs only in sight and in range.
class UIYondelBattleYondelInfo final : public YondelBehaviour {
public:

    void SetCharacter(YondelBattleFieldCharacterYondel& yondel);
    void SetCharacter(YondelBattleFieldCharacterAIMob& monster);
    /// None: the plate is free.
    Ref<YondelBattleFieldCharacterBase> TargetCharacter;
};

} // namespace yondel
