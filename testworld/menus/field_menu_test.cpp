/*
 * Plays through the field's menu bar, the game menu and what opens from them: options, chat,
 * autopilot, camera and the notice that a stay is over. Each test enters the field, then taps
 * buttons, calls a window's handlers or sends messages as the server, and checks what the client
 * shows or answers. Windows are made over several frames, so most checks poll with Until or follow
 * a Wait. Settings that a test changes go through the shared Config, and watched messages collect
 * in a list that grows while the test runs.
 */
#include "core/settings/game_config.h"
#include "field/camera/camera_util.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "input_sound/sound/sound_manager.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/options/option_widgets.h"
#include "menus/options/ui_enelgy_saving_window.h"
#include "menus/options/ui_option_menu_window.h"
#include "player/user_flag_model.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/session.h"
#include "social/chat/chat_log_model.h"
#include "social/chat/settings/chat_setting.h"
#include "testworld/battle/battle_world.h"
#include "testworld/menus/menus_world.h"
#include "testworld/playing.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/camera.h"

namespace yondel {
namespace {

struct FieldMenuTest : Playing {
    // Current() is dereferenced unchecked, so this needs a field menu that has been made, as after
    // EnterField.
    static UIFieldMenu& Menu() { return *UIFieldMenu::Current(); }
    static bool IsOpen(WindowIndex index)
    {
        // Both conditions matter: a window that is still loading is already active, but GetWindow
        // returns null for it.
        return WindowManager::GetWindow(index) && WindowManager::IsActiveWindow(index);
    }
    std::string ButtonLook() { return stage->Get<UISprite>("gameMenuButton").SpriteName(); }
    // Expects a closed bar, since the same button also closes it. A failed ASSERT leaves only this
    // helper, and the calling test goes on.
    void OpenBar()
    {
        Tap("OnClickGameMenu");
        ASSERT_TRUE(Until([] { return Menu().IsOpenedFieldMenu(); }, 5));
    }
    // Puts the line straight into the client's chat log, without a message from the server. The
    // speakers differ in name only, as all share one account id.
    void Say(const char* name, const char* words, enum_chattype::type type = enum_chattype::guild)
    {
        ChatLogModel::GetChatLog().AddChatLog({.type = type, .accountId = 77, .nickName = name, .message = words});
    }
    /// Sets an option without scrolling to it first.
    void Choose(const char* option, int value)
    {
        // OnClick is called directly, so the toggle needn't be within reach of a tap. A value that
        // no toggle has changes nothing.
        for (const auto& toggle : stage->Get<UIOptionSettingToggleGroup>(option).toggles)
            if (toggle->GroupValue == value) toggle->OnClick();
    }
};

TEST_F(FieldMenuTest, TheTextOfTheFirstDialogIsCentredLikeThatOfLaterOnes)
{
    EnterField();
    std::vector<float> middles;
    // The same text comes twice to compare the first opening with a later one. The longer text
    // then shows that more lines don't move the middle.
    for (const char* text : {"Shall we go?", "Shall we go?", "Shall we go?\nIt is late,\nand it rains."}) {
        CommonDialogManager::Open_YesNo(text, {}, {});
        Wait(0.5f);
        const auto& label = stage->Get<UILabel>("CommonDialog/area/text");
        // The position counts as the label's top edge. A label at 100 with height 40 and one at
        // 140 with height 120 both have their middle at 80.
        middles.push_back(label.transform.Position().y - label.Height() / 2.0f);
        // The first round compares the value with itself and so only sets the mark for the later
        // two.
        EXPECT_NEAR(middles.back(), middles[0], 2) << text;
        Tap("CommonDialog/foot/buttons/NO");
        Wait(0.5f);
    }
}

TEST_F(FieldMenuTest, TheMenuBarHidesLockedButtonsAndTheGameMenuShowsTheYondel)
{
    EnterField();
    EXPECT_EQ(ButtonLook(), "menu_facility") << "the menu's mode arrived before the menu had been made";
    Say("Ann", "Has anybody seen my cottage?");
    Say("Bob", "It went north, through the arch.");
    Wait(1);
    Picture("field_menu");
    EXPECT_EQ(stage->Text("effectEndLabel"), "No boost is at work.");
    Tap("OpenChatWindow");
    EXPECT_TRUE(Until([] { return IsOpen(WindowIndex::ChatWindow); }, 5));
    stage->Back();
    EXPECT_TRUE(Until([] { return !IsOpen(WindowIndex::ChatWindow); }, 5));
    // The mode decides the button's look while the bar is closed, and also which window the game
    // menu opens as its main one.
    world.area.Send(A2C_update_menu{{.mode = enum_menumode::type3}});
    EXPECT_TRUE(Until([&] { return ButtonLook() == "menu_exterior"; }, 2));

    // The guild entry's flag has to arrive before the bar opens. OnClickGuild is then expected to
    // be missing from it.
    world.area.Send(A2C_request_flag{.flagcategory = UserFlagModel::KeyToCategory(UserFlagKey::CategoryMenuItem),
        .flags = {{.index = UserFlagCategory::KeyToIndex(UserFlagKey::IndexMenuFieldGuild), .value = 1}}});
    Wait(0.2f);
    // The watch starts before the bar opens, because opening it sends the request that is counted
    // below.
    const auto& presents = Watch<C2A_request_hasntgotten_dailypresent_characters>();
    OpenBar();
    const auto height = [&](const char* button) { return stage->Find(button).transform.LocalPosition().y; };
    EXPECT_FALSE(stage->Shows("OnClickGuild") || stage->Shows("OnClickExit"));
    // Equal gaps show that hidden buttons leave no hole. Heights of 300, 200 and 100 pass, but
    // 300, 200 and 0 would not.
    EXPECT_EQ(height("OnClickCharacter") - height("OnClickColosseum"),
        height("OnClickColosseum") - height("OnClickInventory"));
    EXPECT_TRUE(Until([&] { return presents.size() == 1; }, 2));
    EXPECT_EQ(stage->Text("GameMenu/nameLabel"), "Walking Cottage");
    EXPECT_EQ(stage->Text("GameMenu/levelLabel"), TextOf("DIC_PARAM_LEVEL_FORMAT", 1));
    EXPECT_EQ(stage->Text("manaValueLabel"), "62");
    // This follows from type3 above. In the mode that the player arrives with, the main window is
    // YondelFacilityEdit, as the next test expects.
    EXPECT_EQ(WindowManager::GetWindow<UIGameMenu>()->MainWindow(), WindowIndex::YondelExteriorEdit);
    Picture("game_menu");

    // While the bar is open the button shows the way home. The look of the current mode returns
    // when it closes.
    EXPECT_EQ(ButtonLook(), "menu_home");
    Tap("OnClickGameMenu");
    EXPECT_TRUE(Until([&] { return !IsOpen(WindowIndex::GameMenu) && Menu().IsClosedFieldMenu(); }, 2));
    EXPECT_EQ(ButtonLook(), "menu_exterior");

    for (const bool isHidden : {true, false}) { // a story may hide the bar
        Config::GetGameConfig().HideFieldMenu = isHidden;
        // When hidden, neither button may show. When not hidden, one of them is enough to pass.
        EXPECT_EQ(stage->Shows("gameMenuButton") || stage->Shows("chatButton"), !isHidden);
    }
}

TEST_F(FieldMenuTest, ThePlayerArrivesWithTheYondelEvenIfTheInventoryComesLate)
{
    // The delay has to be in place before EnterField, which logs in. The handler lifts it once the
    // client asks for its initial data, so that later messages aren't held back.
    world.delay = {15'000};
    world.area.On<C2A_request_initialize_data>([this](const auto&) { world.delay = {}; }); // sent after the login
    EnterField();
    EXPECT_TRUE(FieldManager::GetInstance()->SelfYondelFieldData());
    OpenBar();
    EXPECT_TRUE(IsOpen(WindowIndex::YondelFacilityEdit));
}

TEST_F(FieldMenuTest, APlayerWithoutABrowserIsToldWhyNoPageOpens)
{
    EnterField();
    OpenBar();
    Tap("OnClickLevelInfoHelp");
    // The page has to be open before the lines below can report on it, since they use the first
    // entry of this list.
    ASSERT_TRUE(Until([this] { return !platform.webViews.open.empty(); }, 5));
    // as on a desktop, where the page's window closes at once
    platform.device.onBrowserMissing();
    platform.webViews.open[0]->mayClose();
    EXPECT_EQ(Read(), "This page needs a browser, but none was found.");
    EXPECT_TRUE(Until([] { return IsOpen(WindowIndex::GameMenu); }, 2));
}

TEST_F(FieldMenuTest, ADoubleTapOpensTheMenuAndItsButtonsWorkWhileItOpens)
{
    EnterField();
    OpenBar(); // the first opening takes longer, since the bar has to be made
    Tap("OnClickGameMenu");
    Wait(1);
    // A tap counts only if the button has moved by at most 4 since the last try, so that a sliding
    // button isn't missed. The start value lies far from any button: for one resting at (500, 40)
    // the first try only notes the place, and the second taps it. A button that can't be found or
    // touched throws, which counts as a failed try.
    Vec2 seen{-1000};
    const auto tap = [&](const char* name) {
        try {
            const Vec2 place = stage->PointOn(stage->Find(name));
            if (glm::distance(place, std::exchange(seen, place)) > 4) return false;
            stage->Down(place);
            stage->Up(place);
            return true;
        } catch (const Error&) {
            return false;
        }
    };
    // The bar is closed again by now, so this is the tap that opens it. The second follows 0.1
    // seconds later and gets a single try, because the button's place is already noted. It must
    // open the game menu, not close the bar.
    ASSERT_TRUE(Until([&] { return tap("OnClickGameMenu"); }, 1));
    Wait(0.1f);
    ASSERT_TRUE(tap("OnClickGameMenu"));
    Wait(0.1f);
    EXPECT_TRUE(IsOpen(WindowIndex::GameMenu));
    // The noted place is still that of the menu button, so the first try here only notes the new
    // one.
    ASSERT_TRUE(Until([&] { return tap("OnClickInventory"); }, 2));
    EXPECT_TRUE(Until([] { return IsOpen(WindowIndex::InventoryWindow); }, 5));
}

TEST_F(FieldMenuTest, TheMenuBarSlidesOutOfTheMenuButtonAndBack)
{
    EnterField();
    const auto height = [this] { return stage->Find("OnClickCharacter").transform.Position().y; };
    const float closed = height();
    OpenBar();
    EXPECT_GT(height(), closed);
    Tap("OnClickGameMenu");
    // Exact equality is meant: the slide has to end at the very height where it began.
    EXPECT_TRUE(Until([&] { return height() == closed; }, 2));
}

TEST_F(FieldMenuTest, TwoQuickTapsOpenOnlyOneMenuPage)
{
    EnterField();
    Menu().OnClickInventory();
    WindowManager::Delete(WindowIndex::GameMenu); // while the menu is being made
    Wait(0.2f);
    // Both requests come within one frame, before either window can be made. The first one wins.
    Menu().OnClickOthers();
    Menu().OnClickInventory();
    EXPECT_TRUE(Until([] { return IsOpen(WindowIndex::OthersPopupMenuWindow); }, 5));
    Wait(0.5f);
    // IsOpen would be false for a window that is still loading. IsActiveWindow also catches an
    // inventory that is on its way.
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::InventoryWindow));
}

TEST_F(FieldMenuTest, OptionsChangedJustBeforeTheirWindowClosesAreSaved)
{
    Config::GetGameConfig().CreateFieldYondel = false;
    // Starts at 1 so that the end of the test can show that switching on createFieldYondel sets
    // this option to 0.
    Config::GetGameConfig().CreateFieldServant = 1;
    EnterField();
    OpenBar();
    Picture("whole_bar");
    Tap("OnClickOthers");
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::OthersPopupMenuWindow); }, 5));
    WindowManager::GetWindow(WindowIndex::OthersPopupMenuWindow)->object.Send("OnClickOptionMenu");
    Tap("toggleTabs0");
    Tap("soundBgm/slider"); // taps the slider's middle
    Wait(0.5f);
    Picture("options_sound");
    Tap("toggleTabs2");
    Wait(0.5f);
    Picture("options_graphics");
    Choose("createFieldYondel", 1);
    // Closes in the same frame as the choice, leaving no later update in which the option could be
    // saved.
    WindowManager::GetWindow<UIOptionMenuWindow>()->OnClose();
    EXPECT_EQ(Read(), TextOf("DIC_OPTION_ALERT_CREATE_FIELD_YONDEL_ON"));
    EXPECT_TRUE(IsOpen(WindowIndex::OthersPopupMenuWindow));

    // Begins a new session and renews the settings, so that the values below come from what was
    // saved. The tap on the slider's middle gives a volume of about 0.5.
    End();
    Start();
    Config::Renew();
    EXPECT_NEAR(Config::GetGameConfig().BGMVolume, 0.5f, 0.02f);
    EXPECT_TRUE(Config::GetGameConfig().CreateFieldYondel);
    EXPECT_EQ(Config::GetGameConfig().CreateFieldServant, 0);
}

