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

/// One run that raises many characters by the requests that a player would send. What he lacks, the server is told to
/// give him. The run goes on after a refusal, and tells at its end what went wrong.
class GrowthRun {
public:
    using Characters = std::vector<Shared<CharacterInventoryInfo>>;

    GrowthRun(Characters characters, int retries, std::function<void(const std::string&)> show);

    const Characters characters;
    const int retries; // failures in a row that are allowed

    /// The line that says how far it is.
    const std::function<void(const std::string&)> Show;
    void ShowProgress(std::string_view what, std::string_view name, std::size_t index, std::size_t count) const;

    // They answer whether he has enough now.
    RoutineOf<bool> Need(std::uint64_t itemCode, std::uint64_t count);
    /// As much as there is room for.
    RoutineOf<bool> NeedGold(std::uint64_t count);
    RoutineOf<bool> NeedCosts(std::uint32_t evolutionCostCode);

    /// Whether it is a success; else it is kept for the end.
    bool Note(const std::string& step, std::optional<std::uint32_t> result);
    void NoteFailure(const std::string& failure);
    /// What the run has to say, with the first failures.
    std::string Closing(std::string text) const;

private:
    std::vector<std::string> failures;
};

// Each ends with what the closing dialog says.
RoutineOf<std::string> RaiseFormations(GrowthRun& run, std::int32_t targetFormationLevel);
RoutineOf<std::string> RaiseSkills(GrowthRun& run, std::int32_t targetSkillLevel);
RoutineOf<std::string> BreakEquipmentLimits(GrowthRun& run, std::int32_t tryLimitBreakLevel);
RoutineOf<std::string> SetUpRunes(GrowthRun& run);
RoutineOf<std::string> FillAuxiliaryEquipment(GrowthRun& run, std::int32_t targetRarity);
RoutineOf<std::string> EnhanceAnima(GrowthRun& run);
RoutineOf<std::string> FurnishYondel(GrowthRun& run);

} // namespace yondel
