/*
 * Keeps one record for each goal in the master data and works out whether it is met, visible,
 * looked at or rewarded. Met goals come from IsGuideGoalMet, while the looked and reward states
 * are bits in the user flags. A claim goes to the server, and its reply sets the reward bit,
 * updates the record, raises the update event and shows the reward. Texts for the goals are
 * formatted here as well, depending on the goal's category.
 */
#include "menus/guide/adventurer_guide_model.h"

#include "boot/common_dialog_template.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/season_table_helper.h"
#include "menus/guide/guide_conditions.h"
#include "player/user_flag_model.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "story/quests/rewards/ui_quest_reward_window.h"
#include "ui/dialog/notices.h"

namespace yondel {

namespace {

// The looked and the reward state of a goal share the same index and bit and differ only in the
// category. The position is reduced to a bit within 64, so 70 reads bit 6; the places that set a
// bit must reduce it the same way.
bool HasBit(std::string_view category, const AdventurerGuideData& goal)
{
    return UserFlagModel::GetCategory(category).GetFlag(goal.rewardIndex, goal.rewardBitPosition % 64);
}

} // namespace

AdventurerGuideInfo::AdventurerGuideInfo(Row<AdventurerGuideData> data) : Data(data) { UpdateCleared(); }

bool AdventurerGuideInfo::IsRewardRecived() const { return HasBit(UserFlagKey::CategoryAdventurerGuideReward, *Data); }
bool AdventurerGuideInfo::IsAlreadyLooked() const { return HasBit(UserFlagKey::CategoryAdventurerGuideLooked, *Data); }

std::vector<Row<QuestRewardData>> AdventurerGuideInfo::GetRewardsData() const
{
    return All(QuestRewardTableHelper::GetRewards(Data->rewardCode));
}

bool AdventurerGuideInfo::UpdateCleared()
{
    // A received reward settles the goal: it stays clear even if the player no longer meets the
    // condition, for example after using up the items it asked for.
    if (IsRewardRecived()) return IsClear = true;
    // The previous result goes in as wasMet, which lets some conditions stay met. IsClear must
    // therefore still hold the old value here.
    IsClear = IsGuideGoalMet(*Data, IsClear);
    IsVisible = IsClear || Data->characterCode == 0 ||
                !ItemInventoryModel::Get().FindCharacterByBaseCode(Data->characterCode).empty();
    return IsClear;
}

void AdventurerGuideInfo::SetAlreadyLookedFlag()
{
    // Returning early keeps a goal that is shown again from updating the flag and raising the
    // event a second time.
    if (IsAlreadyLooked()) return;
    UserFlagModel::GetInstance().UpdateBit(
        UserFlagKey::CategoryAdventurerGuideLooked, Data->rewardIndex, Data->rewardBitPosition % 64, true);
    AdventurerGuideModel::Get().OnUpdateAdventurerInfo(*this);
}

void AdventurerGuideModel::Listen()
{
    Hear<&AdventurerGuideModel::OnBounty>();
    // The result is combined with |=, so a failed reply after a successful one doesn't take the
    // support back.
    Hear<A2C_support>(
        [this](const A2C_support& reply) { IsHelpSupported |= reply.result == enum_result_state::success; });
}

void AdventurerGuideModel::RefreshAdventurerGuideInfos()
{
    // The new records start with IsClear false, so conditions that rely on wasMet are checked
    // afresh. Code that needs current records has to fetch them again after this.
    goals.clear();
    for (const auto row : All(AdventurerGuideTableHelper::GetAdventurerGuideDataList()))
        goals.push_back(Shared<AdventurerGuideInfo>::Make(row));
    OnRefreshAdventureGuideInfoList();
}

AdventurerGuideModel::Goals AdventurerGuideModel::Where(
    const std::function<bool(const AdventurerGuideInfo&)>& test) const
{
    Goals found;
    for (const auto& goal : goals)
        if (test(*goal)) found.push_back(goal);
    return found;
}

AdventurerGuideModel::Goals AdventurerGuideModel::OfHero(std::uint64_t baseCharacterCode) const
{
    return Where([=](const auto& goal) { return goal.Data->characterCode == baseCharacterCode; });
}

// Gives an empty pointer for an unknown code, which the callers test; a claim or reward query for
// such a code then answers false.
Shared<AdventurerGuideInfo> AdventurerGuideModel::FindGoal(std::uint64_t code) const
{
    const auto found = std::ranges::find(goals, code, [](const auto& goal) { return goal->Data->code; });
    return found == goals.end() ? Shared<AdventurerGuideInfo>() : *found;
}

bool AdventurerGuideModel::ClearedBadgeFlag() const
{
    return std::ranges::any_of(
        goals, [](const auto& goal) { return goal->CanRewardRecived() || goal->IsShowNewBadge(); });
}

bool AdventurerGuideModel::IsRewardRecived(std::uint64_t code) const
{
    const auto goal = FindGoal(code);
    return goal && goal->IsRewardRecived();
}

bool AdventurerGuideModel::CanRewardRecived(std::uint64_t code) const
{
    const auto goal = FindGoal(code);
    return goal && goal->CanRewardRecived();
}

void AdventurerGuideModel::RequestAdventurerGuideBounty(std::uint64_t code)
{
    // The message carries the code in 32 bits, hence the cast.
    SendAndWait<A2C_response_adventurer_guide_bounty>(
        C2A_request_adventurer_guide_bounty{.adventurer_guide_code = static_cast<std::uint32_t>(code)}, AnyUpdate);
}

// A refusal is reported and changes nothing. After a success the order matters: the reward bit is
// set first, because UpdateCleared and the listeners of the update event read it to see that the
// reward has been received.
void AdventurerGuideModel::OnBounty(const A2C_response_adventurer_guide_bounty& reply)
{
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    const auto row = AdventurerGuideTableHelper::GetAdventurerGuideData(reply.adventurer_guide_code);
    if (row)
        UserFlagModel::GetCategory(UserFlagKey::CategoryAdventurerGuideReward)
            .UpdateBit(row->rewardIndex, row->rewardBitPosition % 64, true);
    if (const auto goal = FindGoal(reply.adventurer_guide_code)) {
        goal->UpdateCleared();
        OnUpdateAdventurerInfo(*goal);
    }
    // Rewards sent to the gift box get only a notice. The reward window, and with it
    // OnRewardWindowClose, is used only when there are none of these and the goal's row is known.
    if (!reply.present_rewards.empty())
        Tell("DIC_CMN_ITEM_GET_INVENTORY_SEND_GIFTBOX_MESSAGE2");
    else if (row)
        UIQuestRewardWindow::OpenRewardWindow(
            GetTitleText(*row), reply.rewards, WhileAlive(*this, [this] { OnRewardWindowClose(); }), true);
}

std::string AdventurerGuideModel::GetShortTitleText(const AdventurerGuideData& data)
{
    // Only the short title of a rarity goal has the condition's value put in; other short titles
    // are used as they are.
    return GuideCondition(data.category) == GuideCondition::Rarity ? Format(data.shortTitle, data.conditionValue)
                                                                   : std::string(data.shortTitle);
}

// Categories about a named hero format the title with the hero's name, and give an empty text if a
// row needed for that can't be found. Other titles are returned unformatted.
std::string AdventurerGuideModel::GetTitleText(const AdventurerGuideData& data)
{
    using enum GuideCondition;
    switch (GuideCondition(data.category)) {
    case Rarity:
    case BoardSlots:
    case SkillLevel:
    case AuxiliarySlots: {
        const auto hero = CharacterTableHelper::GetBaseCharacterData(data.conditionCode);
        return hero ? Format(data.title, hero->name, data.conditionValue) : "";
    }
    // Here conditionValue isn't an amount but the code of a board effect. The effect's row leads
    // to its material item, whose name completes the title.
    case BoardEffect: {
        const auto hero = CharacterTableHelper::GetBaseCharacterData(data.conditionCode);
        const auto effect = EquipmentBoardTableHelper::GetEquipmentBoardEffectData(data.conditionValue);
        const auto rune = effect ? StackedItemTableHelper::GetStackItem(effect->materialItemCode) : nullptr;
        return hero && rune ? Format(data.title, hero->name, rune->name) : "";
    }
    default:
        return std::string(data.title);
    }
}

} // namespace yondel