TEST_F(FieldMenuTest, WhenTheTimeInAnAreaIsUpTheServerGetsOneReplyHoweverTheDialogCloses)
{
    // The world doesn't act on the answer, so the player stays in the area and further notices can
    // be sent.
    world.Ignore<C2A_response_leave_area_limited_time>();
    const auto& answers = Watch<C2A_response_leave_area_limited_time>();
    EnterField();
    EXPECT_FALSE(stage->Shows("remainTimeLabel"));
    world.Piece<MenusWorld>().LimitStay({4500});
    ASSERT_TRUE(Until([&] { return stage->Shows("remainTimeLabel") && stage->Text("remainTimeLabel") == "0:02"; }, 4));
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::AreaTimeOut); }, 4));
    Picture("time_is_over");
    Wait(2.3f);
    // The window answers by itself between 2.3 and 3.3 seconds after it was seen open.
    EXPECT_TRUE(answers.empty());
    EXPECT_TRUE(Until([&] { return answers.size() == 1 && !IsOpen(WindowIndex::AreaTimeOut); }, 1));

    world.area.Send(A2C_notify_leave_area_limited_time{});
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::AreaTimeOut); }, 1));
    // The second notice arrives while the window for the first is still open and must not add an
    // answer of its own.
    world.area.Send(A2C_notify_leave_area_limited_time{});
    Wait(0.5f);
    EXPECT_EQ(answers.size(), 1u) << "one answer for both notices";
    WindowManager::CloseOpenWindows();
    // Longer than the window's own countdown, so an answer sent on closing and another from the
    // timer would show up as three in all.
    Wait(4);
    EXPECT_EQ(answers.size(), 2u);

    // Without the finished window the next notice has to load it again, which gives the test a
    // moment to close it before it exists.
    WindowManager::Delete(WindowIndex::AreaTimeOut);
    world.area.Send(A2C_notify_leave_area_limited_time{});
    ASSERT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::AreaTimeOut); }, 1));
    ASSERT_FALSE(WindowManager::GetWindow(WindowIndex::AreaTimeOut)) << "the window is still loading";
    WindowManager::Close(WindowTag::Field);
    Wait(1);
    EXPECT_EQ(answers.size(), 3u) << "the server waits for the answer all the same";
}

