#include "story/drama/drama_commands.h"

#include "boot/game_main_object.h"
#include "characters/character_inventory_info.h"
#include "core/ui_utility.h"
#include "items/inventory/item_inventory_model.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "story/ui_drama.h"

#include "engine/ui/ui_sprite.h"

namespace yondel {
namespace drama_commands {
namespace {

/// A condition and its number of values. In the command, the branch follows the values.
struct Condition {
    std::string_view name;
    std::size_t values;
    bool (*holds)(const DramaWord& word);
};

std::int64_t FlagOf(const DramaWord& word)
{
    return UserFlagModel::GetCategory(word.Get<std::uint64_t>(2)).GetValue(word.Get<std::uint64_t>(3));
}

bool StoryFlagIs(std::string_view key, const DramaWord& word)
{
    return UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetValue(key) == word.Get<std::int64_t>(2);
}

bool HasAvatar(std::int32_t species, std::optional<std::int32_t> gender = {})
{
    const auto avatar = ItemInventoryModel::Get().GetAvatar(species);
    if (!avatar) return GameMainObject::IsOfflineMode();
    return !gender || static_cast<std::int32_t>(OrEmpty(avatar->Data()).gender) == *gender;
}

bool FlagBitIs(const DramaWord& word)
{
    const std::uint64_t bit = std::uint64_t{1} << (word.Get<std::uint32_t>(4) % 64);
    return (FlagOf(word) & static_cast<std::int64_t>(bit)) == word.Get<std::int64_t>(5);
}

bool FlagCompares(const DramaWord& word)
{
    const std::int64_t flag = FlagOf(word), value = word.Get<std::int64_t>(4);
    if (word[1].ends_with("_over")) return flag >= value;
    return word[1].ends_with("_under") ? flag <= value : flag == value;
}

bool HasCharacter(const DramaWord& word)
{
    const auto baseCode = word.Get<std::uint64_t>(2);
    for (const auto& [serial, character] : ItemInventoryModel::Get().CharacterInventoryInfoDic())
        if (character->Data() && character->BaseCharacterCode() == baseCode) return true;
    return false;
}

// The first matching name is used, so a longer name has to come before its own prefix. The same goes for the commands
// below.
constexpr Condition conditions[] = {
    {"avatar_species", 1, [](const DramaWord& word) { return HasAvatar(word.Get<int>(2)); }},
    {"avatar_gender", 2, [](const DramaWord& word) { return HasAvatar(word.Get<int>(2), word.Get<int>(3)); }},
    {"story_species", 1, [](const DramaWord& word) { return StoryFlagIs(UserFlagKey::IndexSinarioSpecies, word); }},
    {"story_gender", 1, [](const DramaWord& word) { return StoryFlagIs(UserFlagKey::IndexSinarioGender, word); }},
    {"user_flag_bit", 4, FlagBitIs},
    {"user_flag", 3, FlagCompares},
    {"quest_achieved", 1, [](const DramaWord& word) { return word.Get<std::uint32_t>(2) != 0; }},
    {"have_characater", 1, HasCharacter},
    {"platform", 1, [](const DramaWord& word) { return word[2] == "Android"; }},
};

void IfChainDrama(UIDrama& drama, const DramaWord& word)
{
    for (const Condition& condition : conditions) {
        if (!word[1].starts_with(condition.name)) continue;
        if (condition.holds(word)) drama.AnalysisChainIndex = word.Get<int>(2 + condition.values);
        return;
    }
}

void RandomChainDrama(UIDrama& drama, const DramaWord& word)
{
    std::vector<int> branches;
    for (std::size_t at = 1; at < word.size(); ++at)
        if (const auto branch = word.Try<int>(at)) branches.push_back(*branch);
    if (branches.empty()) return;
    drama.AnalysisChainIndex =
        branches.at(static_cast<std::size_t>(UIUtility::Random(0, static_cast<int>(branches.size()) - 1)));
}

/// These commands do nothing: characters aren't paused in the field or in a battle.
void PauseCharacter(UIDrama&, const DramaWord&) {}

constexpr std::pair<std::string_view, Command*> commands[] = {
    {"/chain_drama", [](UIDrama& drama, const DramaWord& word) { drama.AnalysisChainIndex = word.Get<int>(1); }},
    {"/pause_on", [](UIDrama& drama, const DramaWord&) { drama.IsPause = true; }},
    {"/pause_off", [](UIDrama& drama, const DramaWord&) { drama.IsPause = false; }},
    {"/filter_on", [](UIDrama& drama, const DramaWord&) { drama.filterSprite->SetEnabled(true); }},
    {"/filter_off", [](UIDrama& drama, const DramaWord&) { drama.filterSprite->SetEnabled(false); }},
    {"/if_chain_drama", IfChainDrama},
    {"/random_chain_drama", RandomChainDrama},
    {"/fade", Fade},
    {"/effect", PlayEffect},
    {"/ui_effect", PlayUIEffect},
    {"/env_anim", EnvAnimation},
    {"/flash_anim_back", BackFlashAnimation},
    {"/flash_anim", FlashAnimation},
    {"/old_tale", OldTale},
    {"/set_post_effect", SetPostEffect},
    {"/play_se", PlaySE},
    {"/play_bgm", PlayBGM},
    {"/end_bgm", EndBGM},
    {"/play_movie", PlayMovie},
    {"/play_npc_join", PlayNpcJoin},
    {"/stop_all", PauseCharacter},
    {"/restart_all", PauseCharacter},
    {"/description", Description},
    {"/config", SetConfig},
    {"/reset_balloon", ResetBalloon},
    {"/load_end", LoadEnd},
    {"/load_start", LoadStart},
    {"/hide_menu", HideMenu},
    {"/open_menu_window", OpenMenu},
    {"/show_facility_model", ShowYondelFacilityModel},
    {"/open_world_map", OpenWorldMap},
    {"/confirmation", Confirmation},
    {"/dungeon_exit_confirmation", DungeonExitConfirmation},
    {"/open_menu_quest_order", OrderQuest},
    {"/send_quest_clear", SendQuestClear},
    {"/send_synchronize_quest_clear", SendSynchronizeQuestClear},
    {"/goto_avatar_setup", GoToAvatarSetup},
    {"/goto_avatar_item_purchase", GotoAvatarItemPurchase},
    {"/tutorial", StartTutorial},
    {"/story_start", StoryStart},
    {"/story_end", StoryEnd},
    {"/play_current_bgm", CurrentBgm},
    {"/wait_seconds", WaitSeconds},
    {"/headline_text", HeadlineText},
    {"/qvx_top_open", YondelBattleTopMenu},
};

} // namespace
} // namespace drama_commands

void RunDramaCommand(UIDrama& drama, std::string_view word)
{
    for (const auto& [name, command] : drama_commands::commands)
        if (word.starts_with(name)) return command(drama, DramaWord(word));
}

} // namespace yondel
