/*
 * Runs the editor's life from opening to closing and passes events on to the parts that do the
 * work. Open brings the yondel data and the camera up to date before ShowFloor fills the floor,
 * and OnUpdate then advances the parts each frame. OnAppear registers the handlers for model
 * events and server replies. Hiding and closing differ: OnDisappear suspends what is shown, while
 * Close also sets `isClose`, which stops the updates. A change of the yondel's level is not
 * handled at once but noted in `IsRemakeAll`, which the next OnUpdate picks up.
 */
#include "yondel/facilities/ui_yondel_facility_edit.h"

#include "battle/formations/battle_power_notification_model.h"
#include "characters/growth/training_windows.h"
#include "core/object_helpers.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "items/anima_accessories/converter/anima_converter_model.h"
#include "items/inventory/item_inventory_model.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "menus/badges/badge_manager.h"
#include "menus/guide/adventurer_guide_model.h"
#include "menus/tutorials/tutorial_manager.h"
#include "modes/buffs/daily_buff_model.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/items.h"
#include "shop/listing/ui_yondel_facility_listing_shop_info.h"
#include "shop/ui_shop_window.h"
#include "story/bookshelf/bookshelf_model.h"
#include "story/bookshelf/ui_brackenward_model.h"
#include "story/chapters/story_model.h"
#include "story/quests/quest_model.h"
#include "story/quests/rewards/ui_quest_reward_window.h"
#include "ui/dialog/notices.h"
#include "ui/widget/badge.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/facility_presentations.h"
#include "yondel/facilities/facility_work.h"
#include "yondel/facilities/figures/beast_floor.h"
#include "yondel/facilities/figures/facility_guides.h"
#include "yondel/facilities/figures/facility_npcs.h"
#include "yondel/facilities/figures/listing_shop_object_data.h"
#include "yondel/facilities/figures/npc_talks.h"
#include "yondel/facilities/floor/facility_camera.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/floor/facility_touches.h"
#include "yondel/facilities/menus/facility_move.h"
#include "yondel/facilities/menus/facility_selection.h"
#include "yondel/facilities/menus/selected_menu.h"
#include "yondel/parts/ui_yondel_facility_object_parts_info.h"
#include "yondel/parts/ui_yondel_parts_reinforced_menu.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

using Editor = UIYondelFacilityEdit;

FacilityEditorWidgets::FacilityEditorWidgets() = default;

// The members are built in the order in which the header declares them, not in the order of this
// list. Each part receives an editor whose later members do not exist yet, so its constructor may
// keep the reference but must not use a part declared after it. The core loader's callback needs
// the camera, the floor and the core's data by the time a model arrives.
Editor::UIYondelFacilityEdit()
    : camera(new FacilityCamera), floor(new FacilityFloor(*this)), CoreObjectInfo(new CoreObjectData),
      selection(new FacilitySelection(*this)), move(new FacilityMove(*this)), guides(new FacilityGuides(*this)),
      ListingShopObjectInfo(new ListingShopObjectData(*this)), npcs(new FacilityNpcs(*this)),
      talks(new NpcTalks(*this)), beasts(new BeastFloor(*this)), presentations(new FacilityPresentations(*this)),
      touches(new FacilityTouches(*this)),
      CoreModelLoader(new ModelLoads(*this, 0x80000043, [this](std::uint32_t, SceneObject& model) {
          CoreObjectInfo->OnLoadModel(*camera->View(), model);
          CoreModelID = floor->YondelLevelData->coreModel;
      }))
{
}

// Defined here because the header only forward-declares the parts, and a unique_ptr needs the
// complete type to delete its object.
Editor::~UIYondelFacilityEdit() = default;

