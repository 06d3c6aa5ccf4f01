/*
 * Runs the talk manager on a battle stage and reads its effect from the balloon's label. Each test
 * fills the line table, requests lines by series or by fighter, and compares the text shown, an
 * empty string meaning that nothing was said. Time moves only when a test passes it, so pauses and
 * durations can be checked to fractions of a second.
 */
#include "battle/objects/object_kinds.h"
#include "battle/testing/battle_stage.h"
#include "protocol/field.h"
#include "social/register.h"
#include "social/talk/real_time_talk_manager.h"
#include "social/talk/ui_real_time_talk_balloon.h"
#include "ui/widgets.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using Talk = RealTimeTalkManager;
// The rows and the fighters' voice codes share this series, so requests by series and by fighter
// find the same lines.
constexpr std::uint32_t series = 7;

struct TalkTest : testing::Test, BattleStage {
    TalkTest()
    {
        RegisterSocialWindows();
        Talk::SetInstance(talk);
        talk.InitializeManager();
    }
    ~TalkTest() override { talk.FinalizeManager(); }

    void SetLines(std::vector<Entry<std::uint32_t, List<RealTimeTalkData>>> kinds)
    {
        master.Set(&YondelDatabase::RealTimeTalkDataTable, {{series, master.Entries(std::span(std::as_const(kinds)))}});
    }
    /// Makes one line for each kind; its text is the kind's number.
    void SetLinesOf(std::initializer_list<std::uint32_t> kinds)
    {
        std::vector<Entry<std::uint32_t, List<RealTimeTalkData>>> all;
        for (const std::uint32_t kind : kinds) {
            const std::string_view text = texts.emplace_back(std::to_string(kind));
            all.push_back({kind, master.Rows<RealTimeTalkData>({{series, kind, text, 0, 0, 0, 1}})});
        }
        SetLines(all);
    }
    PlayerBattleData& Fighter(std::uint32_t id)
    {
        auto& fighter = Join<PlayerBattleData>(id, 0);
        fighter.RealTimeVoiceCode = series;
        return fighter;
    }
    // The short wait before reading counts towards the durations that the tests measure: 0.06 s
    // for each call.
    std::string Shown()
    {
        Pass(0.06f);
        return Shows("textLabel") ? Text("textLabel") : "";
    }
    /// The line in the balloon, which is then closed.
    std::string Said()
    {
        const std::string text = Shown();
        WindowManager::Close(WindowIndex::RealTimeTalkBalloon);
        // Lets the manager update once after the balloon is closed, so that a following request
        // doesn't meet the old line.
        talk.OnUpdate();
        return text;
    }

    // The rows refer to these texts by string_view. A deque leaves its elements in place when it
    // grows, so the earlier views stay valid.
    std::deque<std::string> texts;
    Talk talk;
};

TEST_F(TalkTest, ASpokenLineIsShownForItsDurationAndReportsItsEndOnce)
{
    SetLinesOf({TalkKind::Lottery, TalkKind::Fall});
    int ends = 0;
    // The code is 5 in the upper 32 bits and series 7 in the lower ones. The line of series 7 must
    // still be found.
    Receive(A2C_realtime_talk_event{(std::uint64_t{5} << 32) + series, TalkKind::Lottery});
    talk.ActionOnClose.Add(talk, [&] { ++ends; });
    EXPECT_EQ(Shown(), "1011");
    EXPECT_FALSE(Shows("closeButton"));
    Pass(2);
    // The second line comes about 2 s after the first, before the balloon's default of 3 s is
    // over. Two seconds later the first would have ended, but the second has a second left.
    // Replacing a line must not report an end, so the count is still 0.
    Talk::Request(series, TalkKind::Fall);
    Pass(2);
    talk.OnUpdate();
    EXPECT_EQ(Shown(), "1008") << "a new line is shown for its full time";
    EXPECT_EQ(ends, 0);
    Pass(1);
    talk.OnUpdate();
    // The second update must not report the same end again.
    talk.OnUpdate();
    EXPECT_EQ(Shown(), "");
    EXPECT_EQ(ends, 1);

    // This request goes straight to the balloon with its own callback, and it sets an icon that
    // the next line has to clear.
    UIRealTimeTalkBalloon::Request("Tap me", IconData{20, 1}, true, [&] { ++ends; });
    Frames(3);
    Tap("closeButton");
    EXPECT_EQ(ends, 2);
    Talk::Request(series, TalkKind::Fall);
    Frames(3);
    EXPECT_FALSE(Get<UIIcon>("characterIcon").NowIconData()) << "the previous speaker's face is gone";
}

