/*
 * Tests the skill windows and parameter lines mainly through what the player sees. The fixture
 * fills the master data tables and sends an inventory with one character; a test typically opens a
 * window, taps objects by name and reads labels, while Receive plays messages of the server and
 * Watch collects requests. Skill codes carry their level in the last digit, so 103 is Cut at level
 * 3.
 */
#include "battle/hud/gauges/condition_icons.h"
#include "characters/character_display.h"
#include "characters/pickers/character_sort_filter_window.h"
#include "characters/register.h"
#include "items/equipment/testing/equipment_stage.h"
#include "items/skills/character_skills.h"
#include "items/skills/skill_parameter_list.h"
#include "items/skills/summons/ui_skill_summons_detail_window.h"
#include "items/skills/ui_abnormal_condition_filter_window.h"
#include "items/skills/ui_condition_resist_window.h"
#include "items/skills/ui_skill_detail_window.h"
#include "items/skills/ui_skill_info.h"
#include "items/skills/ui_skill_info_cell.h"
#include "items/skills/upgrade/ui_look_skill_upgrade_diff_window.h"
#include "items/skills/upgrade/ui_skill_upgrade_window.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "ui/widget/paged_view.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using Button = CommonDialog::ButtonType;
using Request = C2A_request_character_skilllevel_up;
using Reply = A2C_response_character_skilllevel_up;

/// The rare sword replaces Ann's skill Cut (codes 101 to 105) with Slash (151 to 155). Call (201, 202) summons. Her
/// passive skill (301 to 303) counters with Riposte (401 to 403).
struct SkillsTest : EquipmentStage {
    static constexpr std::uint64_t imp = 61'000'000'901, trap = 53'000'000'001;

