/*
 * Plays the windows for anima: the board on which heroes open checkpoints, the converter, the
 * dismantling of a part, and the merging and exchanging of anima. Each test taps its way through
 * and compares the recorded requests, the labels and the counts in the inventory. Refusals and
 * early updates are switched on in the purse that the tests share with the answering server.
 * Refused requests are recorded too, which is why a successful one is often at index 1.
 */
#include "boot/show_inventory.h"
#include "characters/pickers/ui_character_list_window.h"
#include "core/settings/game_config.h"
#include "items/anima_accessories/anima/ui_universal_anima_change_window.h"
#include "items/anima_accessories/converter/anima_converter_model.h"
#include "items/anima_accessories/converter/ui_anima_converter_anima_select_window.h"
#include "items/anima_accessories/converter/ui_anima_converter_set_window.h"
#include "items/anima_accessories/enhancement/anima_enhance_model.h"
#include "items/anima_accessories/enhancement/checkpoint_dialogs.h"
#include "items/anima_accessories/enhancement/ui_anima_enhance_window.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory_windows/cells/ui_advanced_inventory_item_cell.h"
#include "protocol/items.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/anima_accessories_world.h"
#include "testworld/items/playing_workshop.h"
#include "testworld/yondel/parts_world.h"

namespace yondel {

namespace {

using Sample = SampleAnima;
using Index = WindowIndex;
// Item codes of three heroes' own anima. The tests count on the stock: 35 of Brenna's and 4 of
// Corin's.
constexpr std::uint64_t brennasAnima = 62'601'340'001, corinsAnima = 62'601'340'002, tovesAnima = 62'601'340'007;

class PlayingAnima : public PlayingWorkshop {
protected:
    void SetUp() override
    {
        EnterField();
        // The counts reach the client after the field is entered; until then each of them is 0.
        ASSERT_TRUE(Until([] { return Anima(brennasAnima) != 0; }));
    }
    // The count as the client knows it, which can lag behind the purse on the server.
    static std::uint32_t Anima(std::uint64_t code) { return ItemInventoryModel::Get().GetAnimaCount(code); }
    void TapIconOf(Index window, std::uint64_t code)
    {
        Opens(window);
        Wait(0.5f);
        // The same anima can be on show in several open windows, so the icon has to match the
        // window as well as the item code.
        const auto& icon = Seek<UIItemDataIcon>([=](const auto& one) {
            return one.ItemData() && one.ItemData()->Code == code &&
                   one.object.template Above<WindowBase>() == WindowManager::GetWindow(window);
        });
        // The tap goes to the cell around the icon. That is an inventory tile in some windows and
        // a converter cell in the others, so those two kinds are all this method can handle.
        if (auto* tile = icon.object.Above<UIAdvancedInventoryItemCell>()) return stage->Tap(tile->object);
        stage->Tap(icon.object.Above<UIAnimaConverterAnimaCell>()->object);
    }
};

// The steps build on each other: checkpoint 1 has to be open before checkpoint 2 can be, and an
// effect can only be changed on an open one.
TEST_F(PlayingAnima, AnimaEnhancementsAreUnlockedInOrderAndTheEffectOfALargeOneCanBeChanged)
{
    const auto& openings = Watch<C2A_request_anima_enhance_open_checkpoint>();
    const auto& changes = Watch<C2A_request_anima_enhance_change_effect>();
    const auto hero = ItemInventoryModel::Get().GetCharacterFromSerial(petra);
    // Checkpoints are numbered from 1 on the board, while the cells count from 0.
    const auto checkPoint = [&](std::size_t code) -> SceneObject& {
        return CellOf<UIAnimaEnhanceCheckPoint>(Index::AnimaEnhanceWindow, code - 1).Center().object;
    };
    const auto choose = [&](std::size_t effect) {
        stage->Tap(CellOf<UIAnimaEnhanceSelectSkillCell>(Index::AnimaEnhanceSelectSkillWindow, effect).object);
        Look("anima_effects");
        // Called on the window itself, because the confirmation windows of the board have a button
        // with the same handler name.
        WindowManager::GetWindow<UIAnimaEnhanceSelectSkillWindow>()->OnClickConfirm();
    };
    // Reads the gain while the result window is open, then closes it, so the board is ready for
    // the next tap.
    const auto result = [&] {
        Opens(Index::AnimaEnhanceResultWindow);
        Look("anima_result");
        const std::string first = stage->Text("plusLabel");
        stage->Back();
        return first;
    };
    Use(Sample::altar);
    ASSERT_TRUE(Opens(Index::CharacterListWindow));
    Wait(0.5f);
    stage->Tap(WindowManager::GetWindow<UICharacterListWindow>()->GetCharacterCell(hero->BaseCharacterCode())->object);
    // Checkpoint 2 is a large one and has its own confirmation window, which opens even now;
    // confirming there must not send anything.
    stage->Tap(checkPoint(2));
    ASSERT_TRUE(Opens(Index::AnimaEnhanceLargeConfirmWindow));
    Tap("OnClickConfirm");
    stage->Back();
    EXPECT_TRUE(openings.empty()) << "the first check point is still closed";

    // Any value other than 0 will do: the server answers each failure on the board with the same
    // error.
    Wallet().refusal = 1;
    stage->Tap(checkPoint(1));
    Look("anima_confirm");
    Tap("OnClickConfirm");
    EXPECT_EQ(Read(), "The checkpoint stays as it was.");
    Wallet().refusal = 0;
    // The hero already has the new values when the reply arrives. The result window must still
    // show the gain and not a difference of 0.
    Wallet().updatesBeforeAnswer = true;
    // Taken after the refused attempt and right before the successful one, so the difference is
    // the gain of checkpoint 1 alone.
    const std::int32_t hpBefore = hero->AnimaEnhanceInvokedParameterInfo().Hp;
    stage->Tap(checkPoint(1));
    Tap("OnClickConfirm");
    const std::string gain = result();
    EXPECT_EQ(gain, Format("+{0}", hero->AnimaEnhanceInvokedParameterInfo().Hp - hpBefore));
    // Entry 0 is the refused attempt.
    EXPECT_EQ(openings.at(1).passive_skill_code, 5781u);
    EXPECT_TRUE(AnimaEnhanceModel::IsNext(*hero, 2));

    stage->Tap(checkPoint(2));
    Tap("OnClickSelectSkill");
    choose(1);
    Tap("OnClickConfirm");
    EXPECT_EQ(result(), "+1");
    Look("anima_board");
    stage->Tap(checkPoint(2));
    Tap("OnClickChange");
    Tap("OnClickSelect");
    choose(0); // the present effect isn't offered
    Look("anima_change");
    Tap("changeButton");
    result();
    EXPECT_EQ(changes.at(0).checkpoint_code, 2u);
    EXPECT_EQ(changes.at(0).new_passive_skill_code, 5782u);
    EXPECT_FALSE(IsOpen(Index::AnimaEnhanceCheckPointInfoWindow));
    EXPECT_EQ(hero->ExtraEquipmentLimitBreakCount, 0);
    Tap("OnClickLookValue");
    ASSERT_TRUE(Opens(Index::AnimaEnhanceValueWindow));
    Look("anima_values");
    // Still the gain of checkpoint 1: opening the large checkpoint and changing its effect left
    // this figure as it was.
    EXPECT_EQ(stage->Text("plusLabel"), gain);
}

TEST_F(PlayingAnima, APageOfTheAnimaBoardShowsAsManyCheckpointsAsItsTemplateSays)
{
    // Builds the window straight from its layout with one value replaced, so the page size of 4
    // comes from the template and not from the code.
    auto& board =
        stage->Make(R"({ "use": "Layouts/UIAnimaEnhanceWindow", "set": { "root.checkPointAmountInOnPage": 4 } })");
    auto& window = board.Need<UIAnimaEnhanceWindow>();
    window.Setup(ItemInventoryModel::Get().GetCharacterFromSerial(petra));
    // Joins the numbers on all checkpoints of the page. Each is followed by a space, hence the one
    // at the end of the expected text.
    const auto shown = [&] {
        std::string numbers;
        for (const auto* checkPoint : board.Below<UIAnimaEnhanceCheckPoint>())
            numbers += checkPoint->object.FirstBelow<UILabel>()->Text() + " ";
        return numbers;
    };
    EXPECT_EQ(shown(), "1 2 3 4 ");
    // The same four checkpoints are used for the next page, which goes on with 5.
    window.OnClickRightArrow();
    EXPECT_EQ(shown(), "5 6 7 8 ");
}

TEST_F(PlayingAnima, TheAnimaConverterExchangesTenAnimaForOne)
{
    const auto& lists = Watch<C2A_request_anima_converter_candidate_list>();
    const auto& starts = Watch<C2A_request_anima_converter_start>();
    // A known start for the last check: one converted anima makes it 4.
    Wallet().Set(tovesAnima, 3);
    Use(Sample::converter);
    ASSERT_TRUE(Until([&] { return stage->Shows("OnClickConvertButton"); }, 10));
    Look("anima_rates");
    // The server's rates last 25 hours and 10 minutes; only the full hours are shown.
    EXPECT_EQ(stage->Text("remainTimeLavel"), "25 h");
    EXPECT_EQ(stage->Text("unLockLevelLabel"), "For a converter of level 2");

    const std::uint32_t stones = Wallet().Count(Purse::stone);
    Tap("OnClickRenew");
    // The first message is the question whether to renew, the second the result.
    Read();
    EXPECT_EQ(Read(), "There are new rates.");
    EXPECT_EQ(Wallet().Count(Purse::stone), stones - 5);

    // Expired rates are requested again once, also when the server answers with the same ones.
    world.Ignore<C2A_request_anima_converter_candidate_list>();
    // The end time of 1 is long past, so these rates have expired as soon as they arrive.
    const A2C_response_anima_converter_candidate_list stale{0, Sample::converter, 1, {1, 2}};
    world.area.Send(stale);
    // The first request was made when the converter was opened, the second is caused by the
    // expired rates. The renewal is a request of another type and isn't counted.
    ASSERT_TRUE(Until([&] { return lists.size() == 2; }, 2));
    world.area.Send(stale);
    EXPECT_EQ(Read(), "There are new rates.");
    // Leaves time for a third request; without the pause the count would be checked before one
    // could be sent.
    Wait(1);
    EXPECT_EQ(lists.size(), 2u);

    Tap("OnClickConvertButton");
    Tap("OnClickBeforeIcon");
    TapIconOf(Index::AnimaConverterAnimaSelectWindow, corinsAnima); // the player has only 4 of them
    Look("anima_select");
    // A conversion takes ten, so the tap on an anima of which there are only 4 chooses nothing and
    // the window stays open.
    EXPECT_TRUE(IsOpen(Index::AnimaConverterAnimaSelectWindow));
    Wait(3);
    TapIconOf(Index::AnimaConverterAnimaSelectWindow, brennasAnima);
    Tap("OnClickAfterIcon");
    TapIconOf(Index::AnimaConverterAnimaSelectWindow, tovesAnima);
    Look("anima_set");
    // What is left of Brenna's anima after the conversion: 35 - 10 = 25.
    EXPECT_EQ(stage->Text("beforeAnimaInfo/AfterNum"), "25");
    Wallet().refusal = enum_result_state::error_animaconverter_status;
    Tap("OnClickConvert");
    EXPECT_NE(Read(), "");
    Wallet().refusal = 0;
    Tap("OnClickConvert");
    ASSERT_TRUE(Until([] { return !IsOpen(Index::AnimaConverterSetWindow); }, 5));
    EXPECT_EQ(starts.at(1).animacode_src, brennasAnima);
    EXPECT_FALSE(IsOpen(Index::AnimaConverterRateSelectWindow));

    // Moves the clock on by 62 seconds, just past the minute that a conversion takes.
    clock.Pass(TimeSpan{62'000});
    Wait(1);
    Touch(Sample::converter);
    ASSERT_TRUE(Opens(Index::AnimaConverterCompleteWindow));
    Look("anima_converted");
    // Tove's anima before and after: the 3 set at the start and the one gained.
    EXPECT_EQ(stage->Text("BeforeNum") + " " + stage->Text("AfterNum"), "3 4");
    // Requests for the rates are still ignored, so this one leaves the client waiting when the
    // server is lost.
    AnimaConverterModel::Get().OnSendAnimaConverterRateList(Sample::converter, false);
    ExpectNoWaitAfterLosingTheServer();
}

TEST_F(PlayingAnima, AYondelPartIsDismantledOnlyAfterItsCheckBoxIsTicked)
{
    const auto& requests = Watch<C2A_request_dismantle_yondelparts>();
    const auto& parts = ItemInventoryModel::Get().YondelPartsInventoryDic();
    // A new serial can't clash with a part that the player already has.
    const std::uint32_t serial = Wallet().NewSerial();
    Wallet().Put(yondel_parts_struct{.serial = serial, .code = PartsWorld::cannonCode + 1});
    // The window is set up with the client's own object, so the part has to arrive there first.
    ASSERT_TRUE(Until([&] { return bool(parts.Find(serial)); }, 5));
    // Dismantling uses the window of the converter with another setup, so the confirming button
    // has the same handler name.
    WindowManager::CreateAndOpen<&UIAnimaConverterSetWindow::SetUpDismantle>(parts.Find(serial));
    Tap("OnClickConvert");
    EXPECT_TRUE(requests.empty());
    Tap("checkBox");
    Look("anima_dismantle");
    Tap("OnClickConvert");
    ASSERT_TRUE(Opens(Index::AnimaConverterCompleteWindow));
    EXPECT_TRUE(Until([] { return !IsOpen(Index::AnimaConverterSetWindow); }, 2));
    // The count before and after, as for a conversion: the part gives 2 anima.
    EXPECT_EQ(stage->Text("BeforeNum") + " " + stage->Text("AfterNum"), "1 3");
    EXPECT_FALSE(parts.Find(serial));
}

TEST_F(PlayingAnima, AHerosAnimaAreMergedAndUniversalAnimaAreExchangedForThem)
{
    const auto& merges = Watch<C2A_request_item_convert>();
    const auto& uses = Watch<C2A_request_use_stackeditem>();
    Config::GetGameConfig().IsShowInventoryAdvancedMode = true;
    ShowInventory({InventoryTabs::InventoryWindowCategory::Others, InventoryTabs::InventoryTabType::Anima});
    TapIconOf(Index::AdvancedInventoryWindow, brennasAnima);
    Look("anima_detail");
    Tap("OnClickMergeItem");
    Tap("resultItemCell");
    Tap("mainOffer/selectButton");
    Look("anima_merge");
    Tap("OnClickConfirmButton");
    // Accepts the question before the merge; only then is the request sent.
    Read();
    Tap("OnClickSuccessiveSynthesisButton");
    EXPECT_NE(Read(), "") << "15 anima are left, and a merge needs 20";
    ASSERT_EQ(merges.size(), 1u);
    EXPECT_EQ(merges[0].targetitem, 62'601'340'004u) << "the commonest anima is offered first";
    // 20 of the 35 anima are used, which leaves the 15 that are too few for another merge.
    EXPECT_EQ(CountsOf(merges[0].costs), (Counts{{brennasAnima, 20}}));
    stage->Back();

    // Outside the loop, because the callback writes to it by reference. The wait at the end of
    // each round sees the window closed before the next one opens.
    std::uint32_t told = 0;
    // The refusal comes first, so its round must leave the 15 unchanged for the second. Both
    // elements need the same type, hence the conversion of the enum value.
    for (const std::uint32_t refusal : {std::uint32_t{enum_result_state::error_less_item}, 0u}) {
        Wallet().refusal = refusal;
        WindowManager::CreateAndOpen<&UIUniversalAnimaChangeWindow::Setup>(
            ItemInventoryModel::Get().FindStackItem(Sample::humanAnima), nullptr,
            ItemInventoryModel::Get().GetCharacterFromSerial(brenna), brennasAnima, 15u,
            [&](std::uint32_t count) { told = count; });
        // Raises the number to exchange from 1 to 2.
        Tap("OnClickIncrease");
        Look("anima_universal");
        Tap("OnClickChange");
        if (refusal != 0) Read();
        ASSERT_TRUE(
            Until([] { return !IsOpen(Index::UniversalAnimaChangeWindow) && !CommunicationWaiting::IsWaiting(); }, 5));
        // The callback is also called after a refusal, with the old count; a count of 0 would mean
        // that it wasn't called. After a success it gets 15 + 2 = 17.
        EXPECT_EQ(told, refusal != 0 ? 15u : 17u);
    }
    EXPECT_EQ(uses.size(), 2u);
}

} // namespace

} // namespace yondel
