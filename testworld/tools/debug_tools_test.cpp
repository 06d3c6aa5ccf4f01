/*
 * Works the debug pages through the client's own windows and checks both ends: what the screen and
 * the inventory show, and which requests went out. A test opens a page, fills its inputs, taps a
 * button, answers the dialogs and waits for the result. Watch gives a reference to a record that
 * grows as requests are sent, so it's called before the tap whose requests matter. Answers arrive
 * some frames later, which is why changes are awaited with Until and a limit in seconds instead of
 * being checked at once.
 */
#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/colosseum_manager.h"
#include "core/player_prefs.h"
#include "items/inventory/item_inventory_model.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/session.h"
#include "testworld/colosseum/duel_world.h"
#include "testworld/items/purse.h"
#include "testworld/tools/playing_developer.h"
#include "ui/window/communication_waiting.h"

namespace yondel {

namespace {

struct DeveloperTools : PlayingDeveloper {
    // Every test of this fixture begins in the field, with the player's inventory at hand.
    void SetUp() override { EnterField(); }
    static std::uint32_t Gold() { return ItemInventoryModel::Get().GetGoldCount(); }
};

TEST_F(DeveloperTools, ADeveloperGetsGoldAndRaisesTheirHeroesSkillLevels)
{
    const auto& commands = Watch<debugcommand>();
    Tap("OnClickDebugMenu");
    Open("AddStone");
    Picture("debug_currency");
    // Taken before the tap, since the check below is on the difference and not on a fixed balance.
    const std::uint32_t before = Gold();
    Type("goldNumberInput", "500");
    Tap("OnClickAddGold");
    // The dialog warns that this is a production environment and quotes the command. Nothing may
    // be sent before the player agrees, so the record is still empty at this point.
    ASSERT_TRUE(Until([this] { return Dialog() == "本番環境ですが実行しますか？\nitem get 10000000000 500"; }, 5));
    EXPECT_TRUE(commands.empty());
    Tap("CommonDialog/foot/buttons/OK");
    // The command travels to DebugWorld, which has the Purse deliver 500 of item 10000000000. The
    // count rises only when that delivery has reached the client's inventory.
    ASSERT_TRUE(Until([&] { return Gold() == before + 500; }, 10));
    EXPECT_EQ(commands.back().commnad, "item get 10000000000 500");

    const auto& requests = Watch<C2A_request_character_skilllevel_up>();
    Open("AddItem");
    Type("skillLevelInput", "3");
    Picture("debug_items");
    // One complete run of the skill tool: start, agree, wait for the first request, then for the
    // closing notice, whose text it returns for the caller to compare.
    const auto endOfRun = [&] {
        Tap("OnClickSkillLevelup");
        Tap("CommonDialog/foot/buttons/OK");
        Until([&] { return !requests.empty(); }, 20);
        Picture("debug_run");
        // The result of this wait isn't checked. A run that doesn't finish in time shows in the
        // text that Read returns.
        Until([this] { return Dialog().starts_with("Debugスキル強化工程は終了しました"); }, 120);
        EXPECT_FALSE(CommunicationWaiting::IsWaiting());
        Picture("debug_run_end");
        return Read();
    };
    // With a refusal of 1 the server turns the request down, and the notice has to carry that code
    // as " : 1". With 0 the same run ends with the plain notice, which is compared in full.
    world.Piece<Purse>().refusal = 1;
    EXPECT_NE(endOfRun().find(" : 1"), std::string::npos);
    world.Piece<Purse>().refusal = 0;
    EXPECT_EQ(endOfRun(), "Debugスキル強化工程は終了しました。内容はDebugConsoleに出力されています。");
}

TEST_F(DeveloperTools, DebugPagesUpgradeFormationsEquipmentAndAnimaAutomatically)
{
    const auto& formations = Watch<C2A_request_get_battleformation>();
    const auto& limitBreaks = Watch<C2A_request_equipment_limitbreak_with_item>();
    const auto& auxiliary = Watch<C2A_request_change_aux_equipment>();
    const auto& checkpoints = Watch<C2A_request_anima_enhance_open_checkpoint>();
    Open("AddItem");
    // The tools read their target level or rarity from these inputs, so all three are filled
    // before the first run.
    for (const char* input : {"formationLevelInput", "limitBreakLevelInput", "auxiliaryEquipmentRarityInput"})
        Type(input, "2");
    EXPECT_EQ(
        Run("OnClickFormationLevelup"), "Debug陣形強化工程は終了しました。内容はDebugConsoleに出力されています。");
    EXPECT_EQ(
        Run("OnClickEquipmentLimitbreak"), "Debug自動修練工程は終了しました。内容はDebugConsoleに出力されています。");
    EXPECT_EQ(Run("OnClickAuxiliaryEquipment"), "装備完了しました");
    EXPECT_EQ(Run("OnClickAnimaEnhance"), "開放完了しました");
    // Fails if even one of the four records is empty: a closing notice alone doesn't prove that
    // the tool sent anything.
    EXPECT_FALSE(formations.empty() || limitBreaks.empty() || auxiliary.empty() || checkpoints.empty());
}

TEST_F(DeveloperTools, DebugPagesFillRuneBoardsAndInstallAllFacilities)
{
    constexpr std::uint64_t oriel = 60'159'000'105, staff = 1'000'710'001, charm = 1'000'710'011,
                            library = 22'900'029'901;
    constexpr std::uint32_t serial = 7101;
    // Gives the rune tool a character to work on, with two pieces of equipment. The serial is
    // chosen here so that the request can be traced back to this character below.
    world.Piece<Purse>().Put(characterinformation_struct{.serial = serial,
        .code = oriel,
        .level = {.level = 5},
        .equipment = {{.itemcode = staff}, {.itemcode = charm}}});
    const auto& slots = Watch<C2A_request_equipment_board_new>();
    const auto& fills = Watch<C2A_request_equipment_board_multiple>();
    const auto& commands = Watch<debugcommand>();
    Open("AddItem");
    EXPECT_EQ(Run("OnClickRuneSetup"), "Debugルーンセット工程は終了しました。内容はDebugConsoleに出力されています。");
    // Guards the access to the first elements below; an empty record ends the test here.
    ASSERT_FALSE(slots.empty() || fills.empty());
    EXPECT_EQ(slots[0].characterserial, serial);
    EXPECT_EQ(slots[0].board_slot, 28u);
    // Only the last slot of a path is requested: the server also opens those before it.
    EXPECT_EQ(fills[0].board_slot, std::vector<std::uint32_t>{131});

    const auto& placed = Watch<C2A_request_set_yondel_facility>();
    const auto& evolutions = Watch<C2A_request_evolution>();
    // The tool also reports the facilities that this world doesn't know.
    EXPECT_TRUE(Run("OnClickGodFacilitySet").starts_with("Debug自動設置：工程は終了しました。"));
    // The projection compares the text of each command, so this counts exact matches. The library
    // has to be ordered once, not once for each step that needs it.
    EXPECT_EQ(std::ranges::count(commands, "item get 22900029901 1", &debugcommand::commnad), 1);
    ASSERT_EQ(evolutions.size(), 1u);
    // The ordered library is used up by its evolution, so the code that was asked for is no longer
    // in the inventory afterwards.
    EXPECT_EQ(evolutions[0].itemcode, library);
    EXPECT_FALSE(ItemInventoryModel::Get().HasItem(library)) << "the library has become one of the next level";
    EXPECT_EQ(placed.size(), 2u); // one request for the library, and one for all other facilities
}

TEST_F(DeveloperTools, TheLotteryPageSimulatesADrawAndBuysSeveralAtOnce)
{
    const auto& draws = Watch<C2A_request_buy_lottery_pack>();
    Open("ガチャ(Lottery)");
    Tap("OnClickPlay");
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::LotteryResult); }, 10));
    // Trying a draw shows a result without buying anything, so no purchase request may have been
    // sent.
    EXPECT_TRUE(draws.empty());
    Picture("debug_lottery_try");
    WindowManager::Close(WindowIndex::LotteryResult);
    Open("ガチャ(Lottery)");
    Type("DrawCountInput", "3");
    auto& lineup = stage->Get<UIPopupList>("lineupList");
    const std::string last = lineup.items.back();
    // With a single lottery in the list, a selection that was kept couldn't be told from one reset
    // to the first entry.
    ASSERT_NE(last, lineup.items.front());
    lineup.SetValue(last);
    Tap("BuyLottery");
    ASSERT_TRUE(Until([this] { return stage->Shows("_emissionRateLabel"); }, 20)) << Dialog();
    // A draw count of 3 leads to three separate purchase requests.
    EXPECT_EQ(draws.size(), 3u);
    // Leaves time for a late result window or a reset of the list, since the next two checks are
    // about things that must not happen.
    Wait(1);
    EXPECT_EQ(lineup.Value(), last) << "the next run is of the same lottery";
    EXPECT_FALSE(IsOpen(WindowIndex::LotteryResult)) << "the results of repeated draws are not shown";
    Picture("debug_lottery");
}

