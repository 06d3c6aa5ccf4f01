#include "core/settings/game_config.h"
#include "items/icons/ui_item_data_icon.h"
#include "protocol/items.h"
#include "protocol/social.h"
#include "story/quests/list/ui_quest_window.h"
#include "story/quests/quest_model.h"
#include "story/quests/ui_quest_detail_window.h"
#include "story/ui_drama.h"
#include "testworld/battle/playing_battle.h"
#include "testworld/items/purse.h"
#include "testworld/open_world.h"
#include "testworld/story/quests_world.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/camera.h"
#include "engine/numbers.h"
#include "engine/text.h"

namespace yondel {
namespace {

/// How many deeds a quest's text asks for, as in "Win three battles."
std::uint32_t NumberIn(std::string_view text)
{
    constexpr std::pair<std::string_view, std::uint32_t> words[] = {{"two", 2}, {"three", 3}, {"four", 4}, {"five", 5},
        {"six", 6}, {"eight", 8}, {"ten", 10}, {"fifteen", 15}, {"twenty", 20}, {"thirty", 30}};
    for (const std::string_view part : Split(text, " ")) {
        if (const auto number = Parse<std::uint32_t>(part)) return *number;
        for (const auto& [word, number] : words)
            if (part == word) return number;
    }
    return 1;
}

/// A new player in the small world, with everything that people meet there.
class PlayingFirstQuests : public PlayingBattle {
protected:
    using Items = std::map<std::uint64_t, std::uint32_t>;

    /// Creates an avatar, enters the field and takes the first lessons.
    void SetUp() override
    {
        StartWorld({});
        OpenToPlayers(world);
        world.PublishWorlds({world.World(1, "Brackenward")});
        Config::GetGameConfig().GlobalGraphicsSetup = true;
        Config::GetGameConfig().AutoResultButton = true; // the results of battles close by themselves
        Config::GetGameConfig().AutoResultSpeed = true;
        Start();
        ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
        Login();
        Tap("OnClickDownloadEveryTime");
        WaitForAvatars();
        ChooseAvatar("Linnet");
        Tap("AvatarSetup/OnClickOK");
        ASSERT_TRUE(Until(&IsInField)) << Dialog();
        if (const char* late = std::getenv("LATE")) world.delay = {Parse<std::int64_t>(late).value_or(0)};

        ASSERT_TRUE(Comes("messageLabel")); // asks the player to walk to the stone wall
        const Vec2 ground = Camera::Main()->ToScreen({-0.5f, 0, 8.5f});
        stage->Down(ground);
        stage->Up(ground);
        const auto isToTurn = [this] {
            if (const auto& drama = UIDrama::Instance; drama && UIDrama::IsDramaMode()) drama->OnTouch();
            return stage->Shows("arrowBGGameObject");
        };
        ASSERT_TRUE(Until(isToTurn, 30));
        stage->Down({1700, 600});
        for (float x = 1650; x >= 900; x -= 50) stage->Move({x, 600}), Wait(0.05f);
        stage->Up({900, 600});
        ASSERT_TRUE(Until([this] { return !world.Visitor().isNew; }, 5));
        Wait(2);
    }

    bool IsOpen(WindowIndex index)
    {
        const bool isOpen = Until([=] { return WindowManager::IsActiveWindow(index); }, 40);
        Wait(0.6f);
        return isOpen;
    }
    static constexpr const char* goButton = "UIQuestDetailWindow/OnClickActiveButton";
    static Shared<QuestInfo> Find(std::uint32_t quest) { return QuestModel::Get().GetQuestInfo(quest); }
    /// Opens the details of a quest from the list, and returns the rewards that they show.
    Items OpenDetails(std::uint32_t quest)
    {
        WindowManager::CreateAndOpen<&UIQuestWindow::Setup>(QuestCategories{Find(quest)->Category()}, false, false);
        EXPECT_TRUE(IsOpen(WindowIndex::QuestList));
        WindowManager::CreateAndOpen<&UIQuestDetailWindow::Setup>(Find(quest));
        EXPECT_TRUE(IsOpen(WindowIndex::QuestDetailWindow));
        Picture(Format("quest_{0}", quest));
        return stage->Shows("rewardsGrid") ? RewardsIn("rewardsGrid") : Items{};
    }
    /// Lets the game lead the player to where the quest goes on.
    void Go(std::uint32_t quest)
    {
        OpenDetails(quest);
        Tap(goButton);
    }
    /// The rewards in a row of icons.
    Items RewardsIn(const std::string& row)
    {
        Items items;
        for (const UIItemDataIcon* icon : stage->Find(row).Below<UIItemDataIcon>()) {
            std::string count = icon->object.FirstBelow<UILabel>()->Text();
            std::erase_if(count, [](char c) { return c < '0' || c > '9'; });
            items[icon->ItemData()->Code] += *Parse<std::uint32_t>(count);
        }
        return items;
    }

