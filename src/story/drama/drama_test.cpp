#include "story/ui_drama.h"

#include "core/settings/game_config.h"
#include "player/user_flag_model.h"
#include "story/drama/drama_text.h"
#include "ui/server_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using enum DramaTarget;

struct DramaTest : testing::Test, ServerStage {
    std::optional<int> finished; // the branch
    std::vector<DramaData> script;

    DramaTest() { RegisterDrama(); }
    void Play(std::vector<DramaData> rows)
    {
        WindowManager::Close(WindowIndex::Drama);
        Frames(4);
        for (const int branch : {1, 2}) rows.push_back({.index = branch, .target = EventOnly});
        script = std::move(rows);
        master.Set(&YondelDatabase::DramaTable, {{7, List<DramaData>(script.data(), script.size())}});
        finished.reset();
        UIDrama::Play({.code = 7, .result = [this](int, int index) { finished = index; }});
        Frames(4);
    }
    void Touch()
    {
        Tap("OnTouch");
        Frames(3);
    }
};

TEST_F(DramaTest, ATapCompletesTheTextAndTheNextGoesOn)
{
    Play({{.target = Narration, .text = "A line that takes a good while to be typed out in full."}});
    Touch();
    EXPECT_FALSE(finished);
    Touch();
    EXPECT_EQ(finished, 0);
    EXPECT_TRUE(UIDrama::IsDramaMode()); // the caller closes it
}

TEST_F(DramaTest, AutoModeWaitsByTheTextsLengthAndNotUnderTheBacklog)
{
    Play({{.target = LeftChara, .text = "Ten letter"}});
    Tap("OnClickAuto");
    Tap("OnClickHistory");
    Seconds(3);
    Tap("history/OnClickClose");
    Seconds(1.7f);
    EXPECT_FALSE(finished);
    Seconds(0.6f);
    EXPECT_TRUE(finished);
    Config::GetGameConfig().AutoDramaButton = false;
}

TEST_F(DramaTest, ASkipRunsCommandsAndStopsAtAQuestion)
{
    Play({{.target = LeftChara, .text = "One"}, {.target = AnalysisOnly, .text = "</old_tale$open></wait_seconds$60>"},
        {.target = RightChara, .text = "Two"}, {.target = Question, .text = "<-1/Which?><oops><2/Red/Blue><1/Green>"}});
    Tap("OnClickSkip");
    Seconds(1);
    EXPECT_TRUE(Shows("oldTaleObject"));
    EXPECT_FALSE(Shows("dramaSkipObject"));
    EXPECT_EQ(Text("centerQuestionLabel"), "Which?");
    EXPECT_EQ(Text("lineUp/textLabel"), "Red/Blue");
    Tap("lineUp/OnClick");
    Seconds(0.5f);
    EXPECT_EQ(finished, 2);
}

TEST_F(DramaTest, CommandsBranchHoldOrLetTheDramaGoOn)
{
    UserFlagModel::GetCategory(3).Update(4, 33);
    const std::pair<const char*, std::optional<int>> cases[] = {
        {"/chain_drama$2", 2},
        {"</wait_seconds$60></chain_drama$1>", 1},
        {"</wait_seconds$60></reset_balloon$0>", 0},
        {"</wait_seconds$60>", std::nullopt},
        {"</pause_on>", std::nullopt},
        {"</pause_on></pause_off>", 0},
        {"</chain_drama$9>", 0},
        {"</chain_drama$x></unknown></random_chain_drama$x$2>", 2},
        {"</if_chain_drama$user_flag_bit$3$4$5$32$1>", 1},
        {"</if_chain_drama$user_flag_bit$3$4$5$1$1>", 0},
        {"</if_chain_drama$user_flag_over$3$4$33$1>", 1},
        {"</chain_drama$2></if_chain_drama$user_flag_under$3$4$32$1>", 2},
        {"</if_chain_drama$platform$Android$1>", 1},
        {"</confirmation$Sure?$1$x>", 0},
        {"</open_menu_window$ticket$1$Title$5$1$2>", 2}, // this stage has no such window
        {"</ui_effect$auto$1>", 0},
    };
    for (const auto& [text, branch] : cases) {
        Play({{.target = AnalysisOnly, .text = text}});
        Seconds(0.5f);
        EXPECT_EQ(finished, branch) << text;
    }
}

} // namespace
} // namespace yondel