void Editor::Open()
{
    // On a first opening `isClose` is still true, so Close skips its clean-up and only closes the
    // window.
    if (!floor->UpdateRequiredYondelData()) return Close();
    WindowBase::Open();
    camera->MakeView();
    if (!camera->View()) return Close();
    // An editor that was merely hidden and whose floor is ready keeps its state and needs no new
    // set-up. The flag is cleared in either case, before the floor is asked, so a closed editor
    // counts as open from here on.
    if (!std::exchange(isClose, false) && floor->IsReady()) return;

    AdventurerGuideModel::Get().InitializeData();
    // Restores the floor that OnDisappear saved. This has to come before ShowFloor, which sets up
    // the ground and decides by the displayed floor whether the beasts are needed.
    if (const auto saved = YondelFacilityInstallModel::Get().SavedFloorNumber) floor->ChooseFloor(*saved);
    SetActiveFacilityUI(true);
    guides->OnOpen();
    ListingShopObjectInfo->RequestOffers(WhileAlive(WhileOpen(),
        [this](const A2C_response_open_shop& reply) { ListingShopObjectInfo->OnResponsePreparationShop(reply); }));
    StartRoutine(CreateUnrecievedHistoryRewardList());
    if (npcs->IsOutdated()) npcs->DeleteNpcs();
    StartTutorial();
    if (npcs->RequestAcquiredDramaBonusCharacterList()) ShowFloor();
}

/// Also called when the editor is shown again after having been hidden, which cancels all loads.
void Editor::ShowFloor()
{
    // Everything is set up from the current data below, so an earlier request to remake it is
    // dropped.
    IsRemakeAll = false;
    camera->MakeView();
    guides->NeedModel();
    ListingShopObjectInfo->NeedModel();
    // A core model that was kept is used again unless the yondel's level data now names another
    // one.
    if (!CoreObjectInfo->Model || CoreModelID != floor->YondelLevelData->coreModel) UpdateCoreModel();
    if (FacilityNpcs::ShowNpcCharacters()) npcs->StartCreateNpc();
    if (floor->IsDisplayingBeastFloor()) beasts->OnEnableBeastFloor();
    UpdateBeastFloorButton();
    OpenTopMenu();
    floor->SetupGround();
}

void Editor::Close()
{
    // The clean-up runs once per opening, however often Close is called. As the flag is set first,
    // an OpenTopMenu call during the clean-up returns at once instead of bringing the menu back.
    if (!std::exchange(isClose, true)) {
        presentations->Stop();
        move->ResetMoveMenuPos();
        DeleteAll();
        selection->ResetSelectedMenuPos();
        CoreObjectInfo->RequestIdleAction();
        CloseCoreMenu();
        // CloseCoreMenu only starts the slide, and OnUpdate does nothing while the editor is
        // closed. Without this jump the panel would stay where it was and still be there at the
        // next opening.
        coreMenu.SnapOut();
    }
    WindowBase::Close();
}

void Editor::DeleteAll()
{
    // The selection is handed out as a plain pointer to a facility, so it is dropped before the
    // floor deletes its objects.
    SetSelectedFacilityObject(nullptr);
    guides->SetRecommendation(false);
    guides->ClearRecommendationTarget();
    // The two settings are independent: facility models can be kept while the characters and
    // beasts are deleted, or the other way round.
    if (!GameSettingsHelper::YondelFacilityUseFacilityCache) {
        CoreObjectInfo->Delete();
        guides->RecommendationObjectInfo.Delete();
        guides->AdventureGuideObjectInfo.Delete();
        ListingShopObjectInfo->Delete();
        floor->DeleteAll();
    }
    if (!GameSettingsHelper::YondelFacilityUseNpcCache) {
        beasts->ClearBeastFloor();
        npcs->DeleteNpcs();
    }
}

void Editor::OnAppear()
{
    BlurWhileOpen();
    UIUtility::SetActive(invalidInteractiveColliderObject, false);
    touches->OnSetupReceiver();
    HearFacilities();
    HearWork();
    HearFigures();
    UpdateGuideButtons();
    // The handlers above are registered even while the editor counts as closed. In that case Open
    // shows the floor itself, after it has loaded the data and chosen the floor.
    if (isClose) return;
    ShowFloor();
    // This must follow ShowFloor, which clears the flag. A level gained while the editor was
    // hidden is then handled by the next OnUpdate.
    IsRemakeAll = HasLevelChanged();
}

