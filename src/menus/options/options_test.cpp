/*
 * Drives the option windows on a simulated stage and checks what reaches the configuration. The
 * fixture renews the configuration for each test, which then sets entries, opens a window, changes
 * widgets and lets time or frames pass before it compares entries, dialogs and labels. Entries are
 * set before the window opens, so that its widgets start from them. The slider test needs no stage
 * and calls the conversions directly.
 */
#include "core/settings/game_config.h"
#include "items/icons/register.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/options/option_widgets.h"
#include "menus/options/ui_fast_forward_menu.h"
#include "menus/options/ui_option_menu_window.h"
#include "menus/register.h"
#include "menus/ui_graphics_setup_window.h"
#include "protocol/items.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"
#include "yondel/parts/feed_timer_info.h"

#include "engine/device_clock.h"
#include "engine/graphics/drawing.h"
#include "engine/graphics/recording_graphics.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct OptionsTest : testing::Test, ServerStage {
    OptionsTest()
    {
        Config::Renew();
        RegisterMenuComponents();
    }
    static GameConfig& Stored() { return Config::GetGameConfig(); }
    UIOptionMenuWindow& Options() { return Open<UIOptionMenuWindow>(); }
    // The tests expect changed widgets to be stored, or a dialog to be open, once this time has
    // passed.
    void LetItSave() { Seconds(0.3f); }
};

TEST_F(OptionsTest, OptionsAreStoredOnlyIfChangedAndEachHasAToggleForItsDefault)
{
    Stored().Fps = 45;                   // no toggle has this value
    Stored().LocalPushOptionFlag = 0x14; // bit 4 belongs to another feature
    Stored().LocalPushBanTime = 12207;
    Stored().QuestOrderActiveType = 2; // stored when the player doesn't want to be asked again whether to track a quest
    UIOptionMenuWindow& options = Options();
    // Visiting the tabs without touching an option must leave the stored values as they are.
    for (int tab = 0; tab < 6; ++tab) {
        Tap("toggleTabs" + std::to_string(tab));
        LetItSave();
    }
    // Only targetFps may be without a chosen toggle, because 45 was stored for it above.
    for (const auto* group : options.object.Below<UIOptionSettingToggleGroup>(true))
        EXPECT_EQ(group->Chosen().has_value(), group->object.name != "targetFps") << group->object.name;
    EXPECT_EQ(DialogText(), "");
    // 45 survives because a group without a chosen toggle keeps the stored value, and 12207
    // because it is split into 1, 22 and 7 and put together again. The test never sets 88, so this
    // also shows that turning points into a slider position and back loses nothing.
    EXPECT_EQ(std::tuple(Stored().Fps.Value(), Stored().LocalPushBanTime.Value(), Stored().CameraTraceSpeed.Value()),
        std::tuple(45, 12207, 88));

    options.OnClickPushNotifyAllOn();
    // 25 is no hour of the day, so the call below has to turn it into 0; otherwise the old quiet
    // hours would be kept.
    options.pushNotifyFirstTimeInput->SetValue("25");
    options.OnChangePushNotifyIgnoreTime();
    // The toggle works the other way round than its entry: 0 stores true.
    options.cameraLR->SetValue(0);
    options.cameraTraceSpeed->SetValue(0);
    options.graphicsShadowDistance->SetValue(3);
    options.targetFps->SetValue(30);
    LetItSave();
    // The five toggles stand for bits 1, 2, 3, 5 and 6, so 2 + 4 + 8 + 32 + 64 = 110, and bit 4 is
    // kept from the stored flag.
    EXPECT_EQ(Stored().LocalPushOptionFlag, 110 | 0x10);
    // On, 0 and 7: 1 * 10000 + 0 * 100 + 7.
    EXPECT_EQ(Stored().LocalPushBanTime, 10007);
    EXPECT_TRUE(Stored().IsReverseCameraOperationLR);
    // Slider position 0 gives minPoint, so this holds only while the window's minPoint is above 0.
    EXPECT_GT(Stored().CameraTraceSpeed, 0) << "a camera that never follows would lose the player";
    // Shadow option 3 is stored as quality 4, and the frame rate has to reach the running scene as
    // well as the configuration.
    EXPECT_EQ(std::pair(Stored().GraphicsShadow.Value(), scene.time.targetFps), std::pair(4, 30));
}

TEST_F(OptionsTest, TheGameFillsTheScreenOrShowsItsWindowAsThePlayerChooses)
{
    const auto& display = dynamic_cast<RecordingDisplay&>(scene.Service<Drawing>().GetDisplay());
    for (const bool isFull : {true, false}) {
        // Toggle 0 stands for the full screen and toggle 1 for the window.
        Options().pcFullScreen->SetValue(isFull ? 0 : 1);
        LetItSave();
        EXPECT_EQ(display.fillsScreen, isFull);
        EXPECT_EQ(Stored().IsPcFullScreen, isFull) << "so that the next start shows it in the same way";
    }
}

