#pragma once
#include "core/common.h"
#include "protocol/enums.h"

#include "engine/routine.h"

namespace engine {
class SceneObject;
}

namespace yondel {

class YondelBattleFieldCharacterBase;

/// Announces a boss with dark weather and with an NPC, the "enigma", at the boss's place. Both disappear when this
/// object is destroyed.
class BossApparition : public Tracked {
public:
    explicit BossApparition(YondelBattleFieldCharacterBase& boss) : boss(boss) {}
    ~BossApparition();
    void OnStatus(enum_yondelbattle_object_status_type::type status);

private:
    void Create();
    void Appear();
    void Play(std::uint32_t action, bool isTransparent);

    YondelBattleFieldCharacterBase& boss;
    enum_yondelbattle_object_status_type::type enigmaStatus{};
    Ref<SceneObject> enigma;
    Running creation;
};

} // namespace yondel