void Editor::OnDisappear()
{
    presentations->Stop();
    guides->EndTalk();
    npcs->Suspend();
    beasts->OnDisableBeastFloor();
    camera->Hide();
    touches->OnRemoveReceiver();
    // Takes back the request about the field menu that OpenTopMenu made, using the same window and
    // reason.
    WindowManager::SetTemporarilyHideWindow(
        *this, WindowIndex::FieldMenu, false, FieldMenuTemporarilyHideInfo::OpenFieldMenuBar);
    // Without level data the floor was never set up, so its number would not be worth saving.
    if (floor->YondelLevelData) YondelFacilityInstallModel::Get().SavedFloorNumber = floor->DisplayFloor();
}

void Editor::HearFacilities()
{
    ItemInventoryModel& inventory = ItemInventoryModel::Get();
    Hear<&Editor::OnUpdateFacilityInstall>(YondelFacilityInstallModel::Get().OnUpdateFacilityInstall);
    Hear<&Editor::OnUpdateOtherItemInventoryInfo>(inventory.OnUpdateOtherItemInventoryInfo);
    Hear(inventory.OnUpdateStackItemInventoryInfo, [this] {
        for (FacilityObjectData* facility : floor->ObjectInstallList) facility->CheckCanEvolution();
    });
    Hear(inventory.OnEvoluationNewItem, [this] { selection->OpenSelectedMenu(); });
    if (const auto& badges = BadgeManager::GetInstance())
        Hear<&Editor::UpdateFacilityShopBadgeStatus>(badges->OnUpdateNewYondelFacilityShopData);
    const auto& field = FieldManager::GetInstance();
    // Only handlers that need the field may follow, as they are not registered without it.
    if (!field) return;
    // The old value is kept with "or": a notification that finds no new level must not cancel a
    // remake that is already due.
    const auto checkLevel = [this] { IsRemakeAll = IsRemakeAll || HasLevelChanged(); };
    Hear<&Editor::OnUpdateYondelFacility>(field->NotifyUpdateYondelFacility);
    Hear(field->NotifyUpdateSelfYondel, checkLevel);
    Hear(field->NotifyUpdateYondelExp, checkLevel);
}

void Editor::HearWork()
{
    const auto deselect = [this] { SetSelectedFacilityObject(nullptr); };
    // A reply with any result other than 0 leaves the selection as it is.
    const auto onShortened = [deselect](const auto& reply) {
        if (reply.result == 0) deselect();
    };
    Hear<&Editor::OnResponceTakeTraininFacility>();
    Hear<A2C_response_stackeditem_shortening_evolution>(onShortened);
    Hear<A2C_response_training_shortening>(onShortened);
    Hear(EquipSmithingModel::Get().OnNotifyEquipSmithingComplete, deselect);
    // The event does not say which converter it concerns. The selection is therefore dropped only
    // if the selected facility is itself a converter and its own work is complete; any other
    // selection stays.
    Hear(AnimaConverterModel::Get().OnNotifyActiveAnimaConverter, [this, deselect] {
        constexpr auto converter = FacilityEffect::anima_converter;
        const FacilityObjectData* selected = SelectedFacilityObject();
        if (!selected || selected->EffectType() != converter) return;
        if (const auto work = FacilityWork::At(converter, selected->SerialCode); work && work->IsComplete()) deselect();
    });
}

void Editor::HearFigures()
{
    Hear<A2C_response_acquired_dramabonus_characters>([this](const auto& reply) {
        // The list is stored before the guides are told, so that it is current if they cause the
        // characters to be looked at.
        npcs->acquiredBonusCharaBaseCodeList = reply.basecodes;
        guides->OnAcquiredDramaBonuses(!reply.basecodes.empty());
    });
    Hear<A2C_response_beastfloor_get_monster_present>(
        [this](const auto& reply) { beasts->ResponseBeastfloorGetMonsterPresent(reply); });
    Hear<A2C_response_preparation_lottery_packs>(
        [this](const auto& reply) { ListingShopObjectInfo->OnResponsePreparationLotteryPacks(reply); });
    Hear<A2C_response_open_listingshop>([this](const auto&) { ListingShopObjectInfo->OnListingShop(); });
    Hear(StoryModel::Get().OnReceiveCharacterStoryReward, &UIQuestRewardWindow::OpenReceiveStoryRewardWindow);
    Hear(DailyBuffModel::Get().OnReceiveGetDailyPresent,
        &UIQuestRewardWindow::OpenReceiveAnniversaryTapEventRewardWindow);
    // Once the adventure guide is finished, none of the handlers below are needed. Handlers for
    // other purposes belong above this line.
    if (FacilityGuides::IsAdventureGuideFinished()) return;
    const auto tellAnew = [this] { guides->ShowAdvetureGuideMessage(); };
    Hear<&Editor::UpdateGuideButtons>(AdventurerGuideModel::Get().OnRefreshAdventureGuideInfoList);
    Hear(AdventurerGuideModel::Get().OnRefreshAdventureGuideInfoList, tellAnew);
    Hear(QuestModel::Get().OnUpdateClearedQuest, tellAnew);
    Hear<&Editor::UpdateGuideButtons>(AdventurerGuideModel::Get().OnUpdateAdventurerInfo);
    // Also called once right away, since no event may come for what is already known.
    tellAnew();
}

