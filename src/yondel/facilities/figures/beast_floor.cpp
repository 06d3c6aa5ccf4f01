/*
 * Fills the beast floor with up to four monsters and their keeper, and handles taps on them. While
 * that floor is displayed, Update requests the data, builds the beasts once it has arrived, and
 * then advances them; each beast asks for its own model after a delay. A finished model finds its
 * beast by its index in beastObjectDataList. A tap makes a beast cheer and either raises its
 * affection at once or starts the reward routine, which refers to the beast and so has to be
 * stopped before the list is cleared.
 */
#include "yondel/facilities/figures/beast_floor.h"

#include "characters/character_favorability_model.h"
#include "characters/character_inventory_info.h"
#include "core/object_helpers.h"
#include "core/settings/game_settings_helper.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/icons/ui_simple_get_item_window.h"
#include "items/inventory/item_inventory_model.h"
#include "net/network_manager.h"
#include "protocol/battle.h"
#include "protocol/items.h"
#include "social/talk/real_time_talk_manager.h"
#include "story/ui_drama.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/figures/facility_npcs.h"
#include "yondel/facilities/figures/npc_talks.h"
#include "yondel/facilities/floor/facility_camera.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"

namespace yondel {

namespace {

using Favorability = CharacterFavorabilityModel;
using Settings = GameSettingsHelper;

Shared<CharacterInventoryInfo> Keeper()
{
    return ItemInventoryModel::Get().GetCharacterFromBase(Settings::YondelFacilityBeastFloorOwnerCharaCode.Value());
}

} // namespace

// Index 0 starts at Point1. CreateDelay reads ModelViewIndex, which therefore has to stay declared
// before untilLoad. The delays spread out the loading: index 0 waits 3 seconds, index 4 waits 9.
FacilityBeastObjectData::FacilityBeastObjectData(Shared<CharacterInventoryInfo> character, std::uint32_t index)
    : StrollingFigure("BeastFloorNpc", Format("Point{0}", index + 1)), CharacterInfo(std::move(character)),
      ModelViewIndex(index), untilLoad(CreateDelay())
{
}

void FacilityBeastObjectData::OnUpdate(float seconds, ModelLoads& loader)
{
    if (untilLoad && (*untilLoad -= seconds) <= 0) {
        // An empty untilLoad means that the model has been requested, which keeps later updates
        // from requesting it again.
        untilLoad.reset();
        AvatarPreview preview;
        preview.addActionPath = floorActionPath;
        preview.weapons = CharacterInfo->EquipmentIds;
        loader->LoadAvatar(ModelViewIndex, CharacterInfo->Data(), CharacterInfo->Avatars, preview);
    }
    Update(seconds);
    // The time to the next effect is counted down last in this condition, so it stands still while
    // the beast is hidden or cheering. It starts at 0, so the first effect is due as soon as the
    // model is visible.
    if (!Model || !Model->Active() || CurrentlyAction() == MoveType::Move_Cheer || (nextEffectSpawnTime -= seconds) > 0)
        return;
    nextEffectSpawnTime = Favorability::GetRandonNextEffectTime();
    const std::uint32_t liking = Favorability::Get().GetFavorablityFromInBeastFloor(CharacterInfo->BaseCharacterCode());
    if (const std::uint32_t id = Favorability::GetEffectIDByFavorability(liking)) PlayEffect(static_cast<int>(id), 1);
}

void FacilityBeastObjectData::ShowBeast(bool show)
{
    if (!show) effect.Release();
    // OnDisableBeastFloor clears the loader before it hides the beasts. A beast still without a
    // model starts its delay again, so that OnUpdate requests the model once more after the return
    // to this floor.
    if (!show && !Model) untilLoad = CreateDelay();
    SetVisible(show);
}

bool FacilityBeastObjectData::Cheer()
{
    if (CurrentlyAction() == MoveType::Move_Cheer) return false;
    ChangeMove(MoveType::Move_Cheer);
    PlayEffect(EffectID::BeastFloorOnTouch, 1);
    return true;
}

void FacilityBeastObjectData::PlayEffect(int id, float height)
{
    EffectRootController* root = EffectRootController::FindEffectRoot();
    if (!root) return;
    root->CreateEffectToController({.id = id}, effect.Expect([this, height](EffectController& made) {
        made.transform.SetParent(&Model->transform, false);
        // Set after attaching, so that the height counts from the model's own position: 1 for
        // cheering and affection, 0 for the reward.
        made.transform.SetPosition(Model->transform.Position() + upAxis * height);
        SetLayerRecursively(made.object, Model->layer);
    }));
}

// An effect that is still loading counts as playing. Otherwise the wait in PlayGetRewardFromBeast
// could end before the effect has appeared.
bool FacilityBeastObjectData::IsPlayingEffect() const { return effect.IsLoading() || (effect && effect->IsPlaying()); }

BeastFloor::BeastFloor(UIYondelFacilityEdit& editor)
    : editor(editor), BeastFloorModeLoader(editor, 0x80000050, std::bind_front(&BeastFloor::OnBeastModelLoadEnd, this))
{
}

void BeastFloor::OnClickBeastFloor()
{
    if (!Keeper() || !editor.npcs->RequestAcquiredDramaBonusCharacterList()) return;
    FacilityFloor& floor = *editor.floor;
    if (floor.IsDisplayingBeastFloor()) return Leave();
    editor.npcs->ShowNpcs(false);
    // Has to be read before ChangeFloor, since Leave uses it to find the way back.
    floorBefore = floor.DisplayFloor();
    floor.ChangeFloor(FacilityFloor::BeastFloorNumber);
    OnEnableBeastFloor();
    editor.CloseCoreMenu();
}

void BeastFloor::Leave()
{
    // On another floor floorBefore may be out of date, so nothing happens there.
    if (editor.floor->IsDisplayingBeastFloor()) editor.floor->ChangeFloor(floorBefore);
}

void BeastFloor::OnLeaveBeastFloor()
{
    OnDisableBeastFloor();
    editor.npcs->StartCreateNpc();
    editor.OpenTopMenu();
}

void BeastFloor::OnEnableBeastFloor()
{
    const auto age = static_cast<float>((GameTime::Now() - beastFloorRepopTime).milliseconds / 1000);
    // Beasts built more recently than this setting, in seconds, are kept and merely shown again.
    // Older ones are dropped, and Update chooses a new set.
    if (age >= Settings::YondelFacilityUseNpcCacheTick) ClearBeastFloor();
    for (FacilityBeastObjectData& beast : beastObjectDataList) beast.ShowBeast(true);
}

void BeastFloor::OnDisableBeastFloor()
{
    reward.Stop();
    BeastFloorModeLoader.Clear();
    for (FacilityBeastObjectData& beast : beastObjectDataList) beast.ShowBeast(false);
}

void BeastFloor::ClearBeastFloor()
{
    // Has to come before the list is cleared: it stops the reward routine, which holds a reference
    // to a beast, and clears the loader, whose results are matched to beasts by index.
    OnDisableBeastFloor();
    beastObjectDataList.clear();
    beastFloorState = BeastFloorStats::RequestRemakeAll;
}

void BeastFloor::CheckIsBeastDeleted(const std::vector<std::uint32_t>& serials)
{
    const auto isGone = [&](const FacilityBeastObjectData& beast) {
        return std::ranges::count(serials, beast.CharacterInfo->Serial) > 0;
    };
    // One missing beast discards the whole set. Removing it alone would shift the others, and
    // their ModelViewIndex would no longer match their position.
    if (std::ranges::any_of(beastObjectDataList, isGone)) ClearBeastFloor();
}

void BeastFloor::Update(float seconds)
{
    // Counted down before the check of the floor, so the interval also runs out while the player
    // is elsewhere.
    BeastTouchIntervalTime = std::max(0.0f, BeastTouchIntervalTime - seconds);
    if (!editor.floor->IsDisplayingBeastFloor()) return;
    const bool hasData = editor.npcs->acquiredBonusCharaBaseCodeList && Favorability::Get().BeastFloorData;
    if (beastFloorState == BeastFloorStats::RequestRemakeAll) {
        if (!hasData) Favorability::Get().SendRequestMonsterFavorability();
        // This state is entered even if the data is there already; the beasts are then built by
        // the next update.
        beastFloorState = BeastFloorStats::RequestingData;
    } else if (beastFloorState == BeastFloorStats::RequestingData && hasData) {
        SetupBeastData();
    }
    for (FacilityBeastObjectData& beast : beastObjectDataList) beast.OnUpdate(seconds, BeastFloorModeLoader);
}

CharacterInfos BeastFloor::ChooseBeasts(const std::vector<std::uint64_t>& acquired)
{
    const auto keeper = Keeper();
    if (!keeper || !keeper->Data()) return {};
    // Sorted by whether the bonus has been given, then at random. False sorts before true, so with
    // six monsters of which two have given theirs, the other four take the four places. A multimap
    // keeps monsters that happen to draw the same number.
    std::multimap<std::pair<bool, float>, Shared<CharacterInventoryInfo>> ranked;
    for (const auto& monster : ItemInventoryModel::Get().GetMonsters()) {
        const bool hasGiven = std::ranges::count(acquired, monster->BaseCharacterCode()) > 0;
        if (monster->Data() && monster != keeper)
            ranked.emplace(std::pair(hasGiven, UIUtility::Random(0.0f, 1.0f)), monster);
    }
    CharacterInfos chosen;
    for (const auto& [rank, monster] : ranked)
        if (chosen.size() < NUM_OF_BEAST_FLOOR_CHARA_NUM - 1) chosen.push_back(monster);
    chosen.push_back(keeper);
    return chosen;
}

void BeastFloor::SetupBeastData()
{
    // The size is taken before the beast is added, so the first gets index 0 and the keeper, who
    // comes last in the choice, the highest.
    for (const auto& character : ChooseBeasts(*editor.npcs->acquiredBonusCharaBaseCodeList))
        beastObjectDataList.emplace_back(character, static_cast<std::uint32_t>(beastObjectDataList.size()));
    // The ground may have been loaded before the data arrived, when there were no beasts to attach
    // to it.
    if (editor.floor->GroundModelObject) BeastUpdateAttachGround(*editor.floor->GroundModelObject);
    beastFloorState = BeastFloorStats::Operating;
    beastFloorRepopTime = GameTime::Now();
}

void BeastFloor::BeastUpdateAttachGround(SceneObject& ground)
{
    for (FacilityBeastObjectData& beast : beastObjectDataList) beast.OnLoadGround(ground);
}

void BeastFloor::OnBeastModelLoadEnd(std::uint32_t index, SceneObject& model)
{
    // The index is the ModelViewIndex that OnUpdate passed to the loader, and equals the position
    // in the list.
    FacilityBeastObjectData& beast = beastObjectDataList.at(index);
    const auto person = beast.CharacterInfo->Data()->personData;
    beast.OnLoadModel(*editor.camera->View(), model);
    beast.DressAsCharacter(person);
    auto& overlay = editor.MakeOverlay(editor.NpcInfoTemplate);
    beast.OnLoadUI(overlay, OrEmpty(person).height);
    overlay.SetBeast(beast.CharacterInfo->Name);
}

bool BeastFloor::OnScreenTappedForBeast(const Collider& collider)
{
    constexpr std::uint32_t cheerTalk = 2001;
    const auto beast = std::ranges::find_if(beastObjectDataList,
        [&](const FacilityBeastObjectData& one) { return one.IsVisible() && one.IsHit(collider); });
    if (beast == beastObjectDataList.end()) return false;
    if (beast->CharacterInfo == Keeper()) {
        editor.talks->PlayDrama(
            {Settings::YondelFacilityBeastFloorOwnerDramaCodeId, Settings::YondelFacilityBeastFloorOwnerDramaCodeIdx});
        return true;
    }
    // The tap counts as handled even when it has no effect. Cheer has to be tested last because it
    // starts the cheering, which must not happen while a reward is running or the interval has not
    // passed.
    if (!reward.Done() || BeastTouchIntervalTime > 0 || !beast->Cheer()) return true;
    BeastTouchIntervalTime = Favorability::TapintervalTime();
    if (const auto& sound = SoundManager::GetInstance()) sound->StopVoiceAll();
    RealTimeTalkManager::Request(beast->CharacterInfo->Series(), cheerTalk);
    // Affection rises either way: the reward routine sends the same request itself at its end.
    if (DrawsReward(*beast->CharacterInfo))
        reward = editor.StartRoutine(PlayGetRewardFromBeast(*beast));
    else
        Favorability::SendRequestMonsterFavorabilityUp(beast->CharacterInfo->Serial);
    return true;
}

bool BeastFloor::DrawsReward(const CharacterInventoryInfo& beast)
{
    const auto& acquired = editor.npcs->acquiredBonusCharaBaseCodeList;
    if (!acquired) return false;
    // Until a reply from the server brings the number, it is counted from the monsters among the
    // acquired bonuses.
    if (!RequriedBeastAmount)
        RequriedBeastAmount = static_cast<std::uint32_t>(std::ranges::count_if(*acquired, IsMonsterCode));
    // With a setting of 5 the draw is Random(0, 4), and 0 wins. A setting of 1 or less makes both
    // bounds 0, so the draw itself always succeeds. A beast that has given its bonus, or a reached
    // limit, still rules out the reward.
    return UIUtility::Random(0, std::max(1, Settings::YondelFacilityBeastFloorRewardPerTimes.Value()) - 1) == 0 &&
           std::ranges::count(*acquired, beast.BaseCharacterCode()) == 0 &&
           *RequriedBeastAmount < Settings::YondelFacilityBeastRewardCount.Value();
}

/// This routine has to be stopped before `beast` is destroyed.
Routine BeastFloor::PlayGetRewardFromBeast(FacilityBeastObjectData& beast)
{
    constexpr float longestEffect = 10;
    const std::uint32_t serial = beast.CharacterInfo->Serial;
    beast.PlayEffect(EffectID::BeastFloorRewardGet, 0);
    // The present is requested when the effect is over, but after 10 seconds at the latest. Taps
    // on the other monsters have no effect until this routine ends.
    co_await WaitAtMost(longestEffect, [&beast] { return !beast.IsPlayingEffect(); });
    Sender().Send(C2A_request_beastfloor_get_monster_present{serial});
    co_await Seconds(0.5f);
    Favorability::SendRequestMonsterFavorabilityUp(serial);
}

void BeastFloor::ResponseBeastfloorGetMonsterPresent(const A2C_response_beastfloor_get_monster_present& reply)
{
    if (reply.result != 0) return;
    RequriedBeastAmount = reply.dailygetcount;
    // Adding the monster here keeps DrawsReward from choosing it again and puts it behind the
    // others in the next ChooseBeasts. The count avoids a duplicate entry.
    auto& acquired = editor.npcs->acquiredBonusCharaBaseCodeList;
    const auto beast = ItemInventoryModel::Get().GetCharacterFromSerial(reply.monsterserialcode);
    if (beast && acquired && std::ranges::count(*acquired, beast->BaseCharacterCode()) == 0)
        acquired->push_back(beast->BaseCharacterCode());

    const std::uint32_t limit = Settings::YondelFacilityBeastRewardCount;
    SoundManager::OneShotSE(Sound::SEID::GetYondelTalkAnima);
    UISimpleGetItemWindow::Items items;
    for (const stack_item_struct& item : reply.rewards) items.emplace_back(item.itemcode, item.count);
    // The lambda holds copies of what it shows, so it does not depend on the reply still existing
    // when the window is created.
    WindowManager::PerformedToCreateAndWindow<UISimpleGetItemWindow>(
        [items, limit, count = reply.dailygetcount](UISimpleGetItemWindow& window) {
            window.Play(items, TextOf("DIC_CMN_REWARD"),
                TextOf("DIC_YONDEL_FACILITY_GET_BEAST_REWARD_MESSAGE_FORMAT", count, limit),
                TextOf("DIC_YONDEL_FACILITY_GET_BEAST_REWARD_MESSAGE_DETAIL", limit));
        });
}

} // namespace yondel
