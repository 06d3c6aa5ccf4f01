/*
 * Plays limit break attempts through the window on a test stage and checks the messages, buttons
 * and requests that follow. The fixture sets up one limit break step and a small stock. Start
 * chooses a plain sword and confirms, then a test supplies the reply, the inventory update, both
 * or neither. Own sets amounts rather than adding to them, so the tests keep their own running
 * total of gold.
 */
#include "items/equipment/limit_break/ui_equipment_limit_break_window.h"

#include "items/equipment/limit_break/equipment_limit_break_model.h"
#include "items/equipment/limit_break/ui_equipment_limit_break_confirm_window.h"
#include "items/equipment/testing/equipment_stage.h"
#include "items/icons/ui_item_data_icon.h"
#include "menus/campaigns/ui_campaign_band.h"

namespace yondel {
namespace {

using namespace enum_result_state;
using Tab = UIEquipmentLimitBreakWindow::EquipmentTabType;

struct EquipmentLimitBreakTest : EquipmentStage {
    EquipmentLimitBreakTest()
    {
        // The single row makes level 1 the maximum. Its price of 1000.9 is cut to 1000, and the
        // four rates belong to rarities 1 to 4.
        master.Set(&YondelDatabase::EquipmentLimitBreakRate, {{0, master.Rows<float>({10, 20, 30, 40}), 1000.9f}});
        Own({{gold, 5000}, {plainSword, 5}, {rareSword, 1}, {seal, 1}});
    }
    void OpenWindow(Tab tab = Tab::Main)
    {
        Open<UIEquipmentLimitBreakWindow>().Setup(Hero(), tab);
        Frames(2);
    }
    void Choose(std::uint64_t code)
    {
        for (auto* cell : Find("equipMaterialTable").Below<UIEquipmentLimitBreakMaterialCell>())
            if (cell->Code() == code) return WindowStage::Tap(cell->object);
        FAIL() << code << " is not offered";
    }
    // Takes the path without protection, so the confirm window has to be answered. The choice is
    // made again here because the restart after an attempt clears it.
    void Start()
    {
        Choose(plainSword);
        Tap("OnClickLimitBreakStart");
        Tap("OnClickOk");
    }
    void Reply(std::uint32_t result) { Receive(A2C_response_equipment_limitbreak_with_item{.result = result}); }

