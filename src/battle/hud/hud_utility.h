#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "net/replay.h"

#include "engine/math.h"
#include "engine/ui/tween.h"

namespace yondel {

class BattleObjectData;

/// Everyone in the battle, in the order in which they came; nobody without one.
std::vector<BattleObjectData*> Fighters();
std::vector<BattleObjectData*> FightersById();
std::optional<IconData> IconOf(Row<IconData> row);
std::optional<IconData> BattleIconOf(const BattleObjectData& fighter);
/// Plays once, at this place of the interface.
void PlayUIEffectAt(int effectId, Vec3 position);
void Replay(const Ref<UITweener>& tween);
/// Half the width and height of the interface, in its units.
Vec2 HalfScreen();

} // namespace yondel
