#include "testworld/story/chapters_world.h"

#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "player/user_flag_model.h"
#include "protocol/field.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "testworld/field/objects_world.h"
#include "testworld/memory.h"
#include "testworld/test_world.h"

namespace yondel {

namespace {

const WorldPiece::Joins<ChaptersWorld> joins;

constexpr std::uint64_t flagIndex = 50;
constexpr std::uint32_t watchman = 150, mistyMeadow = 2;
constexpr std::int64_t firstCleared = 10, secondCleared = 20; // the story's progress

std::vector<stack_item_struct> ItemsOf(std::uint32_t rewardCode)
{
    std::vector<stack_item_struct> items;
    for (const QuestRewardData& reward : QuestRewardTableHelper::GetRewards(rewardCode))
        items.push_back({reward.itemCode, reward.count});
    return items;
}

} // namespace

ChaptersWorld::ChaptersWorld(TestWorld& in) : WorldPiece(in)
{
    world.On<C2A_request_story_quest_bounty>([this](const auto& request) {
        const CharacterStoryData& episode = OrEmpty(CharacterStoryTableHelper::GetCharacterStory(request.storycode));
        rewardBits |= std::int64_t{1} << episode.rewardBitPotion;
        SendFlag(UserFlagKey::CategoryStoryClear, rewardBits);
        world.area.Send(A2C_response_story_quest_bounty{0, request.storycode, ItemsOf(episode.storyRewardCode)});
    });
    world.On<C2A_request_setflag>([this](const auto& request) {
        if (request.category == UserFlagModel::KeyToCategory(UserFlagKey::IndexStoryDisplay)) readBits = request.value;
    });
    ServeWatchman();
    ServeBookshelf();
}

void ChaptersWorld::Describe(A2C_area_initialize& start)
{
    constexpr std::int32_t campfire = 100390020;
    constexpr vector3_direction_struct place{-1.8f, 0, 5, 170}, fire{-3.2f, 0, 4.4f};
    if (!hasWatchman) return;
    for (block_data_struct& block : start.areas.blocks) {
        if (block.blockid != mistyMeadow) continue;
        blockobject_struct& npc = block.blockobjects.emplace_back(world.Piece<ObjectsWorld>().Npc(watchman, place));
        npc.baseinformatin.position.blockid = block.blockid;
        npc.baseinformatin.code = secondEpisode;
        block.eventlocations.push_back({.eventlocid = watchman,
            .type = enum_blockrect_type::rect,
            .position = fire,
            .scale = {1, 1, 1},
            .active = true,
            .locationtype = enum_event_type::effect,
            .typeargs = {campfire}});
    }
}

void ChaptersWorld::ServeWatchman()
{
    constexpr std::uint32_t episode = 0, heard = 1, afterwards = 3; // branches of the drama
    world.On<C2A_block_objecttouch>([this](const auto& touch) {
        if (touch.toobjectid != watchman) return;
        isTelling = progress == firstCleared;
        world.area.Send(A2C_play_drama{{.code = secondEpisode, .index = isTelling ? episode : afterwards}});
    });
    world.On<C2A_end_play_drama>([this](const auto& end) {
        if (std::exchange(isTelling, false) && end.resultcode == heard) Advance(secondCleared);
    });
}

void ChaptersWorld::Keep(Memory& memory) { memory.Keep("chapters", progress, rewardBits, readBits, unreceived); }

void ChaptersWorld::ServeBookshelf()
{
    world.On<C2A_request_get_bookshelf_list>([this](const auto&) {
        A2C_response_get_bookshelf_list reply{refusal};
        for (const std::uint64_t code : unreceived)
            reply.history_books.unreceived_comp_list.push_back({code / 64 * 64, std::uint64_t{1} << code % 64});
        world.area.Send(reply);
    });
    world.On<C2A_request_receive_reward_bookshelf>([this](const auto& request) {
        if (refusal == 0) unreceived.erase(request.code);
        world.area.Send(
            A2C_response_receive_reward_bookshelf{refusal, request.code, ItemsOf(refusal == 0 ? firstEpisode : 0)});
    });
}

void ChaptersWorld::SendFlag(std::string_view categoryKey, std::int64_t value)
{
    world.area.Send(A2C_request_flag{
        .flagcategory = UserFlagModel::KeyToCategory(categoryKey), .flags = {{.index = flagIndex, .value = value}}});
}

void ChaptersWorld::Advance(std::int64_t value) { SendFlag(UserFlagKey::StoryProgressCategory, progress = value); }

void ChaptersWorld::OnEnter()
{
    Advance(progress);
    SendFlag(UserFlagKey::CategoryStoryClear, rewardBits);
    SendFlag(UserFlagKey::IndexStoryDisplay, readBits);
}

} // namespace yondel