TEST_F(TalkTest, LinesAreChosenByWeightAndByTheSpeakersRarity)
{
    constexpr std::uint32_t kind = TalkKind::MenuTestVoice;
    // The last three numbers work as lowest rarity, highest rarity and weight, with 0 as no limit
    // for a rarity. Rarities 1 and 2 therefore fit only "common", 3 and 6 only "rare". "never"
    // fits everybody, but its weight of 0 keeps it from being drawn.
    SetLines({{kind, master.Rows<RealTimeTalkData>({{series, kind, "never", 0, 0, 0, 0},
                         {series, kind, "common", 0, 0, 2, 5}, {series, kind, "rare", 0, 3, 0, 5}})}});
    CharacterData character;
    PlayerBattleData& speaker = Fighter(1);
    speaker.charaData = &character;
    for (const auto& [rarity, line] : {std::pair(2u, "common"), {3u, "rare"}, {1u, "common"}, {6u, "rare"}}) {
        character.rarity = rarity;
        Talk::Request(kind, speaker, false);
        EXPECT_EQ(Said(), line) << rarity;
    }
    speaker.charaData = nullptr;
    Talk::Request(series, kind);
    EXPECT_EQ(Said(), "common") << "an unknown speaker says the common line";
}

TEST_F(TalkTest, FieldLinesAreNotSpokenInBattlesNorBattleLinesInTheField)
{
    SetLinesOf({TalkKind::TeamJoin, TalkKind::GoodCondition, TalkKind::MenuTestVoice, 3});
    // Requests the four kinds in turn and joins the answers with commas. An empty place marks a
    // kind that stayed silent: "1009,,2001,3," means that 32 was not spoken.
    const auto heard = [&] {
        std::string all;
        for (const std::uint32_t kind : {TalkKind::TeamJoin, TalkKind::GoodCondition, TalkKind::MenuTestVoice, 3u}) {
            Talk::Request(series, kind);
            all += Said() + ",";
        }
        return all;
    };
    // Before an area or a battle has begun, neither group is held back.
    EXPECT_EQ(heard(), "1009,32,2001,3,");
    talk.OnFinishInitializeArea();
    EXPECT_EQ(heard(), "1009,,2001,3,");
    talk.OnFinishInitializeBattle();
    EXPECT_EQ(heard(), ",32,2001,3,");
    // A forced request is spoken although the same kind was silent in this battle just before.
    Talk::RequestForced(series, TalkKind::TeamJoin);
    EXPECT_EQ(Said(), "1009");
}

TEST_F(TalkTest, AnImportantLineSilencesItsSpeakerOnlyWhileItIsShown)
{
    SetLinesOf({TalkKind::ActiveSkill1, TalkKind::NormalAttack});
    talk.OnFinishInitializeBattle();
    talk.OnBattleResult();
    PlayerBattleData& fighter = Fighter(1);
    Talk::Request(TalkKind::ActiveSkill1, fighter, false);
    // This request is dropped, not queued: after the skill's line is closed, the attack's line is
    // heard only because it is requested again.
    Talk::Request(TalkKind::NormalAttack, fighter, false);
    EXPECT_EQ(Said(), "12");
    Talk::Request(TalkKind::NormalAttack, fighter, false);
    EXPECT_EQ(Said(), "11");
    Talk::Request(TalkKind::ActiveSkill1, fighter, false);
    // When forced, the lesser line replaces the important one.
    Talk::Request(TalkKind::NormalAttack, fighter, true);
    EXPECT_EQ(Said(), "11");
}

TEST_F(TalkTest, ChangingTheDevicesDateDoesNotShortenPausesAndQueuedLinesComeOneByOne)
{
    master.Set(&YondelDatabase::GameSettings,
        {{"RTT_COLOSSEUM_STACK_RELEASE_TIME", master.Rows<std::string_view>({"500", "2"})}});
    SetLinesOf({TalkKind::Focused, TalkKind::ColosseumSelfReadyCharater});
    talk.OnFinishInitializeBattle();
    PlayerBattleData& fighter = Fighter(1);
    const auto focus = [&](bool isForced) { return Talk::Request(TalkKind::Focused, fighter, isForced), Said(); };
    EXPECT_EQ(focus(false), "18");
    // Moves the date by an hour while no game time passes. The pause must still hold; a forced
    // request ignores it, and a second of game time ends it.
    clock.now = clock.now + TimeSpan{3'600'000};
    EXPECT_EQ(focus(false), "");
    EXPECT_EQ(focus(true), "18");
    Pass(1);
    EXPECT_EQ(focus(false), "18");

    for (int i = 0; i < 3; ++i) Talk::Request(TalkKind::ColosseumSelfReadyCharater, fighter, true);
    std::string said;
    // A round takes 0.28 s: 0.06 in Shown and 0.22 here. The second line is due 500 ms after the
    // first, so round 1 is too early and round 2, at 0.56 s, brings it. The third request is not
    // heard in these rounds.
    for (int i = 0; i < 8; ++i) {
        talk.OnUpdate();
        said += Said() + ",";
        Pass(0.22f);
    }
    EXPECT_EQ(said, "50,,50,,,,,,");
}