    /// Wins against an imp. In the first battle the player is told to attack, and then to use a skill.
    void Win(bool isTaught, const char* answer)
    {
        Tap("OnClickGoButton");
        ASSERT_TRUE(Opens());
        ASSERT_TRUE(!isTaught || Comes("dragLineSprite"));
        Wait(0.5f);
        const Vec2 target = Camera::Main()->ToScreen(Fighter(W::imp)->Position() + upAxis * 0.7f);
        stage->Down(stage->PointOn(stage->Find("targetCharaButton")));
        Wait(0.1f);
        stage->Move(target);
        Wait(0.3f);
        stage->Up(target);
        if (isTaught) {
            ASSERT_TRUE(Comes("tapObject"));
            stage->Tap(Button(0, 1).object);
        }
        ASSERT_TRUE(Until([=, this] { return IsInField() || stage->Shows(answer); }));
        if (!IsInField()) Tap(answer); // the imp asks to join
        ASSERT_TRUE(Until(&IsInField));
    }
    /// Expects that a quest offers its reward after as many deeds of this kind as its text asks for, and not before.
    static void ExpectCounted(std::uint32_t kind, std::uint32_t deeds)
    {
        for (const auto& [code, data] : Master().QuestTable) {
            const auto quest = Find(code);
            if (quest && data.clearType == kind)
                EXPECT_EQ(quest->IsRewardWaiting(), deeds >= NumberIn(data.informationText))
                    << data.name << " after " << deeds;
        }
    }
    /// Taps a button that ends the quest, and expects the promised rewards.
    void ExpectPaid(std::uint32_t quest, const Items& promised, const char* button)
    {
        const Purse& purse = world.Piece<Purse>();
        Items paid;
        for (const auto& [item, count] : promised) paid[item] = purse.Count(item);
        Tap(button);
        ASSERT_TRUE(IsOpen(WindowIndex::QuestReward));
        Picture(Format("quest_{0}_paid", quest));
        for (auto& [item, count] : paid) count = purse.Count(item) - count;
        EXPECT_EQ(paid, promised);
        EXPECT_EQ(RewardsIn("itemsTable"), promised);
        stage->Back();
        Wait(0.6f);
    }
};

TEST_F(PlayingFirstQuests, TheMainStoryCountsEachWonBattleAndPaysWhatItPromises)
{
    using Q = QuestsWorld;
    const auto isAchieved = [](std::uint32_t quest) { return Find(quest) && Find(quest)->IsRewardWaiting(); };
    Go(Q::lights);
    Tap("OnClickSkip"); // Tamsin tells of the imps
    ASSERT_TRUE(Until([] { return QuestModel::Get().IsQuestAccepted(Q::arch); }, 10));

    const Items forImps = OpenDetails(Q::arch);
    const std::uint32_t imps = *Parse<std::uint32_t>(stage->Text("UIQuestDetailWindow/achievementMaxCountLabel"));
    Tap(goButton);
    for (std::uint32_t wins = 1; wins <= imps; ++wins) {
        ASSERT_FALSE(isAchieved(Q::arch));
        world.Piece<W>().monsterAsksToJoin = wins != 2;        // the imp counts all the same
        Win(wins == 1, wins == 1 ? "OnJoin" : "OnJoinCancel"); // then the player walks on by themselves
        EXPECT_EQ(QuestModel::GetAchievementCount(*Find(Q::arch)), wins);
        ExpectCounted(quest_clear_type::battle_count_win, wins);
    }
    ASSERT_TRUE(isAchieved(Q::arch));
    ExpectPaid(Q::arch, forImps, "OnClickSkip");

    const Items forNews = OpenDetails(Q::beyond);
    Tap(goButton);
    Tap("OnClickSkip"); // the watchman behind the arch
    ASSERT_TRUE(Until([&] { return isAchieved(Q::beyond); }, 10));
    Go(Q::beyond);
    ExpectPaid(Q::beyond, forNews, "OnClickSkip");
    EXPECT_FALSE(Find(Q::beyond));
}

TEST_F(PlayingFirstQuests, EachQuestAsksForAsManyDeedsAsItsTextSaysAndPaysWhatItPromises)
{
    using enum quest_clear_type::type;
    const auto repeat = [this](std::uint32_t kind, std::uint32_t times, const std::function<void()>& act) {
        ExpectCounted(kind, 0);
        for (std::uint32_t deeds = 1; deeds <= times; ++deeds) {
            act();
            Wait(0.1f);
            ExpectCounted(kind, deeds);
        }
    };
    repeat(battle_count_win, 100, [this] { world.Piece<QuestsWorld>().OnWin(); });
    repeat(play_battlememories, 3, [this] { world.Piece<QuestsWorld>().OnPastBattle(); });
    repeat(characterlevel, 1, [this] { world.Piece<QuestsWorld>().OnLevelUp(); });
    repeat(chat_use, 3, [] { Sender().Send(C2A_send_chat_message{}); });
    repeat(shop_sell, 20, [] {
        constexpr std::uint64_t leaf = 2000540011;
        Sender().Send(C2A_request_sellitem{.state = enum_request_sell_state::sell, .stacklitems = {{leaf, 1}}});
    });
    QuestModel::Get().NotificationQueue.clear(); // the banners about all these goals would last for a minute
    for (const auto& [code, data] : Master().QuestTable) {
        if (!Find(code) || data.rewardCode == 0) continue;
        SCOPED_TRACE(data.name);
        ASSERT_TRUE(Find(code)->IsRewardWaiting());
        const Items promised = OpenDetails(code);
        const bool isClaimed = Find(code)->CanClaimReward();
        if (!isClaimed) Tap(goButton); // the player walks to the person who pays for the quest
        ExpectPaid(code, promised, isClaimed ? "UIQuestDetailWindow/OnClickClearButton" : "OnClickSkip");
    }
}

} // namespace
} // namespace yondel