void Editor::StartTutorial()
{
    // At most one tutorial starts per opening, the first that is due in the order below. Those for
    // the lump collection and the adventure guide also wait until neither a tutorial nor a drama
    // window is active; the other two do not.
    const auto& tutorials = TutorialManager::GetInstance();
    if (!tutorials) return;
    const auto isDue = std::not_fn(TutorialManager::IsTutorialEnd);
    const auto& facilities = YondelFacilityInstallModel::Get();
    const bool isQuiet = !WindowManager::IsActiveWindow(WindowIndex::TutorialControl) &&
                         !WindowManager::IsActiveWindow(WindowIndex::Drama);
    if (isQuiet && facilities.HasSeveralDiggings() && isDue(UserFlagKey::IndexTutorialLumpCollect))
        return tutorials->PlayTutorialLumpCollect();
    if (ItemInventoryModel::Get().CheckExistBeastFloorOwner() && isDue(UserFlagKey::IndexTutorialBeastFloor))
        return tutorials->PlayTutorialBeastFloor();
    if (isQuiet && !FacilityGuides::IsAdventureGuideFinished() && isDue(UserFlagKey::IndexTutorialAdventureGuide))
        return tutorials->StartMenuTutorial(UserFlagKey::IndexTutorialAdventureGuide);
    // The comparison is strict: with the limit at 15, level 15 does not start this tutorial and
    // level 16 does, provided there is no such facility yet.
    if (floor->YondelLevelData->level > lastLevelWithoutAnimaEnhance && !facilities.AnimaEnhanceFacilityLevel() &&
        isDue(UserFlagKey::IndexTutorialAnimaEnhance))
        tutorials->StartMenuTutorial(UserFlagKey::IndexTutorialAnimaEnhance);
}

Routine Editor::CreateUnrecievedHistoryRewardList()
{
    // Leaving here ends the coroutine without a request. Otherwise it is suspended until the wait
    // for the list is over, and only then loads the bundle, while Open has long gone on.
    if (WindowManager::IsCalledFromInternalProcess) co_return;
    BookshelfModel::Get().SendRequestGetRewardEventListInfo();
    co_await BookshelfModel::WaitForList();
    UIBrackenwardModel::Get().LoadGalleryBundle();
}

void Editor::OnUpdate()
{
    if (isClose) return;
    const float seconds = object.GetScene().time.delta;
    // The flag is cleared before the call, so a request made during RemakeAll survives until the
    // next frame. Remaking comes first so that the parts below are updated with the new data.
    if (std::exchange(IsRemakeAll, false)) RemakeAll();
    camera->UpdateLocation(seconds);
    for (FacilityObjectData* facility : floor->ObjectInstallList) facility->Update(seconds);
    // While EnableObjectInteractive is true, a facility must be selected, because the pointer is
    // used here without a check. The facility being moved gets its update separately from the
    // installed ones.
    if (move->EnableObjectInteractive()) SelectedFacilityObject()->Update(seconds);
    ListingShopObjectInfo->Update(seconds);
    npcs->Update(seconds);
    beasts->Update(seconds);
    CoreObjectInfo->UpdateModelLocation();
    guides->Update();
    selection->Update(seconds);
    move->Update(seconds);
    coreMenu.Update(seconds);
}