    SkillsTest()
    {
        RegisterCharacterWindows();
        RegisterComponent<UIConditionIcon>();
        // Each level is a row with one action of the same code. Of the cost codes only 1 and 2
        // have rows in EvolutionCostTable, so the upgrade window has to skip the 0 and 9 between
        // them.
        const auto active = [this](std::uint64_t code, std::string_view name) {
            return Entry<std::uint64_t, SkillData>{
                code, {.code = code,
                          .name = name,
                          .evolutionCostCodes = master.Rows<std::uint32_t>({1, 0, 9, 2}),
                          .skillActions = master.Rows<SkillData::InvocationAction>({{.skillActionCode = code}})}};
        };
        master.Set(&YondelDatabase::SkillTable,
            {active(101, "Cut"), active(102, "Cut"), active(103, "Cut"), active(104, "Cut"), active(105, "Cut"),
                active(151, "Slash"), active(152, "Slash"), active(153, "Slash"), active(154, "Slash"),
                active(155, "Slash"), active(201, "Call"), active(202, "Call"), active(401, "Riposte"),
                active(402, "Riposte"), active(403, "Riposte")});
        master.Set(&YondelDatabase::SkillActionTable, {{201, {.code = 201}}, {202, {.code = 202}}});
        // Both levels summon the Imp and differ in coe alone, 0.5 against 0.8, which leaves the
        // summons as the one thing that an upgrade of Call changes.
        master.Set(&YondelDatabase::SkillActionSummonsTable,
            {{201, master.Entries<std::uint32_t, SkillActionSummonsData>({{1, Summoning(0.5f, imp)}})},
                {202, master.Entries<std::uint32_t, SkillActionSummonsData>({{1, Summoning(0.8f, imp)}})}});
        // Level and counter skill follow from the last digit: 302 is level 2 and its effectValue
        // is 402, the code of Riposte at level 2. A row with a next level is described as some,
        // the last one as most.
        const auto passive = [this](std::uint32_t code, std::uint32_t next, std::uint32_t effect) {
            return Entry<std::uint32_t, PassiveSkillData>{
                code, {.code = code,
                          .basePassiveSkillCode = code / 10,
                          .maxLevel = 2,
                          .skillLevel = code % 10,
                          .name = code < 500 ? "Guard" : "Old",
                          .description = next != 0 ? "some" : "most",
                          .effectType = effect,
                          .effectValue = 400.0 + code % 10,
                          .evolutionCostCodes = master.Rows<std::uint32_t>({2}),
                          .evolutionCode = next}};
        };
        // The chain runs to 303 though maxLevel is 2: upgrades by the player end at 302, and anima
        // leads one step further. 501 has neither a next level nor a counter skill.
        master.Set(&YondelDatabase::PassiveSkillTable,
            {passive(301, 302, 502), passive(302, 303, 502), passive(303, 0, 502), passive(501, 0, 0)});
        master.Set(&YondelDatabase::EvolutionCostTable,
            {{1, master.Rows<EvolutionCostData>({{1, gold, 1000}, {1, redRune, 2}})},
                {2, master.Rows<EvolutionCostData>({{2, gold, 3000}})}});
        // equipBaseCharacterCode 1 matches Ann's baseCharacterCode, and 151 is the first level of
        // the skill that takes the place of her Cut.
        master.Set(
            &YondelDatabase::ItemTable, {{sword, {.code = sword, .baseParam = &*master.One(ArmorParam{.vitality = 7})}},
                                            {rareSword, {.code = rareSword,
                                                            .name = "Rare",
                                                            .rarity = 5,
                                                            .equipBaseCharacterCode = 1,
                                                            .equipNormalSkillId = 151}}});
        // Ann's row names the skills she can have, the inventory those she has; the panel shows
        // the difference as locked. Code 501 comes from her characteristics, not from the
        // inventory.
        master.Set(&YondelDatabase::CharacterTable,
            {{ann, {.code = ann,
                       .baseCharacterCode = 1,
                       .rarity = 1,
                       .skill = master.One(CharacterData::Skill{
                           101, master.Rows<std::uint64_t>({201}), master.Rows<std::uint32_t>({301})}),
                       .characteristicCodeList = master.Rows<std::uint64_t>({501})}},
                {imp, {.code = imp,
                          .name = "Imp",
                          .skill = master.One(CharacterData::Skill{101}),
                          .defaultSlot1EquipItem = sword,
                          .statusParam = master.One(CharacterData::StatusParam{.hp = 1000})}}});
        master.Set(&YondelDatabase::GimmickTable,
            {{trap, {.code = trap, .name = "Trap", .status = master.Rows<std::int32_t>({50})}}});
        // Tests start with Cut at level 3 and Call at level 2 unless they call Have again.
        Have(103, {202});
    }
    SkillActionSummonsData Summoning(float coe, std::uint64_t who)
    {
        return {.coe = coe, .characterCodes = master.Rows<std::uint64_t>({who})};
    }
    // Plays the server's inventory update for Ann. The serial stays the same, so a later call
    // changes this character instead of adding another; lists left out are sent empty.
    void Have(std::uint64_t normal, std::vector<std::uint64_t> active, std::vector<std::uint32_t> passive = {},
        std::uint64_t weapon = sword)
    {
        Receive(A2C_update_inventory{{.flag = ItemInventoryModel::Characters,
            .character = {.characters = {{.serial = serial,
                              .code = ann,
                              .equipment = {{.itemcode = weapon}},
                              .defaultskill = normal,
                              .activeskill = active,
                              .passiveskill = passive}}}}});
    }
    void OpenUpgrade(std::uint64_t code, bool isActive = true, std::int32_t enhanced = 0)
    {
        Open<UISkillUpgradeWindow>().SetUpSkill(AnySkill::Of(code, isActive), serial, enhanced);
        Frames(3);
    }
    void Confirm()
    {
        Tap("TapUpgradeButton");
        Answer(Button::YES);
    }
    /// Closes the topmost window.
    void Back()
    {
        // The last window in the hierarchy counts as the topmost. One has to be open, because
        // back() on an empty list is undefined.
        const auto windows = WindowManager::GetInstance()->object.Below<FieldWindow>();
        windows.back()->OnClickClose();
        Frames(2);
    }
    static bool IsUpgrading() { return WindowManager::IsActiveWindow(WindowIndex::SkillUpgradeWindow); }
};

