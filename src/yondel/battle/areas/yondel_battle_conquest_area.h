#pragma once
#include "core/common.h"
#include "field/effects/effect_handle.h"
#include "protocol/structs.h"

#include "engine/event.h"
#include "engine/math.h"

namespace yondel {

class UIYondelBattleConquestAreaInfo;
class YondelBattleFieldCharacterBase;
class YondelBattleManager;
enum class YondelBattleConquestAreaState;

/// An area that a team conquers by standing in it.
class YondelBattleConquestArea : public Tracked {
public:
    YondelBattleConquestArea(YondelBattleManager& battle, const eventlocation_struct& el);
    ~YondelBattleConquestArea();

    eventlocation_struct El;
    const Vec3 Position;
    std::uint32_t OwnerTeamId = 0, AdvantageTeamId = 0, InvaderTeamId = 0; // 0: none
    float BarrierRemainTime = 0;
    bool IsBlocked() const { return BarrierRemainTime > 0; }
    YondelBattleConquestAreaState CurrentState{};
    Ref<UIYondelBattleConquestAreaInfo> FieldUI;

    Event<std::uint32_t> onAreaBeenTaking, onAreaDominated; // with the team's id
    Event<YondelBattleConquestArea&> onAreaActiveUpdated;
    Event<YondelBattleConquestAreaState, std::uint64_t> onStateUpdated; // the new state, the remaining seconds

    /// Call in each frame. Reports to the server which of this client's fighters have entered or left.
    void CheckCharacter();
    void OnEventLocationUpdate(const eventlocation_struct& el);

private:
    void UpdateAreaTeamInfo(const yondelbattle_conquest_conquestarea_information& area_info);
    void OnAreaDominated(std::uint64_t shield_time, const yondelbattle_conquest_conquestarea_information& area);
    void OnCharaDead(YondelBattleFieldCharacterBase* fromChara, YondelBattleFieldCharacterBase& chara);
    void UpdateConquestOwnerState();
    void ChangeSymbolEffect();
    void UpdateFieldUI(YondelBattleConquestAreaState state, std::uint64_t seconds);

    YondelBattleManager& battle;
    const float radius;
    std::vector<std::uint32_t> ObjListInArea; // as reported to the server last
    Ref<SceneObject> SymbolModelObj;
    EffectHandle SymbolEffectCtrl, AoEEffectCtrl;
    int SymbolEffectId = 0, AoEEffectId = 0;
};

} // namespace yondel
