#pragma once
#include "modes/shared/pending_request.h"
#include "net/hearing.h"
#include "protocol/forward.h"

namespace yondel {

/// Takes the player into a stage of the guild's campaign, and out of it.
class EnigmaManager : public ManagerBase<EnigmaManager>, public Listening {
public:
    void InitializeManager() { OnSetupReceiver(); }
    void FinalizeManager() { OnRemoveReceiver(); }
    /// After the scene of the entry.
    void RequestEnigmaStart(std::uint32_t enigmaCode);
    /// The first time that he leaves a cleared stage, he sees its core break.
    void RequestEnigmaExit();

private:
    void Listen() override;
    void OnReceivedResponseStartError(const A2C_response_error_enigma_start& refusal);

    PendingRequest wayRequest; // in or out
};

} // namespace yondel
