#pragma once
#include "modes/shared/pending_request.h"
#include "net/hearing.h"
#include "protocol/dungeons_forward.h"

namespace yondel {

/// Moves the player into a stage of the guild's campaign, and out of it.
class EnigmaManager : public ManagerBase<EnigmaManager>, public Listening {
public:
    void InitializeManager() { OnSetupReceiver(); }
    void FinalizeManager() { OnRemoveReceiver(); }
    /// Plays the entry scene first.
    void RequestEnigmaStart(std::uint32_t enigmaCode);
    /// When the player first leaves a cleared stage, plays the scene in which its core breaks.
    void RequestEnigmaExit();

private:
    void Listen() override;
    void OnReceivedResponseStartError(const A2C_response_error_enigma_start& refusal);

    PendingRequest wayRequest; // the request to enter or leave a stage
};

} // namespace yondel