TEST_F(SkillsTest, ThePanelListsSkillsAsChangedByEquipmentAndAnimaAndThenLockedOnes)
{
    // Ann has no active skill here, so Call from her row must appear locked. The 0 is an empty
    // passive slot.
    Have(103, {}, {0, 301}, rareSword);
    Hero()->AnimaEnhancedPassiveSkillIndexList = {1, 2};
    auto& panel = Open<UISkillInfo>();
    panel.SetUp(Hero(), false, false, true);
    Frames();
    // Old comes first as the ancient skill, Slash stands in for Cut because of the sword, and the
    // locked Call comes last.
    EXPECT_EQ(Texts("skillNameLabel"), "Old, Slash, Guard, Call");
    EXPECT_EQ(Texts("equipmentLabel"), "Rare");
    EXPECT_EQ(Texts("enhancedTimesLabel"), "1") << "an empty skill slot doesn't count";
    std::string upgradable;
    for (auto* cell : panel.object.Below<UISkillInfoCell>())
        upgradable += Utility::FindSceneObject(cell->object, "skillUpgradeButton")->Active() ? '+' : '-';
    EXPECT_EQ(upgradable, "-++-") << "neither the ancient nor the locked skill";
    // Cut at level 3, code 103, becomes Slash 153: the replacement keeps the level.
    EXPECT_EQ(CharacterSkills::GetSkillContainerList(*Hero(), Hero()->Skill).at(1).code, 153u);

    // The dummy holds no rare sword, so Cut keeps its name, and with nothing locked Call moves
    // ahead of Guard.
    panel.SetUp(MakeDummyCharacterInfo(ann, 0), false, true, true);
    Frames();
    EXPECT_EQ(Texts("skillNameLabel"), "Old, Cut, Call, Guard");
    EXPECT_FALSE(Shows("LockedFilter"));
    EXPECT_FALSE(Shows("skillUpgradeButton"));
}

TEST_F(SkillsTest, ASkillCellFollowsOnlyItsOwnCharactersUpgradesAndItsIconAlsoOpensTheUpgrade)
{
    // This row names no skills, which leaves Cut as the one cell in the panel and makes the taps
    // unambiguous.
    master.Set(&YondelDatabase::CharacterTable, {{ann, {.code = ann}}});
    Have(104, {});
    auto& panel = Open<UISkillInfo>();
    panel.SetUp(Hero(), false, false, true);
    Tap("skillIconCell");
    EXPECT_EQ(Read(), "DIC_SKILL_UPGRADE_NO_FACILITY_MSG");

    panel.SetUp(Hero(), true, false, true);
    // Neither reply may move the cell: the first is for another character, the second carries a
    // result other than 0. Were 105 taken over, the tap would bring the message about the last
    // level.
    Receive(Reply{0, serial + 1, 104, 105});
    Receive(Reply{1, serial, 104, 105});
    Tap("skillIconCell");
    ASSERT_TRUE(IsUpgrading());
    Back();
    Receive(Reply{0, serial, 104, 105});
    Tap("skillUpgradeButton");
    EXPECT_EQ(Read(), "DIC_SKILL_ERROR_REACH_MAX_LEVEL");
}

