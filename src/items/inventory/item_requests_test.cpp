/*
 * Checks what the player gets to see or hear after answers about items: a window, a dialog or an
 * event. One test lets a request travel to the test server and back through Exchange; the others
 * hand an answer straight to the client with Send. Windows are registered before the answer that
 * may open them, and frames have to pass before a dialog can be read.
 */
#include "items/equipment/runes/ui_rune_reduction_window.h"
#include "items/testing/inventory_test.h"
#include "ui/window/communication_waiting.h"
#include "yondel/parts/windows/ui_evoluted_yondel_parts_info.h"

#include "engine/device_clock.h"

namespace yondel {
namespace {

using ItemRequestsTest = InventoryTest;

TEST_F(ItemRequestsTest, ShowsAnEvolvedPartOrWhyTheEvolutionWasRefused)
{
    RegisterFor<UIEvolutedYondelPartsInfo>(WindowIndex::EvolutedYondelPartsInfo);
    const std::uint64_t part = Code(enum_item_code_token::yondel_parts, 1);
    // The server's handler refers to this variable, so one handler can give a different result for
    // each call. It repeats the requested code, and the kind of that code decides whether a window
    // opens.
    std::uint32_t answer = 0;
    server.On<C2A_request_evolution>([&](const C2A_request_evolution& request) {
        server.Send(A2C_response_evolution{.result = answer, .itemcode = request.itemcode});
    });
    const auto answerOf = [&](std::uint32_t result, std::uint64_t itemCode) {
        answer = result;
        ItemInventoryModel::SendCharacterEvolutionRequest(itemCode, 1, 0);
        server.Exchange();
        stage.Frames(5);
        EXPECT_FALSE(CommunicationWaiting::IsWaiting());
        const std::string text = stage.DialogText();
        // The dialog is closed so that the next call doesn't read its text again.
        if (!text.empty()) stage.Answer(CommonDialog::ButtonType::OK);
        // Keeps the last word of the text's name: ..._LESS_COST becomes COST. For an empty text
        // rfind gives npos, npos + 1 wraps to 0, and the result is empty.
        return text.substr(text.rfind('_') + 1);
    };
    EXPECT_EQ(answerOf(enum_result_state::error_less_item, part), "COST");
    EXPECT_EQ(answerOf(enum_result_state::error_injustice_param, part), "SYSTEM");
    EXPECT_EQ(answerOf(enum_result_state::success, Code(enum_item_code_token::character, 1)), "");
    // Has to come before the success with a part, because that opens the window and it stays open.
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::EvolutedYondelPartsInfo));
    EXPECT_EQ(answerOf(enum_result_state::success, part), "");
    EXPECT_TRUE(WindowManager::IsActiveWindow(WindowIndex::EvolutedYondelPartsInfo));
}

TEST_F(ItemRequestsTest, APartThatEvolvesAtOnceIsShownAlthoughTheClientsClockIsBehindTheServers)
{
    constexpr std::uint64_t now = 1'700'000'000'000, behind = 100, minute = 60'000;
    RegisterFor<UIEvolutedYondelPartsInfo>(WindowIndex::EvolutedYondelPartsInfo);
    const ManualClock clock;
    // The client believes it is 100 ms earlier than the start the server reports.
    ServerClock::GetInstance().Set(now - behind);
    const auto isShown = [&](std::uint64_t end) {
        Send(A2C_response_evolution{
            .itemcode = Code(enum_item_code_token::yondel_parts, 1), .evolutionstarted = now, .evolutionexpired = end});
        return WindowManager::IsActiveWindow(WindowIndex::EvolutedYondelPartsInfo);
    };
    // The later end goes first, since an open window would make this check fail.
    EXPECT_FALSE(isShown(now + minute)) << "the player collects it later";
    EXPECT_TRUE(isShown(now));
    // The clock is shared, so later tests would otherwise go on with this time.
    ServerClock::GetInstance().Reset();
}

TEST_F(ItemRequestsTest, TellsThePlayerWhenTheServerRefusesToUseAnItem)
{
    const auto tells = [&](const auto& reply) {
        Send(reply);
        stage.Frames(2);
        const bool isTold = !stage.DialogText().empty();
        if (isTold) stage.Answer(CommonDialog::ButtonType::OK);
        return isTold;
    };
    constexpr std::uint32_t refusal = enum_result_state::error_less_item;
    EXPECT_TRUE(tells(A2C_response_use_stackeditem{.result = refusal}));
    EXPECT_TRUE(tells(A2C_response_recovery_stamina{.result = refusal}));
    EXPECT_TRUE(tells(A2C_response_recovery_mana{.result = refusal}));
    EXPECT_TRUE(tells(A2C_response_stackeditem_shortening_evolution{.result = refusal}));
    // An answer with the default result is a success and must stay silent.
    EXPECT_FALSE(tells(A2C_response_use_stackeditem{}));
}

TEST_F(ItemRequestsTest, AFinishedEvolutionAddsItsItemToTheInventory)
{
    RegisterFor<UIEvolutedYondelPartsInfo>(WindowIndex::EvolutedYondelPartsInfo);
    const std::uint64_t warp = Code(enum_item_code_token::yondel_facilities, 1);
    master.Set(&YondelDatabase::YondelFacilityTable,
        {{warp, {.level = 3, .effectType = enum_yondelfacility_effect_type::world_map}}});
    std::uint64_t brought = 0;
    Inventory().OnEvoluationNewItem.Add(*this, [&](const ItemInventoryInfo& item) { brought = item.ItemCode; });
    // The answer brings a part and a facility; the event is expected to name the facility.
    Send(A2C_response_check_evolution{{.flag = 0x28,
        .yondelparts = {.parts = {{.serial = 1, .code = Code(enum_item_code_token::yondel_parts, 1)}}},
        .another = {.items = {{.serial = 2, .itemcode = warp}}}}});
    EXPECT_EQ(brought, warp);
    EXPECT_TRUE(Inventory().OtherItemInventoryInfoDic().Contains(2));
    stage.Frames(5);
    // Closing the window starts the message about the warp level, whose number 3 comes from the
    // table row above.
    WindowManager::Close(WindowIndex::EvolutedYondelPartsInfo);
    stage.Frames(30);
    EXPECT_NE(stage.DialogText().find("DIC_YONDEL_FACILITY_WARP_LV_3"), std::string::npos);
}

TEST_F(ItemRequestsTest, ShowsReturnedRunesUnlessTheServerRefusedTheRemoval)
{
    RegisterFor<UIRuneReductionWindow>(WindowIndex::RuneReductionWindow);
    int told = 0;
    Inventory().OnRecvRemoveRune.Add(*this, [&] { ++told; });
    const std::vector<stack_item_struct> runes{{Code(enum_item_code_token::rune, 1), 1}};
    // The refused answer contains runes as well, so the window stays closed because of the result
    // and not because the list is empty.
    Send(A2C_request_remove_rune{.result = 1, .runes = runes});
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::RuneReductionWindow));
    Send(A2C_request_remove_rune{.runes = runes});
    EXPECT_TRUE(WindowManager::IsActiveWindow(WindowIndex::RuneReductionWindow));
    // Both answers count, since the event is raised for a refusal too.
    EXPECT_EQ(told, 2);
}

} // namespace
} // namespace yondel
