/*
 * Lists the members of the player's group in an instance dungeon, a war or an enigma. OnAppear
 * stores the area kind and listens to that area's model; each update of the members runs
 * SetupList, which turns the model's data into FieldMember records and refills the cells. The
 * account ids of the last fill are kept so that only newcomers blink. Whether the list is unfolded
 * is a static flag, so the choice outlives the window. In a war the list also offers one running
 * feed to pick up.
 */
#include "menus/field_menu/member_list.h"

#include "core/object_helpers.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/notices/area_notices.h"
#include "modes/dungeon_models.h"
#include "modes/dungeons/rooms/member_windows.h"
#include "modes/enigma/field/ui_enigma_field_detail_window.h"
#include "modes/enigma_model.h"
#include "modes/shared/guild_flag.h"
#include "modes/shared/ranking_list.h"
#include "modes/war_models.h"
#include "player/user_info_model.h"
#include "social/feed/feed_model.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/enum_names.h"
#include "engine/ui/tween.h"

#include <ranges>

namespace yondel {
namespace {

// This table is also a filter: UpdateAllFeedInfo passes over a feed whose type has no key here.
constexpr EnumName<enum_feed_type::type> warFeeds[] = {
    {enum_feed_type::info_war_start_entry, "DIC_FEED_INFO_WAR_START_ENTRY"},
    {enum_feed_type::info_war_end_matching, "DIC_FEED_INFO_WAR_END_MATCHING"},
    {enum_feed_type::info_war_round_interval_result, "DIC_FEED_INFO_WAR_ROUND_INTERVAL_RESULT"},
    {enum_feed_type::info_war_round_result, "DIC_FEED_INFO_WAR_ROUND_RESULT"},
    {enum_feed_type::info_war_season_result, "DIC_FEED_INFO_WAR_SEASON_RESULT"},
};

} // namespace

std::string_view FieldMember::SpriteInInstanceDungeon(std::uint32_t status)
{
    if (status == enum_instancedungeon_member_status::exitroom) return "exit";
    // Any status other than exitroom and dead, even an unknown one, counts as fighting.
    return status == enum_instancedungeon_member_status::dead ? "watching" : "fighting";
}

std::string_view FieldMember::SpriteInWar(std::uint32_t status)
{
    switch (status) {
    case enum_war_ally_status::battle:
        return "in_combat";
    case enum_war_ally_status::visit_battle:
        return "watching";
    case enum_war_ally_status::exitroom:
        return "exit";
    default:
        return "fighting";
    }
}

// A plain area yields an empty list.
std::vector<FieldMember> FieldMember::Of(AreaKind area)
{
    std::vector<FieldMember> members;
    if (area == AreaKind::InstanceDungeon) {
        const auto& room = InstanceDungeonModel::Get().AccountDataList;
        for (const auto& [id, data] : room) members.push_back({id, data.name, SpriteInInstanceDungeon(data.status)});
        // Sorts by the numeric status, and members with equal status keep their order: A, B, C
        // with 2, 1, 2 become B, A, C. The lookup with at() cannot fail, because every id was
        // taken from the same map.
        std::ranges::stable_sort(
            members, {}, [&](const FieldMember& member) { return room.at(member.accountId).status; });
    } else if (area == AreaKind::War) {
        for (const WarModelAllyPlayerInfo& ally : WarModel::Get().AllyGroupPlayerList)
            if (ally.AccountId != UserInfoModel::Get().AccountId)
                members.push_back(
                    {ally.AccountId, ally.PlayerName, SpriteInWar(ally.State), ally.RemainingBattleCount});
    } else if (area == AreaKind::Enigma) {
        for (const auto& [id, ally] : EnigmaModel::Get().AllyPlayerList) members.push_back({id, ally.name, "fighting"});
    }
    return members;
}

void UIFieldMenuMemberListCell::Setup(const FieldMember& member, bool isNewMember)
{
    UIUtility::SetSprite(statusIcon, std::string(member.statusSprite), true);
    ShowPlayersName(nameLabel, member.name);
    UIUtility::SetLabelText(statusNumLabel, std::to_string(member.statusNum));
    // Only the war fills in this number, so elsewhere the label is hidden, as it is for a member
    // with no battles left.
    UIUtility::SetActive(statusNumLabel, member.statusNum != 0);
    // A delayed StopBlinking from an earlier Setup of this cell would otherwise cut the new
    // blinking short.
    StopRoutines();
    if (!isNewMember || !alphaAnimation || !object.Active()) return StopBlinking();
    alphaAnimation->Rewind();
    alphaAnimation->PlayForward();
    Delay(*this, GameSettingsHelper::FieldAddMemberAlphaAnimationTime, [this] { StopBlinking(); });
}

void UIFieldMenuMemberListCell::StopBlinking()
{
    if (!alphaAnimation) return;
    // The animation may be stopped at any point, so full opacity is restored by hand.
    alphaAnimation->SetValue(1);
    alphaAnimation->SetEnabled(false);
}

void UIFieldMenuMemberListCell::Fold(bool isFolded, float seconds)
{
    if (!scaleAnimation) return;
    scaleAnimation->duration = seconds;
    scaleAnimation->Play(isFolded);
}

UIFieldMenuMemberList::UIFieldMenuMemberList() = default;

void UIFieldMenuMemberList::OnAppear()
{
    using List = UIFieldMenuMemberList;
    // The other methods go by this stored kind, so it must be set before SetupList runs.
    fieldMode = CurrentAreaKind();
    // Hidden in every area at first. In a war, UpdateAllFeedInfo may show it again below.
    UIUtility::SetActive(pickupFeedButton, false);
    UIUtility::SetActive(enigmaScoreRoot, fieldMode == AreaKind::Enigma);
    if (fieldMode == AreaKind::InstanceDungeon) {
        Hear<&List::SetupList>(InstanceDungeonModel::Get().OnUpdateInstanceDungeonAccountData);
    } else if (fieldMode == AreaKind::War) {
        Hear<&List::SetupList>(WarModel::Get().OnUpdateFieldAllyAccountData);
        Hear<&List::UpdateAllFeedInfo>(FeedModel::GetInstance().OnUpdateFeedInfo);
        UpdateAllFeedInfo();
        UIUtility::SetActive(detailButton, false);
    } else if (fieldMode == AreaKind::Enigma) {
        Hear<&List::SetupList>(EnigmaModel::Get().OnUpdateFieldAllyAccountData);
        Hear<&List::SetEnigmaScoreLabel>(EnigmaModel::Get().OnUpdateEnigmaScore);
        // This completes OnClickDetail in an enigma: the click only sends a request, and the
        // window opens when the member data arrives.
        Hear(
            EnigmaModel::Get().OnUpdateGuildMemberData, [](const std::vector<enigma_ally_information_struct>& members) {
                WindowManager::CreateAndOpen<&UIEnigmaFieldDetailWindow::Setup>(members);
            });
    }
    SetupList();
    HearFieldSight();
    // Must follow SetupList, because it also sets the fold of the cells created there.
    SetButtonSprite();
}

/// The notice with the area's name slides over the detail button, which hides meanwhile.
void UIFieldMenuMemberList::HearFieldSight()
{
    const auto* menu = object.Above<UIFieldMenu>();
    UIFieldSightNotification* notice = menu ? menu->GetFieldSightNotification() : nullptr;
    // Without a field menu above or a notice in it, nothing ever covers the detail button.
    if (!notice) return;
    Hear(notice->OnPlayAnimation, [this] { UIUtility::SetActive(detailButton, false); });
    Hear<&UIFieldMenuMemberList::OnFinishFieldSightNotification>(notice->OnFinishAnimation);
}

void UIFieldMenuMemberList::OnFinishFieldSightNotification()
{
    // OnDisappear calls this too, so a button hidden by a notice that is still playing does not
    // stay hidden. In a war there is no detail button to bring back.
    UIUtility::SetActive(detailButton, fieldMode != AreaKind::War);
}

void UIFieldMenuMemberList::SetupList()
{
    if (fieldMode == AreaKind::Enigma) SetEnigmaScoreLabel();
    ShowMembers(FieldMember::Of(fieldMode));
}

void UIFieldMenuMemberList::ShowMembers(const std::vector<FieldMember>& members)
{
    memberCells.Refill(grid, cellPrefab, members, [this](UIFieldMenuMemberListCell& cell, const FieldMember& member) {
        // The comparison needs the ids of the previous fill, so they are replaced only afterwards.
        // With 1 and 2 before and 2 and 3 now, only 3 blinks; if 1 comes back later, it blinks
        // again. On the first fill everyone is new.
        cell.Setup(member, !oldPlayerIdList.contains(member.accountId));
        if (IsMemberListOpen)
            cell.OnListOpen(true);
        else
            cell.SetClose();
    });
    oldPlayerIdList.clear();
    for (const FieldMember& member : members) oldPlayerIdList.insert(member.accountId);
}

void UIFieldMenuMemberList::SetEnigmaScoreLabel()
{
    UIUtility::SetLabelText(enigmaScoreLabel, std::to_string(EnigmaModel::Get().CurrentEnigmaScore()));
}

void UIFieldMenuMemberList::OnClickOpenAndClose()
{
    IsMemberListOpen = !IsMemberListOpen;
    SetButtonSprite();
}

void UIFieldMenuMemberList::SetButtonSprite()
{
    for (const auto& cell : memberCells) cell->OnListOpen(IsMemberListOpen);
    // The flag is negated because these tweens hide their parts when played forward.
    for (const Ref<TweenAlpha>& tween : {detailTween, pickupFeedTween, enigmaScoreTween})
        if (tween) tween->Play(!IsMemberListOpen);
    if (!openCloseButton) return;
    openCloseButton->LookOf(UIButton::State::Normal).sprite = IsMemberListOpen ? "feed_btn01" : "feed_btn03";
    openCloseButton->ShowState();
}

void UIFieldMenuMemberList::OnClickDetail()
{
    // In an enigma and a war the click only requests the members. In a dungeon the window opens
    // directly.
    if (fieldMode == AreaKind::Enigma) return EnigmaModel::Get().RequestGuildMemberInfo();
    if (fieldMode == AreaKind::War) return WarModel::Get().RequestGroupMemberInfo(WarModel::Get().AllyGroupID());
    WindowManager::CreateAndOpen<&UIInstanceDungeonRoomDetailWindow::Setup>();
}

void UIFieldMenuMemberList::UpdateAllFeedInfo()
{
    // Cleared first, so that no old feed remains when none matches. The first running feed with a
    // key wins, in the order of the container.
    pickupFeed = nullptr;
    for (const auto& [id, feed] : FeedModel::GetInstance().FeedBaseInfos) {
        const std::string_view key = NameOf(warFeeds, feed->FeedType);
        if (feed->FeedStatus != enum_feed_status::running || key.empty()) continue;
        pickupFeed = feed;
        SetTextKey(pickupFeedLabel, key);
        break;
    }
    UIUtility::SetActive(pickupFeedButton, bool(pickupFeed));
}

void UIFieldMenuMemberList::OnClickPickupFeedButton()
{
    // The button is not hidden here. That happens when UpdateAllFeedInfo next runs and finds no
    // feed to show.
    if (pickupFeed) FeedModel::GetInstance().SendSelectFeed(pickupFeed->FeedId, enum_feed_status::deleted);
}

void UIFieldMenuMemberListDetailCell::Setup(const instancedungeon_account_data_struct& data)
{
    ShowPlayersName(nameLabel, data.name);
    UIUtility::SetLabelText(contributionLabel, std::to_string(data.contribution));
    // Uses the same mapping as the list over the field, so both show the same icon for a status.
    UIUtility::SetSprite(statusIcon, std::string(FieldMember::SpriteInInstanceDungeon(data.status)), true);
    ShowGuildsName(guildNameLabel, data.guild.guild_name);
    ShowGuildFlag(guildFlagIcon, data.guild.flag_id);
}

} // namespace yondel
