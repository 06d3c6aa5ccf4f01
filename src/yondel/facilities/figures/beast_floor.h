#pragma once
#include "core/game_time.h"
#include "field/effects/effect_handle.h"
#include "items/inventory/character_inventory.h"
#include "protocol/items_forward.h"
#include "yondel/facilities/figures/floor_figure.h"
#include "yondel/facilities/model_loads.h"

#include <deque>

namespace yondel {

class UIYondelFacilityEdit;

/// A beast on the beast floor, or the keeper.
class FacilityBeastObjectData : public StrollingFigure {
public:
    FacilityBeastObjectData(Shared<CharacterInventoryInfo> character, std::uint32_t index);
    ~FacilityBeastObjectData() { effect.Release(); }

    const Shared<CharacterInventoryInfo> CharacterInfo;
    const std::uint32_t ModelViewIndex;

    /// Waits for its turn, then has its model loaded and walks about.
    void OnUpdate(float seconds, ModelLoads& loader);
    void ShowBeast(bool show);
    /// False if the beast is cheering already.
    bool Cheer();
    /// Plays until another effect replaces it, or until the beast is hidden.
    void PlayEffect(int id, float height);
    bool IsPlayingEffect() const;

private:
    float CreateDelay() const { return 3 + 1.5f * static_cast<float>(ModelViewIndex); }

    std::optional<float> untilLoad;
    float nextEffectSpawnTime = 0;
    EffectHandle effect;
};

/// The floor on which some of the player's monsters and their keeper walk about. Tapping a beast raises its affection
/// for the player, and sometimes brings a present.
class BeastFloor {
public:
    static constexpr std::size_t NUM_OF_BEAST_FLOOR_CHARA_NUM = 5;
    explicit BeastFloor(UIYondelFacilityEdit& editor);

    /// Goes to the beast floor, or from there back to the previous floor.
    void OnClickBeastFloor();
    void OnEnableBeastFloor();
    void OnDisableBeastFloor();
    void Update(float seconds);
    void BeastUpdateAttachGround(SceneObject& ground);
    bool OnScreenTappedForBeast(const Collider& collider);
    void ResponseBeastfloorGetMonsterPresent(const A2C_response_beastfloor_get_monster_present& reply);
    /// Goes back to the previous floor if the beast floor is being shown.
    void Leave();
    void OnLeaveBeastFloor();
    void CheckIsBeastDeleted(const std::vector<std::uint32_t>& serials);
    void ClearBeastFloor();

    /// Beasts whose bonus can still be collected come first, the keeper last. Empty without a keeper.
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
    std::optional<std::uint32_t> RequriedBeastAmount; // number of presents received today
    float BeastTouchIntervalTime = 0;
    Running reward;
};

} // namespace yondel