TEST_F(FieldMenuTest, WhenTheTimeInAnAreaIsUpDuringALostBattleThePlayerIsToldAfterIt)
{
    const auto& answers = Watch<C2A_response_leave_area_limited_time>();
    EnterField();
    world.Piece<BattleWorld>().Begin();
    ASSERT_TRUE(Until([this] { return stage->Shows("OnClickEscape"); }));
    // The second runs out during the wait below, while the battle is still going on.
    world.Piece<MenusWorld>().LimitStay({1000});
    Wait(2);
    world.Piece<BattleWorld>().Lose();
    Tap("OnGiveUpButton");
    Tap("YES");
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::AreaTimeOut); }, 30));
    EXPECT_TRUE(Until([&] { return answers.size() == 1; }, 5));
    // Here the world does act on the answer, and the player enters an area again.
    ASSERT_TRUE(EntersAgain());
    // Passes only after the full three seconds without a second notice.
    EXPECT_FALSE(Until([] { return IsOpen(WindowIndex::AreaTimeOut); }, 3));
}

TEST_F(FieldMenuTest, TheChatPanelShowsTheNewestLinesAndFilteredLinesDontKeepItOpen)
{
    EnterField();
    ChatSetting setting = Config::GetGameConfig().ChatSetting.Value();
    setting.GetCategory(ChatSetting::LINE)->Active = true;
    setting.GetCategory(ChatSetting::LINE)->ChatTypes = {enum_chattype::guild};
    // The setting was changed in a copy, so it takes effect only when assigned back.
    Config::GetGameConfig().ChatSetting = setting;
    for (const char* words : {"one", "two", "three", "four"}) Say("Ann", words);
    // Long enough that Bob's filtered line comes well after the others. At the last check the
    // guild lines are 10.5 seconds old and his is 4.5, so the panel would still show if his line
    // had restarted its time.
    Wait(6);
    Say("Bob", "five", enum_chattype::party);
    std::string shown;
    for (const UILabel* label : stage->Find("chatTable").Below<UILabel>())
        if (label->object.name == "messageLabel") shown += label->Text();
    // Four guild lines were said, but the oldest has to give way to newer ones. A missing "two"
    // fails here, since npos is larger than any position.
    EXPECT_LT(shown.find("two"), shown.find("four")) << shown;
    EXPECT_TRUE(shown.find("one") == shown.npos && shown.find("five") == shown.npos) << shown;
    Wait(4.5f);
    EXPECT_FALSE(stage->Shows("chatPanel"));
}

