#pragma once
#include "field/effects/effect_handle.h"
#include "input_sound/input/key_input.h"
#include "masterdata/records.h"
#include "modes/fishing/fisher.h"
#include "modes/fishing/other_fishers.h"

namespace yondel {

enum class FishState { Idle, Throw, Wait, Cancel, Hit, Atk, Up };

/// The player's fisher and his cast. The field manager makes and ends it; the server runs the catch.
class FishingMode final : public YondelBehaviour, public MonoInstance<FishingMode> {
public:
    // The field manager's calls.
    static void InitFishingCharacter();
    static void FinalizeFishingCharacter();
    /// Hears its messages for as long as `span` lives.
    static void AttachFishingProtocol(const Tracked& span);
    static void OnTapInFishMode(Vec2 position);
    /// The player is taken elsewhere: he stops fishing, also in the middle of a cast.
    static void Interrupt();
    static void DeleteFishEffect();
    static void UpdateOtherFishCharacter();
    static void DeleteOtherFishCharacter();
    static void OnCheckFishCharacterMoved(FieldObjectData& character);

    /// Follows the fishing window. The server hears nothing of leaving.
    void ActivateFishingMode(bool active);
    /// After another one has been chosen.
    void ReSelfCreateFishingCharacter();
    FishState CurrentFishState() const { return state; }
    FieldFishCharcterData* SelfFisher() const { return fisher.Get(); }

    // The player's tackle is a setting of the device; the server learns it with each cast.
    static Row<FishRodTableData> GetFishRodTableData();
    /// None also when it is used up.
    static Row<FishBaitTableData> GetFishBaitTableData();
    static void UpdateFishingRodCode(std::uint64_t rodCode);
    static void UpdateFishingBaitCode(std::uint64_t baitCode);

    // The fight.
    void SendFishingRodactionGaugePointAt(std::uint32_t gauge);
    void SendRequestCancelFishing();
    void DeleteFishingHitingEffect() { hitingEffect.Release(); }
    Event<const A2C_request_fishing_rodaction_start&> OnRequestFishingRodactionStart;
    /// Before anything else is done about it.
    Event<const A2C_fishing_result&> OnResponseFishingResultImediatly;

    static void UpdateFishExp();
    Event<> onUpdateFishExp;

private:
    void OnCreate() override;
    void OnUpdate() override;

    void CreateFishingCharacter();
    void DeleteSelfFishCharacter();
    void PresentFisher();

    bool TryTapFishingArea(Vec2 position);
    /// `then` follows the motions of Cancel and Up.
    void RequestFishingState(FishState next, std::function<void()> then = {});
    void WaitForMotion(float seconds, std::function<void()> then);
    void RequestFishingStart();
    void ReelIn();
    void ShowResult(const A2C_fishing_result& result);
    void TellResultIsSeen();
    void CreateEffect(EffectHandle& handle, int id, bool loop) const;

    void A2CResponseFishingStart(const A2C_response_fishing_start& answer);
    void A2CRequestFishingRodactionStart(const A2C_request_fishing_rodaction_start& phase);
    void A2CFishingResult(const A2C_fishing_result& result);
    void A2CResponseFishingCancel(const A2C_response_fishing_cancel& answer);

    Ref<FieldFishCharcterData> fisher; // kept, hidden, between two visits
    bool isFisherLoaded = false;
    OtherFishers others;

    FishState state = FishState::Idle;
    MotionWait wait;
    float fishLineRange = 10; // until a rod is known
    Vec3 TapedFishAreaPosition{0};
    std::optional<std::uint64_t> caughtFish; // until the server knows that the player has seen it
    EffectHandle tapEffect, bobFloatEffect, bobFloatDropEffect, hitingEffect, transformEffect;
    std::unique_ptr<KeyInputTransfer::BlockKeyInputPriorityInfo> fishingKeyInputPriorityInfo;
};

} // namespace yondel
