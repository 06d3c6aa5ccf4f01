/*
 * Brings the floor characters into the scene in timed stages. StartCreateNpc keeps recent
 * characters or sets up a new attempt, and Update counts waitTime down and moves `phase` on as the
 * server's answers arrive. Choose then fills `cast` and NpcObjectInfoList in step, so one index
 * means the same character in both and also serves as the id of its model load. OnNpcLoadEnd uses
 * that id to find the figure and dress it.
 */
#include "yondel/facilities/figures/facility_npcs.h"

#include "boot/game_main_object.h"
#include "characters/character_inventory_info.h"
#include "core/platform/network_quality.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "net/network_manager.h"
#include "protocol/quests.h"
#include "ui/dialog/notices.h"
#include "yondel/facilities/floor/facility_camera.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/menus/facility_move.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"

namespace yondel {

namespace {

// If the answers are there in time, the first load starts about 3 seconds after StartCreateNpc,
// the second at 4.5 and the third at 6.
constexpr float npcCreateStartWaitTime = 3, npcCreateDelayWaitTime = 1.5f;

} // namespace

FacilityNpcs::FacilityNpcs(UIYondelFacilityEdit& editor)
    : editor(editor), NpcModelLoader(editor, 0x80000050, std::bind_front(&FacilityNpcs::OnNpcLoadEnd, this))
{
}

bool FacilityNpcs::ShowNpcCharacters() { return Config::GetGameConfig().ShowYondelFacilityCharacter; }

bool FacilityNpcs::RequestAcquiredDramaBonusCharacterList()
{
    if (!NetworkManager::ExistSender() || !NetworkQualityComponent::CheckNetworkReachability()) {
        Tell("DIC_ERROR_COMMUNICATION");
        GameMainObject::GoToTitle();
        return false;
    }
    // Emptying the list makes UpdateCreation wait for the new answer instead of choosing from the
    // old one.
    acquiredBonusCharaBaseCodeList.reset();
    Sender().Send(C2A_request_acquired_dramabonus_characters{});
    return true;
}

// Once a cast has cached flags, only a change in them counts. Before that, a due event counts,
// unless a remake is already pending.
bool FacilityNpcs::IsOutdated() const
{
    if (!cast.npcFlagCacheList.empty()) return cast.HasFlagChanged();
    return !editor.IsRemakeNpcNextTime && NpcCast::IsAnyEventDue();
}

void FacilityNpcs::StartCreateNpc()
{
    isSuspended = false;
    const auto age = [this] {
        return static_cast<double>((GameTime::Now() - *cacheNpcStartedTime).milliseconds) / 1000;
    };
    // age() dereferences cacheNpcStartedTime, so the test for a start time has to stand before it
    // in this chain.
    const bool isFresh = GameSettingsHelper::YondelFacilityUseNpcCache && cacheNpcStartedTime &&
                         !editor.IsRemakeNpcNextTime &&
                         age() < GameSettingsHelper::YondelFacilityUseNpcCacheTick.Value();
    if (isFresh || phase == Phase::Loading) {
        // Hiding the editor has cancelled the loads that were running.
        for (std::size_t index = 0; index < requested; ++index)
            if (!NpcObjectInfoList[index].Model) Load(index);
        return SwitchNpcCollider(true);
    }
    // This resets the phase and the start time, so it must come before both are set below.
    DeleteNpcs();
    cacheNpcStartedTime = GameTime::Now();
    editor.IsRemakeNpcNextTime = false;
    phase = Phase::Waiting;
    waitTime = npcCreateStartWaitTime;
}

// Without `isStart` the characters are removed, and the flag stays set so that the next
// StartCreateNpc makes new ones.
void FacilityNpcs::RemakeNpcAll(bool isStart)
{
    if (!ShowNpcCharacters()) return;
    editor.IsRemakeNpcNextTime = true;
    DeleteNpcs();
    if (RequestAcquiredDramaBonusCharacterList() && isStart) StartCreateNpc();
}

void FacilityNpcs::Suspend()
{
    isSuspended = true;
    // An attempt that has produced no model yet is dropped and starts over next time. With at
    // least one model, the state is kept and StartCreateNpc can continue from it.
    if (phase != Phase::None && GetNpcCount() == 0) DeleteNpcs();
}

void FacilityNpcs::DeleteNpcs()
{
    NpcModelLoader.Clear();
    // Destroying the figures also deletes their models and overlays. `cast` is left as it is, so
    // IsOutdated can still compare its flags.
    NpcObjectInfoList.clear();
    cacheNpcStartedTime.reset();
    phase = Phase::None;
    requested = 0;
}

void FacilityNpcs::Update(float seconds)
{
    // Suspension stops only the creation; figures that exist are still updated.
    if (!isSuspended) UpdateCreation(seconds);
    for (StrollingFigure& npc : NpcObjectInfoList) npc.Update(seconds);
}

void FacilityNpcs::UpdateCreation(float seconds)
{
    if (phase == Phase::None || (waitTime -= seconds) > 0) return;
    // Read before the request below, so after a request the choice waits for a later update. If
    // the data is known already, a single call can pass from Waiting to the first load.
    const bool knowsHeroTaps = ItemInventoryModel::Get().IsReceivedHeroTapAvailables();
    if (phase == Phase::Waiting && acquiredBonusCharaBaseCodeList) {
        if (!knowsHeroTaps) ItemInventoryModel::SendRequestGetHeroTapAvailable();
        phase = Phase::WaitingForHeroTaps;
    }
    // The list is tested again because a new request may have emptied it since the previous phase,
    // and Choose dereferences it.
    if (phase == Phase::WaitingForHeroTaps && knowsHeroTaps && acquiredBonusCharaBaseCodeList) Choose();
    if (phase != Phase::Loading) return;
    // `requested` keeps its final value, which lets StartCreateNpc reload models that are absent.
    if (requested == cast.members.size()) {
        phase = Phase::None;
        return;
    }
    waitTime = npcCreateDelayWaitTime;
    Load(requested++);
}

void FacilityNpcs::Choose()
{
    cast = NpcCast::Choose(*acquiredBonusCharaBaseCodeList);
    for (const NpcCast::Member& member : cast.members) {
        const YondelEventCharaData& event = OrEmpty(member.event);
        // An appearance of 0 means the place in the list: the third member gets Point3, while an
        // event with appearance 5 gets Point5.
        const auto point = event.appearance != 0 ? event.appearance : std::ssize(NpcObjectInfoList) + 1;
        StrollingFigure& npc = NpcObjectInfoList.emplace_back("Npc", Format("Point{0}", point));
        // The event itself is tested because a member without one should walk, whatever the empty
        // record holds.
        npc.IsMove = !member.event || event.charaMove != 0;
        if (event.charaAction != 0) npc.ActionId = static_cast<std::uint32_t>(event.charaAction);
    }
    // The ground may have loaded before these figures existed; without this they would have no
    // node and stay hidden.
    if (editor.floor->GroundModelObject) NpcUpdateAttachGround(*editor.floor->GroundModelObject);
    ShowNpcs(!editor.floor->IsDisplayingBeastFloor());
    phase = Phase::Loading;
}

void FacilityNpcs::Load(std::size_t index)
{
    const Row<CharacterData> character = cast.members[index].character;
    AvatarPreview preview;
    preview.addActionPath = floorActionPath;
    if (const auto action = NpcObjectInfoList[index].ActionId) preview.additionalActionIds = {*action};
    preview.isHideWeponRight = !Utility::GetCharacterSlotShowState(character->baseCharacterCode, SlotSwitchType::Main);
    preview.isHideWeponLeft = !Utility::GetCharacterSlotShowState(character->baseCharacterCode, SlotSwitchType::Sub);
    UIModelLoader::Avatar avatar;
    for (const auto& owned : ItemInventoryModel::Get().FindCharacters(character->code)) {
        // Several owned characters can share the code, so only one with the very same row lends
        // its avatar and weapons. Without a match, the defaults are loaded.
        if (owned->Data() != character) continue;
        avatar = owned->Avatars;
        preview.weapons = owned->EquipmentIds;
        break;
    }
    NpcModelLoader->LoadAvatar(static_cast<std::uint32_t>(index), character, avatar, preview);
}

void FacilityNpcs::OnNpcLoadEnd(std::uint32_t index, SceneObject& model)
{
    const NpcCast::Member& member = cast.members.at(index);
    StrollingFigure& npc = NpcObjectInfoList.at(index);
    // This comes first because it deletes the earlier model and overlay, and the calls below need
    // the new model. The collider is switched after DressAsCharacter, which adds it.
    npc.OnLoadModel(*editor.camera->View(), model);
    npc.DressAsCharacter(member.character->personData);
    npc.EnableCollider(!editor.move->EnableObjectInteractive());
    auto& overlay = editor.MakeOverlay(editor.NpcInfoTemplate);
    npc.OnLoadUI(overlay, OrEmpty(member.character->personData).height);
    overlay.Set(member.character, member.type);
}

void FacilityNpcs::NpcUpdateAttachGround(SceneObject& ground)
{
    for (StrollingFigure& npc : NpcObjectInfoList) npc.OnLoadGround(ground);
}

void FacilityNpcs::ShowNpcs(bool visible)
{
    for (StrollingFigure& npc : NpcObjectInfoList) npc.SetVisible(visible);
}

void FacilityNpcs::SwitchNpcCollider(bool isEnabled)
{
    for (StrollingFigure& npc : NpcObjectInfoList) npc.EnableCollider(isEnabled);
}

// Counts figures whose model has arrived, not those chosen, which is what Suspend relies on.
std::size_t FacilityNpcs::GetNpcCount() const
{
    return static_cast<std::size_t>(
        std::ranges::count_if(NpcObjectInfoList, [](const StrollingFigure& npc) { return bool(npc.Model); }));
}

Row<CharacterData> FacilityNpcs::CharacterHit(const Collider& collider) const
{
    for (std::size_t index = 0; index < NpcObjectInfoList.size(); ++index)
        if (NpcObjectInfoList[index].IsHit(collider)) return cast.members[index].character;
    return nullptr;
}

} // namespace yondel
