/*
 * Plays the server's part for the heroes' stories and the bookshelf. Touching the watchman starts
 * a question; the branch in which it ends names a hero, whose next uncleared episode is then told
 * as a drama, and only a drama heard to its end raises the progress. Progress, collected rewards
 * and read marks are maps of flags that go to the client on entering and, except for the read
 * marks, after a change as well. The handlers share the state of the conversation, so a drama's
 * end is understood by what was begun before it.
 */
#include "testworld/story/chapters_world.h"

#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "player/user_flag_model.h"
#include "protocol/field.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "testworld/field/objects_world.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/story/quests_world.h"
#include "testworld/test_world.h"

namespace yondel {

namespace {

const WorldPiece::Joins<ChaptersWorld> joins;

constexpr std::uint64_t brennasStory = 50;
constexpr std::uint32_t mistyMeadow = 2, question = 5300; // the question is a drama

} // namespace

// Brenna's story starts at progress 10, which makes her first episode cleared, with its reward
// still to be collected.
ChaptersWorld::ChaptersWorld(TestWorld& in) : WorldPiece(in), progress{{brennasStory, 10}}
{
    world.On<C2A_request_story_quest_bounty>([this](const auto& request) {
        const CharacterStoryData& episode = OrEmpty(CharacterStoryTableHelper::GetCharacterStory(request.storycode));
        // Each episode has one bit in the value of its story, and earlier bits stay set: bit 2
        // adds 4. The 1 is 64 bits wide so that bits above 31 work too.
        rewards[episode.rewardIndex] |= std::int64_t{1} << episode.rewardBitPotion;
        SendFlags(UserFlagKey::CategoryStoryClear, rewards);
        world.area.Send(A2C_response_story_quest_bounty{0, request.storycode, Pay(episode.storyRewardCode)});
    });
    world.On<C2A_request_setflag>([this](const auto& request) {
        // Replaces the old value instead of adding bits, so the client has to send all marks of a
        // story together.
        if (request.category == UserFlagModel::KeyToCategory(UserFlagKey::IndexStoryDisplay))
            read[request.index] = request.value;
    });
    ServeWatchman();
    ServeBookshelf();
}

void ChaptersWorld::Describe(A2C_area_initialize& start)
{
    constexpr std::int32_t campfire = 100390020;
    constexpr vector3_direction_struct place{-1.8f, 0, 5, 170}, fire{-3.2f, 0, 4.4f};
    if (!hasWatchman) return;
    // Only the block of Misty Meadow gets the watchman and his fire, and only at the moment when
    // the area is described.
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
    constexpr std::uint32_t heard = 1; // the branch in which the drama of an episode ends
    world.On<C2A_block_objecttouch>([this](const auto& touch) {
        // The quests come first: if the watchman has something to say for one, he doesn't ask.
        // MeetWatchman isn't called for other objects, and touching one of those drops a pending
        // question.
        isAsking = touch.toobjectid == watchman && !world.Piece<QuestsWorld>().MeetWatchman();
        if (isAsking) world.area.Send(A2C_play_drama{{.code = question}});
    });
    world.On<C2A_end_play_drama>([this](const auto& end) {
        constexpr std::uint64_t heroes = 601'340'000; // each answer leads to the branch with the rest of a hero's code
        // Emptied at once, so that the end of some later drama can't be mistaken for the end of
        // this episode. It must happen before Tell, which sets it anew.
        const auto episode = CharacterStoryTableHelper::GetCharacterStory(std::exchange(told, 0));
        // The result is added to the common part of the heroes' codes: branch 1 gives 601340001,
        // Brenna.
        if (std::exchange(isAsking, false)) return Tell(heroes + end.resultcode);
        // A drama that ends in another branch leaves the progress alone, so the same episode is
        // offered again next time.
        if (!episode || end.resultcode != heard) return;
        progress[episode->index] = episode->value;
        SendFlags(UserFlagKey::StoryProgressCategory, progress);
        world.Piece<RewardsWorld>().Count(RewardsWorld::talesHeard);
    });
}

void ChaptersWorld::Tell(std::uint64_t baseCharacterCode)
{
    constexpr std::uint32_t noMore = 103; // a branch of the question
    const auto stories = CharacterStoryTableHelper::GetCharacterStories(baseCharacterCode, StoryType::NORMAL);
    if (stories.empty()) return; // the player wants to hear none
    const auto episodes = SortedBy(stories, &CharacterStoryData::orderNo);
    // The episodes are sorted by their order, so the first uncleared one is the next to hear.
    const auto episode = std::ranges::find_if(episodes, [this](const auto& one) { return !IsCleared(*one); });
    if (episode == episodes.end()) {
        // Nothing is noted as told here, so the end of this closing remark changes no progress.
        next = {.code = question, .index = noMore};
    } else {
        told = (*episode)->code;
        next = {.code = static_cast<std::uint32_t>(told)};
    }
}

/// Begins a drama only after the client has heard that the last one is over.
void ChaptersWorld::Update()
{
    // Emptying the optional while sending makes each drama start once.
    if (next) world.area.Send(A2C_play_drama{*std::exchange(next, std::nullopt)});
}

// Progress is cumulative: at 10 an episode with value 10 is cleared and one with 20 isn't. A story
// without an entry has no cleared episode. The comparison is correct even if one side is signed
// and the other isn't.
bool ChaptersWorld::IsCleared(const CharacterStoryData& episode) const
{
    const auto reached = progress.find(episode.index);
    return reached != progress.end() && std::cmp_greater_equal(reached->second, episode.value);
}

std::vector<stack_item_struct> ChaptersWorld::Pay(std::uint32_t rewardCode)
{
    std::vector<stack_item_struct> items;
    for (const QuestRewardData& reward : QuestRewardTableHelper::GetRewards(rewardCode)) {
        items.push_back({reward.itemCode, reward.count});
        world.Piece<Purse>().Give(reward.itemCode, reward.count);
    }
    return items;
}

// The conversation itself isn't kept, so a drama under way is forgotten and its episode stays
// uncleared.
void ChaptersWorld::Keep(Memory& memory) { memory.Keep("stories", progress, rewards, read, unreceived); }

void ChaptersWorld::ServeBookshelf()
{
    world.On<C2A_request_get_bookshelf_list>([this](const auto&) {
        A2C_response_get_bookshelf_list reply{refusal};
        // The client expects groups of 64 codes, each with a mask. 5101 / 64 * 64 is 5056 and 5101
        // % 64 is 45, so the entry is 5056 with bit 45.
        for (const std::uint64_t code : unreceived)
            reply.history_books.unreceived_comp_list.push_back({code / 64 * 64, std::uint64_t{1} << code % 64});
        world.area.Send(reply);
    });
    world.On<C2A_request_receive_reward_bookshelf>([this](const auto& request) {
        // A refused request leaves the entry in the set, so it is listed again.
        if (refusal == 0) unreceived.erase(request.code);
        world.area.Send(
            A2C_response_receive_reward_bookshelf{refusal, request.code, Pay(refusal == 0 ? firstEpisode : 0)});
    });
}

// Sends the whole map, not only the entry that has changed.
void ChaptersWorld::SendFlags(std::string_view categoryKey, const Flags& flags)
{
    A2C_request_flag told{.flagcategory = UserFlagModel::KeyToCategory(categoryKey)};
    for (const auto& [index, value] : flags) told.flags.push_back({.index = index, .value = value});
    world.area.Send(told);
}

// Sets the value outright, without a drama, and tells the client at once.
void ChaptersWorld::Advance(std::int64_t value)
{
    progress[brennasStory] = value;
    SendFlags(UserFlagKey::StoryProgressCategory, progress);
}

void ChaptersWorld::OnEnter()
{
    SendFlags(UserFlagKey::StoryProgressCategory, progress);
    SendFlags(UserFlagKey::CategoryStoryClear, rewards);
    SendFlags(UserFlagKey::IndexStoryDisplay, read);
}

} // namespace yondel
