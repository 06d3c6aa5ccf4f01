#pragma once
#include "core/shared.h"
#include "net/message_handlers.h"

#include "engine/routine.h"

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

namespace yondel {

class CharacterInventoryInfo;

template <class List, class Value, class Member = std::identity>
bool Holds(const List& list, const Value& value, Member member = {})
{
    return std::ranges::find(list, value, member) != std::ranges::end(list);
}

/// Upgrades many characters with the requests that a player would send. Missing items are granted by debug commands.
/// The run continues after a refusal, and reports its failures at the end.
class GrowthRun {
public:
    using Characters = std::vector<Shared<CharacterInventoryInfo>>;

    GrowthRun(Characters characters, int retries, std::function<void(const std::string&)> show);

    const Characters characters;
    const int retries; // attempts at a limit break or a rune's slot before the run gives it up

    /// Shows a line about the run's progress.
    const std::function<void(const std::string&)> Show;
    void ShowProgress(std::string_view what, std::string_view name, std::size_t index, std::size_t count) const;

    // These routines grant what is missing, and return whether the player has enough now.
    RoutineOf<bool> Need(std::uint64_t itemCode, std::uint64_t count);
    /// If gold is missing, fills the player's storage. False if it can't hold `count`.
    RoutineOf<bool> NeedGold(std::uint64_t count);
    RoutineOf<bool> NeedCosts(std::uint32_t evolutionCostCode);

    /// Returns whether the step succeeded. A failure is noted for the final report.
    bool Note(const std::string& step, std::optional<std::uint32_t> result);
    void NoteFailure(const std::string& failure);
    /// `text` followed by the first failures.
    std::string Closing(std::string text) const;

private:
    std::vector<std::string> failures;
};

// Each of these routines carries out one kind of upgrade, and returns the text of the final dialog.
RoutineOf<std::string> RaiseFormations(GrowthRun& run, std::int32_t targetFormationLevel);
RoutineOf<std::string> RaiseSkills(GrowthRun& run, std::int32_t targetSkillLevel);
RoutineOf<std::string> BreakEquipmentLimits(GrowthRun& run, std::int32_t tryLimitBreakLevel);
RoutineOf<std::string> SetUpRunes(GrowthRun& run);
RoutineOf<std::string> FillAuxiliaryEquipment(GrowthRun& run, std::int32_t targetRarity);
RoutineOf<std::string> EnhanceAnima(GrowthRun& run);
RoutineOf<std::string> FurnishYondel(GrowthRun& run);

} // namespace yondel
