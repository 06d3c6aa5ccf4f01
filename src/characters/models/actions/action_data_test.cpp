/*
 * Checks the readers of action and chain files, the writing of rows back to text, the order in
 * which a character's files are loaded, and the choice of a skill by probability. The file tests
 * store a text under a name, load it by that name and compare the result, in some cases also the
 * warnings logged on the way. Small texts with broken, misplaced or repeated lines show which
 * lines are dropped and what goes with them.
 */
#include "characters/models/actions/action_data_loader.h"
#include "characters/models/actions/action_sets.h"
#include "characters/models/actions/skill_selector.h"
#include "characters/models/player/player_model_data.h"
#include "characters/models/testing/model_stage.h"

namespace yondel {
namespace {

struct ActionFileTest : ModelStage {
    /// Reads the actions and writes each one as "id:motion/rows".
    std::string Read(const std::string& text, int variation = 7)
    {
        // Each call stores its text under the same name, so a case sees only its own lines.
        Text("file", text);
        ActionDatas actions;
        ActionDataLoader::LoadCSVActionObject("file", actions, variation);
        std::string read;
        for (const auto& action : actions)
            read += Format("{0}:{1}/{2} ", action->actionID, int{action->motionID}, action->list_action.size());
        return read;
    }
};

TEST_F(ActionFileTest, UsesTheFirstActionThatFitsTheCharactersVariation)
{
    // In the first case the action for every variation comes first and beats the later one for 7,
    // whose w row is dropped with it. In the third, variation 8 doesn't fit, while a last column
    // of 0 fits like -1. In the last, only the first letter counts, so "bx" opens action 1; the
    // other odd lines are passed over without a warning.
    const std::pair<const char*, const char*> cases[] = {
        {"b,100,11,1,,1,-1\nb,100,10,1,,1,7\nw,0,1,0\n", "100:11/0 "},
        {"b,100,10,1,,1,7\r\nb,100,11,1,,1,-1\r\n", "100:10/0 "},
        {"b,100,10,1,,1,8\nw,0,1,0\nb,100,11,1,,1,0\n", "100:11/0 "},
        {"w,0,1,0\n# title\nbx,1,2\nx,1\n\n,w\n## more\nw,0,1,0\n", "1:2/1 "},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(Read(text), expected) << text;
    EXPECT_TRUE(warnings.empty());
}

TEST_F(ActionFileTest, SkipsOnlyUnreadableRows)
{
    // Action 1 keeps only its last row. "two" is no id, so that action goes together with its good
    // w row, but an unreadable motion or camera number just becomes 0.
    EXPECT_EQ(Read("b,1,1\ns,0,,0,loud,1,1\nt,0,,0,short\ne,0,1,1,0,abc\nw,0,1,nan\nw,0,1,0\n"
                   "b,two,2\nw,0,1,0\nb,3,many\nz,0,0,x,y\n"),
        "1:1/1 3:0/1 ");
    // Four rows of action 1 and the line with "two"; the row below that line is dropped silently.
    ASSERT_EQ(warnings.size(), 5u);
    // Columns count from 0 and lines from 1: "loud" is the fifth entry of the second line.
    EXPECT_EQ(warnings[0], "file, line 2: column 4 is unreadable");
}

TEST_F(ActionFileTest, WritesRowsInTheFormatThatItReads)
{
    // The text that comes back may differ from the row: the second column becomes 0, missing
    // columns of an effect get defaults, and -0.123456 is rounded to -0.1235, while the camera row
    // keeps 1.23456. A flag of 3 is on in the c row, yet 2 is off in the s row.
    const std::pair<const char*, const char*> cases[] = {
        {"c,9,11,0.5,1.25,3", "c,0,11,0.5,1.25,1"},
        {"e,0,1,2,0.1,0.2,1,1,2,-0.123456,4,5,6,Hand,-1,101,0.5,2",
            "e,0,1,2,0.1,0.2,1,1,2,-0.1235,4,5,6,Hand,-1,101,0.5,2"},
        {"e,0,10103110", "e,0,10103110,0,0,0,0,0,0,0,0,0,0,,0,,1,0"},
        {"f,0,2,0,1.5", "f,0,2,0,1.5,0"},
        {"s,0,x,0.3,120,0.8,1,Head,2", "s,0,,0.3,120,0.8,1,Head,0"},
        {"t,0,x,1,jump,high", "t,0,,1,jump,high"},
        {"v,0,x,1,2,4", "v,0,,1,2,4"},
        {"w,0,11,0.1", "w,0,11,0.1"},
        {"z,0,x,3,0.2,4,1.23456,5,0.5,0.7", "z,0,0,3,0.2,4,1.23456,5,0.5,0.7"},
    };
    for (const auto& [row, written] : cases) {
        Text("file", Format("b,1,1\n{0}\n", row));
        ActionDatas actions;
        ActionDataLoader::LoadCSVActionObject("file", actions, 0);
        EXPECT_EQ(actions.at(0)->list_action.at(0)->ExportText(), written);
    }
}

TEST_F(ActionFileTest, ACharactersOwnFileOverridesTheSharedOne)
{
    Text("Action/000/002/ACT_002_00000", "b,10,77,1,,1,2\nb,1001,700\n");
    Text(FieldPlayerAction::ActionDataFilePath, "b,0,0\nb,10,10\n");
    // The second id would be 10 if it were cut to 32 bits, and would then bring in motion 77.
    master.Set(&YondelDatabase::SkillTable,
        {{5, {.skillActions = master.Rows<SkillData::InvocationAction>({{1001}, {(1ull << 32) + 10}})}}});
    FieldPlayerActionLoader actions(PlayerModelData(Find(Master().CharacterTable, traveller), {}, {}));
    actions.LoadAction();
    // Motion 77 comes from the character's own action 10, F_IDLE from the shared action 0.
    EXPECT_EQ(actions.GetPlayerCommonMotions(), (MotionIds{MOTION_ID(77), F_IDLE}));
    EXPECT_EQ(actions.GetPlayerSkillMotions({0, 4, 5}), MotionIds{B_ATK1});
}

TEST_F(ActionFileTest, ReadsChainsOfActions)
{
    // One p line comes before any chain, one is too short, and the last follows an unreadable i
    // line. Only the p line of 1001 is left.
    Text("chains", "p,1,1,1,1,1,1,1\ni,4\np,1001,0.1,0.2,0.3,0.4,0.5,0.6\np,1002,1\ni,x\np,1,1,1,1,1,1,1\n");
    const auto chains = ContinuousDataLoader::LoadCSVContinuousActionObject("chains");
    ASSERT_EQ(chains.size(), 1u);
    ASSERT_EQ(chains[0].list_ContinuousParam.size(), 1u);
    EXPECT_FLOAT_EQ(chains[0].list_ContinuousParam[0].waitTime, 0.6f);
}

TEST(SkillSelectorTest, GivesTheRemainingProbabilityToTheNextSkillOrTheFirst)
{
    const SkillData first, second;
    // With one probability for two skills, the second skill has none of its own and takes what is
    // left. With two zeros, what is left goes to the first.
    EXPECT_EQ(ProbabilityTableSkillSelector({&first, &second}, {0}).SelectSkill(0), &second);
    EXPECT_EQ(ProbabilityTableSkillSelector({&first, &second}, {0, 0}).SelectSkill(0), &first);
    EXPECT_EQ(ProbabilityTableSkillSelector({&first, &second}, {0, 1}).SelectSkill(0), &second);
    EXPECT_FALSE(ProbabilityTableSkillSelector({}, {1}).SelectSkill(0));
}

} // namespace
} // namespace yondel