TEST_F(DeveloperTools, FlagsAreSetAndATutorialStartsWithTheItemsThatItNeeds)
{
    const auto& commands = Watch<debugcommand>();
    Open("Flag");
    Type("categoryNumberInput", "71");
    Tap("OnClickFilterByCategory");
    // DebugWorld stays silent about a category without flags. Until an answer comes the page has
    // no category to update, and says so.
    Tap("OnClickFlagUpdate");
    EXPECT_TRUE(Read().starts_with("Categoryに値が入っていません")) << "the server has not answered";
    // The test answers in the server's place, so that the page takes on category 71. DebugWorld
    // doesn't store this flag.
    world.area.Send(A2C_request_flag{.flagcategory = 71, .flags = {{.index = 1, .value = 4}}});
    ASSERT_TRUE(Until([this] { return stage->Text("categoryNumberLabel") == "71"; }, 5));
    Type("indexNumberInput", "2");
    // A negative value, to prove that the sign survives the command, the server and the way back.
    Type("valueNumberInput", "-5");
    Tap("OnClickFlagUpdate");
    // Three dialogs follow one another, and each Read takes one: the command to be sent, its
    // second confirmation, and the notice that the flags were updated.
    EXPECT_TRUE(Read().starts_with("flag set 71 2 -5\n"));
    EXPECT_TRUE(Read().ends_with("flag set 71 2 -5")); // a production world needs a second confirmation
    EXPECT_TRUE(Read().starts_with("フラグを更新しました"));
    // DebugWorld now holds index 2 of category 71 and can answer by itself. Its answer has that
    // one flag only, so the label found is the one with -5.
    Tap("OnClickFilterByCategory");
    ASSERT_TRUE(Until([this] { return stage->Shows("valueLabel") && stage->Text("valueLabel") == "-5"; }, 5));
    Picture("debug_flags");

    Open("Tutorial");
    Tap("StartEvolutionMenuTutorial");
    EXPECT_TRUE(Read().ends_with("item get 10000000000 100000"));
    EXPECT_TRUE(Until([] { return !IsOpen(WindowIndex::PreproDebug); }, 5));
    // The flag command above and the delivery of items for the tutorial make two.
    EXPECT_TRUE(Until([&] { return commands.size() == 2; }, 5));
}

