#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "net/replay.h"

#include "engine/math.h"
#include "engine/ui/tween.h"

namespace yondel {

class BattleObjectData;

/// All fighters of the battle in the order of arrival; empty without a battle.
std::vector<BattleObjectData*> Fighters();
std::vector<BattleObjectData*> FightersById();
std::optional<IconData> IconOf(Row<IconData> row);
std::optional<IconData> BattleIconOf(const BattleObjectData& fighter);
/// Plays the effect once at this position of the interface.
void PlayUIEffectAt(int effectId, Vec3 position);
void Replay(const Ref<UITweener>& tween);
/// Half the width and height of the interface, in interface units.
Vec2 HalfScreen();

} // namespace yondel
