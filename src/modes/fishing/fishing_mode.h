#pragma once
#include "field/effects/effect_handle.h"
#include "input_sound/input/key_input.h"
#include "masterdata/records.h"
#include "modes/fishing/fisher.h"
#include "modes/fishing/other_fishers.h"

namespace yondel {

enum class FishState { Idle, Throw, Wait, Cancel, Hit, Atk, Up };

/// The player's fisher and cast. The field manager creates and ends it; the server decides the catch.
class FishingMode final : public YondelBehaviour, public MonoInstance<FishingMode> {
public:
    // Called by the field manager.
    static void InitFishingCharacter();
    static void FinalizeFishingCharacter();
    /// Subscribes to the messages of fishing for as long as `span` lives.
    static void AttachFishingProtocol(const Tracked& span);
    static void OnTapInFishMode(Vec2 position);
    /// Call when the player is taken elsewhere: stops fishing, even in the middle of a cast.
    static void Interrupt();
    static void DeleteFishEffect();
    static void UpdateOtherFishCharacter();
    static void DeleteOtherFishCharacter();
    static void OnCheckFishCharacterMoved(FieldObjectData& character);

    /// Called when the fishing window opens or closes. The server isn't told that the player stops.
    void ActivateFishingMode(bool active);
    /// Call after the player has chosen another fisher.
    void ReSelfCreateFishingCharacter();
    FishState CurrentFishState() const { return state; }
    FieldFishCharcterData* SelfFisher() const { return fisher.Get(); }

    // The player's tackle is stored on the device, and sent to the server with each cast.
    static Row<FishRodTableData> GetFishRodTableData();
    /// None if no bait is chosen, or if it is used up.
    static Row<FishBaitTableData> GetFishBaitTableData();
    static void UpdateFishingRodCode(std::uint64_t rodCode);
    static void UpdateFishingBaitCode(std::uint64_t baitCode);

    // The fight with a fish that has bitten.
    void SendFishingRodactionGaugePointAt(std::uint32_t gauge);
    void SendRequestCancelFishing();
    void DeleteFishingHitingEffect() { hitingEffect.Release(); }
    Event<const A2C_request_fishing_rodaction_start&> OnRequestFishingRodactionStart;
    /// Raised when the server sends a cast's result, before anything else reacts to it.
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
    /// `then` is called after the motions of Cancel and Up; the other states ignore it.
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

    Ref<FieldFishCharcterData> fisher; // hidden but kept while the player isn't fishing
    bool isFisherLoaded = false;
    OtherFishers others;

    FishState state = FishState::Idle;
    MotionWait wait;
    float fishLineRange = 10; // used until a rod is known
    Vec3 TapedFishAreaPosition{0};
    std::optional<std::uint64_t> caughtFish; // set until the server is told that the player has seen the catch
    EffectHandle tapEffect, bobFloatEffect, bobFloatDropEffect, hitingEffect, transformEffect;
    std::unique_ptr<KeyInputTransfer::BlockKeyInputPriorityInfo> fishingKeyInputPriorityInfo;
};

} // namespace yondel
