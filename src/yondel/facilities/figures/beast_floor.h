#pragma once
#include "core/game_time.h"
#include "field/effects/effect_handle.h"
#include "items/inventory/character_inventory.h"
#include "protocol/forward.h"
#include "yondel/facilities/figures/floor_figure.h"
#include "yondel/facilities/model_loads.h"

#include <deque>

namespace yondel {

class UIYondelFacilityEdit;

/// One beast on its floor, or their keeper.
class FacilityBeastObjectData : public StrollingFigure {
public:
    FacilityBeastObjectData(Shared<CharacterInventoryInfo> character, std::uint32_t index);
    ~FacilityBeastObjectData() { effect.Release(); }

    const Shared<CharacterInventoryInfo> CharacterInfo;
    const std::uint32_t ModelViewIndex;

    /// Waits for its turn, has its model loaded, and strolls.
    void OnUpdate(float seconds, ModelLoads& loader);
    void ShowBeast(bool show);
    /// False while it cheers already.
    bool Cheer();
    /// Until it is replaced, or the beast is hidden.
    void PlayEffect(int id, float height);
    bool IsPlayingEffect() const;

private:
    float CreateDelay() const { return 3 + 1.5f * static_cast<float>(ModelViewIndex); }

    std::optional<float> untilLoad;
    float nextEffectSpawnTime = 0;
    EffectHandle effect;
};

/// The floor on which some of the player's monsters and their keeper walk about. A tap makes a beast fonder of him, and
/// now and then brings a present.
class BeastFloor {
public:
    static constexpr std::size_t NUM_OF_BEAST_FLOOR_CHARA_NUM = 5;
    explicit BeastFloor(UIYondelFacilityEdit& editor);

    /// There, or back to the floor from which he came.
    void OnClickBeastFloor();
    void OnEnableBeastFloor();
    void OnDisableBeastFloor();
    void Update(float seconds);
    void BeastUpdateAttachGround(SceneObject& ground);
    bool OnScreenTappedForBeast(const Collider& collider);
    void ResponseBeastfloorGetMonsterPresent(const A2C_response_beastfloor_get_monster_present& reply);
    /// Back to where the player was before, if he is there.
    void Leave();
    void OnLeaveBeastFloor();
    void CheckIsBeastDeleted(const std::vector<std::uint32_t>& serials);
    void ClearBeastFloor();

    /// Those whose bonus is still to be had go first; the keeper is the last. Nobody without him.
    static CharacterInfos ChooseBeasts(const std::vector<std::uint64_t>& acquired);
    const std::deque<FacilityBeastObjectData>& Beasts() const { return beastObjectDataList; }

private:
    enum class BeastFloorStats { RequestRemakeAll, RequestingData, Operating };

    void SetupBeastData();
    void OnBeastModelLoadEnd(std::uint32_t index, SceneObject& model);
    bool DrawsReward(const CharacterInventoryInfo& beast);
    Routine PlayGetRewardFromBeast(FacilityBeastObjectData& beast);

    UIYondelFacilityEdit& editor;
    ModelLoads BeastFloorModeLoader;
    std::deque<FacilityBeastObjectData> beastObjectDataList;
    BeastFloorStats beastFloorState = BeastFloorStats::RequestRemakeAll;
    GameTime beastFloorRepopTime;
    std::uint32_t floorBefore = 1;
    std::optional<std::uint32_t> RequriedBeastAmount; // presents that he has got
    float BeastTouchIntervalTime = 0;
    Running reward;
};

} // namespace yondel
