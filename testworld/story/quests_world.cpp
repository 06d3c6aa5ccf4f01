#include "testworld/story/quests_world.h"

#include "core/game_time.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "protocol/battle.h"
#include "protocol/enums.h"
#include "protocol/field.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "testworld/field/objects_world.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/social/feed_world.h"
#include "testworld/test_world.h"

namespace yondel {
namespace {

const WorldPiece::Joins<QuestsWorld> joins;

} // namespace

QuestsWorld::QuestsWorld(TestWorld& world) : WorldPiece(world)
{
    using State = quest_list_flag::type;
    held = {{arch, State::order, 0, {1}}, {greeting, State::order, 0, {0}}, {training, State::get_bounty, 0, {1}},
        {victories, State::order, 0, {4}}, {firstOfWeek, State::order, 0, {4}}, {secondOfWeek, State::order, 0, {4}}};
    world.On<C2A_request_quest_list>([this](const auto&) {
        constexpr std::uint64_t hour = 3600;
        for (auto& one : held)
            if (one.code >= victories && one.limit_time == 0)
                one.limit_time = GameTime::Now().time / 1000 + (one.code == victories ? 5 * hour : 80 * hour);
        this->world.area.Send(A2C_response_quest_list{quest, mission, daily, held});
    });
    world.On<C2A_send_chat_message>([this](const auto&) {
        const auto mine = std::ranges::find(held, greeting, &quest_order_struct::code);
        if (mine != held.end() && mine->stateflag == State::order) Achieve(greeting);
    });
    world.On<C2A_request_active_quest>([this](const auto& request) { Track(request.questcode); });
    world.On<C2A_request_start_auto_questtarget_move>([this](const auto& request) {
        const auto asked = std::ranges::find(held, request.questcode, &quest_order_struct::code);
        if (request.questcode == arch && asked != held.end() && asked->stateflag == State::order)
            this->world.area.Send(A2C_show_moveguide_objectid{true, ObjectsWorld::monster});
    });
    // An imp asks to join when it has been beaten.
    world.On<C2A_request_battle_invite_monster>([this](const auto&) { CountImp(); });
    world.On<C2A_response_quest_order_window>([this](const auto& answer) {
        if (answer.result == 0) Tell(answer.questcode, State::order);
    });
    world.On<C2A_request_order_quest>([this](const auto& request) {
        Tell(request.questcode, State::order);
        this->world.area.Send(A2C_response_order_quest{.questcode = request.questcode});
    });
    world.On<C2A_request_destroy_quest>([this](const auto& request) { Tell(request.questcode, State::blank); });
    world.On<C2A_request_quest_clear>([this](const auto& request) { Clear(request.questcode); });
    world.On<C2A_request_battle_memories_info>(
        [this](const auto&) { this->world.area.Send(A2C_response_battle_memories_info{}); });
}

void QuestsWorld::Keep(Memory& memory) { memory.Keep("quests", held, quest, mission, daily); }

void QuestsWorld::CountImp()
{
    const auto mine = std::ranges::find(held, arch, &quest_order_struct::code);
    if (mine == held.end() || mine->stateflag != quest_list_flag::order) return;
    std::uint32_t& imps = mine->param.front();
    ++imps;
    world.area.Send(A2C_update_order_quest{{*mine}});
    if (imps >= OrEmpty(QuestTableHelper::GetQuest(arch)).clearParam2) Achieve(arch);
}

void QuestsWorld::Offer(std::uint32_t code) { world.area.Send(A2C_request_quest_order_window{.questcode = code}); }

void QuestsWorld::Achieve(std::uint32_t code)
{
    for (auto& one : held)
        if (one.code == code) one.stateflag = quest_list_flag::get_bounty;
    world.area.Send(A2C_achievement_quest{code, true});
}

void QuestsWorld::OnWin()
{
    const auto asked = std::ranges::find(held, leaves, &quest_order_struct::code);
    if (asked != held.end() && asked->stateflag == quest_list_flag::order) Achieve(leaves);
}

bool QuestsWorld::Report()
{
    const auto asked = std::ranges::find(held, leaves, &quest_order_struct::code);
    if (asked == held.end() || asked->stateflag != quest_list_flag::get_bounty) return false;
    Clear(leaves);
    return true;
}

void QuestsWorld::Track(std::uint32_t code)
{
    FeedWorld& feeds = world.Piece<FeedWorld>();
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

void QuestsWorld::Clear(std::uint32_t code)
{
    const QuestData& data = OrEmpty(QuestTableHelper::GetQuest(code));
    Purse& purse = world.Piece<Purse>();
    const auto pay = [&](std::uint32_t rewardCode) {
        for (const auto& reward : QuestRewardTableHelper::GetRewards(rewardCode))
            purse.Give(reward.itemCode, reward.count);
    };
    purse.Answer(A2C_response_quest_clear{.questcode = code}, [&](auto& reply) {
        pay(data.rewardCode);
        for (const auto& bonus :
            QuestItemExtendRewardTableHelper::GetQuestItemExtendRewardDataGroup(data.itemextendRewardCode, 0)) {
            reply.itemexterndreward.push_back({bonus.code, bonus.itemCode});
            pay(bonus.rewardsCode);
        }
        return true;
    });
    if (purse.refusal != 0) return;
    Tell(code, quest_list_flag::cleared);
    if (code == training) Offer(leaves);
}

void QuestsWorld::Tell(std::uint32_t code, std::uint32_t state)
{
    const quest_order_struct told{code, state, 0, {0}};
    std::erase_if(held, [code](const auto& one) { return one.code == code; });
    if (state == quest_list_flag::order)
        held.push_back(told);
    else
        world.Piece<FeedWorld>().RemoveQuest(code);
    world.area.Send(A2C_update_order_quest{{told}});
}

} // namespace yondel