TEST_F(DeveloperTools, CharactersAreFoundByNameOrSkillAndAddedToTheInventory)
{
    // Counts the imps by item code. The tests compare with the number at the start, as the
    // inventory may hold some already.
    const auto imps = [] {
        return std::ranges::count_if(ItemInventoryModel::Get().CharacterInventoryInfoDic(),
            [](const auto& entry) { return entry.second->ItemCode == 61'171'000'102; });
    };
    const auto before = imps();
    Open("CharaItem");
    Type("inputLabel", "Wicker Imp");
    Tap("OnClickSearchButton");
    Wait(0.5f);
    Picture("debug_by_name");
    Tap("OnClickAddChara");
    Read();
    EXPECT_TRUE(Until([&] { return imps() == before + 1; }, 5));

    Open("Chara(Passive)");
    Tap("OnClickSelectSkills");
    // Without this, monsters would be left out, and the imp counted at the end of this test is one
    // of them.
    Tap("includingMonsterToggle");
    Wait(0.5f);
    Picture("debug_by_skill");
    // Taken before the delivery. The number of characters that have come since is the growth of
    // the inventory.
    const auto owned = ItemInventoryModel::Get().CharacterInventoryInfoDic().size();
    Tap("OnClickSelectCharacters");
    Tap("OnClickSendItem");
    EXPECT_EQ(Read(), "選択されているキャラクターを振り込む");
    Read();
    const std::string told = Read();
    const auto come = [&] { return ItemInventoryModel::Get().CharacterInventoryInfoDic().size() - owned; };
    // The notice names a number of characters, which has to equal the number that arrived. It's
    // worked out again on each try, because they may come in after the notice.
    EXPECT_TRUE(Until([&] { return told == "選択された" + std::to_string(come()) + "人を振り込みました"; }, 5)) << told;
    // One imp came from the search by name and one from the search by skill.
    EXPECT_EQ(imps(), before + 2);
}

TEST_F(DeveloperTools, TheDebugWindowListsADuelsCharactersAndStartsItsReplay)
{
    constexpr auto status = WindowIndex::ColosseumDebug;
    ColosseumManager::GetInstance()->OnRequestConnectionColosseum(2, enum_colosseum_type::duel, 0, "", 0, false);
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::ColosseumBattleMainOnline); }, 60));
    Wait(2);
    Tap("OnClickChatactersStatus");
    ASSERT_TRUE(Until([] { return IsOpen(status); }, 5));
    Wait(0.5f);
    Picture("debug_duel_decks");
    EXPECT_EQ(stage->Text("teamNameLabel"), "味方");
    EXPECT_EQ(stage->Text("maxHpLabel"), "???");
    // The path starts with the window's own object, so the timer is looked for below this window
    // and not in the battle behind it.
    EXPECT_TRUE(stage->Text(WindowManager::GetWindow(status)->object.name + "/gameTimerLabel").starts_with("0"));
    WindowManager::Close(status);
    // Ends the duel from the server's side, without playing it out.
    world.Piece<DuelWorld>().Finish(enum_colosseum_result_state::win, enum_colosseum_result_reason::timeup);
    Tap("ShareColosseum");
    // The replay below waits for the same battle window, so the first battle has to be gone before
    // it starts.
    ASSERT_TRUE(Until([] { return IsInField() && !ColosseumManager::GetInstance()->Battle; }));
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::ColosseumMenu); }, 10));
    WindowManager::Close(WindowIndex::ColosseumMenu);

    const auto& searches = Watch<C2A_request_debug_search_colosseum_histories>();
    Open("DuelReplay");
    Type("team1Input", "abc");
    // The input isn't a number, so the page must not send a search for it.
    Tap("OnClickSearchButton");
    EXPECT_TRUE(searches.empty());
    Type("team1Input", "1");
    // The first element settles the type of the pairs, and the braced ones after it follow.
    for (const auto& [input, text] : {std::pair("yearInput", "2024"), {"monthInput", "1"}, {"dayInput", "2"}})
        Type(input, text);
    Tap("OnClickSearchButton");
    // DebugWorld looks through DuelWorld's battles for account 1 and finds one, so this half of
    // the test needs the duel fought above.
    ASSERT_TRUE(Until([this] { return stage->Text("resultHitLabel") == "1件見つかりました"; }, 5));
    // Milliseconds since the epoch. The value is 15:00 UTC on the day before the one typed, which
    // is 00:00 in Japan, nine hours ahead.
    EXPECT_EQ(searches[0].search_replay.search_time_servertime, 1'704'121'200'000u) << "midnight in Japan";
    Picture("debug_duels");
    Tap("OnClickReplayStart");
    EXPECT_TRUE(Until([] { return IsOpen(WindowIndex::ColosseumBattleMainOnline); }, 60)) << Dialog();
    EXPECT_TRUE(ColosseumManager::GetInstance()->IsReplay());
}

