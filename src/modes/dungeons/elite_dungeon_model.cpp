/*
 * Follows whether the player has a running boost for elite dungeons and offers a window for paying
 * when it has ended. Boost events set hasBoost and lead to TryOpenJoinEliteDungeonWindow, which
 * opens the window or, if the field is busy, reserves it in ReservingOpenDialog. Later field and
 * menu events redeem that reservation. The window's answer becomes a request to the server, and
 * the handlers set up in Listen show a refusal.
 */
#include "modes/dungeon_models.h"

#include "boot/common_dialog_template.h"
#include "field/field_scene.h"
#include "field/objects/field_manager.h"
#include "items/boosts/stack_item_manager.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "modes/dungeons/ui_join_elite_dungeon_window.h"
#include "player/user_info_model.h"
#include "protocol/dungeons.h"
#include "protocol/field.h"
#include "ui/window/window_manager.h"

namespace yondel {

void EliteDungeonModel::Listen()
{
    Hear<A2C_response_elite_dungeon_list>([this](const auto& reply) {
        std::vector<std::uint32_t> codes;
        for (const auto& dungeon : reply.dungeons) codes.push_back(dungeon.id);
        OnUpdateEliteDungeonList(codes);
    });
    const auto tellRefusal = [](const auto& reply) { // a success needs no dialog: the field shows it
        if (NetworkManager::IsError(reply.result)) CommonDialogTemplate::TellRefusal(reply.result);
    };
    Hear<A2C_responset_join_elite_dungeon>(tellRefusal);
    Hear<A2C_response_update_extra_field_conditon>(tellRefusal);
    ListenToBoosts();
    constexpr auto pop = &EliteDungeonModel::PopReservedOpenDialogEndEffectBoostItem;
    // Either event can redeem a reserved window. A manager that doesn't exist at this point is
    // skipped, and its event then redeems nothing.
    if (const auto& field = FieldManager::GetInstance()) Hear<pop>(field->OnFinishInAreaChange);
    if (const auto& windows = WindowManager::GetInstance()) Hear<pop>(windows->OnFieldMenuOpen);
}

void EliteDungeonModel::ListenToBoosts()
{
    using Boost = StackItemManager::EffectState;
    const auto& items = StackItemManager::GetInstance();
    if (!items) return;
    constexpr auto isOfDungeon = [](const Boost& boost) {
        return boost->BoostType == StackBoostItem::Boost::EliteDungeonExp;
    };
    // Clearing the reservation first means that a boost which starts again cancels a window still
    // waiting from the last end. After an end, TryOpenJoinEliteDungeonWindow decides anew whether
    // to reserve.
    const auto follow = [this](bool runs) {
        hasBoost = runs;
        ReservingOpenDialog = false;
        if (!runs) TryOpenJoinEliteDungeonWindow();
    };
    // A first list without a dungeon boost is handled like the end of one, so a player who is
    // already inside gets the window too.
    Hear(items->OnInitializeBoostItemEffects,
        [=](const std::vector<Boost>& boosts) { follow(std::ranges::any_of(boosts, isOfDungeon)); });
    Hear(items->OnBoostItemEffectStart, [=](const Boost& boost) {
        if (isOfDungeon(boost)) follow(true);
    });
    Hear(items->OnBoostItemEffectEnd, [=](const Boost& boost) {
        if (isOfDungeon(boost)) follow(false);
    });
}

void EliteDungeonModel::OnRemoveReceiver()
{
    ListeningModel::OnRemoveReceiver();
    current = nullptr;
}

// The row found here is handed to the window later. While there is none,
// TryOpenJoinEliteDungeonWindow opens nothing.
void EliteDungeonModel::OnInitializeAreaImmediatelyFollowing(std::uint32_t areaCode)
{
    current = First(EliteDungeonTableHelper::EliteDungeonTable(), Is(&EliteDungeonData::locationCode, areaCode));
}

bool EliteDungeonModel::IsInnerEliteLostMana() const
{
    return !hasBoost && WorldAreaTableHelper::IsEliteArea(UserInfoModel::Get().MasterAreaCode);
}

void EliteDungeonModel::RequestJoinEliteDungeon(std::uint32_t id, std::uint32_t count)
{
    SendAndWait<A2C_responset_join_elite_dungeon>(C2A_request_join_elite_dungeon{id, count});
}

void EliteDungeonModel::RequestUpdateExtraFieldConditon(std::uint32_t count)
{
    SendAndWait<A2C_response_update_extra_field_conditon>(C2A_request_update_extra_field_conditon{count});
}

void EliteDungeonModel::RequestEliteDungeonList() { Sender().Send(C2A_request_elite_dungeon_list{}); }

// Outside an elite dungeon this returns before touching the reservation, so none is made there.
// Inside, the flag is worked out anew on each call: it is set while the area is still being
// introduced or an event scene plays, and the window opens only when neither holds.
void EliteDungeonModel::TryOpenJoinEliteDungeonWindow()
{
    const auto& scene = FieldScene::GetInstance();
    if (!scene || !scene->IsInEliteDungeon()) return;
    ReservingOpenDialog = !scene->HasCompletedPerformanceOfAfterAreaInitialization || scene->IsPlayingEventScene();
    if (ReservingOpenDialog || !current) return;
    // The callback captures nothing and fetches the model when the player confirms, so it holds no
    // pointer to this object.
    WindowManager::CreateAndOpen<&UIJoinEliteDungeonWindow::Setup>(
        current, true, [](std::uint32_t count) { Get().RequestUpdateExtraFieldConditon(count); });
}

void EliteDungeonModel::PopReservedOpenDialogEndEffectBoostItem()
{
    // The flag is cleared before the attempt because the attempt can set it again. If an event
    // scene is still playing, the reservation therefore survives until the next event.
    if (std::exchange(ReservingOpenDialog, false)) TryOpenJoinEliteDungeonWindow();
}

} // namespace yondel
