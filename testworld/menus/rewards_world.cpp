/*
 * Handlers registered in the constructor answer the client's requests, while game events reach the
 * same state through OnWin, OnDeed, Count and OnGather. Rewards of bounties and achievements go
 * through Pay, which sorts them into titles and goods for the Purse; other gifts wait in
 * `presents` until the client asks for them. A non-zero `refusal` turns down bounties, achievement
 * rewards and the season's reward alike. Fill or Begin has to run before there are presents,
 * greetings or achievements, and deeds count from Begin on.
 */
#include "testworld/menus/rewards_world.h"

#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/season_table_helper.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "protocol/social.h"
#include "testworld/clock.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/modes/tower_world.h"
#include "testworld/test_world.h"

namespace yondel {

namespace {

const WorldPiece::Joins<RewardsWorld> joins;

namespace Type = contents_reward_type;
namespace Status = contents_reward_status;

// In seconds. Dividing NowInSeconds() by it gives the number of the day, on which the login bonus
// relies.
constexpr std::uint64_t day = 86'400;

} // namespace

// The three seasons stand in the order duel, colosseum, tower. The reward list below reads them by
// index, and the tower's must stay last because its reward is found with back().
RewardsWorld::RewardsWorld(TestWorld& in) : WorldPiece(in), seasons(3, Status::nojoin)
{
    AnswerPresents();
    AnswerGreetings();
    AnswerAchievements();
    world.On<C2A_request_adventurer_guide_bounty>([this](const auto& request) {
        const auto goal = AdventurerGuideTableHelper::GetAdventurerGuideData(request.adventurer_guide_code);
        // Pay runs while the reply is being built, so the purse and the titles have changed before
        // the client reads the answer. With a refusal the list of rewards is empty.
        world.area.Send(A2C_response_adventurer_guide_bounty{.result = refusal,
            .adventurer_guide_code = request.adventurer_guide_code,
            .rewards = Pay(OrEmpty(goal).rewardCode)});
    });
    world.On<C2A_request_contents_reward_list>([this](const auto&) {
        world.area.Send(A2C_response_contents_reward_list{
            .rewards = {{Type::duel, seasons[0]}, {Type::colosseum, seasons[1]}, {Type::tower, seasons[2]},
                {Type::dailyboss, Status::nojoin}, {Type::guildevent, Status::nojoin}}});
    });
    world.On<C2A_request_get_contents_reward>([this](const auto& request) {
        // A refusal is tested first and leaves the status as it is. Otherwise the exchange marks
        // the season as settled, so a repeated request finds `join` and puts no second present
        // into the box.
        if (refusal == 0 && std::exchange(seasons.back(), Status::join) == Status::norecieve)
            PutPresent("For a season in the tower.", leaf + 2, 3);
        world.area.Send(
            A2C_response_get_contents_reward{.result = refusal, .contentsrewardtype = request.contentsrewardtype});
    });
    world.On<C2A_end_area_initialize>([this](const auto&) { // the player is back from a battle, and sees notices
        // OnWin merely counts, and the achievements for wins are unlocked here. With 3 wins the
        // first two codes pass and the one for 10 does not. Passing again on a later entry does no
        // harm, since OnDeed skips what is already unlocked.
        for (const auto& [code, victories] :
            {std::pair(firstWin, 1u), {firstImp, 1u}, {tenWins, 10u}, {hundredWins, 100u}})
            if (wins >= victories) OnDeed(code);
        const tower_playerdata_struct& tower = world.Piece<TowerWorld>().towers.at(0);
        if (tower.highest_floor > 1) OnDeed(firstTowerImp);
        if (tower.clear_top_floor) OnDeed(towerClimbed);
    });
    world.On<C2A_send_chat_message>([this](const auto&) { Count(greetings); });
    world.On<C2A_end_eventscene>([this](const auto&) { Count(talesHeard); });
    world.On<C2A_request_worldchallengeinfo>([this](const auto& request) {
        world.area.Send(A2C_response_worldchallengeinfo{request.code, leaves, 20'000'001, 0});
    });
}

void RewardsWorld::Fill()
{
    hasFestival = true;
    Greet();
    PutPresents();
    // Added directly instead of through Unlock, so the client gets no notice of it.
    achievements.push_back({.code = firstWin, .unlocked_at = NowInSeconds()});
}

void RewardsWorld::Begin()
{
    Fill();
    // Relies on PutPresents placing the expired present at the front.
    presents.erase(presents.begin()); // a present that expired before the login
    achievements.clear();
    // Comes after Fill() and the clearing, so the new player starts with no achievement and has to
    // earn even the first win.
    countsWins = true;
}

void RewardsWorld::HavePast()
{
    // The tower's season has a reward waiting, which the next C2A_request_get_contents_reward
    // turns into a present. The 250 leaves mean that thresholds up to 250 are already behind the
    // player.
    seasons = {Status::nojoin, Status::join, Status::norecieve};
    wins = 3;
    leaves = 250;
}

void RewardsWorld::OnWin()
{
    if (countsWins) ++wins;
}

void RewardsWorld::OnDeed(std::uint32_t achievement)
{
    // The search keeps each code in the list once, although callers report the same deed again and
    // again.
    if (countsWins && std::ranges::count(achievements, achievement, &achievement_struct::code) == 0)
        Unlock(achievement);
}

void RewardsWorld::Count(std::uint32_t achievement, std::uint32_t deeds)
{
    const auto row = DatabaseAsset::GetInstance().GetAchievementData(achievement);
    // The order of the condition matters: while countsWins is false the sum does not grow. After
    // the threshold is reached every further deed calls OnDeed again, which ignores it.
    if (countsWins && (counts[achievement] += deeds) >= OrEmpty(row).index_1_value) OnDeed(achievement);
}

void RewardsWorld::OnGather(std::uint64_t material, std::uint32_t count)
{
    constexpr std::uint64_t kindsOfLeaves = 6;
    // Six consecutive codes count, from leaf to leaf + 5; leaf + 6 is already outside.
    if (material < leaf || material >= leaf + kindsOfLeaves) return;
    const std::uint64_t before = std::exchange(leaves, leaves + count);
    const auto& data = Master().PartialData;
    const std::uint32_t track = OrEmpty(Find(data->WorldChallengeTable, challenge)).myRewardCode;
    // A reward is due when its score lies above the old sum and not above the new one, so each
    // threshold pays once. From 250 leaves, 100 more pay the rewards at 300 and 350 but not the
    // one at 250. One large find can pay several.
    for (const WorldChallengeRewardData& reward : data->WorldChallengeRewardTable)
        if (reward.code == track && before < reward.score && reward.score <= leaves)
            PutPresent("For the leaves that you gathered.", reward.itemCode, reward.itemCount);
}

void RewardsWorld::OnEnter()
{
    constexpr std::uint64_t clientSettings = 3, festival = 60;
    TellTitles();
    if (hasFestival)
        world.area.Send(A2C_request_flag{.flagcategory = clientSettings, .flags = {{.index = festival, .value = 1}}});
}

void RewardsWorld::Keep(Memory& memory)
{
    // The switches countsWins and greets are not among the kept values; Begin and Greet set them.
    memory.Keep("rewards", presents, achievements, titles, seasons, daysInARow, lastDay, wins);
    memory.Keep("deeds", counts);
    memory.Keep("leaves", leaves);
}

void RewardsWorld::Greet(std::uint32_t daysBefore)
{
    greets = true;
    daysInARow = daysBefore;
    // Pretends that the last login was yesterday, so the next request for the bonus continues the
    // row: 6 days before become day 7, and 0 become day 1.
    lastDay = NowInSeconds() / day - 1;
}

event_bonus_info RewardsWorld::Welcome() const
{
    constexpr std::uint32_t welcome = 60;
    const auto days = EventBonusTableHelper::GetEventBonusItemList(welcome);
    const auto count = static_cast<std::uint32_t>(days.size());
    // Days count from 1 and start over after the last row: with 7 rows, day 8 gives (8 - 1) % 7 +
    // 1 = 1. The max keeps 0 days from wrapping below zero. The table needs at least one row for
    // this bonus, and one row per day for the cycle to fit.
    event_bonus_info card{.code = welcome, .arrival_number = (std::max(daysInARow, 1u) - 1) % count + 1};
    for (const EventBonusItemData& item : days)
        if (item.arrivalNumber + 1 == card.arrival_number) card.items.push_back({item.itemCode, item.itemCount});
    return card;
}

void RewardsWorld::PutPresents()
{
    // Replaces the whole box. One present expired a day ago, one has ten days left and one is
    // given no limit, which covers the cases that C2A_request_get_presents tells apart.
    presents = {{.mailid = 1,
                    .text = "Left by a traveller.",
                    .itemcode = leaf + 2,
                    .count = 1,
                    .receive_limit = NowInSeconds() - day},
        {.mailid = 2,
            .text = "For your journey.",
            .itemcode = leaf,
            .count = 5,
            .receive_limit = NowInSeconds() + 10 * day},
        {.mailid = 3, .text = "Welcome!", .itemcode = leaf + 1, .count = 3}};
}

void RewardsWorld::PutPresent(const std::string& text, std::uint64_t item, std::uint32_t count)
{
    // Numbers must rise through the list because the client pages by them. Received presents stay
    // in the box, so the last entry holds the highest number; an empty box starts at 1.
    const std::uint64_t last = presents.empty() ? 0 : presents.back().mailid;
    presents.push_back({.mailid = last + 1, .text = text, .itemcode = item, .count = count});
}

void RewardsWorld::AnswerPresents()
{
    world.On<C2A_request_presentbox_get_size>([this](const auto& request) {
        const auto waiting = std::ranges::count(presents, 0u, &mail_present_struct::status);
        world.area.Send(A2C_response_presentbox_get_size{static_cast<std::uint32_t>(waiting), request.status});
    });
    world.On<C2A_request_presentbox_get_chunk>([this](const auto& request) {
        A2C_response_presentbox_get_chunk page{.status = request.status};
        // The client sends the last number it has seen. With three presents waiting and a size of
        // 2, the number 0 yields 1 and 2, and the number 2 then yields 3. Presents that are no
        // longer waiting go to the other kind of request.
        for (const auto& present : presents)
            if ((present.status == 0) == (request.status == enum_present_request_status::receivable) &&
                present.mailid > request.current_mailid && page.data.size() < request.size)
                page.data.push_back(present);
        world.area.Send(page);
    });
    world.On<C2A_request_get_presents>([this](const auto& request) {
        A2C_response_get_presents reply;
        for (auto& present : presents) {
            // A present that has been handled before is skipped, so asking twice does not give its
            // item twice.
            if (present.status != 0 || std::ranges::count(request.mailids, present.mailid) == 0) continue;
            // A limit of 0 means none, and a present can still be taken in the very second of its
            // limit. A late one is returned as expired, without its item.
            const bool isLate = present.receive_limit != 0 && present.receive_limit < NowInSeconds();
            present.status = isLate ? enum_present_status::expired : enum_present_status::received;
            present.received = NowInSeconds();
            if (!isLate) world.Piece<Purse>().Give(present.itemcode, present.count);
            reply.data.push_back(present);
        }
        world.area.Send(reply);
    });
}

void RewardsWorld::AnswerGreetings()
{
    world.On<C2A_request_get_event_bonus>([this](const auto&) {
        A2C_response_get_event_bonus reply{.next = day};
        const std::uint64_t today = NowInSeconds() / day;
        // One bonus a day, and none for a visitor who is new or before Greet() was called.
        if (greets && !world.Visitor().isNew && today != lastDay) {
            // Must read lastDay before the next line overwrites it. If the last login was on day
            // 100, day 101 lengthens the row and day 103 starts it again at 1.
            daysInARow = today == lastDay + 1 ? daysInARow + 1 : 1;
            lastDay = today;
            hasNews = true;
            // Built after daysInARow has changed, since Welcome() picks the day from it. The purse
            // then gets exactly the items on the card that is shown.
            reply.info_list = {Welcome()};
            for (const event_bonus_item& item : reply.info_list[0].items)
                world.Piece<Purse>().Give(item.item_code, item.item_count);
        }
        world.area.Send(reply);
    });
    // Shows the cards without giving anything or moving the row of days. The third card joins from
    // the 30th day in a row.
    world.On<C2A_request_view_event_bonus>([this](const auto&) {
        constexpr std::uint32_t faithful = 30;
        const event_bonus_info fair{.code = 61, .arrival_number = 1, .items = {{leaf + 1, 1}}},
            total{.code = 62,
                .arrival_number = daysInARow,
                .items = {{leaf, 5}, {leaf, 5}},
                .exclude_items = {{leaf, 2}}};
        A2C_response_get_event_bonus reply{.info_list = {Welcome(), fair}};
        if (daysInARow >= faithful) reply.info_list.push_back(total);
        world.area.Send(reply);
    });
    world.On<C2A_request_daily_announce>([this](const auto&) {
        A2C_response_daily_announce reply{.next = day};
        // The exchange uses up the news, so a second request on the same day brings neither
        // messages nor leaves.
        if (std::exchange(hasNews, false)) {
            // This assignment replaces the list and therefore has to come before the push_back
            // below.
            if (daysInARow > 1) reply.announce_info_list = {{.code = 1, .param_values = {daysInARow}}};
            constexpr std::uint32_t found = 3;
            reply.announce_info_list.push_back({.code = 2, .param_values = {found}});
            world.Piece<Purse>().Give(leaf, found);
        }
        world.area.Send(reply);
    });
}

void RewardsWorld::AnswerAchievements()
{
    world.On<C2A_request_unlock_achievement_list>(
        [this](const auto&) { world.area.Send(A2C_response_unlock_achievement_list{achievements}); });
    world.On<C2A_request_unreceipt_achievement_count_list>([this](const auto&) {
        // An achievement whose receipt_at is 0 still has its reward waiting.
        const auto waiting = std::ranges::count(achievements, 0u, &achievement_struct::receipt_at);
        world.area.Send(A2C_response_unreceipt_achievement_count_list{{{0, static_cast<std::uint32_t>(waiting)}}});
    });
    world.On<C2A_request_achievement_param>([this](const auto&) {
        // Wins have a field of their own outside `counts`, so their entry is added by hand. It
        // reads 0 while no achievement is unlocked.
        A2C_response_achievement_param reply{{{tenWins, achievements.empty() ? 0 : wins}}};
        for (const auto& [code, deeds] : counts) reply.data.push_back({code, deeds});
        world.area.Send(reply);
    });
    world.On<C2A_request_achievement_reward>([this](const auto& request) {
        for (auto& one : achievements)
            if (one.code == request.code && refusal == 0) one.receipt_at = NowInSeconds();
        const auto row = DatabaseAsset::GetInstance().GetAchievementData(request.code);
        world.area.Send(
            A2C_response_achievement_reward{refusal, request.code, NowInSeconds(), Pay(OrEmpty(row).reward_code)});
    });
    world.On<C2A_request_title_equip>(
        [this](const auto& request) { world.area.Send(A2C_response_title_equip{.code = request.code}); });
}

// Does not look for duplicates; OnDeed does that before it calls.
void RewardsWorld::Unlock(std::uint32_t code)
{
    achievements.push_back({.code = code, .unlocked_at = NowInSeconds()});
    world.area.Send(A2C_unlock_achievement{{achievements.back()}});
}

void RewardsWorld::TellTitles()
{
    constexpr std::uint64_t earned = 12;
    A2C_request_flag told{.flagcategory = earned};
    // Sends all the titles each time, not just the new ones, so the same message serves an entry
    // into an area and a fresh reward.
    for (const std::uint64_t code : titles)
        told.flags.push_back({.index = OrEmpty(Find(Master().TitleTable, code)).flagIndex, .value = 1});
    if (!titles.empty()) world.area.Send(told);
}

std::vector<stack_item_struct> RewardsWorld::Pay(std::uint32_t rewardCode)
{
    std::vector<stack_item_struct> paid;
    if (refusal != 0) return paid;
    for (const QuestRewardData& reward : QuestRewardTableHelper::GetRewards(rewardCode)) {
        paid.push_back({reward.itemCode, reward.count});
        // A reward whose code is in the title table becomes a title and does not enter the purse.
        // The reply lists both kinds.
        if (Find(Master().TitleTable, reward.itemCode))
            titles.insert(reward.itemCode);
        else
            world.Piece<Purse>().Give(reward.itemCode, reward.count);
    }
    TellTitles();
    return paid;
}

} // namespace yondel
