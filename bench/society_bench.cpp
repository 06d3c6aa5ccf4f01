// How long frames last in a society of thousands of players, who write, ask and answer without a pause. What counts is
// the longest frame: at 30 frames a second it may last 33 ms.
//   build/client/society_bench [NAME...]    only these
#include "colosseum/replays/ui_colosseum_replay_menu.h"
#include "engine/ui/ui_scroll_view.h"
#include "modes/enigma/menu/ui_enigma_top_menu.h"
#include "modes/enigma_model.h"
#include "protocol/colosseum.h"
#include "protocol/dungeons.h"
#include "protocol/enums.h"
#include "protocol/field.h"
#include "protocol/raids.h"
#include "protocol/social.h"
#include "social/chat/chat_log_model.h"
#include "social/chat/ui_chat_window.h"
#include "social/friends/ui_support_window.h"
#include "social/guild/members/ui_guild_member_cell.h"
#include "social/guild/members/ui_guild_member_window.h"
#include "testworld/clock.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/modes/raid_world.h"
#include "timed.h"

#include <cstdio>
#include <malloc.h>

namespace yondel {
namespace {

// Each scene builds its data, sends it through `world.area` or answers requests with it, and
// prints rows with Measure. The scenes share one world, so each closes its windows before the next
// starts. Measure clears the counters at the end of the class, OnFrame fills them, and Measure
// prints them.
class Society : public Timed<PlayingMode> {
public:
    void Run(std::vector<std::string> names)
    {
        world.PublishContent("CHAT_VIEW_LIMIT", "200");
        EnterField();
        Wait(3);
        std::printf("%-58s %9s %9s %9s\n", "ms per frame", "longest", "mean", "heap kB");
        // The table sets the order, not the arguments: `guild chat` plays chat first. A name that
        // isn't in the table is passed over without a message.
        for (const auto& [name, play] : scenes)
            if (names.empty() || std::ranges::count(names, name) > 0) (this->*play)();
    }

private:
    void TestBody() override {}

    void OnFrame(double milliseconds) override
    {
        longest = std::max(longest, milliseconds);
        total += milliseconds;
        ++frames;
    }
    /// Plays this many frames, with what `happens` before each, and prints how long they lasted.
    void Measure(const char* what, int count, const std::function<void(int)>& happens = {})
    {
        // Bytes in use on the heap, not the size of the process. The difference below covers what
        // is still held after the last frame, and is negative if the row released more than it
        // took.
        const double heap = static_cast<double>(mallinfo2().uordblks);
        longest = total = frames = 0;
        for (int i = 0; i < count; ++i) {
            // `happens` runs before the frame, with i from 0. Scenes use `frame == 0` for a single
            // event and `frame % 3 == 0` for ten a second. Quiet rows pass an empty function,
            // which would throw if called directly.
            SafeInvoke(happens, i);
            Frame(1.0f / 30);
        }
        const double grown = static_cast<double>(mallinfo2().uordblks) - heap;
        std::printf("%-58s %9.1f %9.2f %9.0f\n", what, longest, total / frames, grown / 1000);
        std::fflush(stdout);
    }
    void Opening(const char* what, WindowIndex index, const std::function<void()>& open)
    {
        Measure(what, 60, [&](int frame) {
            if (frame == 0) open();
        });
        if (!IsOpen(index)) std::printf("    %s isn't open\n", std::string(NameOf(index)).c_str());
    }
    UIScrollView& ListOf(WindowIndex index)
    {
        // Takes the first active list that has more than it can show. Without one it throws, and
        // as nothing here catches that, the whole run ends instead of timing a list that can't
        // move.
        for (auto* view : WindowManager::GetWindow(index)->object.Below<UIScrollView>())
            if (view->object.Active() && view->Overflows()) return *view;
        throw Error(ErrorKind::None, "nothing to scroll");
    }
    void Scroll(const char* what, WindowIndex index, float step = -90)
    {
        UIScrollView& view = ListOf(index);
        // The sign is turned: the default -90 moves the list by +90 a frame, 27,000 units over 300
        // frames.
        Measure(what, 300, [&](int) { view.MoveRelative({0, -step}); });
    }