TEST_F(FieldMenuTest, SwitchingOffBattlesAndGatheringEndsTheAutopilot)
{
    EnterField();
    AutopilotManager& autopilot = *AutopilotManager::GetInstance();
    // Starts with battles only. The switches then lead from Battle to Both, to Material, and to
    // nothing, which ends the autopilot.
    autopilot.ActivateAutopilot(FieldManager::GetInstance()->Self->object, AutopilotComponent::Battle);
    Tap("OnClickAutopilotModeMaterialSwitch");
    EXPECT_EQ(autopilot.Mode(), AutopilotComponent::Both);
    Picture("autopilot");
    Tap("OnClickAutopilotModeBattleSwitch");
    EXPECT_EQ(autopilot.Mode(), AutopilotComponent::Material);
    Tap("OnClickAutopilotModeMaterialSwitch");
    EXPECT_FALSE(autopilot.IsAutopilotActive() || stage->Shows("AutopilotIndicator"));
}

TEST_F(FieldMenuTest, WhatTheAutopilotLooksForCanBeChosenWhileItRuns)
{
    EnterField();
    Tap("OnClickAutopilot");
    OpenBar();
    Tap("OnClickOthers");
    Tap("OnClickOptionMenu");
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::OptionMenuWindow); }, 5));
    // Opening the menus must not have stopped the autopilot, or the choice below wouldn't be made
    // while it runs.
    ASSERT_TRUE(AutopilotManager::GetInstance()->IsAutopilotActive());
    Tap("toggleTabs5");
    Choose("autopilotTarget", AutopilotComponent::Material);
    Tap("UIOptionMenuWindow/OnClose");
    WindowManager::CloseOpenWindows();
    // The new target is checked after a restart, which has to take up the saved choice.
    Tap("OnClickAutopilot"); // stops it
    Tap("OnClickAutopilot");
    EXPECT_EQ(AutopilotManager::GetInstance()->Mode(), AutopilotComponent::Material);
}

