/*
 * Builds the stage on which the player picks an avatar and turns a tap on a model into a setup
 * window, a shop offer or an error dialog. InitializeManager attaches the listeners and creates
 * the root objects; InitializeAvatarSetupBlockCharacter then fills AvatarList and starts the
 * loads. That list is the shared state: tap handling, flag updates and material colours all work
 * on its entries. avatarState decides which of an entry's flags count, and FinalizeManager takes
 * the stage down again.
 */
#include "boot/avatar/avatar_setup_block_manager.h"

#include "boot/account/account_model.h"
#include "boot/avatar/ui_avatar_setup.h"
#include "boot/avatar/ui_avatar_setup_scene_menu.h"
#include "characters/menu_models/ui_model_loader.h"
#include "characters/models/character_object_root_controller.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/player/player_model_data.h"
#include "core/settings/game_settings_helper.h"
#include "input_sound/input/input_control.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "player/user_flag_model.h"
#include "resources/resource_store.h"
#include "resources/resources_manager.h"
#include "shop/shop_model.h"
#include "shop/ui_avatar_parts_purchase_confirm_dialog.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

#include "engine/scene.h"

namespace yondel {
namespace {

constexpr std::uint32_t human = 1, lizardman = 5, gessy = 6;

// The item that unlocks a makeover for this gender and species. The row can be empty, so test it
// before reading its code.
Row<AvatarItemData> GenderChangeItem(GENDER gender, std::uint32_t species)
{
    return AvatarItemTableHelper::GetAvatarGenderChangeItem(gender, species);
}

/// Takes over the name of the player's own character of this kind and, if the gender is the same, its look.
void TakeOver(const CharacterInventoryInfo& owned, AvatarParameters& look)
{
    using enum enum_avatar_index::type;
    look.name = owned.Name;
    // Items are listed by gender, so the codes of another gender wouldn't fit; only the name above
    // carries over then.
    if (static_cast<std::uint64_t>(look.gender) != owned.Avatar(gender)) return;
    look.face = owned.Avatar(face);
    look.hairColor = owned.Avatar(hair_color);
    look.hairStyle = owned.Avatar(hair_style);
    look.eyeColor = owned.Avatar(eye_color);
}

} // namespace

void AvatarSetupBlockManager::InitializeManager(SelectMode selectMode)
{
    // Set first, because the selection rules and the material marks depend on it.
    avatarState = selectMode;
    if (InputControl* input = InputControl::GetInstance()) {
        input->ScreenTapped.Add<&AvatarSetupBlockManager::OnScreenTapped>(*this);
        input->ScreenDragged.Add<&AvatarSetupBlockManager::OnDragged>(*this);
        input->ScreenDraggedMouseRightButton.Add<&AvatarSetupBlockManager::OnDragged>(*this);
    }
    UIAvatarSetupSceneMenu::OpenWindow(selectMode == SelectMode::Makeover);
    WindowManager::Create(WindowIndex::AvatarSetup);
    if (selectMode == SelectMode::Makeover) {
        ShopModel::Get().RequestOpenShop(GameSettingsHelper::AvatarItemShopCode);
        // Attached before the request below, so that the listener is in place whenever the answer
        // comes.
        UserFlagModel::GetInstance().OnUpdateFlags.Add<&AvatarSetupBlockManager::OnFlagUpdated>(*this);
        UserFlagModel::GetInstance().Request(UserFlagKey::CategoryAvatarItem);
    }
    FieldObjectRoot = &Scene::Current().Create("AvatarFieldRootObject");
    CharacterRoot = &CharacterObjectRootController::AddCharacterObjectRootController(
        Scene::Current().Create("CharacterRootObject", &FieldObjectRoot->transform));
}

// Makes the candidates, waits until the bundles with their base models are open, then starts the
// loads. It ends before the models are there; WaitAllAvatarLoad waits for those.
Routine AvatarSetupBlockManager::InitializeAvatarSetupBlockCharacter()
{
    constexpr std::uint32_t baseObjectId = 0x80000010;
    Loader = &FieldObjectRoot->Add<UIModelLoader>();
    Loader->Initialize(
        baseObjectId, WhileAlive(*this, [this](std::uint32_t index, SceneObject& model, MotionController* motion) {
            OnLoadEnd(index, model, motion);
        }));
    // New players have no flags yet.
    IsFirstCreate =
        UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetValue(UserFlagKey::IndexAvatarCreated) == 0;
    std::vector<std::string> paths;
    for (const auto& [index, preset] : Master().NewAccountSettingTable) {
        if (AccountModel::Get().IsInReview && preset.species != human) continue;
        // This has to come first: the model type below is derived from the parameters that it
        // fills in.
        MakeCandidate(preset);
        const CharacterAvatar& avatar = *AvatarList[preset.index];
        paths.push_back(ResourcesPath::AvatarBaseModelPath(
            PlayerModelData(avatar.Data(), avatar.Params.GetAvatarIndexArray(), {}).ModelType()));
    }
    Answer<std::vector<BundleHold>> opened;
    ResourceStore::Instance().LoadAssetBundles(paths, opened.Callback());
    const auto bundles = co_await opened;
    // Copied into a member, so that the holds outlive this routine while the models load.
    // OnAvatarSetupCompleted or FinalizeManager drops them.
    openBundles.assign(bundles.begin(), bundles.end());
    for (const auto& [index, avatar] : AvatarList) LoadAvatar(*avatar);
}

// Builds an entry in layers: the first item of each part as the default look, the preset's slots,
// and then the name and look of a character that the player already owns. The last layer needs a
// master data row; without one the defaults stay.
void AvatarSetupBlockManager::MakeCandidate(const NewAccountSettingData& preset)
{
    const auto avatar = std::make_shared<CharacterAvatar>(preset);
    AvatarParameters& look = avatar->Params;
    look.species = preset.species;
    look.gender = preset.gender;
    const auto first = [&](AVATAR_PART part) -> std::uint64_t {
        const auto items = AvatarItemTableHelper::GetAvatarItemData(part, preset.gender, preset.species, true);
        return items.empty() ? 0 : items.front()->code;
    };
    look.face = first(AVATAR_PART::FACE);
    look.hairStyle = first(AVATAR_PART::HAIRSTYLE);
    look.hairColor = first(AVATAR_PART::HAIRCOLOR);
    look.eyeColor = first(AVATAR_PART::EYECOLOR);
    look.Slot1 = preset.slot1ItemCode;
    look.Slot2 = preset.slot2ItemCode;

    avatar->IsCreated = UserSenarioModel::AlreadyCreatedAvatar(static_cast<int>(preset.species));
    if (preset.species == lizardman || preset.species == gessy) { // these species become available in the story
        avatar->IsCanNotSelect = !UserSenarioModel::AlreadyCreatedAvatarBaseFourSpecies();
        const auto progress =
            preset.species == lizardman ? UserFlagKey::IndexFlagSinarioLizardMan : UserFlagKey::IndexFlagSinarioGessy;
        // Replaces the value set above, but only once the species is open: progress 0 gives false,
        // 1 or more gives true. While it is blocked, the earlier value stays.
        if (!avatar->IsCanNotSelect)
            avatar->IsCreated = UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetValue(progress) > 0;
    }
    if (const auto data = avatar->Data()) {
        avatar->InventoryInfo = ItemInventoryModel::Get().GetCharacterFromBase(data->baseCharacterCode);
        if (avatar->InventoryInfo) TakeOver(*avatar->InventoryInfo, look);
    }
    // OnFlagUpdated works this out again, because flags can arrive after this point.
    avatar->IsUnlocked = IsUnlocked(GenderChangeItem(preset.gender, preset.species));
    AvatarList[preset.index] = avatar;
}

// Ends once OnLoadEnd has set a model in each entry, or at once if the list is empty.
// InitializeAvatarSetupBlockCamera relies on this, as it reads the models without a check.
Routine AvatarSetupBlockManager::WaitAllAvatarLoad()
{
    co_await Until(
        [this] { return std::ranges::all_of(AvatarList, [](auto& entry) { return bool(entry.second->Model); }); });
}

void AvatarSetupBlockManager::FinalizeManager()
{
    OnAvatarSetupCompletedAction.Clear();
    if (InputControl* input = InputControl::GetInstance()) {
        input->ScreenTapped.RemoveAll(*this);
        input->ScreenDragged.RemoveAll(*this);
        input->ScreenDraggedMouseRightButton.RemoveAll(*this);
    }
    UserFlagModel::GetInstance().OnUpdateFlags.RemoveAll(*this);
    WindowManager::Delete({WindowIndex::AvatarSetupSceneMenu, WindowIndex::AvatarSetup});
    if (FieldObjectRoot) FieldObjectRoot->GetScene().Destroy(FieldObjectRoot.Get());
    if (centerObject) centerObject->GetScene().Destroy(centerObject.Get());
    // The holds go before the unload, so that they don't keep assets in use.
    openBundles.clear();
    ResourcesManager::UnloadUnusedAssets();
    // Last, because the steps above still use this object's members.
    RemoveInstance();
}

// The first rule that matches wins. A missing area code counts in both modes; after that a
// makeover asks only whether the avatar can be customized, and the first choice looks at IsCreated
// before IsCanNotSelect. An avatar with both flags therefore gives AlreadyCreated.
AvatarSetupBlockManager::AvatarSelectionResult AvatarSetupBlockManager::GetAvatarSelectionResult(
    const CharacterAvatar& avatar) const
{
    using enum AvatarSelectionResult;
    if (avatar.Setting.areaCode == 0) return NoAreaDefined;
    if (avatarState == SelectMode::Makeover) return avatar.IsCustomizableAvatar() ? CustomizableAvatar : NotCreated;
    return avatar.IsCreated ? AlreadyCreated : avatar.IsCanNotSelect ? CanNotSelectSpecies : Success;
}

// Adds or deletes both marks of the current mode, so it can run again whenever flags change.
// Before OnLoadEnd has set ColorController it does nothing; OnLoadEnd calls it itself, so an
// earlier flag update isn't lost.
void AvatarSetupBlockManager::SetAvatarMaterialColor(CharacterAvatar& avatar) const
{
    using enum CharacterMaterialColorID;
    if (!avatar.ColorController) return;
    const auto mark = [&avatar](CharacterMaterialColorID code, bool isMarked) {
        if (isMarked)
            avatar.ColorController->Add(code);
        else
            avatar.ColorController->Delete(code);
    };
    if (avatarState == SelectMode::Initial) {
        mark(AvatarSetupCreatedCharacter, avatar.IsCreated);
        mark(AvatarSetupCanNotSelectCharacter, avatar.IsCanNotSelect);
    } else {
        // Here the created mark shows the avatars that can't be customized, and the focus mark
        // those still locked.
        mark(AvatarSetupCreatedCharacter, !avatar.IsCustomizableAvatar());
        mark(FieldFocusedCharacter, !avatar.IsUnlocked);
    }
}

void AvatarSetupBlockManager::OnFlagUpdated(UserFlagCategory&)
{
    for (const auto& [index, avatar] : AvatarList) {
        avatar->IsUnlocked = IsUnlocked(GenderChangeItem(avatar->Setting.gender, avatar->Setting.species));
        SetAvatarMaterialColor(*avatar);
    }
}

void AvatarSetupBlockManager::OnAvatarSelected(const SceneObject& model)
{
    using enum AvatarSelectionResult;
    const auto found = std::ranges::find_if(AvatarList, [&](auto& entry) { return entry.second->Model == &model; });
    if (found == AvatarList.end() || found->second.get() == currentFocusedCharacter.Get()) return;
    if (IfOpen(WindowIndex::AvatarSetup)) return;
    CharacterAvatar& avatar = *found->second;
    const AvatarSelectionResult result = GetAvatarSelectionResult(avatar);
    if (result == Success) return OpenSetupWindow(avatar);
    if (result != CustomizableAvatar) {
        // The result's number completes the key: CanNotSelectSpecies gives
        // DIC_AVATAR_SETUP_SELECT_ERROR_10.
        const std::string key = "DIC_AVATAR_SETUP_SELECT_ERROR_" + std::to_string(static_cast<int>(result));
        return CommonDialogManager::Open_Ok(StringTableHelper::Get(key));
    }
    // Only CustomizableAvatar comes this far. A locked one leads to the shop, if there is an item
    // to sell.
    const auto item = GenderChangeItem(avatar.Params.gender, avatar.Params.species);
    if (IsUnlocked(item)) return OpenSetupWindow(avatar);
    if (item) OpenAvatarItemPurchaseDialog(ShopTabLineUpItemTableHelper::GetByItemCode(item->code), {});
}

// Requests the window before it focuses the avatar, because FocusAvatar hands the avatar to that
// window. The scene menu closes in the callback, when the new window exists.
void AvatarSetupBlockManager::OpenSetupWindow(CharacterAvatar& avatar)
{
    WindowManager::CreateAndOpen<UIAvatarSetup>(WhileAlive(*this, [this](UIAvatarSetup& window) {
        WindowManager::Close(WindowIndex::AvatarSetupSceneMenu);
        window.OnAvatarSetupCanceledAction.Add<&AvatarSetupBlockManager::OnAvatarSetupCanceled>(*this);
        window.OnAvatarSetupCompletedAction.Add<&AvatarSetupBlockManager::OnAvatarSetupCompleted>(*this);
    }));
    FocusAvatar(avatar);
}

void AvatarSetupBlockManager::OnAvatarSetupCanceled()
{
    UnfocusCharacter();
    UIAvatarSetupSceneMenu::OpenWindow(avatarState == SelectMode::Makeover);
}

void AvatarSetupBlockManager::OnAvatarSetupCompleted(CharacterAvatar& avatar)
{
    openBundles.clear();
    if (OnAvatarSetupCompletedAction.Empty()) return;
    // IsFirstCreate was read when the stage was set up, so it still tells the state before this
    // choice.
    OnAvatarSetupCompletedAction(IsFirstCreate, avatar);
    SoundManager::OneShotSE(Sound::SEID::ItemDrop);
}

void OpenAvatarItemPurchaseDialog(Row<ShopTabLineUpItemData> lineUpItem, const std::optional<IconData>& subIcon)
{
    if (!lineUpItem) return;
    // The row is copied into the callback, which may run after this function has returned.
    WindowManager::PerformedToCreateAndWindow<UIAvatarPartsPurchaseConfirmDialog>(
        [item = *lineUpItem, subIcon](UIAvatarPartsPurchaseConfirmDialog& dialog) {
            dialog.SetUp(item, subIcon, [] { UserFlagModel::GetInstance().Request(UserFlagKey::CategoryAvatarItem); });
            dialog.Open();
        },
        WindowIndex::AvatarPartsPurchaseConfirmDialog);
}

} // namespace yondel