    // Chat

    chatmessagedata_struct Line(std::uint32_t type)
    {
        // The text goes round after 7 lines and the speaker after 300. As 7 and 300 share no
        // factor, the same pair returns after 2,100 lines.
        static constexpr const char* texts[] = {"Who comes along to the coast?", "Hello!",
            "Selling three hundred leaves and a lantern. Meet me at the arch before the night falls!",
            "</send_stamp$3$>", "[url=1001,12]The stone wall[/url] now!", "今夜は海岸で釣りをしませんか？", "ok"};
        const std::uint32_t speaker = 1000 + ++line % 300;
        return {.chattype = type,
            .tolkerid = speaker,
            .tolkername = "Player " + std::to_string(speaker),
            .icon = {1, 1001},
            .time = Now() + line % 30,
            .message = texts[line % std::size(texts)] + (line % 3 ? "" : " " + std::to_string(line))};
    }
    void Say(int lines, const std::vector<std::uint32_t>& types)
    {
        // The type follows the member `line`, not `lines`, and is chosen before Line raises it. So
        // the rotation goes on from one call to the next; with `lines`, calls for one line would
        // pick the same type each time.
        for (; lines > 0; --lines)
            world.area.Send(A2C_recv_chat_messsage{{Line(types[static_cast<std::size_t>(line) % types.size()])}});
    }
    void Chat()
    {
        const auto talk = [this](const std::vector<std::uint32_t>& types) {
            // 1 + 2 + 2 lines in three frames are 5, which makes 50 a second at 30 frames.
            return [this, types](int frame) { Say(frame % 3 == 0 ? 1 : 2, types); };
        };
        using namespace enum_chattype;
        Measure("chat closed, quiet", 300);
        Measure("chat closed, 50 lines a second", 600, talk({normal, shut, guild, party}));
        Measure("chat closed, 2000 lines at once", 30, [this](int frame) {
            if (frame == 0) Say(2000, {normal, shut, guild, party});
        });
        Opening("chat opens", WindowIndex::ChatWindow, [] { UIChatWindow::OpenChatWindow(); });
        Measure("chat open, quiet", 300);
        Measure("chat open, 50 lines a second on the shown tab", 600, talk({shut}));
        Measure("chat open, 50 lines a second on other tabs", 600, talk({normal, guild, party}));
        Measure("chat open, 2000 lines at once", 30, [this](int frame) {
            if (frame == 0) Say(2000, {shut, normal, guild, party});
        });
        // Taken once enough lines have come in for the list to overflow, as ListOf would throw
        // otherwise. The reference serves both positions below while the window stays open.
        UIScrollView& view = ListOf(WindowIndex::ChatWindow);
        view.SetDragAmount(0, 0.4f, true);
        Measure("chat scrolled up, 50 lines a second on the shown tab", 600, talk({shut}));
        view.SetDragAmount(0, 1, true);
        Measure("whispers of 40 players, 10 a second", 300, [this](int frame) {
            if (frame % 3 != 0) return;
            auto one = Line(wisper);
            one.tolkerid = 1000 + one.tolkerid % 40;
            world.area.Send(A2C_recv_chat_messsage{{one}});
        });
        // 50 lines in each of 1,200 frames are 60,000 lines. Playing the same row three times
        // shows whether time or heap keeps growing as lines pile up.
        for (int hour = 0; hour < 3; ++hour)
            Measure("chat open, 60,000 lines", 1200, [this](int) { Say(50, {shut, normal, guild, party}); });
        WindowManager::Close(WindowIndex::ChatWindow);
        Wait(1);
    }

    // Friends, guild and support

