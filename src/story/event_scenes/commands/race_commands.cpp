// Commands for the display of a race between the scene's characters.
#include "story/event_scenes/commands/commands.h"
#include "story/event_scenes/event_character_data.h"
#include "story/event_scenes/event_scene_system.h"

namespace yondel::EventScene {
namespace {

using enum EventSceneSystem::RaceDisplay;

// Hook is the member function of the scene that receives the ranking, so the race and its result
// share this class. The ids fill the rest of the arguments, in order of rank.
template <auto Hook> class SetUpRanking final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override
    {
        list(PlayerRank);
        list.Rest(OrderByRankingIds);
    }
    // Adds exactly one code for each id, because the position in the list is the rank. If the
    // second of three ids has no character, the list is {a, 0, c} and the third runner keeps its
    // place.
    void OnEnable() override
    {
        std::vector<std::uint64_t> codes; // 0 for a runner who isn't a hero, whose place has no picture
        for (const std::uint32_t id : OrderByRankingIds)
            codes.push_back(Character(id) ? OrEmpty(Character(id)->charaData).code : 0);
        (CurrentSystem().*Hook)(PlayerRank, codes);
    }

    int PlayerRank = 0;
    std::vector<std::uint32_t> OrderByRankingIds;
};

class ChangePlayerRanking final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(playerRank); }
    void OnEnable() override { CurrentSystem().OnStartChangePlayerRanking(playerRank); }

    int playerRank = 1;
};

// Switches a display on for the span and off at its end. Both calls ask Shown, so a derived class
// can choose the display from its arguments.
template <EventSceneSystem::RaceDisplay display> class DisplayRace : public EventSceneCommandBase {
    virtual EventSceneSystem::RaceDisplay Shown() const { return display; }
    void OnEnable() override { CurrentSystem().OnDisplayRace(*this, Shown(), true); }
    void OnDisable() override { CurrentSystem().OnDisplayRace(*this, Shown(), false); }
};

class DisplayRaceResultEffect final : public DisplayRace<WinEffect> {
    void Parameters(CommandParameters& list) override { list(isWin); }
    // isWin must not change during the span, or OnDisable would switch off the other effect and
    // leave this one on.
    EventSceneSystem::RaceDisplay Shown() const override { return isWin ? WinEffect : LoseEffect; }

    bool isWin = false;
};

constexpr CommandKind kinds[] = {
    Key<SetUpRanking<&EventSceneSystem::OnStartSetUpRaceRanking>>("SetUpRaceRanking"),
    Key<SetUpRanking<&EventSceneSystem::OnStartSetUpRaceResultRanking>>("SetUpRaceResultRanking"),
    Key<ChangePlayerRanking>("ChangePlayerRanking"),
    Key<DisplayRace<ProgressBar>>("DisplayRaceProgressBar"),
    Key<DisplayRace<Ranking>>("DisplayRaceRanking"),
    Key<DisplayRace<Result>>("DisplayRaceResultRanking"),
    Key<DisplayRaceResultEffect>("DisplayRaceResultEffect"),
};

} // namespace

CommandKinds RaceCommands() { return kinds; }

} // namespace yondel::EventScene