TEST_F(TalkTest, AFightersLineDependsOnTheirHealth)
{
    // A probability of 101 takes chance out of the test, and the late start time keeps the timed
    // lines away from it.
    master.Settings({{"RTT_BATTLE_RANDOM_TALK_PROBABILITY", "101"}, {"RTT_BATTLE_RANDOM_TALK_START_TIME", "1000"}});
    SetLinesOf({1, 3, 4, 5, 6, 17, 47, 48});
    talk.OnFinishInitializeBattle();
    talk.OnBattleResult();
    PlayerBattleData& fighter = Fighter(1);
    // Each case holds the health in percent, the line during the battle and the line at its end.
    // The values lie on both sides of each limit: 75 already belongs to the lower group, 76 still
    // to the upper one. At the end only 50 and 0 divide the lines.
    const std::tuple<std::uint32_t, const char*, const char*> cases[] = {{100, "1", "47"}, {99, "3", "47"},
        {76, "3", "47"}, {75, "4", "47"}, {51, "4", "47"}, {50, "5", "48"}, {26, "5", "48"}, {25, "6", "48"},
        {0, "6", "17"}};
    for (const auto& [percent, meanwhile, atTheEnd] : cases) {
        // The factor turns percent into points for a maximum of 1000, so 75 becomes 750.
        fighter.SetNowHp(percent * 10);
        Talk::Request(TalkKind::BattleRandom);
        EXPECT_EQ(Said(), meanwhile) << percent;
        clock.Pass({3000});
        Talk::Request(TalkKind::BattleResult);
        EXPECT_EQ(Said(), atTheEnd) << percent;
    }
}

TEST_F(TalkTest, AHeroAndAMonsterOfThePlayerSpeakTogetherAndTheHerosTextIsShown)
{
    constexpr std::uint32_t kind = TalkKind::BattleStart;
    const CharacterData hero{.gender = GENDER::FEMALE, .rarity = 3}, monster{.rarity = 1};
    Fighter(1).charaData = &hero;
    Fighter(2).charaData = &monster;
    talk.OnFinishInitializeBattle();
    // The hero's text is empty in the first round, so the monster's is shown. In the second both
    // have a text and the hero's wins. The rarity limits in the rows give each fighter their own
    // line.
    for (const auto& [heroSays, shown] : {std::pair("", "Grr"), {"Come on!", "Come on!"}}) {
        SetLines({{kind,
            master.Rows<RealTimeTalkData>({{series, kind, "Grr", 0, 0, 2, 1}, {series, kind, heroSays, 0, 3, 0, 1}})}});
        Talk::Request(kind);
        EXPECT_EQ(Said(), shown);
        Talk::Request(kind);
        EXPECT_EQ(Said(), "") << "both pause";
        // Ends both pauses before the next round.
        Pass(3);
    }
}

TEST_F(TalkTest, InABattleFightersSpeakAtGrowingIntervals)
{
    master.Settings({{"RTT_BATTLE_RANDOM_TALK_PROBABILITY", "101"}, {"RTT_BATTLE_RANDOM_TALK_START_TIME", "10"}});
    SetLinesOf({TalkKind::BattleRandom});
    Fighter(1);
    talk.OnFinishInitializeArea();
    talk.OnFinishInitializeBattle();
    std::vector<int> times;
    for (int second = 0; second < 75; ++second) {
        // One update stands for one second. The frames below pass no time, so they let the balloon
        // appear without disturbing the count.
        scene.time.delta = 1;
        talk.OnUpdate();
        Frames(3, 0);
        if (Shows("textLabel")) times.push_back(second);
        // Closed in every round, so that a line is counted only in the second in which it starts.
        WindowManager::Close(WindowIndex::RealTimeTalkBalloon);
    }
    // The gaps after the first line are 10, 20 and 30 s. A further step of 40 would lead to 110,
    // beyond the 75 s of the loop.
    EXPECT_EQ(times, (std::vector{10, 20, 40, 70}));
}

TEST_F(TalkTest, AnIdleCharacterSpeaksUnlessFishing)
{
    master.Settings({{"RTT_FIELD_RANDOM_TALK_PROBABILITY", "101"}, {"RTT_FIELD_IDLE_TIME_THRESHOLD", "2"}});
    constexpr std::uint32_t byDay = 1031, atNight = 1032;
    const auto line = [&](std::uint32_t kind, const char* text, std::uint32_t weight) {
        return Entry{kind, master.Rows<RealTimeTalkData>({{series, kind, text, 0, 0, 0, weight}})};
    };
    // The general kind has weight 0, so the text has to come from the kind for the time of day. If
    // the night line were wrongly included, its weight of 100 against 1 would make it win nearly
    // every time.
    SetLines({line(TalkKind::FieldRandom, "", 0), line(byDay, "Fine day", 1), line(atNight, "Dark", 100)});
    Enter();
    const PersonTableData person{.series = series};
    CharacterData character;
    character.personData = &person;
    field.Self->charaData = &character;
    const auto after = [&](float seconds) {
        Pass(seconds);
        talk.OnUpdate();
        return Said();
    };
    EXPECT_EQ(after(2), "Fine day");
    // One second is below the idle threshold of 2.
    EXPECT_EQ(after(1), "");
    field.IsInFishingMode = true;
    // Two seconds would be enough here, so only fishing explains the silence.
    EXPECT_EQ(after(2), "");
    // The character is a local variable and ends before the fixture does, so the field must not
    // keep pointing to it.
    field.Self->charaData = nullptr;
}

} // namespace
} // namespace yondel
