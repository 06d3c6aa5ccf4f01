/*
 * Checks the condition texts against known flags, then plays a list in which one row's condition
 * fails. No field exists here, so event scenes end at once, and the bits in the client settings
 * show how far the director has come.
 */
#include "boot/login_product_director.h"

#include "masterdata/testing/test_master.h"
#include "player/user_flag_model.h"
#include "ui/window_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(LoginProductDirector, PlaysUnseenScenesInOrderUntilTheConditionsOfOneFail)
{
    TestMaster master;
    master.Settings({{UserFlagKey::CategoryClientSetting, "3"}});
    const auto condition = [&](std::uint32_t type, std::initializer_list<std::string_view> texts) {
        return ProductPlayConditionData{.type = type, .paramList = master.Rows(texts)};
    };
    // Index 1 now holds 5, which is 0b101, and index 2 has just bit 2 set.
    UserFlagModel::GetCategory(7).Update(1, 5);
    UserFlagModel::GetCategory(7).Update(2, 0b100);
    master.Set(&YondelDatabasePartial::ProductPlayConditionTable,
        {{1, master.Rows({condition(1, {"7$1$5"}), condition(2, {"7$2$2"})})},
            {2, master.Rows({condition(1, {"7$1$4$<"})})}, {3, master.Rows({condition(1, {"7$1$4$>", "7$1$5"})})},
            {4, master.Rows({condition(1, {"7$1$4$>"})})}, {5, master.Rows({condition(2, {"7$2$1"})})},
            {6, master.Rows({condition(1, {"7$1", "x$1$5"})})}, {7, master.Rows({condition(9, {"7$1$5"})})},
            {8, master.Rows({condition(2, {"7$1"})})}});
    // List 3 holds through its second text, as 4 > 5 is false but 5 equals 5. List 6 compares a
    // missing value, 0, with 5 and then reads category 0. List 8 tests bit 0 of 5, which is set,
    // and list 0 doesn't exist.
    for (const auto& [code, holds] : std::initializer_list<std::pair<std::uint32_t, bool>>{
             {0, true}, {1, true}, {2, true}, {3, true}, {4, false}, {5, false}, {6, false}, {7, false}, {8, true}})
        EXPECT_EQ(LoginProductDirector::IsSatisfyAllCondition(code), holds) << code;

    // The first two rows set bits 0 and 1, though type 9 is unknown. The third needs list 4, which
    // fails, so the result is 0b0011.
    master.Set(&YondelDatabasePartial::PlayLoginProductTable,
        {{.playType = 1, .flagIndex = 4, .flagBitPosition = 0}, {.playType = 9, .flagIndex = 4, .flagBitPosition = 1},
            {.playType = 1, .flagIndex = 4, .flagBitPosition = 2, .playConditionTableCode = 4},
            {.playType = 1, .flagIndex = 4, .flagBitPosition = 3}});
    WindowStage stage;
    auto& director = stage.scene.Create("director").Add<LoginProductDirector>();
    int ended = 0;
    director.Play([&] { ++ended; });
    stage.Frames(5);
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(UserFlagModel::GetCategory(UserFlagKey::CategoryClientSetting).GetValue(4), 0b0011)
        << "the third scene's condition isn't met, and the fourth waits for it";
    // The first row is marked as seen by now, so the loop ends there.
    director.Play([&] { ++ended; });
    stage.Frames(5);
    EXPECT_EQ(ended, 2) << "the callback also comes when nothing new can be played";
    Database::GetInstance().DeleteModelAll();
}

} // namespace
} // namespace yondel