    const std::vector<C2A_request_equipment_limitbreak_with_item>& requests =
        Watch<C2A_request_equipment_limitbreak_with_item>();
};

TEST_F(EquipmentLimitBreakTest, TheOutcomeIsShownOnceTheReplyAndTheInventoryUpdateHaveArrivedInAnyOrder)
{
    OpenWindow();
    const struct {
        std::uint32_t result, left;
        bool isUpdateFirst;
        std::string key;
    } cases[] = {{success, 4, false, "SUCCESSED_LOST"}, {success, 4, true, "SUCCESSED_SAVE"},
        {error_equipmentlimitbreak_fail, 3, false, "FAILED_LOST"},
        {error_equipmentlimitbreak_fail, 3, true, "FAILED_SAVE"}};
    // Gold falls by 1000 per round, from 5000 down to 1000, so every update shows a payment. The
    // swords go from 5 to 4, 4, 3 and 3; where the count stays the same, the SAVE text is
    // expected.
    for (std::uint32_t money = 5000; const auto& one : cases) {
        Start();
        const auto update = [&] { Own({{gold, money -= 1000}, {plainSword, one.left}}); };
        if (one.isUpdateFirst)
            update();
        else
            Reply(one.result);
        // One half alone must neither end the wait nor show a message.
        EXPECT_TRUE(CommunicationWaiting::IsWaiting() && DialogKey().empty()) << one.key;
        if (one.isUpdateFirst)
            Reply(one.result);
        else
            update();
        EXPECT_FALSE(CommunicationWaiting::IsWaiting());
        EXPECT_EQ(Read(), "DIC_EQUIP_LIMITBREAK_RESULT_" + one.key + "_MATERIAL");
        EXPECT_FALSE(IsEnabled("startLimitBreakButton"));
    }
    ASSERT_EQ(requests.size(), 4u);
    const auto& [who, slot, costItem, protection, campaign] = requests[0];
    EXPECT_EQ(std::tuple(who, slot, costItem, protection, campaign), std::tuple(serial, 0u, plainSword, 0u, 0u));
}

TEST_F(EquipmentLimitBreakTest, TheOutcomeIsReadFromTheInventoryUpdateIfNoReplyComes)
{
    OpenWindow();
    Start();
    // Gold rises from 5000 to 9000, and only a fall counts as payment, so the wait runs into the
    // communication error.
    Own({{gold, 9000}}); // a change that has nothing to do with the attempt
    Seconds(31);
    EXPECT_EQ(Read(), "DIC_ERROR_COMMUNICATION");
    const struct {
        std::uint32_t level, left;
        std::string key;
    } cases[] = {{0, 4, "FAILED_LOST"}, {1, 4, "SUCCESSED_SAVE"}};
    // In the first round the stock falls from 5 to 4 at level 0: failed and lost. In the second
    // the level rises from 0 to 1 and the stock stays at 4: succeeded and saved.
    for (std::uint32_t money = 9000; const auto& [level, left, key] : cases) {
        Start();
        Wear({{.itemcode = sword, .limitbreakcount = level}, {.itemcode = shield}});
        Own({{gold, money -= 1000}, {plainSword, left}});
        Seconds(3);
        EXPECT_FALSE(CommunicationWaiting::IsWaiting());
        EXPECT_EQ(Read(), "DIC_EQUIP_LIMITBREAK_RESULT_" + key + "_MATERIAL");
    }
}

TEST_F(EquipmentLimitBreakTest, ThePlayerIsToldOfRefusalsAndALostConnectionEndsTheWait)
{
    OpenWindow();
    Start();
    Reply(error_equipmentlimitbreak_less_item);
    EXPECT_EQ(Read(), "DIC_EQUIP_LIMITBREAK_ERROR_NOT_ENOUGH_ITEM");
    Start();
    // ShowRefusal has no case for this result, so the window closes after the message. The refusal
    // before it leaves the window open.
    Reply(error_ngword);
    EXPECT_EQ(Read(), "DIC_EQUIP_LIMITBREAK_ERROR_ANOTHER_FORMAT");
    EXPECT_FALSE(Shows("startLimitBreakButton"));

    OpenWindow();
    Start();
    LoseConnection();
    EXPECT_FALSE(CommunicationWaiting::IsWaiting() || Shows("OnClickOk"));
}

TEST_F(EquipmentLimitBreakTest, RiskingARareItemNeedsATickedBoxAndRiskingAWornItemNeedsAProtectiveItem)
{
    OpenWindow();
    Choose(rareSword);
    Tap("OnClickLimitBreakStart");
    EXPECT_FALSE(IsEnabled("OnClickOk"));
    Tap("preciousItemCheckBoxToggle");
    Own({{rareSword, 0}}); // the player loses the item while the question is open
    // The stock is checked again on confirmation, so no request goes out.
    Tap("OnClickOk");
    EXPECT_EQ(Read(), "DIC_EQUIP_LIMITBREAK_ERROR_NOT_ENOUGH_ITEM");
    EXPECT_TRUE(requests.empty());

    Tap("currentEquipmentToggle");
    // The shield is worn in slot 1, so it is both the stake and the item to improve.
    Choose(shield);
    EXPECT_FALSE(IsEnabled("startLimitBreakButton"));
    Tap("OnClickAddProtectedItem");
    Tap("OnClickLimitBreakStart");
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(std::tuple(requests[0].slot, requests[0].costitem, requests[0].optionitem), std::tuple(1u, shield, seal));
    Reply(error_equipmentlimitbreak_limitover);
    Read();

    Own({{beastSeal, 1}});
    // The sword at level 1 has no next step, so nothing can be staked for it and the price is 0.
    // The shield at level 0 still has one.
    Wear({{.itemcode = sword, .limitbreakcount = 1}, {.itemcode = shield}}, wolf);
    OpenWindow();
    Choose(plainSword);
    EXPECT_TRUE(Shows("maxLevelVisibleObjectsRoot") && !IsEnabled("startLimitBreakButton"));
    EXPECT_EQ(Text("goldLabel"), "0");
    Tap("currentEquipmentToggle");
    Choose(shield);
    Tap("OnClickAddProtectedItem");
    Tap("OnClickLimitBreakStart");
    EXPECT_EQ(requests.at(1).optionitem, beastSeal);
}

TEST_F(EquipmentLimitBreakTest, ACampaignLowersThePriceAndTheButtonOffersGoldIfThePlayerHasTooLittle)
{
    BeginCampaign(CampaignType::EquipmentLimitBreak);
    // The campaign lowers the price from 1000 to 500, which leaves the player one gold short.
    Own({{gold, 499}});
    OpenWindow();
    Choose(plainSword);
    EXPECT_EQ(Text("goldLabel"), "500");
    EXPECT_EQ(Text("startLimitBreakButtonLabel"), TextOf("DIC_CMN_GOLD"));
    Own({{gold, 1000}});
    EXPECT_EQ(Text("startLimitBreakButtonLabel"), TextOf("DIC_EQUIP_LIMITBREAK_START_BUTTON"));
    Start();
    EXPECT_EQ(requests.at(0).campaigncode, campaignCode);
    Reply(error_equipmentlimitbreak_invalid_item);
    Read();

    // The open window still holds the campaign's code, so the next attempt is refused. The restart
    // then shows the full price and sends code 0.
    EndCampaign();
    Start();
    EXPECT_EQ(Read(), "DIC_ERROR_CAMPAIGN_TIME_LIMIT_OVER");
    EXPECT_EQ(Text("goldLabel"), "1000");
    Start();
    ASSERT_EQ(requests.size(), 2u);
    EXPECT_EQ(requests[1].campaigncode, 0u);

    using Badge = UINotificationBadge::BadgeType;
    EXPECT_EQ(EquipmentLimitBreakModel::CreateEquipLimitBreakBadgeType(*Hero()), Badge::Normal);
    Own({{plainSword, 0}, {rareSword, 0}});
    EXPECT_EQ(EquipmentLimitBreakModel::CreateEquipLimitBreakBadgeType(*Hero()), Badge::None);
}

} // namespace
} // namespace yondel