TEST_F(SkillsTest, AnUpgradeSendsTheCharactersOwnSkillCodeTheCostAndTheCampaign)
{
    const auto& sent = Watch<Request>();
    // The sword makes the window show Slash 154, while the request has to name 104, the skill that
    // Ann owns.
    Have(104, {}, {}, rareSword);
    // The campaign halves the price: 500 of 1000 and 1500 of 3000. The gold covers either, but
    // cost 1 also takes two runes that aren't there; cost 2 is met exactly.
    Own({{gold, 1500}});
    BeginCampaign(CampaignType::Skill);
    OpenUpgrade(154);
    EXPECT_EQ(Text("requiredGoldLabel"), "500");
    Tap("TapUpgradeButton");
    EXPECT_EQ(Read(), "DIC_SKILL_UPGRADE_CANT_CONFIRM_MSG_2");
    Tap("nextButton");
    EXPECT_EQ(Text("requiredGoldLabel"), "1500");
    Confirm();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(std::tuple(sent[0].characterserial, sent[0].skillcode, sent[0].evolution_cost_code, sent[0].campaigncode),
        std::tuple(serial, 104u, 2u, campaignCode));
    EXPECT_EQ(Text("nowLevelValue"), "4");

    Receive(Reply{0, serial, 104, 105});
    Have(105, {}, {}, rareSword);
    Frames(5);
    EXPECT_FALSE(IsUpgrading()) << "closes even if no result effect is shown";
    OpenUpgrade(155);
    EXPECT_FALSE(Shows("screenFilter"));
    Tap("TapUpgradeButton");
    EXPECT_EQ(Read(), "DIC_SKILL_UPGRADE_CANT_CONFIRM_MSG_1");
}

TEST_F(SkillsTest, AnUpgradeOffersToSellItemsOnlyIfNothingButGoldIsMissing)
{
    // The runes suffice for cost 1 and the gold doesn't, 10 of 1000, so the button turns into an
    // offer to get gold.
    Own({{gold, 10}, {redRune, 2}});
    OpenUpgrade(103);
    EXPECT_EQ(Text("upgradeConfirmButtonLabel"), TextOf("DIC_CMN_GOLD"));
    Tap("TapUpgradeButton");
    EXPECT_TRUE(WindowManager::IsActiveWindow(WindowIndex::SellGoldItemWindow));
    Back();
    OpenUpgrade(105);
    EXPECT_EQ(Text("upgradeConfirmButtonLabel"), TextOf("DIC_SKILL_BUTTON_SKILL_UPGRADE"));
}

TEST_F(SkillsTest, SendsNothingIfTheConfirmedUpgradeIsNoLongerPossible)
{
    const auto& sent = Watch<Request>();
    // meanwhile runs while the confirmation dialog is open; told is the message after YES.
    const struct {
        std::function<void()> meanwhile;
        std::string told;
        bool staysOpen;
    } cases[] = {{[&] { Own({{redRune, 1}}); }, "DIC_SKILL_UPGRADE_CANT_CONFIRM_MSG_2", true},
        {[&] { Have(104, {}); }, "DIC_SKILL_UPGRADE_CANT_CONFIRM_MSG_3", true},
        {[&] { EndCampaign(); }, "DIC_ERROR_CAMPAIGN_TIME_LIMIT_OVER", false}};
    // Begins once for all cases, which is why the case that ends the campaign has to be the last.
    BeginCampaign(CampaignType::Skill);
    for (const auto& [meanwhile, told, staysOpen] : cases) {
        Have(103, {});
        Own({{gold, 5000}, {redRune, 2}});
        OpenUpgrade(103);
        Tap("TapUpgradeButton");
        meanwhile();
        Answer(Button::YES);
        EXPECT_EQ(Read(), told);
        EXPECT_EQ(IsUpgrading(), staysOpen) << told;
    }
    OpenUpgrade(103);
    Tap("TapUpgradeButton");
    Answer(Button::NO);
    EXPECT_FALSE(IsUpgrading());
    EXPECT_TRUE(sent.empty());
}