    void Friends()
    {
        A2C_area_updata_player update{world.lastArea.self};
        const auto someone = [](std::uint32_t id) {
            return friend_player_information_struct{.account_id = id,
                .account_name = "Player " + std::to_string(id),
                .last_login = {id % 2 == 0, NowInSeconds() - id},
                .leader_character = {.code = 60102000203, .gender = 2, .level = id % 99},
                .display_id = std::to_string(id),
                .status = enum_friend_status::done};
        };
        // Friends take 2000 to 2499, requests 3000 to 3499 and the later ones 4001 to 4100, so
        // none of these ids appears twice.
        for (std::uint32_t id = 2000; id < 2500; ++id) update.playerdata.friendinfo.friends.push_back(someone(id));
        for (std::uint32_t id = 3000; id < 3500; ++id)
            update.playerdata.friendinfo.requests.push_back(
                {.account_id = id, .account_name = "Player " + std::to_string(id), .comment = "May I?"});
        Measure("500 friends and 500 requests arrive", 30, [&](int frame) {
            if (frame == 0) world.area.Send(update);
        });
        Opening(
            "friends open", WindowIndex::FriendWindow, [] { WindowManager::CreateAndOpen(WindowIndex::FriendWindow); });
        Scroll("friends scroll", WindowIndex::FriendWindow);
        Measure("friends, 10 new requests a second", 300, [&, id = 4000u](int frame) mutable {
            if (frame % 3 == 0)
                world.area.Send(A2C_notify_request_friend{{.account_id = ++id, .account_name = "Somebody"}});
        });
        WindowManager::Close(WindowIndex::FriendWindow);
        Wait(1);
    }

