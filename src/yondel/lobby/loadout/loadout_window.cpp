/*
 * Runs the window in which one yondel is shown and equipped. Setup fetches the current preset, and
 * LoadYondel builds a character around a deep copy of it; the slot cells, the totals and the save
 * request read that copy. A tap on a slot opens a list, and a confirmed part or body is written
 * into the copy first, then the cells are refreshed, then a routine changes the model. A confirmed
 * base loads the whole yondel again. hasChanges records that the copy may differ from the saved
 * preset, and closing asks first while it is set.
 */
#include "yondel/lobby/loadout/loadout_window.h"

#include "core/easing.h"
#include "core/names.h"
#include "core/settings/game_settings_helper.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/ngword_table_helper.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "ui/dialog/message_windows.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/lobby/loadout/body_and_base_view.h"
#include "yondel/lobby/loadout/loadout_yondel.h"
#include "yondel/lobby/loadout/part_placement.h"
#include "yondel/lobby/loadout/parts_inventory_view.h"
#include "yondel/lobby/preset_list_window.h"
#include "yondel/lobby/yondel_battle_model.h"

#include "engine/animation/animation_player.h"
#include "engine/physics/physics.h"

namespace yondel {

using Window = UIYondelBattleEquipLoadWindow;
using SlotCell = UIYondelBattleEquipLoadSlotCellSetting;

// The category and slot stored here are what OnClickSlot reads later to decide which list to open.
void SlotCell::Setup(
    YondelBattlePartsCategory category, YondelBattleYondelPartsSlot slot, std::function<void(SlotCell&)> newOnClick)
{
    partsCategory = category;
    slotId = slot;
    onClick = std::move(newOnClick);
}

void SlotCell::Clear()
{
    itemDataIcon->Clear();
    UIUtility::SetLabelText(itemNameLabel, TextOf("DIC_CMN_EMPTY_NUM"));
}

// Needs a set that isn't empty, because the part's row is read without a check; SetupAllSlotCells
// tests IsEmpty before it calls this.
void SlotCell::SetupPartInfo(const YondelBattlePartExtendData& part)
{
    const YondelPartsData& item = *part.YondelPartData;
    itemDataIcon->SetupWithLevel(item, item.level);
    UIUtility::SetLabelText(itemNameLabel, std::string(item.name));
}

void SlotCell::SetupOnlyIcon(const IconData& icon, std::string_view name)
{
    itemDataIcon->SetupOnlyIcon(icon);
    UIUtility::SetLabelText(itemNameLabel, std::string(name));
}

// Adds up the role, the body and each filled slot. In the tests a role with 100 HP, a body with
// 30, a gun with 10 and a plate with 5 give 145. A missing role or body row counts as an empty
// one, so an incomplete preset can still be shown.
void UIYondelBattleLoadoutParameters::Show(const YondelBattlePresetInfo& preset)
{
    const YondelBattleRoleData& role = OrEmpty(preset.RoleData);
    const YondelBattleBodyData& body = OrEmpty(YondelBattleTableHelper::GetYondelBattleBodyData(preset.YondelBodyCode));
    std::uint32_t hp = role.baseHp + body.hp, defense = body.defense;
    float speed = 0, action = 0, pve = 0, pvp = 0;
    for (const auto& [slot, set] : preset.EquipSetDataDict) {
        if (set->IsEmpty()) continue;
        const YondelBattlePartsData& part = *set->ExtendData->YondelBattlePartData;
        hp += part.hp;
        defense += part.defense;
        speed += part.charaSpeedCorretcion;
        action += part.actionSkillCorretion;
        // HP, defense and both corrections are added before this line, so an accessory still
        // counts for them.
        if (YondelBattleModel::IsFreeSlot(slot)) continue; // accessories don't shoot
        const YondelBattleSkillData& skill = OrEmpty(set->ExtendData->YondelBattleSkillData);
        pve += skill.damageGraphRatePvE;
        pvp += skill.damageGraphRatePvP;
    }
    totalHpParamLabel->SetText(Format("{0}", hp));
    totalDefParamLabel->SetText(Format("{0}", defense));
    baseAtkParamLabel->SetText(Format("{0}", role.baseAttack));
    baseMaxSpeedLabel->SetText(Format("{0:f2}", role.maxSpeed));
    speedCorrectionLabel->SetText(Format("{0:f2}", speed));

    // The scale is full at 90 percent of three weapons that each have the highest rate, and a star
    // lights only when its whole share is reached. If the highest rate is 100, the scale ends at
    // 270; an attack of 135 gives a share of 0.5, which is 2.5 of five stars, so two light up.
    const auto light = [](const std::vector<Ref<SceneObject>>& stars, float attack, float mostOfOne) {
        constexpr float weapons = 3, maxStarRate = 0.9f;
        const float share = InverseLerp(0, mostOfOne * weapons * maxStarRate, attack);
        for (std::size_t i = 0; i < stars.size(); ++i)
            UIUtility::SetActive(stars[i], float(i + 1) <= share * float(stars.size()));
    };
    light(atkPvEStarObj, pve, GameSettingsHelper::YondelBattleCharaParamMaxAtkPvE);
    light(atkPvPStarObj, pvp, GameSettingsHelper::YondelBattleCharaParamMaxAtkPvP);

    // Without a skill row the three labels show dashes, even if parts add a correction.
    const auto skill = YondelBattleTableHelper::GetYondelBattleSkillData(role.actionSkillCode);
    actionSkillNameLabel->SetText(skill ? std::string(skill->name) : "--");
    actionSkillBaseParamLabel->SetText(skill ? Format("{0}", skill->bulletSpeed) : "--");
    actionSkillParamCorrectionLabel->SetText(skill ? Format("{0:f2}", action) : "--");
}

Window::UIYondelBattleEquipLoadWindow() = default;
Window::~UIYondelBattleEquipLoadWindow() = default;

void Window::OnCreate()
{
    using Category = YondelBattlePartsCategory;
    const auto connect = [this](const Ref<SlotCell>& cell, Category category, Slot slot) {
        cell->Setup(category, slot, [this](SlotCell& tapped) { OnClickSlot(tapped); });
    };
    connect(yondelBaseSlotCell, Category::Base, Slot::None);
    connect(yondelBodySlotCell, Category::Body, Slot::None);
    // Cells get their slots by position: weapons take the values right after None, and accessories
    // continue from there. With three weapon cells the first accessory gets the fourth value after
    // None. The order of the enum and the number of weapon cells must therefore match, or
    // accessories would be stored under the wrong slots.
    int slot = int(Slot::None);
    for (const auto& cell : yondelWeaponSlotCells) connect(cell, Category::Weapon, Slot(++slot));
    for (const auto& cell : yondelAccessorySlotCells) connect(cell, Category::Accessory, Slot(++slot));
    tabs.Connect(*this, {basePartTab, accessoryPartTab}, [this](Tab tab) {
        UpdateEquipLoadState(tab == Tab::Base ? CategoryGroupType::Base : CategoryGroupType::Visual);
    });

    normalInventoryView->onConfirm = [this](const YondelBattleLoadPartsCharacter& part) { ReplaceEquipSlot(&part); };
    // A null part empties the slot.
    normalInventoryView->onRemove = [this] { ReplaceEquipSlot(nullptr); };
    normalInventoryView->onCancel = extendInventoryView->onCancel = [this] { CloseInventory(); };
    normalInventoryView->onRequestChangeOpenPartEdit = [this](Vec3 rotation) {
        if (Camera* camera = YondelView ? YondelView->ViewCamera() : nullptr)
            partPlacement->Begin(*viewYondelCharacter, *camera, rotation);
    };
    partPlacement->onRepositionViewPart = [this](
                                              Vec3 place) { normalInventoryView->RequestViewCharaReposition(place); };
    partPlacement->onRerotateViewPart = [this](Vec3 angles) { normalInventoryView->RequestViewCharaRotation(angles); };
    extendInventoryView->onBodyInfoConfirm = [this](const auto& body) { OnBodyConfirmed(*body); };
    extendInventoryView->onBaseInfoConfirm = [this](const auto& base, bool removeAll) {
        OnBaseConfirmed(*base, removeAll);
    };
}

void Window::OnAppear()
{
    BlurWhileOpen();
    // Hidden, so that the player can leave only through this window's buttons, which ask about unsaved changes.
    HideWhileOpen({WindowIndex::GameMenu, WindowIndex::YondelBattleTopMenu, WindowIndex::YondelBattleBackGroundMenu,
        WindowIndex::FieldMenu});
    // A tap on the save button doesn't clear the flag; only a reported success does. After a
    // failure, closing still asks.
    Hear(YondelBattleModel::Get().onRecvPresetSaved, [this](bool isSaved) { hasChanges = !isSaved; });
    Setup();
}

// Discards the edits by loading the current preset again. If there is none, no yondel is loaded
// and viewYondelCharacter stays as it was.
void Window::Setup()
{
    hasChanges = false;
    if (const auto preset = YondelBattleModel::Get().CurrentYondelPreset()) LoadYondel(*preset);
}

// The working copy, which belongs to the shown character. It needs viewYondelCharacter, so callers
// check for it first or run only after a yondel was loaded.
YondelBattlePresetInfo& Window::Preset() const { return *viewYondelCharacter->PresetInfoTemp; }

// Also used for a new base, so hasChanges is left alone here; Setup is what clears it.
void Window::LoadYondel(const YondelBattlePresetInfo& preset)
{
    // The old character must still be there for this step: it ends the part placement, closes the
    // lists and refreshes the cells from the old preset.
    if (viewYondelCharacter) UpdateEquipLoadState(CategoryGroupType::Base);
    RemoveView();
    viewYondelCharacter = Shared<UIYondelBattleEquipLoadCharacter>::Make(
        YondelTableHelper::GetYondelTableData(preset.YondelBodyCode), preset);
    normalInventoryView->InitView(viewYondelCharacter);
    extendInventoryView->InitView(viewYondelCharacter);
    YondelView = UIModelView::Add();
    ResetYondelTransform();
    tabs.Select(Tab::Base);
    loadOneYondelRoutine = StartRoutine(CreateBattleBlockYondel(viewYondelCharacter));
}

// The routines work on the model inside the view, so they are stopped before the view is removed.
// It may be called repeatedly, as on disappearing and again on destruction.
void Window::RemoveView()
{
    loadOneYondelRoutine.Stop();
    replaceNormalPartRoutine.Stop();
    changeBodyRoutine.Stop();
    if (YondelView) YondelView->Remove();
    YondelView = nullptr;
}

// Takes the character as a shared pointer by value, so that the routine keeps it alive while it
// waits. IsReady stays false until the routine is done, which blocks taps on slots.
Routine Window::CreateBattleBlockYondel(Shared<UIYondelBattleEquipLoadCharacter> yondel)
{
    co_await yondel->PreloadAsync();
    // The view is looked up again after the wait, and without it no model is made.
    SceneObject* model = YondelView ? yondel->MakeCharacter() : nullptr;
    if (!model) co_return;
    YondelView->AddModel(*model);
    model->transform.SetLocalRotation(noTurn);
    for (AnimationPlayer* player : model->Below<AnimationPlayer>(true)) player->onlyWhenSeen = false;
    // Lets the player tap the yondel to place a part there.
    auto& collider = model->Add<CapsuleCollider>();
    collider.center = Vec3(0, 1.8f, 0);
    collider.radius = 1;
    collider.height = 3.2f;
    collider.Changed();

    std::vector<Shared<YondelBattlePartExtendSetInfo>> parts;
    for (const auto& [slot, set] : yondel->PresetInfoTemp->EquipSetDataDict) parts.push_back(set);
    // Has to follow MakeCharacter, which creates yondelLoadParts. The sets are shared with the
    // preset, not copied, and empty ones are passed on too.
    co_await yondel->yondelLoadParts->MakeYondelParts(std::move(parts));
    yondel->BattleData->IsEnable = true;
}

void Window::PlaceView()
{
    if (!YondelView) return;
    YondelView->ModelRootTransform().SetLocalPosition(yondelViewPosition);
    YondelView->ModelRootTransform().SetLocalAngles(yondelRotation);
}

// Restores the standard pose and camera after a list has zoomed in on a slot. The viewport covers
// the left 60 percent of the width.
void Window::ResetYondelTransform()
{
    yondelViewPosition = {0, 0, 11};
    yondelRotation = {0, -160, 0};
    if (Camera* camera = YondelView ? YondelView->ViewCamera() : nullptr) {
        camera->transform.SetLocalPosition({0, 1.5f, 0});
        camera->transform.SetLocalRotation(noTurn);
        camera->viewport = Vec4(0, 0, 0.6f, 1);
        camera->fieldOfView = 30; // leaves room for parts on the roof
    }
    PlaceView();
}

/// Turns the yondel so that the slot is visible.
void Window::UpdateYondelTrasform(Slot slot)
{
    static constexpr struct {
        Slot slot;
        Vec3 position, angles;
    } views[] = {{Slot::Main_Weapon, {0, 0, 9}, {0, 130, 0}}, {Slot::Top_Weapon, {0, -0.6f, 9}, {0, -170, 0}},
        {Slot::Sub_Weapon, {0, 0, 9}, {0, -130, 0}}};
    // A slot without an entry, such as None for the body and base, keeps the current pose.
    for (const auto& view : views)
        if (view.slot == slot) yondelViewPosition = view.position, yondelRotation = view.angles;
    PlaceView();
}

// A new tap replaces a turn that is still running, as its speed is set and not added.
void Window::SetupHorizonalRotation(float speed)
{
    turnSpeed = speed;
    turnSlowing = std::fabs(speed); // the turn stops after one second
}

void Window::OnUpdate()
{
    if (turnSpeed == 0) return;
    const float seconds = object.GetScene().time.delta, before = turnSpeed;
    turnSpeed = MoveTowards(turnSpeed, 0, turnSlowing * seconds);
    // The speed falls evenly, so the mean of its values before and after the step gives the exact
    // angle whatever the frame time. Starting at 6 degrees per frame, the mean over the whole
    // second is 3, which makes 180 degrees in 60 frames.
    yondelRotation.y += (before + turnSpeed) / 2 * FramesIn(seconds);
    PlaceView();
}

void Window::SetupAllSlotCells()
{
    YondelBattlePresetInfo& preset = Preset();
    const YondelBattleModel& model = YondelBattleModel::Get();
    // Must come first, because the part cells and the totals below read ExtendData.
    preset.UpdatePartsExtendData();
    if (preset.RoleData)
        yondelBaseSlotCell->SetupOnlyIcon(OrEmpty(preset.RoleData->inventoryIconData), preset.RoleData->name);
    else
        yondelBaseSlotCell->Clear();
    if (const auto body = model.GetExtendInventoryBodyInfoByCode(preset.YondelBodyCode)) {
        const IYondelItemData item(body->ExtendData.YondelTableData);
        yondelBodySlotCell->SetupOnlyIcon(item.Icon, item.Name);
    } else
        yondelBodySlotCell->Clear();
    for (const auto* cells : {&yondelWeaponSlotCells, &yondelAccessorySlotCells})
        for (const auto& cell : *cells) {
            const auto set = preset.FindEquipLoadDataBySlot(cell->SlotID());
            if (set->IsEmpty())
                cell->Clear();
            else
                cell->SetupPartInfo(*set->ExtendData);
        }

    const std::size_t limit = GameSettingsHelper::YondelBattlePresetNameCharacterLimitShort;
    // The ellipsis takes one place itself, so a name just one unit over the limit is shown whole.
    // With a limit of 8, a name of 9 units stays as it is, and one of 16 becomes its first 8 and
    // the ellipsis.
    const bool isLong = Utf16Length(preset.PresetName) > limit + 1;
    // The player chooses the name, so it must not be read as markup.
    renamePresetButtonLabel->SetMarkup(false);
    renamePresetButtonLabel->SetText(
        TextOf("DIC_Qvx_PRESET_NUMBER_FORMAT", preset.PresetSlot + 1) + "\n" +
        (isLong ? std::string(Utf16Cut(preset.PresetName, limit)) + "…" : preset.PresetName));
    parameters->Show(preset);
}

// Switches between the open list and the two tabs. It does nothing before the first yondel is
// loaded, since refreshing the cells needs its preset. OnBackButtonEvent relies on
// categoryGroupRootObj being hidden exactly while a list is shown.
void Window::UpdateEquipLoadState(CategoryGroupType category)
{
    if (!viewYondelCharacter) return;
    using enum CategoryGroupType;
    partPlacement->End();
    if (category != InventoryView) {
        normalInventoryView->Close();
        extendInventoryView->Close();
    }
    UIUtility::SetActive(categoryGroupRootObj, category != InventoryView);
    // the parameters would cover the part that the player is changing
    UIUtility::SetActive(parameters, category != InventoryView);
    UIUtility::SetActive(categoryGroupBaseRootObj, category == Base);
    UIUtility::SetActive(categoruGroupVisualRootObj, category == Visual);
    SetupAllSlotCells();
}

void Window::OnClickSlot(SlotCell& cell)
{
    // A tap is ignored until the yondel and all its parts are loaded.
    if (!IsReady()) return;
    UpdateEquipLoadState(CategoryGroupType::InventoryView);
    // Remembered for ReplaceEquipSlot, since the list's callbacks pass a part but no slot.
    currentSlot = cell.SlotID();
    const YondelBattlePresetInfo& preset = Preset();
    const auto body = YondelBattleModel::Get().GetExtendInventoryBodyInfoByCode(preset.YondelBodyCode);
    if (cell.PartsCategory() == YondelBattlePartsCategory::Base)
        extendInventoryView->OpenAsBaseList(preset.YondelBaseCode);
    else if (cell.PartsCategory() == YondelBattlePartsCategory::Body)
        extendInventoryView->OpenAsBodyList(body ? body->Serial : 0);
    else
        normalInventoryView->Open(
            OrEmpty(preset.RoleData).roleType, currentSlot, Preset().FindEquipLoadDataBySlot(currentSlot)->Serial);
    UpdateYondelTrasform(currentSlot);
}

void Window::CloseInventory()
{
    UpdateEquipLoadState(tabs.Current() == Tab::Base ? CategoryGroupType::Base : CategoryGroupType::Visual);
    ResetYondelTransform();
}

// The character's ReplaceEquipSlot changes the preset at once and returns a routine for the model.
// It must run before CloseInventory, which ends the placement that the part's position comes from
// and refreshes the cells from the changed preset.
void Window::ReplaceEquipSlot(const YondelBattleLoadPartsCharacter* part)
{
    hasChanges = true;
    replaceNormalPartRoutine.Stop();
    Routine replacing = viewYondelCharacter->ReplaceEquipSlot(currentSlot, part);
    CloseInventory();
    replaceNormalPartRoutine = StartRoutine(std::move(replacing));
}

// Same order as in ReplaceEquipSlot: ChangeBody writes the new code into the preset before
// CloseInventory refreshes the cells.
void Window::OnBodyConfirmed(const YondelBattleBodyExtendInventoryInfo& body)
{
    hasChanges = true;
    changeBodyRoutine.Stop();
    Routine changing = viewYondelCharacter->ChangeBody(*body.ExtendData.YondelTableData);
    CloseInventory();
    changeBodyRoutine = StartRoutine(std::move(changing));
}

// Works on another copy, because LoadYondel replaces the character that owns the present one. With
// removeAll the copy has no parts. hasChanges stays set through the reload.
void Window::OnBaseConfirmed(const YondelBattleBaseExtendInfo& base, bool removeAll)
{
    hasChanges = true;
    const auto changed = Preset().DeepCopy(removeAll);
    changed->UpdateYondelBaseCode(base.RoleData->baseModelId);
    LoadYondel(*changed);
}

void Window::OnClickRenamePreset()
{
    if (!viewYondelCharacter) return;
    UICommonInputDialog::Open({.title = TextOf("DIC_Qvx_PRESET_RENAME_MESSAGE"),
        .charaLimit = GameSettingsHelper::YondelBattlePresetNameCharacterLimit,
        .content = Preset().PresetName,
        .onConfirm = WhileAlive(WhileOpen(), [this](const std::string& name) { RenamePreset(name); }),
        .closeOnConfirm = true});
}

void Window::RenamePreset(const std::string& newName)
{
    Preset().PresetName = NgwordTableHelper::AnalysisNGWord(newName);
    const auto saved = YondelBattleModel::Get().CurrentYondelPreset();
    // The flag is only ever set here: going back to the saved name must not hide other unsaved
    // edits.
    if (!saved || saved->PresetName != newName) hasChanges = true;
    SetupAllSlotCells();
}

// Sends the working copy but leaves hasChanges to the handler in OnAppear.
void Window::OnClickSave()
{
    if (viewYondelCharacter) YondelBattleModel::Get().RequestSavePreset(Preset());
}

void Window::OnClickClose()
{
    if (!hasChanges) return Close();
    Ask("DIC_Qvx_EQUIP_CONFIRM_NOT_SAVED", WhileAlive(WhileOpen(), [this] { Close(); }));
}

void Window::OnBackButtonEvent()
{
    if (categoryGroupRootObj->ActiveSelf())
        OnClickClose();
    else
        CloseInventory();
}

// The list is told whether there are unsaved changes at the moment it opens. If it reports a
// change, Setup loads the current preset and the edits here are gone.
void Window::OnClickOpenPresetSelection()
{
    WindowManager::CreateAndOpen<UIYondelBattlePresetListWindow>(
        WhileAlive(WhileOpen(), [this](UIYondelBattlePresetListWindow& list) {
            list.Setup(WhileAlive(WhileOpen(),
                           [this](bool isChanged) {
                               if (isChanged) Setup();
                           }),
                hasChanges);
        }));
}

} // namespace yondel
