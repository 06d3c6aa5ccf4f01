/*
 * Searches for colosseum histories by accounts, type and time, and lists them as replays. The
 * click on search only sends the request; the answer arrives through ColosseumModel, whose event
 * OnOpen connects to OnRecvSearchHistories. That method fills the cells, and starting a replay
 * from one of them empties the list and closes the debug window.
 */
#include "tools/debug/pages/ui_debug_duel_replay.h"

#include "colosseum/colosseum_manager.h"
#include "colosseum/colosseum_model.h"
#include "core/game_time.h"
#include "protocol/colosseum.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/numbers.h"

namespace yondel {
namespace {

// The number travels with its name as the data of the popup entry, where OnSelectType reads it
// back, so the order here affects only the display.
constexpr std::pair<const char*, std::uint32_t> types[] = {{"全て", enum_colosseum_type::unknown},
    {"キーワード", enum_colosseum_type::ordermatch}, {"デュエル", enum_colosseum_type::duel},
    {"カーニバル", enum_colosseum_type::duel_event}};
constexpr const char* nothingFound = "見つかりませんでした";

} // namespace

void UIDebugDuelReplay::OnOpen()
{
    ColosseumModel::Get().OnRecvDebugSearchHistories.SetOnly(*this, [this] { OnRecvSearchHistories(); });
    // The page can be opened more than once; without this, each opening would add the four types
    // again.
    popupList->Clear();
    for (const auto& [name, type] : types) popupList->AddItem(name, type);
}

void UIDebugDuelReplay::OnSelectType()
{
    UIUtility::SetLabelText(popupLabel, popupList->Value());
    const auto* chosen = popupList->Data<std::uint32_t>();
    currentSelectType = chosen ? *chosen : 0;
}

void UIDebugDuelReplay::OnClickSetCurrentTimeButton()
{
    // Uses the same time zone as SearchTime, so the numbers filled in here lead back to the same
    // minute.
    const Calendar now(GameTime::DateTimeNow(), Zone::Japan);
    const std::pair<UIInput*, int> parts[] = {{&*yearInput, now.year}, {&*monthInput, now.month}, {&*dayInput, now.day},
        {&*hourInput, now.hour}, {&*minuteInput, now.minute}};
    for (const auto& [input, number] : parts) input->SetValue(std::to_string(number));
}

// Reads the inputs from year to minute, and the first one that is empty or unreadable decides: a
// year of "abc" gives none even if the day is empty.
std::optional<std::uint64_t> UIDebugDuelReplay::SearchTime() const
{
    std::vector<const UIInput*> inputs{&*yearInput, &*monthInput, &*dayInput};
    // If the toggle is off, hour and minute keep their 0, and the search time is midnight in
    // Japan.
    if (specifyTimeToggle->Value()) inputs.insert(inputs.end(), {&*hourInput, &*minuteInput});
    std::array<int, 5> numbers{};
    for (std::size_t i = 0; i < inputs.size(); ++i) {
        if (inputs[i]->Value().empty()) return GameTime::Now().ConvertToServerTime();
        const auto number = Parse<int>(inputs[i]->Value());
        if (!number) return std::nullopt;
        numbers[i] = *number;
    }
    const Calendar date(numbers[0], numbers[1], numbers[2], numbers[3], numbers[4]);
    if (!date.Exists() || date.year < 1970) return std::nullopt;
    // Midnight on 1 January 1970 in Japan is nine hours before the Unix epoch, so -32,400,000
    // milliseconds become 0 instead of wrapping to a huge unsigned number.
    return static_cast<std::uint64_t>(std::max<std::int64_t>(date.Instant(Zone::Japan).milliseconds, 0));
}

void UIDebugDuelReplay::OnClickSearchButton()
{
    cells.Clear();
    const auto accountIn = [](const UIInput& input) {
        // An empty account is sent as 0, while text that isn't a number gives none and stops the
        // search below.
        return input.Value().empty() ? std::optional(0u) : Parse<std::uint32_t>(input.Value());
    };
    const auto account1 = accountIn(*team1Input), account2 = accountIn(*team2Input);
    const auto time = SearchTime();
    if (!account1 || !account2 || !time) return;
    Sender().Send(C2A_request_debug_search_colosseum_histories{.search_replay = {.accountid1 = *account1,
                                                                   .accountid2 = *account2,
                                                                   .search_type = currentSelectType,
                                                                   .search_time_servertime = *time,
                                                                   .specified_hour_minute = specifyTimeToggle->Value(),
                                                                   .share_only = shareOnlyToggle->Value()}});
}

void UIDebugDuelReplay::OnRecvSearchHistories()
{
    const auto& found = ColosseumModel::Get().DebugSearchReplayList;
    UIUtility::SetLabelText(
        resultHitLabel, found.empty() ? nothingFound : std::to_string(found.size()) + "件見つかりました");
    std::vector<ReplayEntry> entries;
    // Histories that give no entry are skipped, while the label above counts all that were
    // received.
    for (const colosseum_history_struct& history : found)
        if (auto entry = ReplayEntry::OfWorld(history)) entries.push_back(std::move(*entry));
    cells.Fill(scrollTable, cellPrefab, entries, [this](UIColosseumReplayMenuCell& cell, const ReplayEntry& entry) {
        cell.SetData(entry, UIColosseumReplayMenuCell::ReplayMenuType::Debug, [this] { OnReplayStart(); });
    });
}

void UIDebugDuelReplay::OnReplayStart()
{
    UIUtility::SetLabelText(resultHitLabel, nothingFound);
    cells.Clear();
    WindowManager::Close(WindowIndex::PreproDebug);
}

} // namespace yondel