    void Guild()
    {
        guild_information_struct all{.guild = {.guild_id = 50,
                                         .guild_name = "The Old Guild",
                                         .guild_level = 40,
                                         .guild_contribute = UINT32_MAX,
                                         .master_id = 2000,
                                         .member_num = 100,
                                         .member_max = 100}};
        // 100 members to match `member_num`: account 1 in place of 1999, then 2000 to 2098. 2000
        // is the `master_id` and the one member with authlevel 255; the rest get 0 to 2.
        for (std::uint32_t id = 1999; id < 2099; ++id)
            all.member.push_back({.account_id = id == 1999 ? 1 : id,
                .name = "Player " + std::to_string(id),
                .guild_id = 50,
                .authlevel = id == 2000 ? 255u : id % 3,
                .contribute = UINT32_MAX - id,
                .help_count = id,
                .member_comment = "Always there in the evening, and on most Sundays.",
                .leader_character = {.code = 60102000203, .gender = 2, .level = id % 99},
                .last_login = {id % 2 == 0, NowInSeconds() - id * 60}});
        guild_request_all_information_struct asking;
        for (std::uint32_t id = 5000; id < 5100; ++id)
            asking.request_all.push_back({id, "Player " + std::to_string(id), 50, "The Old Guild", NowInSeconds() - id,
                enum_guild_accept_type::invite, "May I join you?"});
        guild_history_information_struct history;
        for (std::uint32_t id = 1; id <= 3000; ++id) {
            namespace Log = enum_guild_log_type;
            // Eight entries go round with the id. `comment` stands twice, so a quarter of the
            // history, 750 entries, has the long text.
            constexpr std::uint32_t types[] = {Log::comment, Log::member_in, Log::duel, Log::item_request,
                Log::level_up, Log::comment, Log::member_leave, Log::invite};
            const std::uint32_t type = types[id % std::size(types)];
            // Ids rise with time, ten minutes apart: 3000 is 600 seconds old, 1 is 1,800,000
            // seconds, almost 21 days. `account_id` stays within 2000 to 2098, so each entry
            // belongs to a member.
            history.history.push_back({.history_id = id,
                .guild_id = 50,
                .account_id = 2000 + id % 99,
                .keyword = {type == Log::comment ? "Thank you all for yesterday, that was a good war!" : "5"},
                .item_request = {2000540011, 3, 10},
                .type = type,
                .created_at = NowInSeconds() - (3001 - id) * 600});
        }
        world.Ignore<C2A_request_get_guild_history>();
        // The handler takes a copy of `history`, since it can still be called after this function
        // has returned.
        world.area.On<C2A_request_get_guild_history>(
            [this, history](const auto&) { world.area.Send(A2C_request_get_guild_history{history}); });
        world.Ignore<C2A_get_guild_request_all_data>();
        world.area.On<C2A_get_guild_request_all_data>(
            [this, asking](const auto&) { world.area.Send(A2C_get_guild_request_all_data{asking}); });
        Measure("a guild of 100 arrives", 30, [&](int frame) {
            if (frame == 0) world.area.Send(A2C_get_guild_all_data{all.guild, all.member, all.request, all.setting});
        });
        Opening("guild opens, with 3,000 entries of history", WindowIndex::GuildWindow,
            [] { WindowManager::CreateAndOpen(WindowIndex::GuildWindow); });
        // Each update carries the full list of 100 members, not just the changed one, three times
        // a second.
        const auto members = [this, all](int frame) {
            if (frame % 10 == 0) world.area.Send(A2C_update_guild_member{2001, all.member});
        };
        Measure("guild open, 3 changes of members a second", 150, members);
        for (const char* tab : {"infoTab", "bbsTab", "historyTab"}) {
            if (Seen(WindowIndex::GuildWindow, tab).empty()) {
                std::printf("    no %s\n", tab);
                continue;
            }
            Measure(tab, 60, [&](int frame) {
                if (frame == 0) stage->Tap(*Seen(WindowIndex::GuildWindow, tab).at(0));
            });
            // Scroll looks the list up again each time, so it finds the one of the tab just
            // tapped. The step of 300 moves it the other way, at over three times the default
            // pace.
            Scroll("    scrolls up", WindowIndex::GuildWindow, 300);
            Scroll("    scrolls down", WindowIndex::GuildWindow);
            Measure("    3 changes of members a second", 150, members);
            UIScrollView& log = ListOf(WindowIndex::GuildWindow);
            // Puts the list back to its start before each frame, so that it keeps meeting the top
            // while older entries come in. 1,500 frames leave five for each of 300 pages.
            Measure("    300 older pages", 1500, [&](int) { log.SetDragAmount(0, 0, true); });
            Scroll("    scrolls down", WindowIndex::GuildWindow);
        }
        Opening("the list of members opens", WindowIndex::GuildMemberWindow,
            [] { WindowManager::CreateAndOpen<&UIGuildMemberWindow::Setup>(UIGuildMemberCell::CellType::Member); });
        Scroll("    scrolls down", WindowIndex::GuildMemberWindow);
        Measure("    3 changes of members a second", 150, members);
        WindowManager::Close({WindowIndex::GuildMemberWindow, WindowIndex::GuildWindow});
        Wait(1);
    }

    void Support()
    {
        const auto feed = [](std::uint32_t id) {
            const auto type = enum_feed_type::support_equip_product;
            // The id goes into the low 20 bits, the type starts at bit 20 and the category at bit
            // 28. So ids must stay below 1,048,576 and types below 256, or they would run into the
            // next part; this scene ends at id 350.
            return feed_struct{
                .feed_base = {enum_feed_category::support << 28 | type << 20 | id, enum_feed_status::running},
                .started_at = Now(),
                .option1 = 2000 + id % 99};
        };
        // The counter lives inside `arrive`, and the rows capture it by reference; a copy would
        // give the same ids again. After 300 and 150 / 6 = 25 requests the window opens with the
        // 325 in its title.
        auto arrive = [this, feed, id = 0u](int count) mutable {
            A2C_update_feed news;
            for (int i = 0; i < count; ++i) news.create_feeds.push_back(feed(++id));
            world.area.Send(news);
        };
        Measure("300 requests for help arrive", 30, [&](int frame) {
            if (frame == 0) arrive(300);
        });
        Measure("the field, 5 requests for help a second", 150, [&](int frame) {
            if (frame % 6 == 0) arrive(1);
        });
        Opening("support opens with 325 requests", WindowIndex::SupportWindow,
            [] { WindowManager::CreateAndOpen<&UISupportWindow::SetUp>(); });
        Scroll("support scrolls", WindowIndex::SupportWindow);
        Measure("support open, 5 requests a second", 150, [&](int frame) {
            if (frame % 6 == 0) arrive(1);
        });
        WindowManager::Close(WindowIndex::SupportWindow);
        Wait(1);
    }

