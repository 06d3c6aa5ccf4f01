/*
 * Runs the battle screen's notices, friend list, visitor menu and visibility. BattleInitialize and
 * the Receive methods take player records and pass them on to the widgets, and AddReinforcement is
 * the common path for players who fight along. The static `instance` is set in OnCreate, and the
 * static queries depend on it. The flag isReinforcement gathers over the battle and is read when
 * the screen is destroyed.
 */
#include "battle/hud/ui_battle_main.h"

#include "battle/battle_manager.h"
#include "battle/hud/battle_information.h"
#include "battle/hud/gauges/ui_battle_character_hp.h"
#include "battle/hud/hud_utility.h"
#include "battle/hud/other_players.h"
#include "battle/hud/pallet/ui_action_pallet.h"
#include "battle/hud/passive_skill_panels.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "field/field_scene.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/lookup.h"
#include "menus/options/ui_enelgy_saving_window.h"
#include "modes/dungeon_models.h"
#include "resources/resource_store.h"
#include "resources/window_index.h"
#include "ui/dialog/message_windows.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"

namespace yondel {

UIBattleMain::UIBattleMain() = default;

// The null test comes first because the later terms read the instance. Being in an area counts as
// hidden even while the screen itself is enabled and shown.
bool UIBattleMain::IsHide() { return !instance || !instance->Enabled() || instance->isHide || FieldScene::IsInArea(); }

void UIBattleMain::OnCreate()
{
    WindowBase::OnCreate();
    instance = this;
}
void UIBattleMain::OnDestroy()
{
    // The cache is emptied only if somebody joined and the configuration allows it; a battle
    // fought alone keeps its cached resources.
    if (isReinforcement && Config::GetGameConfig().CanAssetCacheDelete()) ResourceStore::Instance().Clear();
    // If another screen has registered itself in the meantime, its entry must stay, so only the
    // own one is removed.
    if (instance == this) instance = nullptr;
    WindowBase::OnDestroy();
}

void UIBattleMain::Open()
{
    WindowBase::Open();
    SetIsVisitor(false);
    anotherPlayerJoinNotify->SetUp();
    levelSyncNotiry->Setup();
}
void UIBattleMain::SetHidden(bool hidden)
{
    isHide = hidden;
    // Hiding changes just the panel's alpha, which is why IsHide reads the flag besides Enabled().
    if (UIPanel* mainPanel = uiPanel()) mainPanel->SetAlpha(hidden ? 0 : 1);
}
void UIBattleMain::SetIsVisitor(bool visitor)
{
    isVisitor = visitor;
    VisitorMenu->SetUp(visitor);
}

void UIBattleMain::BattleInitialize(const std::vector<battle_playerinformation_struct>& players)
{
    UIUtility::SetActive(objEliteManaLost, EliteDungeonModel::Get().IsInnerEliteLostMana());
    for (const auto& player : players)
        if (player.inbattle) AddReinforcement(player);
    if (auto* saving = IfOpen<UIEnelgySavingWindow>(WindowIndex::EnelgySavingWindow)) saving->IncrementBattleCount();
}
void UIBattleMain::AddReinforcement(const battle_playerinformation_struct& player)
{
    FriendListMenu->AddFriend(player.playerid, player.playername);
    isReinforcement = true;
}

void UIBattleMain::ReceiveAnotherPlayerJoin(const battle_playerinformation_struct& player, std::uint64_t characterCode)
{
    // OrEmpty bridges a missing character or person row, so the join notice is still pushed.
    const auto icon = OrEmpty(OrEmpty(CharacterTableHelper::GetCharacterData(characterCode)).personData).icon;
    anotherPlayerJoinNotify->PushMessage(
        TextOf("DIC_BATTLE_ANOTHER_PLAYER_JOIN_NOTIFICATION_FORMAT1", player.playername), IconOf(icon));
    AddReinforcement(player);
}
void UIBattleMain::ReceiveAnotherPlayerVisit(const battle_playerinformation_struct& player)
{
    anotherPlayerJoinNotify->PushMessage(
        TextOf("DIC_BATTLE_ANOTHER_PLAYER_VISIT_NOTIFICATION_FORMAT1", player.playername));
}
void UIBattleMain::ReceiveAnotherPlayerLeave(const battle_playerinformation_struct& player)
{
    // Watchers were never put on the friend list by ReceiveAnotherPlayerVisit, so they are skipped
    // here. isReinforcement stays set after a leave, because OnDestroy asks whether anyone had
    // joined at all.
    if (player.inbattle && player.playerid != BattleManager::SelfPlayerID())
        FriendListMenu->RemoveFriend(player.playerid);
}
void UIBattleMain::DontEscapeReceiveAnotherPlayerJoin()
{
    anotherPlayerJoinNotify->PushMessage(TextOf("DIC_RESULT_ESCAPE_ERROR_INSERT"));
}
void UIBattleMain::OnEnigmaCharacterNotAvailable()
{
    UIOverflowPopup::CreateOverflowPopup(object, UIOverflowPopup::Type::ENIGMA_BATTLE_UNAVAILABLE);
}

} // namespace yondel
