#include "boot/avatar/character_avatar.h"
#include "testworld/error_log.h"
#include "testworld/traveller.h"

#include <random>

namespace yondel {

namespace {

class CrossingMoves : public InMode {
protected:
    CrossingMoves() : InMode(false) {}
    std::mt19937 random{Number("MOVES_SEED", 1)};
    ErrorLog errors;
};

/// The player is sent to other places before the previous ones have loaded, and then to the field. MOVES_SEED sets
/// other times and places, MOVES the number of rounds.
TEST_F(CrossingMoves, EnteringTheFieldWhileOtherPlacesStillLoadEndsInTheField)
{
    EnterField();
    Wait(1);
    errors.Take();
    for (std::uint32_t rounds = Number("MOVES", 6); rounds > 0; --rounds) {
        report = "on the way to";
        for (int moves = 1 + random() % 3; moves > 0; --moves) {
            const Mode& mode = modes[random() % std::size(modes)];
            const float time = float(5 + random() % 35) * 0.1f; // by then the servers have received the request
            report += Format(" {0} for {1:f1} s,", mode.name, time);
            mode.begin(*this);
            Wait(time);
        }
        std::fprintf(stderr, "%s\n", report.c_str());
        if (!FieldScene::GetInstance() || !world.area.HasClient()) {
            ReachTitle();
            EnterFieldAgain();
        }
        world.SendArea();
        Arrive();
        Wait(1); // the move before the last may have led into the field, too
        EXPECT_TRUE(Until(&IsInField, 30)) << report << " then the field: " << Dialog();
        Wait(1);
        EXPECT_EQ(Hindrances(), "") << report << " " << Dialog();
        EXPECT_EQ(errors.Take(), "") << report;
        if (!Dialog().empty()) CommonDialogManager::ForceClose();
    }
}

TEST_F(CrossingMoves, EveryKindOfBattleEndsTheCreationOfAnAvatar)
{
    EnterField();
    for (const Mode& mode : modes) {
        const std::string_view name = mode.name;
        if (name != "Battle" && name != "Colosseum" && name != "YondelBattle") continue;
        FieldScene& field = *FieldScene::GetInstance();
        field.SettingAvatarCustomScene(AvatarSelectMode::Initial);
        ASSERT_TRUE(Until([&field] { return field.IsAvatarScene() && !field.IsEntering(); }, 30)) << name;
        EXPECT_TRUE(Begins(mode)) << name;
        EXPECT_FALSE(field.IsAvatarScene()) << name;
        world.SendArea();
        Arrive();
    }
}

} // namespace

} // namespace yondel
