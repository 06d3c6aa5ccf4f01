/*
 * Makes the glow, flash clip and bullet spin known to the component registry, then runs the
 * registration of the formation windows.
 */
#include "battle/register.h"

#include "battle/formations/register.h"
#include "battle/objects/monster_animations.h"
#include "battle/skills/bullet_models.h"

namespace yondel {

void RegisterBattleComponents()
{
    RegisterComponent<MonsterAdditiveAnimControl>();
    RegisterComponent<MonsterCallFlashBlend>();
    RegisterComponent<BulletSpinController>();
    RegisterFormationWindows();
}

} // namespace yondel
