/*
 * Presents one character: name, stars, voice and story buttons, and the model in whatever is being
 * tried on. Show stores the character on which the refresh methods and the click handlers then
 * work. LoadAvatar is a separate step with its own character argument; it combines the worn and
 * the tried-on look and skips the build if nothing would change. The handlers open other windows
 * or send requests, and several pass callbacks that refresh the panel or the window later.
 */
#include "characters/menu/character_display_panel.h"

#include "characters/character_display.h"
#include "characters/character_favorability_model.h"
#include "characters/character_model.h"
#include "characters/menu/character_window.h"
#include "characters/menu/ui_character_change_name_window.h"
#include "characters/menu_models/equipment_slots_controller.h"
#include "characters/menu_models/ui_model_view.h"
#include "characters/pickers/ui_select_character_style.h"
#include "field/objects/yondel_object_data.h"
#include "items/anima_accessories/enhancement/value_windows.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/voice_table_helper.h"
#include "menus/level_up/ui_level_up.h"
#include "menus/sound/play_voice_window.h"
#include "player/user_info_model.h"
#include "protocol/items.h"
#include "story/chapters/ui_story_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using UIUtility::EnableButton;
using UIUtility::SetActive;

// The suffix 1 stands for on and 2 for off, so "icon_lock" becomes "icon_lock1" for a favorite.
// The sprite is set even while the button is hidden.
void ShowSwitch(
    const Ref<UIButton>& button, const Ref<UISprite>& sprite, bool isOffered, const std::string& name, bool isOn)
{
    SetActive(button, isOffered);
    if (sprite) sprite->SetSpriteName(name + (isOn ? "1" : "2"));
}

} // namespace

void CharacterDisplayPanel::Connect(CharacterWindow& owner) { window = &owner; }

void CharacterDisplayPanel::Show(const Character& character)
{
    shown = character;
    UIUtility::SetLabelText(characterNameLabel, shown->Name);
    ShowStars(rarityStars, rarityStarsTable, OrEmpty(shown->Data()).rarity);
    // The whole favorability row belongs to monsters; for others it is hidden and its stars are
    // left as they were.
    SetActive(favorabilityStarsTable, shown->IsMonster());
    if (shown->IsMonster())
        ShowStars(favorabilityStars, favorabilityStarsTable,
            CharacterFavorabilityModel::GetDisplayCountByFavorability(shown->Favorability()));
    RefreshStoryStatus();
    ShowVoice();
    ShowButtons();
}

void CharacterDisplayPanel::RefreshStoryStatus()
{
    ShowStoryButtons(shown->IsMonster() ? nullptr : shown.get(),
        {storyButton, crossStoryButton, characterStoryNotification, characterCrossStoryNotification});
}

void CharacterDisplayPanel::ShowVoice()
{
    const CharacterData& data = OrEmpty(shown->Data());
    const std::string_view cvName = OrEmpty(data.personData).cvName;
    // Exactly one of the two objects is active: a person without a cvName gets beastVoiceObject.
    SetActive(cvObject, !cvName.empty());
    SetActive(beastVoiceObject, cvName.empty());
    if (!cvName.empty()) SetTextKey(cvLabel, "DIC_CMN_CV_FORMAT", cvName);
    EnableButton(cvButton, PlayVoiceTableHelper::HasPlayVoiceData(data.personCode));
    EnableButton(beastVoiceButton, PlayVoiceTableHelper::HasPlayVoiceData(data.personCode));
}

void CharacterDisplayPanel::ShowButtons()
{
    // Replay and duel selection hide every button that depends on these two flags. Special edit
    // mode is milder: it takes away outfit, favorite and the visibility switches, but leaves
    // renaming and the style choice.
    const bool isOwn = !window->IsReplay && !window->IsSelectDuel;
    const bool mayChange = isOwn && !window->IsSpecialEditMode;
    const auto data = shown->Data();
    // A monster can be renamed unless it is locked; of the other characters, only an avatar can.
    SetActive(changeNameButton,
        isOwn && ((shown->IsMonster() && !shown->IsLocked()) || CharacterTableHelper::IsAvatar(data)));
    SetActive(outfitButton, mayChange);
    ShowSwitch(favoriteButton, favoriteSprite, mayChange && shown->IsMonster(), "icon_lock", shown->IsFavorite());
    const auto person = OrEmpty(data).personData;
    // A costume being tried on takes precedence over the worn one, because it decides which parts
    // there are to hide. Code 0 means that none is tried on.
    const std::uint64_t costume = fitting.costumeCode != 0 ? fitting.costumeCode : shown->CostumeCode();
    const StyleFixTableData& style =
        OrEmpty(person ? StyleFixTableHelper::GetStyleFixDataByCostumeCode(person, costume) : nullptr);
    // The switch is only offered if the style has a cap at all; the accessory switch below follows
    // the same rule.
    ShowSwitch(invisibleCapButton, invisibleCapSprite, mayChange && style.capModelID != 0, "icon_cap_invisible",
        shown->IsInvisibleHeadPartModel());
    ShowSwitch(invisibleCommonAccessoryButton, invisibleCommonAccessorySprite, mayChange && style.accessoryModelID != 0,
        "icon_common_accessory", shown->IsInvisibleAccessoryModel());
    SetActive(selectCharacterStyleButton,
        isOwn && ItemInventoryModel::Get().IsShowSelectStyleButton(shown->OriginalBaseCode()));
}

bool CharacterDisplayPanel::UnChangeableModel() const { return !avatarDisplay || !avatarDisplay->object.Active(); }

Transform* CharacterDisplayPanel::ModelRoot() const
{
    return avatarDisplay && avatarDisplay->View() ? &avatarDisplay->View()->ModelRootTransform() : nullptr;
}

