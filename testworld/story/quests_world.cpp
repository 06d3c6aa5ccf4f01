/*
 * Answers the client's quest requests as a server would, from the list held, three tracked codes
 * and the set cleared. A quest enters the list through Tell with the state order, Advance raises
 * the first number of its param to the goal, and Achieve marks it get_bounty. Clear then takes the
 * price, pays the rewards, and has Tell remove the quest before its code goes into cleared. Talk
 * and MeetWatchman store the quest they speak of in discussed, and the end of that drama decides
 * between Clear and Advance. Tell erases and appends entries in held, so no reference into the
 * list may be kept across a call to it.
 */
#include "testworld/story/quests_world.h"

#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/battle.h"
#include "protocol/enums.h"
#include "protocol/field.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "story/quests/quest_model.h"
#include "testworld/clock.h"
#include "testworld/field/area_world.h"
#include "testworld/field/away.h"
#include "testworld/field/objects_world.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/menus/maps_world.h"
#include "testworld/menus/menus_world.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/social/feed_world.h"
#include "testworld/story/chapters_world.h"
#include "testworld/test_world.h"

namespace yondel {
namespace {

const WorldPiece::Joins<QuestsWorld> joins;

constexpr std::uint32_t watchmansWords = 1; // a branch of the last main quest's drama

} // namespace

QuestsWorld::QuestsWorld(TestWorld& world) : WorldPiece(world)
{
    using State = quest_list_flag::type;
    // Both ends of a pair belong to the range, so {3551, 3559} stands for nine quests. TellWeek
    // finds its count in 3626, the last code here.
    constexpr std::pair<std::uint32_t, std::uint32_t> all[] = {
        {lights, lights}, {greeting, victories}, {firstOfWeek, secondOfWeek}, {3551, 3559}, {3561, 3566}, {3623, 3626}};
    for (const auto& [first, last] : all)
        for (std::uint32_t code = first; code <= last; ++code) held.push_back({code, State::order, 0, {0}});
    world.On<C2A_request_quest_list>([this](const auto&) {
        constexpr std::uint64_t hour = 3600;
        for (auto& one : held) {
            // Codes below victories get no deadline, and a deadline that is still ahead stays as
            // it is, so asking for the list again doesn't prolong it.
            if (one.code < victories || one.limit_time > NowInSeconds()) continue;
            // A limit of 0 means that no deadline was set yet, so progress counted before the
            // first request is kept. A deadline that has passed starts the count again from 0.
            if (one.limit_time != 0) one.param = {0};
            // The deadline is in seconds: 5 * 3600 = 18000 from now for victories and 288000 for
            // the later codes.
            one.limit_time = NowInSeconds() + (one.code == victories ? 5 * hour : 80 * hour);
        }
        this->world.area.Send(A2C_response_quest_list{quest, mission, daily, held});
        // Sent after the loop above, so that the week's wins include a count that was just set
        // back.
        TellWeek();
    });
    world.On<C2A_send_chat_message>([this](const auto&) { AdvanceAll(quest_clear_type::chat_use); });
    world.On<C2A_request_active_quest>([this](const auto& request) { Track(request.questcode); });
    world.On<C2A_request_start_auto_questtarget_move>([this](const auto& request) { Lead(request.questcode); });
    // A result other than 0 leaves the list untouched, so the same quest can be offered again.
    world.On<C2A_response_quest_order_window>([this](const auto& answer) {
        if (answer.result == 0) Tell(answer.questcode, State::order);
    });
    world.On<C2A_request_order_quest>([this](const auto& request) { Give(request.questcode); });
    // Tell drops a quest with the state blank from held and stops tracking it. Unlike Clear, this
    // pays nothing and doesn't add the code to cleared.
    world.On<C2A_request_destroy_quest>([this](const auto& request) { Tell(request.questcode, State::blank); });
    world.On<C2A_request_quest_clear>([this](const auto& request) { Clear(request.questcode); });
    world.On<C2A_end_play_drama>([this](const auto& end) {
        // Taken out and set to 0 in one step, so the end of a later drama that concerns no quest
        // finds 0 and changes nothing.
        const std::uint32_t quest = std::exchange(discussed, 0);
        // The quest beyond has two talks. The watchman's branch ends with result 1 and reaches the
        // goal, while another result means the closing talk, which clears the quest.
        if (quest == beyond && end.resultcode == watchmansWords)
            Advance(quest);
        else if (quest != 0)
            Clear(quest);
    });
}

/// The goal of a quest for items is reached whenever the player owns enough of them.
void QuestsWorld::Update()
{
    if (!world.area.HasClient()) return;
    for (quest_order_struct& one : held) {
        const QuestData& data = OrEmpty(QuestTableHelper::GetQuest(one.code));
        if (data.clearType != quest_clear_type::collection_item) continue;
        const bool hasAll = world.Piece<Purse>().Count(data.clearParam1) >= data.clearParam2;
        // Achieve changes the state inside held but adds and removes nothing, so the loop and its
        // reference stay valid.
        if (hasAll && one.stateflag == quest_list_flag::order) Achieve(one.code);
        // Spending items takes a finished quest back: if it needs 5 and the player has 4 left, it
        // returns from get_bounty to order and the client is told.
        if (hasAll || one.stateflag != quest_list_flag::get_bounty) continue;
        one.stateflag = quest_list_flag::order;
        world.area.Send(A2C_update_order_quest{{one}});
    }
}

void QuestsWorld::OnEnter()
{
    // The exchange empties winsAway as it is read, so entering once more doesn't count the same
    // victories twice.
    if (winsAway > 0) AdvanceAll(quest_clear_type::battle_count_win, std::exchange(winsAway, 0));
    TellWeek();
    TellCleared();
}

void QuestsWorld::Keep(Memory& memory)
{
    // The quest that led the player, the one under discussion and the wins not yet counted aren't
    // handed over here.
    memory.Keep("quests", held, quest, mission, daily);
    memory.Keep("cleared_quests", cleared);
}

// Changes the entries in place instead of through Tell, so nothing is sent and the place in the
// list stays the same.
void QuestsWorld::HavePast()
{
    for (auto& one : held) {
        // From here on the entry is arch, so the comparisons below see the new code.
        if (one.code == lights) one = {arch, quest_list_flag::order, 0, {1}};
        if (one.code == training) one = {training, quest_list_flag::get_bounty, 0, {1}};
        if (one.code == victories || one.code == firstOfWeek || one.code == secondOfWeek) one.param = {4};
    }
}

// Tell makes a fresh entry, so giving a quest that the player already has starts its count again
// from 0.
void QuestsWorld::Give(std::uint32_t code)
{
    Tell(code, quest_list_flag::order);
    world.area.Send(A2C_response_order_quest{.questcode = code});
}

void QuestsWorld::Offer(std::uint32_t code) { world.area.Send(A2C_request_quest_order_window{.questcode = code}); }

// Leaves the count in param as it is. Advance fills it first, while Update comes here for quests
// whose progress is the number of items owned.
void QuestsWorld::Achieve(std::uint32_t code)
{
    for (auto& one : held)
        if (one.code == code) one.stateflag = quest_list_flag::get_bounty;
    world.area.Send(A2C_achievement_quest{code, true});
}

void QuestsWorld::Advance(std::uint32_t code, std::optional<std::uint32_t> by)
{
    const auto asked = std::ranges::find(held, code, &quest_order_struct::code);
    // A quest that already waits for its reward isn't advanced further, so Achieve isn't called
    // again from here.
    if (asked == held.end() || asked->stateflag != quest_list_flag::order) return;
    // the client doesn't count some goals, such as a raised level: these are reached at once
    const QuestInfo quest{*asked, QuestTableHelper::GetQuest(code)};
    // A quest for which the model knows no count has the goal 1, so a single step finishes it.
    const auto goal = static_cast<std::uint32_t>(QuestModel::GetAchievementMaxCount(quest).value_or(1));
    std::uint32_t& done = asked->param.front();
    // Progress stops at the goal: with 3 done, 2 more and a goal of 4, the result is 4 and Achieve
    // follows. Without an amount the count jumps to the goal.
    done = by ? std::min(done + *by, goal) : goal;
    world.area.Send(A2C_update_order_quest{{*asked}});
    if (done == goal) Achieve(code);
}

void QuestsWorld::OnWin()
{
    // One victory counts for both kinds of goal. The region that a quest names isn't compared
    // here.
    for (const auto deed : {quest_clear_type::battle_count_win, quest_clear_type::win_region_battleid})
        AdvanceAll(deed);
    TellWeek();
}

void QuestsWorld::TellWeek()
{
    constexpr std::uint64_t weeklyCounts = 23, battles = 1;
    // the mission with the highest goal, so its count holds all of the week's wins
    constexpr std::uint32_t lastOfWeek = 3626;
    const auto last = std::ranges::find(held, lastOfWeek, &quest_order_struct::code);
    // Once that mission has left the list there is no count to read, and nothing is sent.
    if (last == held.end()) return;
    const flag_struct won{.index = battles, .value = last->param.front()};
    world.area.Send(A2C_request_flag{.flagcategory = weeklyCounts, .flags = {won}});
}

void QuestsWorld::AdvanceAll(std::uint32_t deed, std::uint32_t by)
{
    // Walks a copy, while Advance looks up the entry in held by its code and checks its present
    // state there.
    for (const quest_order_struct& one : std::vector(held))
        if (OrEmpty(QuestTableHelper::GetQuest(one.code)).clearType == deed) Advance(one.code, by);
}

// Being finished isn't enough: Talk passes over a quest whose reportCode is 0, and Lead doesn't
// send the player back for it.
bool QuestsWorld::IsToReport(const quest_order_struct& one)
{
    return one.stateflag == quest_list_flag::get_bounty &&
           OrEmpty(QuestTableHelper::GetQuest(one.code)).reportCode != 0;
}

bool QuestsWorld::Talk()
{
    // The quest lights is a topic in whatever state it is, since talking is what completes it.
    const auto isNext = [](const auto& one) { return one.code == lights || IsToReport(one); };
    auto next = std::ranges::find_if(held, [&](const auto& one) { return one.code == led && isNext(one); });
    if (next == held.end()) next = std::ranges::find_if(held, isNext);
    if (next != held.end()) {
        // Remembering the code here is what lets the end of this drama clear the quest.
        world.area.Send(A2C_play_drama{{.code = discussed = next->code}});
        return true;
    }
    // He asks for leaves only once.
    constexpr std::uint32_t waitsForTea = 1, hasTea = 2; // branches of the drama
    const bool isAsked = std::ranges::count(held, leaves, &quest_order_struct::code) != 0;
    if (!isAsked && !cleared.contains(leaves)) return false;
    // The quest isn't stored in discussed, so the end of this small talk clears nothing.
    world.area.Send(A2C_play_drama{{.code = leaves, .index = isAsked ? waitsForTea : hasTea}});
    return true;
}

bool QuestsWorld::MeetWatchman()
{
    const auto last = std::ranges::find(held, beyond, &quest_order_struct::code);
    // After the fire has been reached the state is get_bounty, so the watchman has no more to say
    // and the reward is left to Talk.
    if (last == held.end() || last->stateflag != quest_list_flag::order) return false;
    world.area.Send(A2C_play_drama{{.code = discussed = beyond, .index = watchmansWords}});
    return true;
}

void QuestsWorld::Lead(std::uint32_t code)
{
    constexpr vector3_struct underTheArch{0, 0, 38};
    if (world.Piece<Away>().Area() != 0) return; // the client asks again back in the field
    // Stored even if the checks below end the method, since Talk prefers this quest when several
    // are ready.
    led = code;
    const auto asked = std::ranges::find(held, code, &quest_order_struct::code);
    if (asked == held.end() && code != pond) return; // the guide leads to the pond without a quest
    const auto leadTo = [this](std::uint32_t object) { world.area.Send(A2C_show_moveguide_objectid{true, object}); };
    const bool isDone = asked != held.end() && IsToReport(*asked);
    const bool isBeyondArch = world.Piece<AreaWorld>().block != 1, seeksFire = code == beyond && !isDone;
    // If just one of the two is true, the player is on the wrong side and goes to the arch first.
    // With the quest beyond in block 1 that is the way out, with leaves in another block the way
    // back.
    if (isBeyondArch && seeksFire)
        leadTo(ChaptersWorld::watchman);
    else if (isBeyondArch || seeksFire)
        world.area.Send(A2C_show_moveguide{true, underTheArch});
    else if (isDone || code == lights)
        leadTo(ObjectsWorld::npc);
    else if (code == leaves)
        world.area.Send(A2C_show_moveguide{true, AreaWorld::gatheringPlace});
    else if (code == arch || code == lanterns)
        leadTo(world.Piece<ObjectsWorld>().PresentMonster());
    else if (code == pond)
        leadTo(MapsWorld::post);
}

void QuestsWorld::Track(std::uint32_t code)
{
    FeedWorld& feeds = world.Piece<FeedWorld>();
    // The category decides which of the three tracked codes is replaced. Each assignment inside a
    // message stores the code and sends it in one step, and the other two codes stay.
    switch (OrEmpty(QuestTableHelper::GetQuest(code)).category) {
    case enum_quest_category::mission:
        feeds.Track(enum_feed_type::active_mission, code);
        return world.area.Send(A2C_response_active_mission{0, mission = code});
    case enum_quest_category::daily:
        feeds.Track(enum_feed_type::active_daily, code);
        return world.area.Send(A2C_response_active_daily{0, daily = code});
    default:
        feeds.Track(enum_feed_type::active_quest, code);
        return world.area.Send(A2C_response_active_quest{0, quest = code});
    }
}

/// The client then tracks the next mission by itself.
void QuestsWorld::Untrack(std::uint32_t code)
{
    world.Piece<FeedWorld>().RemoveQuest(code);
    // Here 0 stands for no tracked quest, and Clear relies on it to decide whether the next main
    // quest may be tracked.
    if (quest == code) world.area.Send(A2C_response_active_quest{0, quest = 0});
    if (mission == code) world.area.Send(A2C_response_active_mission{0, mission = 0});
    if (daily == code) world.area.Send(A2C_response_active_daily{0, daily = 0});
}

void QuestsWorld::Clear(std::uint32_t code)
{
    const QuestData& data = OrEmpty(QuestTableHelper::GetQuest(code));
    Purse& purse = world.Piece<Purse>();
    const auto pay = [&](std::uint32_t rewardCode) {
        for (const auto& reward : QuestRewardTableHelper::GetRewards(rewardCode)) {
            purse.Give(reward.itemCode, reward.count);
            world.Piece<RewardsWorld>().OnGather(reward.itemCode, reward.count);
        }
    };
    const auto owns = [&](std::uint64_t hero) { // with or without a rarity
        return std::ranges::any_of(purse.Owned().character.characters, [&](const characterinformation_struct& one) {
            return one.code == hero ||
                   OrEmpty(CharacterTableHelper::GetCharacterData(one.code)).baseCharacterCode == hero;
        });
    };
    // Carries the outcome out of the callback below, so that the quest stays held when the price
    // can't be paid.
    bool isPaid = false;
    purse.Answer(A2C_response_quest_clear{.questcode = code}, [&](auto& reply) {
        // The items are taken before any reward is given, and if they are missing the callback
        // stops with nothing paid.
        if (data.clearType == quest_clear_type::collection_item &&
            !purse.Take({{data.clearParam1, static_cast<std::uint32_t>(data.clearParam2)}}))
            return false;
        pay(data.rewardCode);
        // Adds bonuses for heroes that the player owns. In group 0 every owned hero pays, while in
        // another group the loop stops at the first match, so the order of the grades matters.
        for (const auto& [group, grades] :
            QuestItemExtendRewardTableHelper::GetQuestItemExtendRewardDataList(data.itemextendRewardCode)) {
            for (const QuestItemExtendRewardData& bonus : grades) {
                if (!owns(bonus.itemCode)) continue;
                reply.itemexterndreward.push_back({bonus.code, bonus.itemCode});
                pay(bonus.rewardsCode);
                if (group != 0) break; // only the first grade that the player has reached
            }
        }
        return isPaid = true;
    });
    if (!isPaid) return;
    Tell(code, quest_list_flag::cleared);
    cleared.insert(code);
    TellCleared();
    if (code != lights) world.Piece<MenusWorld>().GrowYondel(20);
    // The main story goes on by itself: clearing 3601 gives 3602, and clearing 3602 gives 3603.
    // Tell has already set quest to 0 if the finished quest was the tracked one.
    if (code == lights || code == arch) {
        const std::uint32_t next = code == lights ? arch : beyond;
        Tell(next, quest_list_flag::order);
        if (quest == 0) Track(next); // otherwise the player tracks a side quest
    }
}

void QuestsWorld::TellCleared()
{
    std::map<std::uint64_t, std::int64_t> bits;
    for (const std::uint32_t code : cleared) {
        const QuestData& data = OrEmpty(QuestTableHelper::GetQuest(code));
        // The remainder is taken before the shift, so position 70 becomes bit 6, the value 64.
        // Quests that share an index are joined in one number.
        bits[data.clearIndex] |= std::int64_t{1} << data.clearBitPosition % 64;
    }
    A2C_request_flag told{.flagcategory = UserFlagModel::KeyToCategory(UserFlagKey::CategoryQuestClear)};
    for (const auto& [index, value] : bits) told.flags.push_back({.index = index, .value = value});
    // With nothing cleared no message is sent at all.
    if (!bits.empty()) world.area.Send(told);
}

void QuestsWorld::Tell(std::uint32_t code, std::uint32_t state)
{
    const quest_order_struct told{code, state, 0, {0}};
    // Erasing first keeps each code in the list at most once, and the new entry starts with a
    // count of 0 and no deadline.
    std::erase_if(held, [code](const auto& one) { return one.code == code; });
    if (state == quest_list_flag::order) held.push_back(told);
    world.area.Send(A2C_update_order_quest{{told}});
    if (state != quest_list_flag::order) Untrack(code);
    Update(); // so that a quest for items that the player owns leads to its reward at once
}

} // namespace yondel
