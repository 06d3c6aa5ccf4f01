#include "characters/menu/character_window.h"
#include "core/settings/game_config.h"
#include "field/objects/data/self_player_field_data.h"
#include "input_sound/input/input_control.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/tutorials/tutorial_manager.h"
#include "menus/tutorials/tutorial_table.h"
#include "menus/tutorials/ui_tutorial_control.h"
#include "player/user_flag_model.h"
#include "protocol/items.h"
#include "protocol/session.h"
#include "story/ui_drama.h"
#include "testworld/items/smithing_world.h"
#include "testworld/menus/tutorials_world.h"
#include "testworld/shop/shop_world.h"
#include "testworld/yondel/facilities_world.h"
#include "testworld/yondel/yondel_playing.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/communication_waiting.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include "engine/log.h"

namespace yondel {
namespace {

using Type = TutorialType;
using Key = UserFlagKey;
using enum WindowIndex;

class Tutorials : public PlayingYondel {
protected:
    void SetUp() override
    {
        world.Piece<TutorialsWorld>().hasTeacher = true;
        EnterField();
        Wait(1);
    }
    ~Tutorials() override { RemoveLogListener(listener); }

    static bool IsOpen(WindowIndex window) { return WindowManager::IsActiveWindow(window); }
    static void Forget(std::string_view key)
    {
        UserFlagModel::GetCategory(Key::CategoryTutorial).Update(UserFlagCategory::KeyToIndex(key), 0);
    }
    static std::uint32_t CodeOf(Type type) { return 1000 + std::uint32_t(type); }
    void Begin(Type type)
    {
        if (const auto key = Tutorial::OfType(type).key; !key.empty()) Forget(key);
        world.area.Send(tutorial_start{CodeOf(type)});
        Until([] { return IsOpen(TutorialControl); }, 3);
    }
    void BeginOfMenu(std::string_view key)
    {
        Forget(key);
        TutorialManager::GetInstance()->StartMenuTutorial(key);
    }

