#pragma once
#include "core/common.h"
#include "protocol/enums.h"

#include "engine/routine.h"

namespace engine {
class SceneObject;
}

namespace yondel {

class YondelBattleFieldCharacterBase;

/// The enigma and the dark weather that announce a boss. Both end when this object is destroyed.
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