bool Editor::HasLevelChanged() const
{
    // Without an own player there is nothing to compare, which counts as no change.
    auto* self = OwnPlayer();
    return self && self->YondelLevelData() != floor->YondelLevelData;
}

void Editor::RemakeAll()
{
    // The old level has to be read before the update replaces the data. When the yondel rises from
    // level 7 to 8, StartLevelUp receives 7. If the level is the same but a level-up is still
    // running, that presentation is started again rather than the ground being set up underneath
    // it.
    const std::uint32_t oldLevel = floor->YondelLevelData->level;
    floor->UpdateRequiredYondelData();
    if (floor->YondelLevelData->level != oldLevel || presentations->IsLevelUpRunning())
        presentations->StartLevelUp(oldLevel);
    else
        floor->SetupGround();
}

void Editor::UpdateCoreModel()
{
    // The old model goes at once, and the new one arrives later in the callback given to the
    // loader in the constructor. Only then does `CoreModelID` change. The loader is called
    // directly, not through NeedFacility, so a load already under way for index 0 does not hold
    // this one back.
    CoreObjectInfo->Delete();
    (*CoreModelLoader)->LoadYondelFacility(0, floor->YondelLevelData->coreModel);
}

void Editor::ShowThroughView(UIYondelObjectPartsInfo& overlay) { overlay.TargetCamera = camera->ViewCamera(); }

void Editor::OnLoadGround(SceneObject& ground)
{
    guides->RecommendationObjectInfo.OnLoadGround(ground);
    guides->AdventureGuideObjectInfo.OnLoadGround(ground);
    ListingShopObjectInfo->OnLoadGround(ground);
    CoreObjectInfo->OnLoadGround(ground);
    npcs->NpcUpdateAttachGround(ground);
    beasts->BeastUpdateAttachGround(ground);
}

void Editor::OnFacilityListUpdated()
{
    // The shop and the characters are hidden on the beast floor and shown on the others, so this
    // must follow each change of the list.
    ListingShopObjectInfo->SetVisible(!floor->IsDisplayingBeastFloor());
    npcs->ShowNpcs(!floor->IsDisplayingBeastFloor());
    guides->NotifyEvolutionParts();
    guides->ChangeRecommendationTarget();
    guides->AutoRecommendation();
    // The flag asks for a single notice. Resetting it to 0 keeps the next update of the list from
    // showing the notice again.
    if (UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial)
            .GetFlag(UserFlagKey::IndexTutorialYondelFacilityReinstallMap)) {
        Tell("DIC_YONDEL_FACILITY_REINSTALL_MAP");
        UserFlagModel::GetInstance().Set(
            UserFlagKey::CategoryTutorial, UserFlagKey::IndexTutorialYondelFacilityReinstallMap, 0);
    }
    move->OnFacilityListUpdated();
    DelayNextFrame(*this, [this] {
        // The balloon is looked up when the delayed call runs, not before, as it may not exist. If
        // no reminder is allowed, it is marked as already played.
        auto* balloon = WindowManager::GetWindow<UIYondelAlertRazuz>(WindowIndex::YondelAlertRazuz);
        if (!balloon) return;
        if (guides->MayRemind())
            balloon->RemindWeeklyContent();
        else
            balloon->hasPlayedContentReminder = true;
    });
}

void Editor::OnUpdateFacilityInstall()
{
    // A new level needs a full remake, which is left to OnUpdate; otherwise updating the list is
    // enough.
    if (HasLevelChanged())
        IsRemakeAll = true;
    else
        floor->UpdateFacilityList();
    if (YondelFacilityInstallModel::Get().MonsterWarehouse())
        ItemInventoryModel::Get().RequestItemInventory(ItemInventoryModel::Characters);
}

void Editor::OnUpdateYondelFacility(const std::vector<yondel_facility_diff_struct>& diffs)
{
    for (const auto& [now, before] : diffs) {
        // Read anew for each entry, because an earlier one may have cleared the selection.
        FacilityObjectData* selected = SelectedFacilityObject();
        const bool isSelected = selected && selected->SerialCode == now.serial;
        if (isSelected && move->EnableObjectInteractive()) {
            selected->FacilityStruct = now; // the player is moving it, so its place stays as it is
            selected->UpdateInventoryInfo(before);
            continue;
        }
        // A selected facility that is not being moved is deselected first and then updated like
        // the others. Entries whose serial is not found among the installed facilities are passed
        // over.
        if (isSelected) SetSelectedFacilityObject(nullptr);
        if (FacilityObjectData* facility = floor->FindInstalled(now.serial)) facility->Set(now, before);
    }
}

