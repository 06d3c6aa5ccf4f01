#pragma once
#include "core/common.h"
#include "protocol/structs.h"

#include "engine/event.h"

#include <map>

namespace yondel {

/// The events in one stage that the server has sent so far. Here and below, account 0 stands for all players.
struct EnigmaHistoryData {
    std::map<std::uint32_t, enigma_history_struct> HistoryDict;                // by index
    std::map<std::uint32_t, enigma_history_account_struct> HistoryAccountDict; // by account id

    // The latest step in which the account took part; none if there is no such step.
    const enigma_history_struct* GetLatestHistory(std::uint32_t accountId = 0) const;
    const enigma_history_struct* GetHistory(std::uint32_t index, std::uint32_t accountId) const;
    /// The step nearest to this index in the given direction, or else in the other direction.
    const enigma_history_struct* GetNearestHistory(std::uint32_t index, bool isPrev, std::uint32_t accountId) const;
    /// The steps up to this index, oldest first.
    std::vector<const enigma_history_struct*> GetAllPrevHistoryLogs(std::uint32_t index, std::uint32_t accountId) const;
    const enigma_history_account_struct* GetJoinedAccout(std::uint32_t accountId) const;
};

/// The histories of the campaign's stages, and which steps the player has seen.
class EnigmaHistory {
public:
    /// Empty for a stage whose history hasn't arrived.
    const EnigmaHistoryData& Of(std::uint32_t enigmaCode) const;
    bool IsEmptyHistory(std::uint32_t enigmaCode) const { return Of(enigmaCode).HistoryDict.empty(); }
    static void RequestDefaultHistory(std::uint32_t seasonCode);
    void Take(
        const std::vector<enigma_history_struct>& steps, const std::vector<enigma_history_account_struct>& accounts);

    /// Raised after each of the requests below, at once or after the server's reply, but not for a request that a later
    /// one has replaced. Carries none if the account has no step.
    Event<const enigma_history_struct*> OnUpdateEnigmaHistory;
    void RequestLatestHistory(std::uint32_t enigmaCode, std::uint32_t accountId);
    void RequestOldestHistory(std::uint32_t enigmaCode, std::uint32_t accountId);
    void RequestNextHistory(std::uint32_t enigmaCode, std::uint32_t accountId, std::uint32_t nowIndex);
    void RequestPrevHistory(std::uint32_t enigmaCode, std::uint32_t accountId, std::uint32_t nowIndex);

    static void SaveSawHistoryIndex(std::uint32_t enigmaCode, std::uint32_t index);
    /// Despite its name, true while the player has NOT seen this step.
    bool IsSawHistory(std::uint32_t enigmaCode, std::uint32_t index) const;

private:
    struct HistoryRequestParam {
        std::uint32_t EnigmaCode, Index, AccountId;
        bool IsRequestPrev;
        std::uint32_t Neighbour() const { return IsRequestPrev ? std::max(Index, 1u) - 1 : Index + 1; }
    };
    void RequestStep(const HistoryRequestParam& request);

    std::map<std::uint32_t, EnigmaHistoryData> EnigmaHistoryDict;
    std::optional<HistoryRequestParam> historyRequest;
};

} // namespace yondel