void CharacterDisplayPanel::LoadAvatar(const Character& character, bool isForceLoad, bool resetCam)
{
    auto data = character->Data();
    if (UnChangeableModel() || !data) return;
    // The tried-on costume only counts on the outfit tab, so a leftover code can't dress the model
    // elsewhere.
    const bool triesOn = window->CurrentTab() == CharacterWindow::Tab::Outfit && fitting.costumeCode != 0;
    const std::uint64_t costume = triesOn ? fitting.costumeCode : character->CostumeCode();
    UIAvatarModel model = AvatarModelOf(*character);
    // Tried-on equipment replaces the character's whole list, and unlike the costume it does so on
    // every tab.
    if (!fitting.avatarData.empty()) model.Avatar = fitting.avatarData;
    // The costume's person record replaces the model's, while the character code is looked up
    // through the character's own person code. Reassigning data also changes the width used for
    // placing the model below. Avatars keep their own person record whatever they wear.
    if (costume != 0 && !CharacterTableHelper::IsAvatar(data)) {
        if (const auto dressed = PersonTableHelper::GetPersonDataByCostumeCode(costume)) {
            model.PersonData = dressed;
            if (const auto own = CharacterTableHelper::GetCharacterDataByPersonCode(data->personCode)) data = own;
            model.CharacterCode = data->code;
        }
    }
    // The costume is handed to BuildAvatar separately from the model, so equal models alone don't
    // prove that the right costume is on display. Both must match before the build is skipped.
    if (!isForceLoad && avatarDisplay->BuildedAvatarModel() == model && builtCostume == costume) return;
    builtCostume = costume;
    // The callback can run after this method has returned, so it holds its own copies of the
    // character, person and width, and it is tied to the life of the panel.
    avatarDisplay->BuildAvatar(model,
        WhileAlive(*this,
            [this, character, person = model.PersonData, width = data->radiusPhysique](Transform& root) {
                PlaceModel(*avatarDisplay, root, OrEmpty(person), width);
                OnModelLoaded(root, character);
            }),
        {.costumeCode = costume, .resetCam = resetCam});
}

void CharacterDisplayPanel::OnModelLoaded(Transform& modelRoot, const Character& character)
{
    // The equipment slots are initialized with the built figure, so this has to wait until the
    // model has loaded. A model without YondelObjectData leaves them untouched.
    const auto* figure = modelRoot.object.FirstBelow<YondelObjectData>(true);
    if (equipmentSlotsController && figure) equipmentSlotsController->Initialize(*character, *figure);
}

void CharacterDisplayPanel::UnloadAvatar()
{
    if (avatarDisplay) avatarDisplay->UnloadAvatar();
}

void CharacterDisplayPanel::OnClickStory() { OpenStory(false); }
void CharacterDisplayPanel::OnClickCrossStory() { OpenStory(true); }

void CharacterDisplayPanel::OpenStory(bool isCross)
{
    if (auto* levelUp = window->GetUILevelupView()) levelUp->ResetCellsCount();
    UIStoryWindow::OpenStoryWindow(OrEmpty(shown->Data()),
        isCross ? UIStoryWindow::TabType::ClossStory : UIStoryWindow::TabType::MainStory,
        WhileAlive(*this, [this] { RefreshStoryStatus(); }));
}

void CharacterDisplayPanel::OnClickTestVoice()
{
    WindowManager::CreateAndOpen<UIPlayVoiceWindow>(
        [person = OrEmpty(shown->Data()).personCode](UIPlayVoiceWindow& voices) { voices.Setup(person); },
        WindowIndex::CharacterWindow);
}

void CharacterDisplayPanel::OnClickChangeName()
{
    WindowManager::CreateAndOpen<&UICharacterChangeNameWindow::SetUp>(
        *shown, shown->Name, WhileAlive(*window, [this](const auto&) { window->SetupCharacterLists(false); }));
}

void CharacterDisplayPanel::OnClickFavorite()
{
    // Mode 0 removes the favorite mark and 1 sets it. Nothing is changed locally, so the button
    // keeps its look until the panel is shown again.
    Sender().Send(
        C2A_request_change_character_favorite{.serial = shown->Serial, .mode = shown->IsFavorite() ? 0u : 1u});
}

void CharacterDisplayPanel::OnClickInvisibleCap() { FlipAvatarEntry(enum_avatar_index::head_invisible); }
void CharacterDisplayPanel::OnClickCommonAccessory() { FlipAvatarEntry(enum_avatar_index::option_invisible); }

// Flips one flag in the avatar list: 0 becomes 1, and any other value becomes 0. The change is
// made on a copy that is sent as a whole, so the character itself isn't altered here.
void CharacterDisplayPanel::FlipAvatarEntry(std::size_t index)
{
    if (!shown) return;
    auto avatars = shown->CloneAvatars();
    avatars[index] = avatars[index] == 0 ? 1 : 0;
    ItemInventoryModel::RequestUpdateAvatar(shown->Serial, avatars);
}

void CharacterDisplayPanel::OnClickStyleButton()
{
    UISelectCharacterStyle::Choose(
        *shown, WhileAlive(*window, [this](const Character& chosen) { window->OnStyleWindowClose(chosen); }));
}

void CharacterDisplayPanel::OnClickLookEnhanceValue()
{
    WindowManager::CreateAndOpen<&UIAnimaEnhanceValueWindow::Setup>(
        shown, WhileAlive(*window, [this] { window->Close(); }), false);
}

void CharacterDisplayPanel::OnClickOutfit() { window->ShowCharacterOutfitView(); }

} // namespace yondel
