#include "masterdata/helpers/string_table_helper.h"
#include "player/user_info_model.h"
#include "protocol/field.h"
#include "protocol/session.h"
#include "protocol/social.h"
#include "social/friends/friend_model.h"
#include "social/profile/player_information.h"
#include "social/profile/ui_user_information.h"
#include "social/register.h"
#include "ui/server_stage.h"

#include "engine/ui/ui_button.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

constexpr std::uint32_t veteran = 9;

struct ProfileWindowsTest : testing::Test, ServerStage {
    ProfileWindowsTest()
    {
        RegisterSocialWindows();
        FriendModel::Get().OnSetupReceiver();
        UserInfoModel::Get().AccountId = 100;
        server.On<C2A_request_field_player_information>([this](const auto& request) {
            A2C_response_field_player_information reply;
            auto& player = reply.target_info.player_info;
            player.account_id = request.account_id;
            player.account_name = request.account_id == 100 ? "Me" : "Ann";
            player.stateflag = 1;
            reply.target_info.last_login.logined = true;
            reply.target_info.guild_info.guild_id = 5;
            player.equip_title = request.account_id == veteran ? 4 : 99; // 99: a title of a later version
            reply.target_info.colosseumrank_info.colosseum.highest_rank = request.account_id == veteran ? 2 : 0;
            reply.target_info.colosseumrank_info.duel.highest_rank = request.account_id == veteran ? 3 : 0;
            player.characters_info = {{.serial = 1, .name = "Rolf"}, {.serial = 2, .name = "Gerda"}};
            server.Send(reply);
        });
    }
};

TEST_F(ProfileWindowsTest, ClosingTheProfileReturnsToTheMenuThatOpenedIt)
{
    const auto& commands = Watch<debugcommand>();
    Open(WindowIndex::OthersPopupMenuWindow);
    Tap("OnClickProfile");
    EXPECT_EQ(Text("accountNameLabel"), "Me");
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::OthersPopupMenuWindow));
    Tap("OnClickClose");
    EXPECT_TRUE(Shows("OnClickProfile"));
    EXPECT_FALSE(Shows("OnClickEsc")) << "this button is on the menu's second page";
    Tap("OnClickDetails");
    Tap("OnClickEsc");
    EXPECT_EQ(DialogKey(), "DIC_OTHER_POPUP_MENU_ESC_DIALOG");
    Answer(CommonDialog::ButtonType::NO);
    EXPECT_TRUE(commands.empty());
}

TEST_F(ProfileWindowsTest, AnotherPlayerCanBeBlockedAndTheirCharactersViewed)
{
    const auto& blocked = Watch<C2A_add_blacklist>();
    UIUserInformation::Show(7);
    Exchange();
    EXPECT_EQ(Text("accountNameLabel"), "Ann");
    Tap("OnClickBlacklist");
    Tap("OnClickConfirm");
    ASSERT_EQ(blocked.size(), 1u);
    EXPECT_EQ(blocked[0].target_account_id, 7u);
    Receive(A2C_add_blacklist_result{.target_account_id = {.account_id = 7, .status = 4}});
    EXPECT_EQ(Get<UIButton>("blackListButton").GetState(), UIButton::State::Disabled);

    Tap("OnClickCharacter");
    EXPECT_EQ(Text("characterNameLabel"), "Rolf");
    Tap("OnClickClose");
    EXPECT_EQ(Text("accountNameLabel"), "Ann");
    EXPECT_EQ(Get<UIButton>("blackListButton").GetState(), UIButton::State::Disabled)
        << "the button stays disabled after the window was hidden";
}

TEST_F(ProfileWindowsTest, AProfileOpenedFromAGuildHasADisabledGuildButtonAndClosesToThePreviousProfile)
{
    UIUserInformation::GuildRequestTemporarily(7);
    Exchange();
    EXPECT_TRUE(Text("activeStateLabel").ends_with("DIC_GUILD_MEMBER_LOGIN_AUTOPILOT"));
    EXPECT_FALSE(Get<UIButton>("GuildButton").Enabled());
    Tap("OnClickClose");
    EXPECT_FALSE(Shows("accountNameLabel"));

    UIUserInformation::Show(100);
    Exchange();
    UIUserInformation::GuildRequestTemporarily(7);
    Exchange();
    Tap("OnClickClose");
    EXPECT_EQ(Text("accountNameLabel"), "Me");
    EXPECT_TRUE(Get<UIButton>("GuildButton").Enabled());

    Tap("GuildButton");
    UIUserInformation::GuildRequestTemporarily(7);
    Exchange();
    EXPECT_EQ(Text("accountNameLabel"), "Ann");
    Tap("UIUserInformation/OnClickClose");
    Tap("UIGuildDetailWindow/OnClickClose");
    EXPECT_EQ(Text("accountNameLabel"), "Me") << "closing the guild leads back to the profile that it was opened from";
    EXPECT_TRUE(Get<UIButton>("GuildButton").Enabled());
}

TEST_F(ProfileWindowsTest, AProfileShowsNoDataOfThePlayerShownBefore)
{
    master.Set(&YondelDatabase::ColosseumRankTable, {{2, {.id = 2, .name = "Gold"}}});
    master.Set(&YondelDatabase::DuelRankTable, {{3, {.id = 3, .name = "Knight"}}});
    master.Set(&YondelDatabase::TitleTable, {{4, {.code = 4, .name = "Champion"}}});
    const auto look = [this](std::uint32_t account) {
        UIUserInformation::Show(account);
        Exchange();
        return Text("colosseumBestRankLabel") + " " + Text("duelBestRankLabel") + " " + Text("honorName");
    };
    EXPECT_EQ(look(veteran), "Gold Knight Champion");
    Tap("OnClickClose");
    EXPECT_EQ(look(7), "- - " + TextOf("DIC_CMN_TITLE_NONE"));
}

TEST_F(ProfileWindowsTest, AProfilesHiddenButtonsStayHiddenAfterTheGuildWindow)
{
    UIUserInformation::Show(100, {.hideButtons = true});
    Exchange();
    EXPECT_FALSE(Shows("buttonGrid"));
    Tap("GuildButton");
    Tap("UIGuildDetailWindow/OnClickClose");
    EXPECT_EQ(Text("accountNameLabel"), "Me");
    EXPECT_FALSE(Shows("buttonGrid"));
}

TEST_F(ProfileWindowsTest, AProfileThatArrivesAfterTheTimeoutDoesNotOpen)
{
    UIUserInformation::Show(7);
    Seconds(31);
    Exchange();
    EXPECT_FALSE(Shows("accountNameLabel"));
}

TEST_F(ProfileWindowsTest, AProfileRequestIsDroppedWhenTheConnectionEnds)
{
    bool isOldAskerTold = false;
    PlayerInformation::Get().Request(7, [&](const auto&) { isOldAskerTold = true; });
    server.HangUp();
    server.Exchange();
    server.Connect();
    UIUserInformation::Show(7);
    Exchange();
    EXPECT_FALSE(isOldAskerTold);
    EXPECT_EQ(Text("accountNameLabel"), "Ann");
}

} // namespace
} // namespace yondel
