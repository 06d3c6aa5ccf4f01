/*
 * Plays one past battle from the list of memories to the opened chest. The test looks at a locked
 * memory first, then wins an open one, and finally claims the bonus that the victory has made
 * available.
 */
#include "core/settings/game_config.h"
#include "protocol/quests.h"
#include "story/quests/list/memories_cells.h"
#include "story/quests/list/ui_quest_window.h"
#include "testworld/modes/playing_mode.h"

namespace yondel {
namespace {

using enum WindowIndex;

class PlayingMemories : public PlayingMode {
protected:
    // Levels are counted from 0 in the order of the tab cells, so 1 is "Hard" in this list. A
    // level without a cell makes at() throw, which fails the test.
    void ChooseLevel(std::size_t level)
    {
        stage->Tap(stage->scene.All<UIQuestMemoriesTabCell>().at(level)->object);
        Wait(0.3f);
    }
};

TEST_F(PlayingMemories, AVictoryInAPastBattleLeadsBackToTheListAndOpensTheWeeksChest)
{
    const auto& claims = Watch<C2A_request_battle_memories_bounty>();
    Config::GetGameConfig().AutoResultButton = true; // the results close by themselves
    UIQuestWindow::OpenAtMemories();
    ASSERT_TRUE(Shows("UICommonDescriptionWindow"));
    Wait(1);
    stage->Back();
    Wait(1);
    EXPECT_EQ(Texts(QuestList, "labelDifficulty"), "Easy, Hard, Bitter");
    Picture("memories");
    ChooseLevel(1);
    // The locked memory is pressed on the second level; the first level, chosen again below, has
    // the one that can be fought.
    Press(QuestList, "OnClickNonActive");
    Picture("memories_locked");
    EXPECT_EQ(Texts(QuestList, "labelMemoriesCharacterDialog"), "Go on with Brenna's story to open this memory.");
    Tap("OnClickMemoriesCharacterClose");
    ChooseLevel(0);
    Press(QuestList, "OnClickBattle");
    ASSERT_TRUE(Shows("sallyButton"));
    Wait(1);
    Tap("OnClickSally");
    ASSERT_TRUE(BattleBegins());
    Strike(3);
    ASSERT_TRUE(Until([] { return IsOpen(QuestList); }));
    Wait(1);
    Picture("memories_after_victory");
    EXPECT_EQ(Texts(QuestList, "labelMemoriesClearNowCount"), "1");
    Press(QuestList, "OnClickGetBonus");
    ASSERT_TRUE(Opens(SimpleGetItemWindow));
    Picture("memories_chest");
    // The list of claims was set up before the first tap, so a request sent twice for the one
    // press would show here.
    EXPECT_EQ(claims.size(), 1u);
}

} // namespace
} // namespace yondel