TEST_F(FieldMenuTest, SwitchingOnTheFollowingCameraNeedsAConfirmationUntilThePlayerOptsOut)
{
    EnterField();
    Tap("OnClickAutoMoveCamera");
    // The box is ticked before cancelling. Cancelling leaves the camera as it was but keeps the
    // opt-out, so the next tap switches it on without asking.
    Tap("OnClickCheckBox");
    Tap("OnClickCancel");
    EXPECT_FALSE(Config::GetGameConfig().IsFieldCameraTraceUnit);
    Tap("OnClickAutoMoveCamera");
    EXPECT_TRUE(Config::GetGameConfig().IsFieldCameraTraceUnit && stage->Shows("autoMoveCameraButtonOn"));
}

TEST_F(FieldMenuTest, PictureAndSoundComeBackEvenIfTheEnergySavingWindowIsDeleted)
{
    EnterField();
    const std::uint32_t layers = CameraUtil::FindMainCamera()->layers;
    Tap("OnClickEnelgySaving");
    // The dialog has to be read before the energy saving window opens. Its text doesn't matter
    // here.
    Read();
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::EnelgySavingWindow); }, 2));
    WindowManager::GetWindow<UIEnelgySavingWindow>()->Setup();
    EXPECT_TRUE(CameraUtil::FindMainCamera()->layers == 0u && SoundManager::GetInstance()->MuteAtTemporary());
    // Deletes the window without closing it first, so the camera's layers and the sound must be
    // restored by its removal alone.
    WindowManager::Delete(WindowIndex::EnelgySavingWindow);
    Wait(0.1f);
    EXPECT_EQ(CameraUtil::FindMainCamera()->layers, layers);
    EXPECT_FALSE(SoundManager::GetInstance()->MuteAtTemporary());
}

} // namespace

} // namespace yondel