TEST_F(SkillsTest, ARefusedOrLostUpgradeKeepsTheLevelAndEndsTheWaitingIndicator)
{
    using Passive = A2C_response_character_passiveskilllevel_up;
    const auto& sent = Watch<C2A_request_character_passiveskilllevel_up>();
    Have(103, {}, {301});
    Own({{gold, 5000}});
    OpenUpgrade(301, false, 1);
    // The replies name 302, yet an error must leave level 1 on display. Each refusal has its own
    // message and keeps the window open, so that the next Confirm works.
    for (const auto& [result, told] : {std::pair<std::uint32_t, std::string>(
                                           enum_result_state::error_less_cost, "DIC_SKILL_UPGRADE_CANT_CONFIRM_MSG_2"),
             {enum_result_state::error_inventory_limit_over, "DIC_SKILL_UPGRADE_CANT_CONFIRM_MSG_3"}}) {
        Confirm();
        Receive(Passive{result, serial, 301, 302});
        EXPECT_EQ(Read(), told);
    }
    Confirm();
    ASSERT_EQ(sent.size(), 3u);
    EXPECT_EQ(sent[0].skillcode, 301u) << "the skill code without enhancements by anima";
    LoseConnection();
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    EXPECT_EQ(Text("nowLevelValue"), "1");
}

TEST_F(SkillsTest, AnUpgradeSucceedsWhenTheServerSendsOnlyTheInventoryUpdate)
{
    // rise is the inventory update that brings the next level; no reply to the request is played.
    // The first case opens Slash 153 while the update raises the owned Cut from 103 to 104.
    const struct {
        std::uint64_t skill;
        bool isActive;
        std::function<void()> rise;
    } cases[] = {{153, true, [this] { Have(104, {}, {301}, rareSword); }},
        {301, false, [this] { Have(104, {}, {302}, rareSword); }}};
    // The second case builds on the first, whose update has left Cut at 104; that is why its own
    // update names 104 again.
    Have(103, {}, {301}, rareSword);
    for (const auto& [code, isActive, rise] : cases) {
        Own({{gold, 9000}, {redRune, 2}});
        OpenUpgrade(code, isActive);
        const std::string before = Text("nowLevelValue");
        Confirm();
        rise();
        Seconds(3);
        EXPECT_FALSE(CommunicationWaiting::IsWaiting());
        EXPECT_EQ(Read(), "");
        // The label can be read only while the window is open, which it isn't after 302, the last
        // level for upgrades.
        if (IsUpgrading()) EXPECT_EQ(Text("nowLevelValue"), std::to_string(*Parse<int>(before) + 1));
        EXPECT_EQ(IsUpgrading(), isActive) << "the passive skill has reached its last level";
    }
}

TEST_F(SkillsTest, AnUpgradeShowsOnlyChangedParametersAndComparesTheSummonedCharacters)
{
    Have(103, {201});
    OpenUpgrade(201);
    EXPECT_EQ(Texts("parameterChangedDetailLabel"), "Imp");
    for (int opening = 0; opening < 2; ++opening) {
        Tap("OnTapCell");
        EXPECT_EQ(Texts("nameLabel"), "Imp");
        // The Imp has 1000 hp, times 0.5 or 0.8, plus 7 for the vitality of the sword it carries:
        // 507 and 807.
        EXPECT_EQ(Text("valueText") + Text("nextValueText"), "507→ 807");
        Back();
    }
}