    /// Ends dramas, taps what is lit and closes what else comes up. Answers the dramas' parts, and a * for each tap.
    std::string Play(WindowIndex window = TutorialControl, const std::string& pictures = {})
    {
        std::string steps;
        const auto step = [&] {
            if (const auto drama = UIDrama::Instance; drama && UIDrama::IsDramaMode() && drama->PlayingCode != 0) {
                const std::pair part(drama->PlayingCode, drama->PlayingIndex);
                if (std::exchange(lastPart, part) != part) steps += std::to_string(part.second) + " ";
                drama->OnTouch();
            } else if (stage->Shows("litButton")) {
                steps += "* ";
                Wait(0.3f);
                if (!pictures.empty())
                    Picture("tutorial_" + pictures + "_" + std::to_string(std::ranges::count(steps, '*')));
                stage->Tap("litButton");
            } else if (IsOpen(YondelFacilityFirstInstalledWindow)) {
                WindowManager::Close(YondelFacilityFirstInstalledWindow);
            } else if (IsOpen(LotteryResult)) {
                Wait(1);
                WindowManager::Close(LotteryResult);
            }
            return !IsOpen(window);
        };
        lastPart = {};
        EXPECT_TRUE(Until(step, 120)) << steps << Dialog();
        Wait(0.5f);
        const auto& tutorials = TutorialManager::GetInstance();
        EXPECT_TRUE(FieldManager::GetInstance()->Self->IsEnable);
        EXPECT_FALSE(tutorials->DisableMenuTutorial || tutorials->TutorialCharacterMenuPopup ||
                     InputControl::GetInstance()->Pause);
        EXPECT_FALSE(CommunicationWaiting::IsWaiting());
        return steps + std::exchange(earlyEnd, {});
    }
    std::string Play(Type type, const std::string& pictures = {})
    {
        Begin(type);
        const std::string steps = Play(TutorialControl, pictures);
        if (const auto key = Tutorial::OfType(type).key; !key.empty()) EXPECT_TRUE(TutorialManager::IsTutorialEnd(key));
        return steps;
    }

private:
    std::pair<int, int> lastPart;
    std::string earlyEnd;
    const int listener = AddLogListener([this](LogKind, std::string_view text) {
        if (const auto at = text.find("ends early"); at != text.npos) earlyEnd = text.substr(at);
    });
};

TEST_F(Tutorials, TheMapIsShownOnceAndOnlyWhatIsLitTakesATap)
{
    const auto& ends = Watch<tutorial_end>();
    const auto& flags = Watch<C2A_request_setflag>();
    Begin(Type::Map);
    ASSERT_TRUE(Until([this] {
        if (UIDrama::Instance) UIDrama::Instance->OnTouch();
        return stage->Shows("litButton");
    }));
    Wait(0.5f);
    EXPECT_EQ(stage->Text("messageLabel"), TextOf("DIC_TUTORIAL_MAP_10"));
    TapOver("OnClickGameMenu");
    EXPECT_FALSE(IsOpen(GameMenu));
    EXPECT_TRUE(flags.empty() && ends.empty());

    EXPECT_EQ(Play(TutorialControl, "map"), "* 1 * 2 ");
    EXPECT_FALSE(IsOpen(ExpandMap));
    ASSERT_EQ(flags.size(), 1u);
    EXPECT_EQ(flags[0].index, UserFlagCategory::KeyToIndex(Key::IndexTutorialMap));
    ASSERT_EQ(ends.size(), 1u);
    EXPECT_EQ(ends[0].tutorialindex, CodeOf(Type::Map));

    for (const std::uint32_t code : {CodeOf(Type::Map), 77u}) {
        const std::size_t before = ends.size();
        world.area.Send(tutorial_start{code});
        ASSERT_TRUE(Until([&] { return ends.size() > before || UIDrama::IsDramaMode(); }, 3));
        EXPECT_EQ(ends.back().tutorialindex, code);
    }
    EXPECT_EQ(flags.size(), 1u);
}

TEST_F(Tutorials, OneThatIsReplacedGivesAllBackAndIsAnsweredOnce)
{
    const auto& ends = Watch<tutorial_end>();
    Begin(Type::SellGold);
    ASSERT_TRUE(Until([] { return UIDrama::Instance && UIDrama::Instance->PlayingCode != 0; }, 5));
    EXPECT_TRUE(TutorialManager::GetInstance()->DisableMenuTutorial);
    Begin(Type::ReviewFirst);
    EXPECT_EQ(Read(), TextOf("DIC_TUTORIAL_REVIEW_MESSAGE"));
    EXPECT_EQ(Play(), "");
    EXPECT_FALSE(TutorialManager::IsTutorialEnd(Key::IndexTutorialSellGold));

    for (const auto key :
        {Key::IndexTutorialMenuCharaStatus, Key::IndexTutorialAnimaEnhance, Key::IndexTutorialFriend}) {
        BeginOfMenu(key);
        TutorialManager::GetInstance()->StartMenuTutorial(key);
        EXPECT_FALSE(FieldManager::GetInstance()->Self->IsEnable);
        EXPECT_EQ(Play(), "0 ") << key;
        EXPECT_TRUE(TutorialManager::IsTutorialEnd(key));
    }
    EXPECT_EQ(ends.size(), 2u);
}

TEST_F(Tutorials, TheCameraLessonEndsWithALongDrag)
{
    Begin(Type::FieldCamera);
    ASSERT_TRUE(Until([this] {
        if (UIDrama::Instance) UIDrama::Instance->OnTouch();
        return stage->Shows("messageLabel") && !IsOpen(Drama);
    }));
    Picture("tutorial_camera");
    EXPECT_FALSE(InputControl::GetInstance()->Validate(InputControl::EventType::Tapped, {}));
    stage->Down({1700, 600});
    for (const float x : {1600.f, 1400.f, 1200.f}) stage->Move({x, 600});
    EXPECT_TRUE(IsOpen(TutorialFieldCamera)) << "the way counts from the press";
    stage->Move({1000, 600});
    stage->Up({1000, 600});
    EXPECT_EQ(Play(), "");
    EXPECT_TRUE(InputControl::GetInstance()->Validate(InputControl::EventType::Tapped, {}));
}

TEST_F(Tutorials, OfItemsStaminaAndSkills)
{
    const auto& uses = Watch<C2A_request_use_stackeditem>();
    EXPECT_EQ(Play(Type::Kibidango, "item"), "* * * * * * * 0 ");
    EXPECT_EQ(uses.size(), 1u);
    EXPECT_EQ(Play(Type::StaminaEmpty), "0 ");
    EXPECT_EQ(CharacterWindow::Active()->CurrentTab(), CharacterWindow::Tab::TeamFormation);
    EXPECT_EQ(Play(Type::SkillStrengthening), "0 ");
    EXPECT_EQ(CharacterWindow::Active()->CurrentTab(), CharacterWindow::Tab::Skill);
}

TEST_F(Tutorials, OfShopsAndTheLottery)
{
    const auto& bought = world.Piece<ShopWorld>().bought;
    EXPECT_EQ(Play(Type::Shop, "shop"), "0 * * * 10 ");
    EXPECT_EQ(bought.at(ShopWorld::potion), 1u);
    WindowManager::ShowFieldMenu();
    const auto& draws = Watch<C2A_request_buy_lottery_pack>();
    Forget(Key::IndexTutorialLottery);
    EXPECT_EQ(Play(Type::LotteryFacilitySetting), "0 * * * * * * ");
    EXPECT_EQ(Play(Type::Lottery), "0 * * * * 1 ");
    EXPECT_EQ(draws.size(), 1u);
}

TEST_F(Tutorials, OfPartsAndWhatTheEditorStarts)
{
    const auto& fastened = Watch<C2A_request_set_yondel_parts>();
    EXPECT_EQ(Play(Type::YondelExterior), "0 * * * * * * * * * * 1 ");
    EXPECT_EQ(fastened.size(), 1u);
    ASSERT_TRUE(OpenEditor());
    BeginOfMenu(Key::IndexTutorialAdventureGuide);
    EXPECT_EQ(Play(), "0 * 1 * 2 * 3 4 ");
    BeginOfMenu(Key::IndexTutorialAutopilot);
    EXPECT_EQ(Play(), "0 ");
    Forget(Key::IndexTutorialBeastFloor);
    TutorialManager::GetInstance()->PlayTutorialBeastFloor();
    EXPECT_EQ(Play(TutorialBeastFloor), "0 100 ");
}

TEST_F(Tutorials, OfEquipmentBoards)
{
    EXPECT_EQ(Play(Type::EquipStrengthening, "board"), "0 * 1 * * 2 * * 3 ");
    Config::GetGameConfig().ShowSetRuneConfirmDialog = false;
    EXPECT_EQ(Play(Type::HighRarityEquipStrengthening), "0 * * 1 * * 2 ");
    EXPECT_FALSE(Config::GetGameConfig().ShowSetRuneConfirmDialog);
}

TEST_F(Tutorials, AWindowThatNeverComesLocksNobodyIn)
{
    Forget(Key::IndexTutorialHighRarityEquipStrengthening);
    Begin(Type::HighRarityEquipStrengthening);
    EXPECT_TRUE(Play().starts_with("ends early"));
    EXPECT_FALSE(TutorialManager::IsTutorialEnd(Key::IndexTutorialHighRarityEquipStrengthening));
}

TEST_F(Tutorials, WithoutMaterialsTheSmithOrdersNothing)
{
    const auto& orders = Watch<C2A_request_push_equipment_product_queue>();
    ASSERT_TRUE(OpenEditor());
    Editor().ChangeFloorToFacilityExist(SampleSmithing::smithy);
    ASSERT_TRUE(IsFloorShown());
    Forget(Key::IndexTutorialSmithing);
    YondelFacilityInstallModel::Get().OnSmithingFacilityInstalled();
    EXPECT_EQ(Play(TutorialSmithing), "0 * * * * 2 ");
    EXPECT_TRUE(orders.empty());
}

TEST_F(Tutorials, OfEvolution)
{
    UIFieldMenu::Current()->EvolutionLevelChara = Inventory().CharacterInventoryInfoDic().begin()->second;
    EXPECT_EQ(Play(Type::evolutionLevel), "0 0 * * ");
}

TEST_F(Tutorials, OfQuests) { EXPECT_EQ(Play(Type::QuestAuto), "* "); }

} // namespace
} // namespace yondel
