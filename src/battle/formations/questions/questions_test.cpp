/*
 * Checks that the team windows send one answer per question, with the expected verdict and team.
 * The fixture sets up a party and four teams and records what the server receives as text; each
 * test then plays invitations, taps and waiting time against that record.
 */
#include "battle/formations/questions/ui_battle_select_team_window.h"
#include "battle/testing/formation_stage.h"
#include "core/settings/game_config.h"
#include "protocol/social.h"
#include "social/party/field_party_model.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

struct TeamQuestionTest : FormationStage {
    static constexpr std::uint32_t member = 2, stranger = 3;
    TeamQuestionTest()
    {
        Config::Renew();
        master.Settings({{"FIELDPARTY_WAIT_TIME_REQUEST_BATTLE", "2"}, {"FIELDPARTY_MAX_MEMBERS", "4"}});
        FieldPartyModel::Get().OnSetupReceiver();
        Receive(A2C_update_party{{5, member, 1, "", 2, 0, {{member, "Ann"}}}});
        HaveTeams({"A*", "--", "B*", "E*"}, 3);
        // Answers are appended in the order of arrival, so a missing, doubled or reordered answer
        // makes the comparison fail.
        server.On<C2A_pop_encount_party_member>([this](const auto& answer) {
            answers += Format("{0} {1} with {2}; ", answer.res != 0 ? "joins" : "refuses", answer.battleid,
                answer.battleformationteamid);
        });
    }
    void Invite(std::uint32_t battleId, std::uint32_t account = member)
    {
        Receive(A2C_push_encount_party_member{account, battleId, 1});
    }
    // Hands over the record and empties it, so that a check sees just the answers since the
    // previous one.
    std::string AnswersWithin(float seconds)
    {
        Seconds(seconds);
        Exchange();
        return std::exchange(answers, "");
    }
    std::string answers;
};

TEST_F(TeamQuestionTest, EachInvitationToAPartyBattleIsAnsweredOnce)
{
    Invite(7);
    EXPECT_EQ(AnswersWithin(1), "");
    const auto buttons = Root().Below<UIBattleSelectTeamButton>();
    ASSERT_EQ(buttons.size(), 3u);
    const auto placeOf = [&](std::size_t i) {
        return buttons[i]->transform.LocalPosition() - buttons[0]->transform.LocalPosition();
    };
    EXPECT_EQ(placeOf(1), Vec3(592, 0, 0)); // the place of the empty team stays free
    EXPECT_EQ(placeOf(2), Vec3(0, -250, 0));
    UIStage::Tap(buttons[2]->object);
    // 3 seconds is past the limit of 2, so a late timeout would have had its chance to answer
    // again.
    EXPECT_EQ(AnswersWithin(3), "joins 7 with 4; ");

    Invite(8);
    Invite(9);
    // The second invitation refuses the first at once, and its own limit then runs out with the
    // automatic toggle off. Both carry team 3, the active one.
    EXPECT_EQ(AnswersWithin(3), "refuses 8 with 3; refuses 9 with 3; ");
    Invite(10, stranger);
    EXPECT_EQ(AnswersWithin(0), "refuses 10 with 3; ");
    EXPECT_FALSE(Shows("OnClickGoButton"));

    Invite(11);
    Tap("OnClickAutoToggle");
    EXPECT_EQ(AnswersWithin(3), "joins 11 with 3; ");
    Tap("OnClickCancelButton");
    // The window is still open after the automatic acceptance, but cancelling finds the question
    // already answered.
    EXPECT_EQ(AnswersWithin(0), "");
    EXPECT_TRUE(Config::GetGameConfig().IsAutoPartyBattleJoin);
}

TEST_F(TeamQuestionTest, PlayerWithOnlyOneTeamIsNotAskedToChooseOne)
{
    const auto& selected = Watch<C2A_battle_response_select_team>();
    HaveTeams({"--", "A*"}, 2);
    Invite(7);
    EXPECT_EQ(AnswersWithin(0), "joins 7 with 2; ");
    UIBattleNormalSelectTeamWindow::Show();
    Exchange();
    Exchange();
    ASSERT_EQ(selected.size(), 1u);
    EXPECT_EQ(selected[0].teamid, 2u);
    EXPECT_FALSE(Shows("OnClickGoButton"));
}

} // namespace
} // namespace yondel
