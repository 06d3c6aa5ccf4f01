/*
 * Checks that quests and dramas bring the player to the right window. Enter puts the player in the
 * field and notes which windows belong there. Each test then walks through a table of cases,
 * triggers the guidance for one case and hands the expected window to ExpectOpened. That method
 * also cleans up, so that one case can't satisfy or disturb the next.
 */
#include "protocol/quests.h"
#include "protocol/structs.h"
#include "story/quests/quest_guidance.h"
#include "testworld/colosseum/menus_world.h"
#include "testworld/error_log.h"
#include "testworld/playing.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

/// Quests and stories lead the player to the windows of all features.
class QuestsAndDramas : public Playing {
protected:
    // Must run before ExpectOpened, whose cleanup spares just the windows noted here. The wait
    // comes first so that windows which open shortly after entering are noted as well.
    void Enter()
    {
        EnterField();
        world.Piece<ColosseumMenusWorld>().AllowDuels();
        Wait(1);
        for (int i = 0; i < windowCount; ++i)
            if (WindowManager::IsActiveWindow(WindowIndex{i})) standing.insert(i);
    }
    // Uses EXPECT, so a case that fails still gets its cleanup and the loop goes on to the next
    // one. The parameter "by" names the case in messages and in the picture's name.
    void ExpectOpened(WindowIndex window, const std::string& by)
    {
        EXPECT_TRUE(Until([&] { return WindowManager::IsActiveWindow(window); }, 8)) << by << ": " << Dialog();
        Wait(1);
        Picture("led_by_" + by);
        EXPECT_EQ(errors.Take(), "") << by;
        CommunicationWaiting::ForceClose();
        CommonDialogManager::ForceClose();
        // A window left open would make the next case pass at once if it expects the same window,
        // as the first four quest types do.
        for (int i = 0; i < windowCount; ++i)
            if (!standing.contains(i)) WindowManager::Delete(WindowIndex{i});
        Wait(0.2f);
    }

private:
    ErrorLog errors;
    std::set<int> standing;
};

TEST_F(QuestsAndDramas, EachKindOfQuestOpensTheWindowInWhichItIsDone)
{
    Enter();
    using enum quest_clear_type::type;
    const std::pair<quest_clear_type::type, WindowIndex> cases[] = {{characterlevel, WindowIndex::CharacterWindow},
        {characterequipchange, WindowIndex::CharacterWindow}, {team_setcharacter, WindowIndex::CharacterWindow},
        {evolution_character, WindowIndex::CharacterWindow}, {use_boostitem_effecttype, WindowIndex::InventoryWindow},
        {shop_sell, WindowIndex::InventoryWindow}, {set_facility_effecttype, WindowIndex::YondelFacilityEdit},
        {play_colosseum, WindowIndex::ColosseumMenu}, {play_duel, WindowIndex::ColosseumMenu},
        {chat_use, WindowIndex::ChatWindow}, {request_friend, WindowIndex::FriendWindow},
        {yondelbattle_gamecode_clear, WindowIndex::YondelBattleTopMenu}};
    // The quest is built from a record with just a code and a clear type, so the clear type is
    // what tells the cases apart.
    for (const auto& [type, window] : cases) {
        const masterdata::QuestData data{.code = 1, .clearType = static_cast<std::uint32_t>(type)};
        const QuestInfo quest({}, &data);
        QuestGuidance::ExcuteQuestTransitionProcess(QuestGuidance::GetQuestTransitionType(quest), quest);
        ExpectOpened(window, "quest_" + std::to_string(type));
    }
}

TEST_F(QuestsAndDramas, ADramaCanOpenEachMenu)
{
    Enter();
    constexpr std::uint32_t drama = 6201; // has one branch for each menu
    using enum WindowIndex;
    const WindowIndex menus[] = {ShopWindow, ColosseumMenu, CharacterWindow, TowerMenu, TowerSelectWindow,
        InstanceDungeonMenuWindow, InstanceLightDungeonMenuWindow, GuildWindow, DailyBossMenu, DailyBossMenu,
        CharacterMultiSelectWindow};
    // The position in the list is also the branch of the drama: ShopWindow is 0 and
    // CharacterMultiSelectWindow is 10. DailyBossMenu stands there twice because branches 8 and 9
    // both lead to it, so removing one would shift the last menu.
    std::uint32_t index = 0;
    for (const WindowIndex menu : menus) {
        world.area.Send(A2C_play_drama{{.code = drama, .index = index}});
        ExpectOpened(menu, "drama_" + std::to_string(index++));
    }
}

} // namespace
} // namespace yondel
