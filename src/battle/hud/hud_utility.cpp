/*
 * Small stateless helpers for the battle interface that look up fighters, icons and screen size
 * and start effects or tweens, giving empty results where there is no battle or icon.
 */
#include "battle/hud/hud_utility.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "masterdata/lookup.h"
#include "ui/widgets.h"

#include "engine/scene.h"
#include "engine/ui/ui_screen.h"

namespace yondel {

std::vector<BattleObjectData*> Fighters()
{
    const auto& battle = BattleManager::GetInstance();
    return battle ? battle->Characters() : std::vector<BattleObjectData*>();
}
std::vector<BattleObjectData*> FightersById()
{
    auto fighters = Fighters();
    std::ranges::sort(fighters, {}, &BattleObjectData::ObjectID);
    return fighters;
}

std::optional<IconData> IconOf(Row<IconData> row) { return row ? std::optional(*row) : std::nullopt; }
std::optional<IconData> BattleIconOf(const BattleObjectData& fighter)
{
    return IconOf(OrEmpty(fighter.PersonData()).battleIcon);
}

void PlayUIEffectAt(int effectId, Vec3 position)
{
    EffectRootController::CreateOneShotUIEffect(
        {.id = effectId}, [position](EffectController& effect) { effect.transform.SetPosition(position); });
}

void Replay(const Ref<UITweener>& tween)
{
    if (!tween) return;
    // The direction is set first, so the rewind already applies to forward play.
    tween->PlayForward();
    tween->ResetToBeginning();
}

Vec2 HalfScreen()
{
    // Right and top equal half the size only as long as the bounds are centred on the origin: -640
    // to 640 gives 640.
    const Rect bounds = Scene::Current().Service<UIScreen>().Bounds();
    return {bounds.right, bounds.top};
}

} // namespace yondel
