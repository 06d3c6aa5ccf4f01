/*
 * Stores the steps of each stage's history and lets a view move through them. A request is
 * answered at once if the wanted step is stored; otherwise it is remembered in historyRequest and
 * sent to the server, and Take answers it after storing the reply. There is at most one remembered
 * request, and a newer one replaces it. Separately, the last step seen in each stage is kept in
 * the player's preferences.
 */
#include "modes/enigma/history/enigma_history.h"

#include "core/player_prefs.h"
#include "core/settings/stored_lists.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "net/messages.h"
#include "protocol/dungeons.h"

namespace yondel {

namespace {

// Asking for several steps at a time lets the player move on through the stored ones without a
// message for each.
constexpr std::uint32_t OnceHistoryRequestNum = 10;
constexpr std::string_view SawHistoryPrefsKey = "Enigma.SawHistoryIndexes";

// One saved entry per stage. The names given in Fields belong to the stored form, so renaming them
// would lose what players have already saved.
struct EnigmaSawHistoryIndex {
    std::uint32_t EnigmaCode = 0, HistoryIndex = 0;
    void Fields(auto& f) { f("EnigmaCode", EnigmaCode), f("HistoryIndex", HistoryIndex); }
};
using SawIndexes = PlayerPrefsSerialization<EnigmaSawHistoryIndex>;

SawIndexes LoadSawIndexes() { return FromText<SawIndexes>(YondelPlayerPrefs::GetString(SawHistoryPrefsKey)); }

bool IsBy(const enigma_history_struct& step, std::uint32_t accountId)
{
    return accountId == 0 || step.account_id == accountId;
}

// The caller sets the direction by passing forward or reverse iterators. The result points into
// the map and stays valid when other steps are added, as std::map doesn't move its entries.
template <class Iterator> const enigma_history_struct* FirstBy(Iterator from, Iterator to, std::uint32_t accountId)
{
    const auto found = std::find_if(from, to, [=](const auto& entry) { return IsBy(entry.second, accountId); });
    return found == to ? nullptr : &found->second;
}

} // namespace

const enigma_history_struct* EnigmaHistoryData::GetLatestHistory(std::uint32_t accountId) const
{
    return FirstBy(HistoryDict.rbegin(), HistoryDict.rend(), accountId);
}

const enigma_history_struct* EnigmaHistoryData::GetHistory(std::uint32_t index, std::uint32_t accountId) const
{
    // The range holds one entry or none, so FirstBy can apply the account filter to a single
    // index.
    const auto [from, to] = HistoryDict.equal_range(index);
    return FirstBy(from, to, accountId);
}

const enigma_history_struct* EnigmaHistoryData::GetNearestHistory(
    std::uint32_t index, bool isPrev, std::uint32_t accountId) const
{
    // Both searches include the index itself: lower_bound starts at it, and the reversed
    // upper_bound starts at the last entry that isn't above it. With steps 1, 2, 4 and 7, index 5
    // gives 7 as later and 4 as earlier.
    const auto* later = FirstBy(HistoryDict.lower_bound(index), HistoryDict.end(), accountId);
    const auto* earlier = FirstBy(std::reverse_iterator(HistoryDict.upper_bound(index)), HistoryDict.rend(), accountId);
    // Takes the earlier step if it is wanted and exists, or if there is no later one. The result
    // is null only if both are.
    return (isPrev && earlier) || !later ? earlier : later;
}

std::vector<const enigma_history_struct*> EnigmaHistoryData::GetAllPrevHistoryLogs(
    std::uint32_t index, std::uint32_t accountId) const
{
    std::vector<const enigma_history_struct*> steps;
    for (const auto& [at, step] : HistoryDict)
        if (at <= index && IsBy(step, accountId)) steps.push_back(&step);
    return steps;
}

const enigma_history_account_struct* EnigmaHistoryData::GetJoinedAccout(std::uint32_t accountId) const
{
    const auto found = HistoryAccountDict.find(accountId);
    return found == HistoryAccountDict.end() ? nullptr : &found->second;
}

const EnigmaHistoryData& EnigmaHistory::Of(std::uint32_t enigmaCode) const
{
    // Lets the method return a reference for an unknown stage without adding an entry for it.
    static const EnigmaHistoryData none;
    const auto found = EnigmaHistoryDict.find(enigmaCode);
    return found == EnigmaHistoryDict.end() ? none : found->second;
}

void EnigmaHistory::RequestDefaultHistory(std::uint32_t seasonCode)
{
    if (seasonCode == 0) return;
    // These requests aren't remembered in historyRequest, so they serve to fill the store and ask
    // for no step to be shown.
    for (const auto& stage : EnigmaTableHelper::GetEnigmaDataListMatchSeasonCode(seasonCode)) {
        Sender().Send(
            C2A_request_enigma_history_information{.enigma_code = stage->code, .range_before = OnceHistoryRequestNum});
    }
}

void EnigmaHistory::Take(
    const std::vector<enigma_history_struct>& steps, const std::vector<enigma_history_account_struct>& accounts)
{
    // Replies may overlap: a step with a known index replaces the old one, and a new stage gets
    // its entry here.
    for (const auto& step : steps) EnigmaHistoryDict[step.enigma_code].HistoryDict[step.index] = step;
    // The accounts are filed under the stage of the last step, so a reply without steps has no
    // stage to file them under.
    if (!steps.empty()) {
        for (const auto& account : accounts)
            EnigmaHistoryDict[steps.back().enigma_code].HistoryAccountDict[account.account_id] = account;
    }
    // Cleared before the event is raised, so that a handler can start a new request without losing
    // it.
    if (const auto request = std::exchange(historyRequest, std::nullopt)) {
        // The exact neighbour may still be missing, so the nearest step is used. If account 7 has
        // only steps 2 and 4 and asks for the one after 4, it gets 4 again.
        OnUpdateEnigmaHistory(Of(request->EnigmaCode)
                .GetNearestHistory(request->Neighbour(), request->IsRequestPrev, request->AccountId));
    }
}

void EnigmaHistory::RequestLatestHistory(std::uint32_t enigmaCode, std::uint32_t accountId)
{
    // Drops a request that is still open, so its reply can't replace the step shown now. This
    // method answers from the stored steps alone.
    historyRequest.reset();
    OnUpdateEnigmaHistory(Of(enigmaCode).GetLatestHistory(accountId));
}

void EnigmaHistory::RequestOldestHistory(std::uint32_t enigmaCode, std::uint32_t accountId)
{
    RequestNextHistory(enigmaCode, accountId, 1);
}

void EnigmaHistory::RequestNextHistory(std::uint32_t enigmaCode, std::uint32_t accountId, std::uint32_t nowIndex)
{
    RequestStep({enigmaCode, nowIndex, accountId, false});
}

void EnigmaHistory::RequestPrevHistory(std::uint32_t enigmaCode, std::uint32_t accountId, std::uint32_t nowIndex)
{
    RequestStep({enigmaCode, nowIndex, accountId, true});
}

// Common path for both directions. The old request is dropped even if the new one can be answered
// from the store.
void EnigmaHistory::RequestStep(const HistoryRequestParam& request)
{
    historyRequest.reset();
    // Accepts only the directly adjacent index. If step 5 belongs to someone else, a player at
    // step 4 causes a request even if a later step of theirs is stored, as nearer ones may not
    // have arrived yet.
    if (const auto* step = Of(request.EnigmaCode).GetHistory(request.Neighbour(), request.AccountId))
        return OnUpdateEnigmaHistory(step);
    historyRequest = request;
    // The last two values are the numbers of steps before and after the index: 10 and 0 when going
    // back, 0 and 10 when going forward.
    Sender().Send(C2A_request_enigma_history_information{request.EnigmaCode, request.AccountId, request.Index,
        request.IsRequestPrev ? OnceHistoryRequestNum : 0, request.IsRequestPrev ? 0 : OnceHistoryRequestNum});
}

void EnigmaHistory::SaveSawHistoryIndex(std::uint32_t enigmaCode, std::uint32_t index)
{
    SawIndexes seen = LoadSawIndexes();
    // Finds the stage's entry so that it is overwritten; a stage without one gets a new entry at
    // the end.
    const auto known = std::ranges::find(seen.target, enigmaCode, &EnigmaSawHistoryIndex::EnigmaCode);
    (known != seen.target.end() ? *known : seen.target.emplace_back()) = {enigmaCode, index};
    YondelPlayerPrefs::SetString(SawHistoryPrefsKey, ToText(seen));
}

// With 5 saved as seen, step 6 gives true and step 5 gives false. A stage without a saved entry
// gives true, but one without any stored history gives false.
bool EnigmaHistory::IsSawHistory(std::uint32_t enigmaCode, std::uint32_t index) const
{
    if (IsEmptyHistory(enigmaCode)) return false;
    // Copied out of the temporary object, because known points into this list.
    const auto seen = LoadSawIndexes().target;
    const auto known = std::ranges::find(seen, enigmaCode, &EnigmaSawHistoryIndex::EnigmaCode);
    return known == seen.end() || known->HistoryIndex < index;
}

} // namespace yondel