TEST_F(OptionsTest, CancellingTheGraphicsSetupKeepsThePlayersOwnSettings)
{
    Stored().GlobalGraphicsSetup = true;
    Stored().GlobalGraphicsSettingData = 10;
    Stored().GraphicsShadow = 5;
    Stored().CreateFieldServant = 1;
    const auto own = [] { return std::pair(Stored().GraphicsShadow.Value(), Stored().CreateFieldServant.Value()); };
    const auto before = own();
    // Leaving with the back button has to undo the choice just as the cancel button does.
    for (const bool isBack : {false, true}) {
        auto& window = Open<UIGraphicsSetupWindow>();
        window.OpenCancelButton(true);
        Tap("OnClickHigh");
        if (isBack)
            window.object.Send("BackButtonEvent");
        else
            Tap("OnClickCancel");
        EXPECT_FALSE(window.IsOpen());
        EXPECT_EQ(own(), before) << isBack;
    }
    Open<UIGraphicsSetupWindow>();
    Tap("OnClickHigh");
    Tap("OnClickConfirm");
    EXPECT_EQ(Stored().GlobalGraphicsSettingData, 20);
    // Shows that the high setting does change these entries, without which the comparisons after
    // cancelling would prove nothing.
    EXPECT_NE(own(), before);
}

TEST_F(OptionsTest, TheOptionsToShowYondelsAndServantsExcludeEachOther)
{
    struct State {
        bool yondel, parts;
        int servant;
        bool operator==(const State&) const = default;
    };
    // Each case stores a state, sets one widget, closes the window and names the dialog and the
    // state that follow. Turning yondels on sets servants to 0, servants turn off yondels and
    // their parts, parts are refused without yondels, and turning yondels off takes the parts
    // along.
    const struct {
        State before;
        OptionSettings::Group OptionSettings::* widget;
        int value;
        const char* notice;
        State after;
    } cases[] = {
        {{false, false, 2}, &OptionSettings::createFieldYondel, 1, "CREATE_FIELD_YONDEL_ON", {true, false, 0}},
        {{false, false, 0}, &OptionSettings::createYondelParts, 1, "DO_NOT_CHANGE_YONDEL_PARTS", {false, false, 0}},
        {{true, false, 0}, &OptionSettings::createYondelParts, 1, "CHANGE_AREA_MESSAGE", {true, true, 0}},
        {{true, true, 0}, &OptionSettings::createFieldServant, 1, "CREATE_FIELD_SERVANT_ON", {false, false, 1}},
        {{true, true, 0}, &OptionSettings::createFieldYondel, 0, "CHANGE_AREA_MESSAGE", {false, false, 0}},
    };
    for (const auto& [before, widget, value, notice, after] : cases) {
        SCOPED_TRACE(notice);
        Stored().CreateFieldYondel = before.yondel;
        Stored().CreateYondelParts = before.parts;
        Stored().CreateFieldServant = before.servant;
        UIOptionMenuWindow& options = Options();
        (options.*widget)->SetValue(value);
        // Closing is what brings up the dialog, a few frames later.
        options.OnClose();
        Frames(3);
        EXPECT_EQ(DialogKey(), std::string("DIC_OPTION_ALERT_") + notice);
        Answer();
        EXPECT_EQ((State{Stored().CreateFieldYondel, Stored().CreateYondelParts, Stored().CreateFieldServant}), after);
    }
    // After the answer to the last case, which turned the parts off although only the yondel
    // widget was set, another dialog is open.
    EXPECT_EQ(DialogKey(), "DIC_OPTION_ALERT_FORCE_CHANGE_YONDEL_PARTS");
}

TEST_F(OptionsTest, APresetSetsTheGraphicsAndCancellingADownloadRestoresTheOption)
{
    UIOptionMenuWindow& options = Options();
    options.graphicsTargetQualityPreset->SetValue(5);
    LetItSave();
    // The last column of the presets: shadow option 4 is stored as quality 5, resolution as 4, and
    // the overall quality as 20.
    EXPECT_EQ(std::tuple(Stored().GraphicsShadow.Value(), Stored().GraphicsResolution.Value(),
                  Stored().GlobalGraphicsSettingData.Value()),
        std::tuple(5, 4, 20));
    EXPECT_EQ(Stored().SoundInvalidDistance, 80);

    options.assetsQuality->SetValue(1);
    LetItSave();
    EXPECT_EQ(DialogKey(), "DIC_OPTION_ALERT_CHANGE_DOWNLOAD_ASSETBUNDLE");
    Answer(CommonDialog::ButtonType::CANCEL);
    // Cancelling sets the toggle back, and this wait shows that doing so doesn't ask again.
    LetItSave();
    EXPECT_EQ(DialogText(), "");
    // The first half is read from the widget and the second from the configuration, so both must
    // be back at "normal".
    EXPECT_EQ(options.GetAssetsQuality() + Stored().AssetBundelOptionalDownloadPath.Value(), "normalnormal");
}