    void Replays()
    {
        std::string team;
        for (int i = 0; i < 10; ++i) team += (i ? ",60102000203,2,20" : "60102000203,2,20");
        A2C_response_colosseum_history_data reply;
        // Id 1 is a minute old and id 100 is 100 minutes, while `favorite` rises with the id, so
        // the oldest replay has the highest value.
        for (std::uint32_t id = 1; id <= 100; ++id)
            reply.history.history.push_back({.id = id,
                .season_id = 1,
                .replay_rank = 1,
                .favorite = id,
                .type = enum_colosseum_type::duel,
                .starttime = NowInSeconds() - id * 60,
                .team1result = {.account_id = 2000 + id, .name = "Player " + std::to_string(id), .state = 1},
                .team2result = {.account_id = 3000 + id, .name = "Another " + std::to_string(id), .state = 2},
                .charadata = "{team1data:[" + team + "],team2data:[" + team + "]}",
                .team1share = 1});
        world.Ignore<C2A_request_colosseum_history_data>();
        world.area.On<C2A_request_colosseum_history_data>([this, reply](const auto&) { world.area.Send(reply); });
        Opening("100 shared replays open", WindowIndex::ColosseumBattleReplay, [] {
            WindowManager::CreateAndOpen<&UIColosseumReplayMenu::CreateList>(
                UIColosseumReplayMenu::ListType::WorldHistory);
        });
        Scroll("    scrolls down", WindowIndex::ColosseumBattleReplay);
        WindowManager::Close(WindowIndex::ColosseumBattleReplay);
        Wait(1);
    }

    // Years of an enigma and of raids

    void Enigma()
    {
        constexpr std::uint32_t stage = 1, steps = 5000;
        namespace Icon = enum_enigma_history_icon;
        A2C_response_enigma_history_information history;
        for (std::uint32_t id = 2000; id < 2100; ++id)
            history.account.push_back({id, "Player " + std::to_string(id), {20, 140 + id % 3}});
        // Steps count from 1, as a request uses 0 for the latest. They are a minute apart in
        // milliseconds: step 5000 is now, step 1 is 4,999 minutes ago. The product is computed in
        // 32 bits and fits up to a distance of 71,582 steps.
        for (std::uint32_t i = 1; i <= steps; ++i) {
            const std::uint32_t actor = 2000 + i % 99;
            auto& step = history.history.emplace_back(enigma_history_struct{stage, i, Now() - (steps - i) * 60'000,
                actor, {Icon::boss_alive, actor, "Fought the Orchard Warden.", 50}});
            // 40 markers a step make 200,000 in all. The first coordinate runs from -20 to 19; the
            // last moves with the step from -25 to 24, so neighbouring steps differ. The cast
            // comes before the subtraction, which would wrap below zero in unsigned numbers.
            for (int object = 0; object < 40; ++object)
                step.map_object.push_back({.pos_dir = {float(object - 20), 0, float(i % 50) - 25},
                    .icon = std::uint32_t(object ? Icon::treasure_close : Icon::player)});
        }
        world.Ignore<C2A_request_enigma_history_information>();
        world.area.On<C2A_request_enigma_history_information>([this, history](const auto& ask) {
            A2C_response_enigma_history_information reply{{}, history.account};
            const std::uint32_t from = ask.start_index == 0 ? steps : ask.start_index;
            // Adds `range_before` to the index instead of subtracting it from `from`, which would
            // wrap for early steps. With 10 before and 10 after, a start of 5 gives steps 1 to 15,
            // and 5000 gives 4990 to 5000.
            for (const auto& step : history.history)
                if (step.index + ask.range_before >= from && step.index <= from + ask.range_after)
                    reply.history.push_back(step);
            world.area.Send(reply);
        });
        Opening("enigma opens, with 5,000 steps of history", WindowIndex::EnigmaMenuWindow,
            [] { EnigmaModel::Get().OpenEnigmaTopMenu(); });
        Wait(2);
        Opening("its history opens", WindowIndex::EnigmaMenuHistory, [] {
            WindowManager::GetWindow(WindowIndex::EnigmaMenuWindow)
                ->object.FirstBelow<UIEnigmaTopMenuInformationCell>()
                ->OnShowEventHistory();
        });
        const auto press = [](const char* button) {
            WindowManager::GetWindow(WindowIndex::EnigmaMenuHistory)->object.Send(button);
        };
        // One press in three frames: 15,000 frames hold 5,000 presses, enough to go from the
        // latest step to the first, one by one.
        Measure("    back through all steps", 3 * int(steps), [&](int frame) {
            if (frame % 3 == 0) press("OnClickPrevHistory");
        });
        Measure("    to the latest", 30, [&](int frame) {
            if (frame == 0) press("OnClickLatestHistory");
        });
        Scroll("    scrolls down", WindowIndex::EnigmaMenuHistory);
        Measure("    lists the players", 30, [&](int frame) {
            if (frame == 0) press("OnClickSelectAccount");
        });
        WindowManager::Close({WindowIndex::EnigmaMenuHistory, WindowIndex::EnigmaMenuWindow});
        Wait(1);
    }

