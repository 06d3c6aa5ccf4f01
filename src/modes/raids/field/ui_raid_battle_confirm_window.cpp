/*
 * Fills the window that opens at a raid's boss and leads from there into the battle. Setup shows
 * either an obstacle, the cost of joining, or an offer to join for stones when no joins are left.
 * Both the start button and an accepted offer end in ChooseTeam, which fetches the player's
 * history of this raid and then replaces this window with the team selection. The raid itself is
 * read from RaidManager each time, so HP follows new replies, while the boss is remembered only by
 * its object id.
 */
#include "modes/raids/field/ui_raid_battle_confirm_window.h"

#include "boot/game_main_object.h"
#include "characters/menu/character_window.h"
#include "field/field_scene.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/objects/field_manager.h"
#include "field/objects/field_object_data.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "modes/raids/raid_manager.h"
#include "modes/raids/raid_widgets.h"
#include "modes/raids/results/ui_raid_detail_window.h"
#include "modes/shared/stone_offer.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "ui/dialog/message_windows.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using UIUtility::SetActive;

// Refers to the manager's own record, not to a copy, and needs the manager to exist.
const raid_information_struct& Info() { return RaidManager::GetInstance()->RaidInfo(); }
bool CostsTicket(const RaidData& raid) { return raid.counterType == enum_raid_join_counter_type::ticket; }

bool MayRaid()
{
    constexpr std::string_view key = UserFlagKey::IndexGameSettingCanRaid;
    const std::int64_t flags = UserFlagModel::GetCategory(UserFlagKey::CategoryGameSetting).GetValue(key);
    // The flags are packed into 64-bit words, so the bit's number is reduced to its place in the
    // word: 70 % 64 = 6. The % binds before >>, and >> before &. The unsigned cast keeps the sign
    // bit out of the shift.
    return (static_cast<std::uint64_t>(flags) >> UserFlagCategory::KeyToBitCount(key) % 64 & 1) != 0;
}

void ExplainOnce()
{
    if (UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial).GetValue(UserFlagKey::IndexTutoriaRaidBattle) != 0)
        return;
    // Set before the description opens, so that the next visit returns above.
    UserFlagModel::GetInstance().Set(UserFlagKey::CategoryTutorial, UserFlagKey::IndexTutoriaRaidBattle, 1);
    UICommonDescriptionWindow::Create("Several/Raid/UIRaidDescription_205");
}

void ShowBeforeAndAfter(const Ref<UILabel>& before, const Ref<UILabel>& after, std::uint32_t left, std::uint32_t limit)
{
    SetTextKey(before, "DIC_RAID_BATTLE_CONFIRM_NOW_MAX", left, limit);
    // Joining uses up one, so 3 left becomes 2. The max keeps 0 at 0; an unsigned 0 - 1 would show
    // 4294967295.
    after->SetText(Format("{0}{1}{2}", std::max(left, 1u) - 1, TextOf("DIC_RAID_HISTORY_LAST_SLASH"), limit));
}

} // namespace

void UIRaidBattleConfirmWindow::Setup(Ref<FieldObjectData> boss)
{
    const auto raid = RaidManager::GetInstance()->RaidTableData();
    // RaidTableData is null when no raid is known. Nothing below can be filled in then.
    if (!boss || !raid) return Close();
    bossObjectId = boss->ObjectID;
    // Ends an automatic walk to this boss, which has now been reached; walks to other targets are
    // left alone.
    if (AutoMoveModel::Get().IsTarget(*boss)) AutoMoveModel::Get().Clear(true);
    FieldManager::ForceSelfMoveStop(false);

    // ShowObstacle also writes the reason into the labels, so it must run before the sets are
    // switched.
    const bool canJoin = !ShowObstacle(*raid);
    SetActive(objActiveSet, canJoin);
    SetActive(objNonActiveSet, !canJoin);
    if (!canJoin) return;
    RaidLook::ShowPortrait(raidActiveIcon, raid->fieldNpcCode);
    SetTextKey(labelActiveRaidName, "DIC_RAID_BATTLE_CONFIRM_LEVEL_NAME", Info().raid_base.level, raid->name);
    // The window closes itself when the phase ends. OnDisappear stops this countdown, whose
    // callback uses the window.
    timeLeft.Start(labelActiveRaidTime, GameTime(Info().phase_next_at), RaidLook::TimeLeft(), [this] { Close(); });

    const RaidJoins joins = RaidJoins::Of(raid->counterType);
    SetActive(objBattleActiveSet, joins.Left() > 0);
    SetActive(objHealActiveSet, joins.Left() == 0);
    // Without joins left only the stone offer is shown, so the cost and the one-time description
    // wait for a visit when there are some.
    if (joins.Left() == 0) return;
    ShowCost(*raid, joins);
    ExplainOnce();
}

/// Lets a player who still stands beside the boss walk away before the window opens again.
void UIRaidBattleConfirmWindow::OnDisappear()
{
    timeLeft.Stop();
    const auto& field = FieldManager::GetInstance();
    if (!field) return;
    field->SetFocusedCharacter(nullptr);
    field->SetBlockObjectTouchThrough();
}