TEST_F(DeveloperTools, EveryDebugPageOpens)
{
    for (const char* page : {"Area", "Default", "EventScene", "Tutorial", "Drama", "物語", "Flag", "QuestList",
             "Effect", "Sound", "Config", "AddStone", "Evolution", "Raid", "Cutscene", "LimitBreak", "ガチャ(Lottery)",
             "MoveSpeed", "AddItem", "CharaItem", "NpcColosseum", "Chara(Passive)", "DuelReplay", "その他(Others)"}) {
        Open(page);
        // The page stores its name when it opens. This proves that the page asked for was reached
        // and not the one before it.
        EXPECT_EQ(MyPlayerPrefs::GetString("UIPreproDebugPrevPage"), page);
        Picture("debug_page_" + std::string(page));
    }
}

TEST_F(DeveloperTools, FrameRateAndMemoryUseAreShownOverTheField)
{
    Open("Default");
    Picture("debug_default");
    Tap("OnClickFigures");
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::DebugMenu); }, 10));
    Picture("debug_menu");
    Tap("OnActivate_DisplayFps");
    Tap("OnActivate_MemMonitor");
    Tap("Btn_Close");
    // The figures belong to windows of their own and have to stay when the debug pages are closed.
    // PlayingDeveloper's destructor hides them again after the test.
    WindowManager::Close(WindowIndex::PreproDebug);
    // Gives both displays time to measure and write their first figures.
    Wait(2);
    EXPECT_TRUE(stage->Text("fpsLabel").starts_with("FPS:"));
    EXPECT_TRUE(stage->Text("memoryLabel").starts_with("Currently allocated"));
    Picture("debug_figures");
}

} // namespace

} // namespace yondel
