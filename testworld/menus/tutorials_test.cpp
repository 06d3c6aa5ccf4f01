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
#include "testworld/items/equipment_world.h"
#include "testworld/items/purse.h"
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

} // namespace
} // namespace yondel