bool UIRaidBattleConfirmWindow::ShowObstacle(const RaidData& raid)
{
    // Only one of the obstacles has a second line, so clear what an earlier visit may have left.
    labelNonSubInfo->SetText({});
    // The first obstacle that applies is the one shown: the raid's own refusal, then a missing
    // ticket, then the player's flag.
    if (!Info().join_battle) {
        SetTextKey(labelNonMainInfo, "DIC_FIELD_DONT_RAID_BATTLE_ONECEMORE");
    } else if (CostsTicket(raid) && !ItemInventoryModel::Get().HasItem(raid.ticketCode)) {
        SetTextKey(labelNonMainInfo, "DIC_FIELD_DONT_RAID_BATTLE_NOTICKET_MAIN",
            StackedItemTableHelper::GetStackItem(raid.ticketCode, true)->name);
    } else if (!MayRaid()) {
        SetTextKey(labelNonMainInfo, "DIC_FIELD_DONT_RAID_BATTLE_CANT");
        SetTextKey(labelNonSubInfo, "DIC_FIELD_DONT_RAID_BATTLE_CANT_SUB");
    } else {
        return false;
    }
    return true;
}

void UIRaidBattleConfirmWindow::ShowCost(const RaidData& raid, const RaidJoins& joins)
{
    SetActive(objBattleLabelTicketSet, CostsTicket(raid));
    SetActive(objBattleLabelNormalSet, !CostsTicket(raid));
    if (CostsTicket(raid)) {
        const std::uint32_t tickets = ItemInventoryModel::Get().GetPossessionCount(raid.ticketCode);
        iconCurrency->Show(raid.ticketCode);
        labelBeforeCurrency->SetText(std::to_string(tickets));
        // ShowObstacle has already turned away players without the ticket, so there is one to
        // subtract.
        labelAfterCurrency->SetText(std::to_string(tickets - 1));
        return;
    }
    SetTextKey(labelActiveRaidLimitTitle, joins.titleKey);
    ShowBeforeAndAfter(labelActiveRaidLastCount, labelActiveRaidNextCount, joins.Left(), joins.limit);
    // Here the numbers are the places in this battle, not the day's joins.
    ShowBeforeAndAfter(
        labelActiveRaidLimitLastCount, labelActiveRaidLimitNextCount, Info().join_last_num, raid.battlePlayerLimit);
}

void UIRaidBattleConfirmWindow::OnUpdate()
{
    // Only a guard: Info() dereferences the instance.
    if (const auto& raids = RaidManager::GetInstance())
        barActiveRaidHp->SetValue(RaidLook::Share(Info().raid_base.hp, Info().raid_base.maxhp));
    timeLeft.Update();
}

void UIRaidBattleConfirmWindow::OnClickRaidBattleStart()
{
    FieldManager::GetInstance()->SetBlockObjectTouchThrough();
    // Online, the battle is not started here but after the team has been chosen. Offline, the
    // field scene sets it up at once.
    if (!GameMainObject::IsOfflineMode()) return ChooseTeam();
    FieldScene::GetInstance()->OnOfflineInitializeBattle();
    Close();
}

void UIRaidBattleConfirmWindow::OnClickHeal()
{
    const std::uint32_t price = Info().price_stone;
    StoneOffer offer{price, TextOf("DIC_RAID_BATTLE_CONFIRM_NEEDSTONE_WINDOW_TITLE"),
        TextOf("DIC_RAID_BATTLE_CONFIRM_NEEDSTONE_WINDOW_INFO", price)};
    // Nothing is paid here: the server takes the stones when the player joins.
    offer.onBuy = WhileAlive(WhileOpen(), [this, offer] {
        // The stones are checked when the player accepts. The lambda holds its own copy of the
        // offer, made before onBuy is assigned, so the offer doesn't contain itself.
        if (offer.CheckStones()) ChooseTeam();
    });
    offer.Ask();
}

void UIRaidBattleConfirmWindow::ChooseTeam()
{
    const auto choose = [this] {
        // The object id is copied into the callback, so the new window's setup doesn't depend on
        // this one, which closes next.
        WindowManager::CreateAndOpen<CharacterWindow>([objectId = bossObjectId](CharacterWindow& window) {
            const RaidManager& raids = *RaidManager::GetInstance();
            const auto raid = raids.RaidTableData();
            window.ShowRaidTeamFormation(raids.GetFormationData(raid), raid, objectId, true);
        });
        Close();
    };
    constexpr bool isNeeded = false; // the player may not have a score yet
    // With isNeeded false, choose runs even if the server refuses the history.
    RaidManager::WithHistoryDetail(*this, Info().raid_base.raidid, choose, isNeeded);
}

void UIRaidBattleConfirmWindow::OnClickDisplayScoreBoard() { UIRaidDetailWindow::OpenForFieldRaid(*this); }

} // namespace yondel
