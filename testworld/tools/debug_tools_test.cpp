#include "core/player_prefs.h"
#include "items/inventory/item_inventory_model.h"
#include "protocol/items.h"
#include "protocol/session.h"
#include "testworld/items/purse.h"
#include "testworld/playing.h"
#include "tools/debug_manager.h"
#include "tools/ui_prepro_debug.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

struct DeveloperRoad : Playing {
    DeveloperRoad() { EnterField(); }
    ~DeveloperRoad() override
    {
        for (const auto type : {DebugManager::FPS, DebugManager::DebugInfo, DebugManager::MemMonitor})
            DebugManager::ShowUI(type, false);
    }
    static bool IsOpen(WindowIndex index)
    {
        const WindowBase* window = WindowManager::GetWindow(index);
        return window && window->IsOpen();
    }
    void Open(std::string_view page)
    {
        if (!IsOpen(WindowIndex::PreproDebug)) Tap("OnClickDebugMenu");
        ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::PreproDebug); }, 10));
        WindowManager::GetWindow<UIPreproDebug>(WindowIndex::PreproDebug)->OpenPage(*UIPreproDebug::FindPage(page));
        Wait(0.5f);
    }
    void Type(const char* input, const char* text) { stage->Find(input).Get<UIInput>()->SetValue(text); }
    static std::uint32_t Gold() { return ItemInventoryModel::Get().GetGoldCount(); }
};

TEST_F(DeveloperRoad, ADeveloperGivesHimselfGoldAndHasHisHeroesLearn)
{
    const auto& commands = Watch<debugcommand>();
    Open("AddStone");
    Picture("debug_currency");
    const std::uint32_t before = Gold();
    Type("goldNumberInput", "500");
    Tap("OnClickAddGold");
    ASSERT_TRUE(Until([this] { return Dialog() == "本番環境ですが実行しますか？\nitem get 10000000000 500"; }, 5));
    EXPECT_TRUE(commands.empty());
    Tap("CommonDialog/foot/buttons/OK");
    ASSERT_TRUE(Until([&] { return Gold() == before + 500; }, 10));
    EXPECT_EQ(commands.back().commnad, "item get 10000000000 500");

    const auto& requests = Watch<C2A_request_character_skilllevel_up>();
    Open("AddItem");
    Type("skillLevelInput", "3");
    Picture("debug_items");
    const auto endOfRun = [&] {
        Tap("OnClickSkillLevelup");
        Tap("CommonDialog/foot/buttons/OK");
        Until([&] { return !requests.empty(); }, 20);
        Picture("debug_run");
        Until([this] { return Dialog().starts_with("Debugスキル強化工程は終了しました"); }, 120);
        EXPECT_FALSE(CommunicationWaiting::IsWaiting());
        Picture("debug_run_end");
        return Read();
    };
    world.Piece<Purse>().refusal = 1;
    EXPECT_NE(endOfRun().find(" : 1"), std::string::npos);
    world.Piece<Purse>().refusal = 0;
    EXPECT_EQ(endOfRun(), "Debugスキル強化工程は終了しました。内容はDebugConsoleに出力されています。");
}

TEST_F(DeveloperRoad, FormationsEquipmentAndAnimaGrowByThemselves)
{
    const auto& formations = Watch<C2A_request_get_battleformation>();
    const auto& limitBreaks = Watch<C2A_request_equipment_limitbreak_with_item>();
    const auto& auxiliary = Watch<C2A_request_change_aux_equipment>();
    const auto& checkpoints = Watch<C2A_request_anima_enhance_open_checkpoint>();
    Open("AddItem");
    for (const char* input : {"formationLevelInput", "limitBreakLevelInput", "auxiliaryEquipmentRarityInput"})
        Type(input, "2");
    const auto run = [this](const char* button) {
        Tap(button);
        Tap("CommonDialog/foot/buttons/OK");
        Wait(0.5f);
        EXPECT_TRUE(Until([this] { return !CommunicationWaiting::IsWaiting() && !Dialog().empty(); }, 900));
        return Read();
    };
    EXPECT_EQ(run("OnClickFormationLevelup"),
        "Debug陣形強化工程は終了しました。内容はDebugConsoleに出力されています。");
    EXPECT_EQ(run("OnClickEquipmentLimitbreak"),
        "Debug自動修練工程は終了しました。内容はDebugConsoleに出力されています。");
    EXPECT_EQ(run("OnClickAuxiliaryEquipment"), "装備完了しました");
    EXPECT_EQ(run("OnClickAnimaEnhance"), "開放完了しました");
    EXPECT_FALSE(formations.empty() || limitBreaks.empty() || auxiliary.empty() || checkpoints.empty());
}

TEST_F(DeveloperRoad, EveryPageOpens)
{
    for (const char* page : {"Area", "Default", "EventScene", "Tutorial", "Drama", "物語", "Flag", "QuestList", "Effect",
             "Sound", "Config", "AddStone", "Evolution", "Raid", "Cutscene", "LimitBreak", "ガチャ(Lottery)",
             "MoveSpeed", "AddItem", "CharaItem", "NpcColosseum", "Chara(Passive)", "その他(Others)"}) {
        Open(page);
        EXPECT_EQ(MyPlayerPrefs::GetString("UIPreproDebugPrevPage"), page);
        Picture("debug_page_" + std::string(page));
    }
}

TEST_F(DeveloperRoad, TheFiguresLieOverTheField)
{
    Open("Default");
    Picture("debug_default");
    Tap("OnClickFigures");
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::DebugMenu); }, 10));
    Picture("debug_menu");
    Tap("OnActivate_DisplayFps");
    Tap("OnActivate_MemMonitor");
    Tap("Btn_Close");
    WindowManager::Close(WindowIndex::PreproDebug);
    Wait(2);
    EXPECT_TRUE(stage->Text("fpsLabel").starts_with("FPS:"));
    Picture("debug_figures");
}

} // namespace

} // namespace yondel