    void Raids()
    {
        for (const std::uint32_t count : {100u, 1000u}) {
            A2C_response_raid_history reply;
            // The ages are multiplied in 32 bits: 1,000 * 3,600,000 is 3.6 billion, still below
            // the limit of about 4.29 billion. From 1,194 results on it would wrap.
            for (std::uint32_t id = 1; id <= count; ++id)
                reply.history.push_back({.id = id,
                    .code = RaidWorld::raidCode,
                    .level = 1 + id % 50,
                    .status =
                        std::uint32_t(id % 3 ? enum_raid_history_status::subjugate : enum_raid_history_status::retreat),
                    .player_status = enum_raid_history_reward_status::completed,
                    .started_at = Now() - id * 3'600'000,
                    .expired_at = Now() - id * 3'500'000,
                    .user_ranking = id,
                    .user_score = id * 1000});
            world.Ignore<C2A_request_raid_history>();
            // `reply` lives for one round of the loop, so the handler needs its own copy.
            world.area.On<C2A_request_raid_history>([this, reply](const auto&) { world.area.Send(reply); });
            Opening((std::to_string(count) + " results of raids open").c_str(), WindowIndex::RaidBossListMenu,
                [] { WindowManager::CreateAndOpen(WindowIndex::RaidBossListMenu); });
            Scroll("    scrolls down", WindowIndex::RaidBossListMenu);
            WindowManager::Close(WindowIndex::RaidBossListMenu);
            Wait(1);
        }
    }

    double longest = 0, total = 0;
    int frames = 0;
    std::uint32_t line = 0;
    // Holds the names for the command line and the order of play; a scene missing here isn't
    // played.
    static constexpr std::pair<std::string_view, void (Society::*)()> scenes[] = {{"chat", &Society::Chat},
        {"friends", &Society::Friends}, {"guild", &Society::Guild}, {"support", &Society::Support},
        {"replays", &Society::Replays}, {"enigma", &Society::Enigma}, {"raids", &Society::Raids}};
};

} // namespace
} // namespace yondel

// `words + 1` leaves out the name of the program. A `char**` isn't a string, so the braces pick
// the constructor from a range; without arguments the list is empty and all scenes run.
int main(int count, char** words) { yondel::Society().Run({words + 1, words + count}); }