TEST_F(SkillsTest, EachSummonedCharacterHasAPageThatLeadsToItsSkills)
{
    // The window is given pointers into this array, so the array has to stay alive while the
    // window uses them.
    const SkillActionSummonsData definitions[] = {
        Summoning(2, trap), Summoning(1, trap), Summoning(1, 61'000'000'999), Summoning(1.5f, imp)};
    UISkillSummonsDetailWindow::Show({{&definitions[0], &definitions[1], &definitions[2], &definitions[3]}}, {});
    Frames(3);
    // Four definitions give two pages: the second trap doesn't get a page of its own, and the
    // third code has no row in CharacterTable.
    EXPECT_EQ(Texts("nameLabel"), "Trap, Imp");
    // The trap's status 50 times the first definition's coe of 2 gives 100; the coe of 1 in the
    // second isn't used.
    EXPECT_TRUE(Texts("valueText").starts_with("100, 0, 0, 0, 0, 200%")) << Texts("valueText");
    Tap("nextButton");
    Seconds(1);
    EXPECT_FALSE(Shows("nextButton"));
    Tap("OnClickDetailButton");
    EXPECT_TRUE(WindowManager::IsActiveWindow(WindowIndex::SummonCharacterSkillDetailWindow));
}

TEST_F(SkillsTest, ThePlayerCanBrowseTheLevelsVariantsAndCounterSkillOfASkill)
{
    const auto shown = [&] {
        return Text("skillNameLabel") + Text("skillLevelRoot/skillLevelLabel") + "/" + Text("skillMaxLevelLabel");
    };
    // Starts at level 1 of Cut, so there is no lower level to go to, and going up leads to 102.
    // The variant then keeps the level, 152, which reads Slash2/5.
    SkillContainer cut{.code = 101, .normalSkill = true, .activeSkill = true};
    CharacterSkills::SetOpenedHighRankSkillCode(*Hero()->Data(), cut);
    UISkillDetailWindow::Show(AnySkill::Of(101, true), Hero(), true, cut);
    Frames(3);
    EXPECT_FALSE(IsEnabled("adjustLevelDownButton"));
    Tap("adjustLevelUpButton");
    Tap("variantButtons1");
    EXPECT_EQ(shown(), "Slash2/5");
    EXPECT_FALSE(IsEnabled("variantButtons2"));
    Back();

    Have(103, {}, {301});
    // 302 is 301 plus one enhancement by anima. With the third argument false the levels can't be
    // browsed.
    UISkillDetailWindow::Show(
        AnySkill::Of(302, false), Hero(), false, SkillContainer{.code = 301, .animaEnhancedTimes = 1});
    Frames(3);
    EXPECT_EQ(shown(), "Guard2/3");
    EXPECT_FALSE(Shows("adjustLevelUpButton"));
    Tap("counterSkillRoot");
    WindowManager::Close(WindowIndex::PassiveSkillDetailWindow);
    Frames();
    EXPECT_EQ(shown(), "Riposte2/3");
    EXPECT_EQ(Text("iconLabel"), TextOf("DIC_SKILL_PASSIVE"));
    Back();

    // An ancient skill has no levels to show, and effectType 0 brings no counter skill.
    UISkillDetailWindow::Show(
        AnySkill::Of(501, false), Hero(), true, SkillContainer{.code = 501, .ancientSkill = true});
    Frames(3);
    EXPECT_FALSE(Shows("skillLevelRoot") || Shows("adjustLevelWidget") || Shows("counterSkillRoot"));
    Back();

    Open<UILookSkillUpgradeDiffWindow>().Setup(AnySkill::Of(302, false).passive, {.animaEnhancedTimes = 1});
    EXPECT_EQ(Text("nextLevelLabel") + Text("nextPassvieSkillInfoLabel"), "3most");
}

TEST_F(SkillsTest, ParametersRoundHalvesToEvenAndListEachConditionOnce)
{
    // The average of 0.5 and 0.75 is 62.5 percent, which must become 62, not 63. Both actions
    // cause condition 7, yet each of its rows may give one icon only.
    master.Set(&YondelDatabase::SkillActionTable,
        {{1, {.code = 1, .damageParams = master.Rows<float>({0.5f}), .conditionCode = 7}},
            {2, {.code = 2, .damageParams = master.Rows<float>({0.75f}), .conditionCode = 7}}});
    master.Set(&YondelDatabase::ConditionTable, {{7, 300, 1, 0, 15.6f}, {7, 204, 2, 2500}});
    master.Set(&YondelDatabase::ConditionEffectTable,
        {{300, {.code = 300, .isDisplay = true}}, {204, {.code = 204, .isDisplay = true}}});
    master.Set(&YondelDatabase::StringTable, {{"DIC_CMN_PERCENT_FORMAT1", "{0}%"}});
    master.Set(&YondelDatabase::SkillTable, {{1, {.code = 1,
                                                     .skillActions = master.Rows<SkillData::InvocationAction>(
                                                         {{.skillActionCode = 1}, {.skillActionCode = 2}})}}});
    const SkillParameters lines = CreateSkillParameterList(*SkillTableHelper::GetSkillData(1), nullptr);
    // Seven lines plus the placeholder for the summons, which lies at index 3 and pushes the
    // conditions to 4 and the damage to 6.
    ASSERT_EQ(lines.size(), 8u);
    EXPECT_FALSE(lines[3].OnTap) << "the skill summons nobody";
    EXPECT_EQ(lines[4].DetailIcons, (std::vector<DetailIconData>{{{}, 16, 1}, {{}, 2, 2}}));
    EXPECT_EQ(lines[6].Detail, "62%");
}

TEST_F(SkillsTest, AMonstersResistancesAreMarkedByStrengthAndHiddenWhenUnknown)
{
    master.Set(&YondelDatabasePartial::ConditionResistDisplayTable,
        {{1, {1, 1}}, {2, {2, 1}}, {3, {3, 2}}, {4, {4, 0}}, {5, {5, 3}}, {6, {6, 1}}});
    // 51 and 50 lie on either side of the border between resisting well and a little, and 100
    // means immune. Only entry 2 has a rate below 1, the source of the slight effect. Entries 5
    // and 6 aren't in the pattern.
    master.Set(&YondelDatabasePartial::ConditionPatternTable,
        {{7, {7, true, master.Entries<std::uint32_t, std::uint32_t>({{1, 100}, {2, 51}, {3, 50}, {4, 0}}),
                 master.Entries<std::uint32_t, float>({{1, 1}, {2, 0.19f}, {3, 1}, {4, 1}})}}});
    const MobData wolfMob{.status = master.Rows<std::int32_t>({0, 100}),
        .buildUpStatus = master.Rows<float>({0, 1.25f}),
        .conditionPatternCode = 7},
        unknown{.conditionPatternCode = 8};
    auto& window = Open<UIConditionResistWindow>();
    window.SetUp(&wolfMob, true, 1);
    Frames();
    std::string marks;
    for (const UILabel* label : window.object.Below<UILabel>())
        if (label->object.Above<UIConditionResistCell>() && !label->Text().empty()) marks += label->Text() + ";";
    EXPECT_EQ(marks, "Immune;Resists well;Slight effect;Resists a little;Kills at once;Doesn't resist;Doesn't resist;");
    EXPECT_EQ(Text("statusLabelList0"), "250");
    // Pattern code 8 has no row, so the resistances are unknown and their names stay hidden.
    window.SetUp(&unknown, false, 0);
    EXPECT_FALSE(Shows("conditionNameLabel") || Shows("statusRoot"));
}

TEST_F(SkillsTest, TheFiltersForCausedAndResistedConditionsAreIndependent)
{
    // Early comes before Late in the list although its row is second, and the false flag keeps
    // code 5 out.
    master.Set(&YondelDatabasePartial::AbnormalConditionTable,
        {{2000, "Late", true, 2}, {999, "Early", true, 1}, {5, "Hidden", false, 0}});
    InventoryFilterModel::CharacterFilter filter;
    filter.AbnormalConditionAttackFilter = {2000};
    filter.AbnormalConditionResistanceFilter = {1002};
    auto& parent = Open<CharacterSortFilterWindow>();
    parent.SetUp(filter, {});
    Tap("OnClickAbnormalCoditionAttackFilterButton");
    EXPECT_EQ(Texts("effectNameLabel"), "Early, Late");
    // Checks the first entry, Early. Since 2000 is checked from the start, OK returns both codes
    // and leaves the other filter at 1002.
    Tap("checkToggle");
    Tap("OnClickOK");
    EXPECT_EQ(parent.AbnormalConditionAttackFilter(), (std::vector<std::uint32_t>{999, 2000}));
    EXPECT_EQ(parent.AbnormalConditionResistanceFilter(), std::vector<std::uint32_t>{1002});

    Tap("OnClickAbnormalCoditionResistanceFilterButton");
    EXPECT_EQ(Read(), "DIC_CHARACTER_FILTER_ALL_NOTHING");
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::AbnormalConditionFilterWindow));
}

} // namespace

} // namespace yondel