void Editor::OnUpdateOtherItemInventoryInfo()
{
    for (FacilityObjectData* facility : floor->ObjectInstallList) {
        facility->UpdateInventoryInfo();
        floor->NeedModel(*facility);
    }
    guides->NotifyEvolutionParts();
    // During an evolution the selection is kept and its menu opened again with the new counts.
    // Otherwise the facility is deselected, unless it is being moved, since that would take it out
    // of the player's hands.
    if (FacilityGuides::IsEvolution()) return selection->OpenSelectedMenu();
    guides->ChangeRecommendationTarget();
    if (!move->EnableObjectInteractive()) SetSelectedFacilityObject(nullptr);
}

void Editor::OnResponceTakeTraininFacility(const A2C_response_take_training_facility& reply)
{
    const auto trainee = ItemInventoryModel::Get().GetCharacterFromSerial(reply.characterserial);
    // No dialog opens if no experience was gained or the character is no longer in the inventory.
    if (reply.getexp == 0 || !trainee) return;
    BattlePowerNotificationModel::Instance().NotifyCharacter(reply.characterserial);
    SetSelectedFacilityObject(nullptr);
    WindowManager::CreateAndOpen<&UITrainingResultDialog::SetUp>(trainee, reply.getexp, reply.facility_serial);
}

bool Editor::OnSelectedItemFromOutSide(const Shared<ItemInventoryInfo>& item, WindowBase* opener)
{
    if (isClose) Open();
    // Open leaves `isClose` true if it lacks the data or the camera's view, so it is tested a
    // second time.
    if (isClose) return false;
    // The editor may be open but hidden behind another menu. A null opener makes the cast below
    // null and counts as not being the shop.
    object.SetActive(true);
    return move->OnSelectedItemFromOutSide(item, dynamic_cast<UIShopWindow*>(opener) != nullptr);
}

FacilityObjectData* Editor::SelectedFacilityObject() const { return selection->Selected(); }
void Editor::ClearSelection()
{
    if (auto* editor = IfOpen<UIYondelFacilityEdit>()) editor->SetSelectedFacilityObject(nullptr);
}

void Editor::SetSelectedFacilityObject(FacilityObjectData* facility) { selection->Select(facility); }

bool Editor::IsProductEquipmentFacility() const
{
    return SelectedFacilityObject() && SelectedFacilityObject()->EffectType() == FacilityEffect::product_equipment;
}

bool Editor::HasFacility(FacilityEffect effect) const { return floor->FindInstalled(effect) != nullptr; }
// If the floor shown has no such facility, the search gives null and the current selection is
// cleared.
void Editor::SelectFacility(FacilityEffect effect) { SetSelectedFacilityObject(floor->FindInstalled(effect)); }
void Editor::ChangeFloorToFacilityExist(std::uint32_t serial) { floor->ChangeFloorToFacilityExist(serial); }
void Editor::CheckIsBeastDeleted(const std::vector<std::uint32_t>& serials) { beasts->CheckIsBeastDeleted(serials); }
void Editor::RemakeNpcAll(bool isStart) { npcs->RemakeNpcAll(isStart); }
Row<PersonTableData> Editor::GetFacilityRazuzPersonData() { return FacilityGuides::GetFacilityRazuzPersonData(); }

std::map<std::uint64_t, std::uint32_t> Editor::GetInventoryFacilityLevelDic()
{
    std::map<std::uint64_t, std::uint32_t> lines;
    // The subscript creates a missing entry with the value 0, and repeated ones change nothing:
    // two facilities with base code 100 give the single entry 100 with 0. Items without facility
    // data are left out.
    for (const auto& item : YondelFacilityInstallModel::GetFacilityInventory())
        if (const auto data = YondelFacilityInstallModel::GetFacilityData(item->ItemCode))
            lines[data->baseFacilityCode];
    return lines;
}

} // namespace yondel