TEST_F(OptionsTest, TheKeyboardHelpTurnsPagesAndReopensAtItsFirstPage)
{
    const auto page = [&] { // the index of the visible page
        // Gives the pages time to come to rest before the position is read.
        Seconds(1);
        // Page 0 counts as visible while its picture is less than 100 from the centre.
        return std::abs(Find("pictures0").transform.Position().x) < 100 ? 0 : 1;
    };
    Open(WindowIndex::PcKeyboardHelpWindow);
    Tap("OnNext");
    EXPECT_EQ(page(), 1);
    EXPECT_FALSE(Shows("OnNext"));
    Tap("OnClickClose");
    Open(WindowIndex::PcKeyboardHelpWindow);
    EXPECT_EQ(page(), 0);
}

TEST(OptionSlider, HalfPointsRoundToEvenAndValuesStayInRange)
{
    using Slider = UIOptionSettingSlider;
    // Both inputs are exact in binary, so they give true halves: 12.5 goes down to 12 and 37.5 up
    // to 38.
    EXPECT_EQ(std::pair(Slider::SliderValueToPoint(0.125f, 0, 100), Slider::SliderValueToPoint(0.375f, 0, 100)),
        std::pair(12, 38));
    // 150 lies beyond the range and is held at 1, and a range from 10 to 10 gives 0 instead of 0 /
    // 0.
    EXPECT_EQ(std::pair(Slider::PointToSliderValue(150, 0, 100), Slider::PointToSliderValue(10, 10, 10)),
        std::pair(1.0f, 0.0f));
}

TEST_F(OptionsTest, TheMenuThatShortensATimerOffersSuitableItemsAndStonesOnlyIfTheyHaveAPrice)
{
    namespace Effect = enum_stackeditem_effect_type;
    constexpr std::uint64_t glass = DataUtility::TokenToCode(enum_item_code_token::stack) + 1, bellows = glass + 1;
    ManualClock clock;
    RegisterItemIcons();
    master.Set(&YondelDatabase::StackedItemTable,
        {{glass, {.id = glass, .name = "Hourglass", .effectType = Effect::reduction_time_all}},
            {bellows, {.id = bellows, .name = "Bellows", .effectType = Effect::reduction_time_equipment_product}}});
    // Reports the given number of hourglasses and always 2 bellows.
    const auto own = [&](std::uint32_t glasses) {
        Receive(A2C_update_inventory{{.flag = 2,
            .stackitem = {.stackitems = {{.itemcode = glass, .count = glasses}, {.itemcode = bellows, .count = 2}}}}});
    };
    // Comes before the first inventory message, so that the model is there to receive it.
    ItemInventoryModel::Get().OnSetupReceiver();
    own(1);
    // A reference, so that requests sent later show up in it.
    const auto& sent = Watch<C2A_request_stackeditem_shortening_evolution>();
    const auto timer = Shared<FeedTimerInfo>::Make(GameTime::Now().time, GameTime::Now().time + 600'000, 600'000);

    auto& menu = Open<UIFastForwardMenu>();
    menu.Setup(timer, 0, 0, enum_feed_type::equip_product);
    // Both items suit an equipment timer: the hourglass shortens all kinds, the bellows only this
    // one.
    EXPECT_TRUE(Texts("titleLabel").ends_with(", Bellows, Hourglass")) << Texts("titleLabel");
    // Without the shortening time in the settings there is no price, so the button is off.
    EXPECT_FALSE(menu.GetImmediatelyCompleteCell()->GetImmediatelyCompleteButton()->Enabled());

    master.Settings({{"EVOLUTION_SHORTENING_TIME", "600"}});
    // The 7 comes back below as the serial of the request.
    menu.Setup(timer, 22, 7, enum_feed_type::strength_yondel_facility);
    Frames();
    // With 600'000 left the count is 2, and with 1000 less it is 1 below, so the step lies exactly
    // at this boundary.
    EXPECT_EQ(Text("immediatelyCompleteCountLabel"), "2");
    Tap("singleUseButton");
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].serial, 7u);
    timer->ExpiredAt -= 1000;
    own(0);
    EXPECT_EQ(Text("immediatelyCompleteCountLabel"), "1");
    // The 2 bellows are still owned but don't suit this kind of timer, so without an hourglass
    // there is nothing to use.
    EXPECT_FALSE(Shows("singleUseButton"));

    // Passes the end of the timer, after which paying to complete it must no longer be possible.
    clock.Pass({600'000});
    Frames();
    EXPECT_EQ(Text("completionTimeLabel"), "00:00");
    EXPECT_FALSE(Get<UIButton>("payImmediatelyCompleteButton").Enabled());
}

} // namespace

} // namespace yondel
