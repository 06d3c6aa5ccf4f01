/*
 * Runs the screen on which the player chooses the look and the name of the focused avatar.
 * Initialize starts a routine that shows the character at once and fills the cell lists one frame
 * later; until it ends, selections reported by the cells are ignored. A selection is written
 * straight into the avatar's Params before the model is updated, so the lists, the lock checks and
 * the confirmation read the same values. Confirming checks the name, then the locked looks, and
 * then hands the avatar to the subscriber, who has to end the waiting state.
 */
#include "boot/avatar/ui_avatar_setup.h"

#include "boot/avatar/avatar_setup_block_manager.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "field/camera/character_zoom_camera.h"
#include "field/camera/shift_picture.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/ngword_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "player/user_flag_model.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/notices.h"

#include "engine/scene.h"

namespace yondel {
namespace {

constexpr std::uint32_t AvatarSetup1 = 2011, AvatarSetup2 = 2012; // the avatar's voice clips

// Copies the icon, or gives an empty option for an absent row, so that callers can pass on either
// case without a check.
std::optional<IconData> IconOf(Row<IconData> icon) { return icon ? std::optional(*icon) : std::nullopt; }

bool IsUnlockedPart(std::uint64_t code) { return IsUnlocked(AvatarItemTableHelper::GetAvatarItemData(code)); }

/// Finds the owned hair colour. It may belong to the other gender, if the player has changed the avatar's gender.
std::uint64_t OwnedHairColor(const AvatarParameters& look, std::uint64_t owned)
{
    const auto item = AvatarItemTableHelper::GetAvatarItemData(owned);
    // An unknown code, or a colour that fits the avatar's present gender, needs no translation.
    if (!item || item->gender == look.gender) return owned;
    // The counterpart comes first, as it is the nearest match. If it is locked, the first unlocked
    // colour for this gender and species is taken.
    if (const auto other = ForOtherGender(*item); IsUnlocked(other)) return other->code;
    for (const auto& color : AvatarItemTableHelper::GetHairColors(look.gender, look.species, false))
        if (IsUnlocked(color)) return color->code;
    // With no unlocked colour to offer, the owned code is returned as it is, although it belongs
    // to the other gender.
    return owned;
}

} // namespace

void UIAvatarSetup::OnCreate()
{
    WindowBase::OnCreate();
    if (lockedAvatarItemTween) lockedAvatarItemTween->ResetToBeginning();
    if (const Camera* camera = Camera::Main()) {
        // The zoom sits on the main camera's object, not on this window's, so it doesn't go away
        // with the window and OnDestroy has to remove it.
        zoomCamera = &camera->object.Add<CharacterZoomCamera>();
        zoomCamera->Timeout = GameSettingsHelper::AvatarFaceSettingZoomDuration;
    }
}

void UIAvatarSetup::OnDestroy()
{
    if (zoomCamera) object.GetScene().Destroy(zoomCamera.Get());
}

void UIAvatarSetup::OnAppear()
{
    Hear<&UIAvatarSetup::OnFlagUpdated>(UserFlagModel::GetInstance().OnUpdateFlags);
    if (zoomCamera) zoomCamera->SetEnabled(true);
    if (lockedAvatarItemTween) lockedAvatarItemTween->ResetToBeginning();
    UIUtility::SetActive(lockedAvatarItemRoot, false);
    // Shows the waiting dialog again if the window reappears while the request is still running.
    UIUtility::SetActive(waitCreateAccountDialog, isWaitingCreateAccount);
    if (InputName) InputName->SetDefaultText(TextOf("DIC_AVATAR_SETUP_NAME_INPUT_PLACEHOLDER"));
}

void UIAvatarSetup::OnDisappear()
{
    // The routine mustn't go on filling the lists of a hidden window. The camera is shared with
    // the rest of the game, so its zoom and projection are released below; otherwise the picture
    // would stay shifted with the panel gone.
    setupCoroutine.Stop();
    if (zoomCamera) zoomCamera->SetEnabled(false);
    if (Camera* camera = Camera::Main()) camera->SetProjection(std::nullopt);
    if (InputName) InputName->SetSelected(false);
}

void UIAvatarSetup::Open()
{
    // Scroll positions are kept while the player moves between avatars, but not from one opening
    // to the next.
    for (PartList& list : lists) list.scrolled.clear();
    WindowBase::Open();
    const auto& manager = AvatarSetupBlockManager::GetInstance();
    // ShowCharacter reads this flag to decide about the name, so it has to be set before
    // Initialize runs. Without a manager it is false.
    isFirstCreate = manager && manager->IsFirstCreate;
    UIUtility::SetActive(nameInfoButton, isFirstCreate);
    if (InputName)
        InputName->characterLimit = static_cast<int>(std::uint32_t(GameSettingsHelper::PlayerAvatarNameLengthMax));
}

void UIAvatarSetup::Opened()
{
    WindowBase::Opened();
    for (UITweener* tween : {alpha.Get(), scale.Get()})
        if (tween) tween->PlayReverse();
}

void UIAvatarSetup::OnClickClose()
{
    if (zoomCamera) zoomCamera->Stop();
    // The action is moved out before it is called. Close does the same at the end of the fade and
    // then finds nothing to call, so the cancellation is reported once.
    std::exchange(OnAvatarSetupCanceledAction, {})();
    // The name can't be tapped during the fade. SetupUI switches the collider on again.
    if (inputNameCollider) inputNameCollider->SetEnabled(false);
    if (scale) scale->PlayForward();
    // Without a fade there is no end to wait for, so the window closes at once.
    if (!alpha) return Close();
    alpha->onFinished.SetOnly<&UIAvatarSetup::Close>(*this);
    alpha->PlayForward();
}

void UIAvatarSetup::Close()
{
    // Removes the handler that OnClickClose put on the fade. Opened plays the same tween in
    // reverse, and a handler left behind could close the window as soon as it had appeared.
    if (alpha) alpha->onFinished.Clear();
    // Keeps the subscriber of this opening from receiving the avatar of a later one.
    OnAvatarSetupCompletedAction.Clear();
    WindowBase::Close();
    // called after every way of closing, also when a server's message has closed the window
    std::exchange(OnAvatarSetupCanceledAction, {})();
}

void UIAvatarSetup::SetWaitingCreateAccount(bool isWaiting)
{
    isWaitingCreateAccount = isWaiting;
    UIUtility::SetActive(waitCreateAccountDialog, isWaiting);
}

void UIAvatarSetup::OnUpdate()
{
    const float frameTime = object.GetScene().time.delta;
    // The first test stops the countdown at zero, so the balloons are hidden once. With 5 seconds
    // and frames of 0.5, the tenth frame brings the timer to 0 and hides them.
    if (balloonTimer > 0 && (balloonTimer -= frameTime) <= 0) HideBalloons();
    AvatarSetupBlockManager::AttentionNowAndThen(timeInterval, frameTime);
}

/// Shifts the picture so that the panel doesn't cover the avatar. Very wide screens have room for both.
void UIAvatarSetup::OnLateUpdate()
{
    // The shift shrinks as the screen gets wider and ends at a ratio of 2.15. At 16:9, about 1.78,
    // it is 0.37 * 0.55, or about 0.2. At 4:3 the product is about 0.45 and is cut to 0.3. It is
    // worked out anew each frame, so it follows a change of the screen's shape.
    constexpr float roomy = 2.15f, share = 0.55f, most = 0.3f;
    if (Camera* camera = Camera::Main())
        ShiftPicture(*camera, {std::clamp((roomy - camera->Aspect()) * share, 0.0f, most), 0});
}

// The focused avatar and the looks to choose from.

void UIAvatarSetup::Initialize(CharacterAvatar& avatar)
{
    Avatar = &avatar;
    // A routine that is still filling the lists for the previous avatar has to end first, or two
    // of them would work on the same cells.
    setupCoroutine.Stop();
    setupCoroutine = StartRoutine(SetupUI());
}

Routine UIAvatarSetup::SetupUI()
{
    ShowCharacter();
    for (PartList& list : lists) list.cells.Clear();
    selectedLockedAvatarItemCell = nullptr; // the cell may be reused for another look
    UIUtility::SetActive(lockedAvatarItemRoot, false);
    co_await NextFrame();
    // The avatar may have gone during the frame of waiting.
    if (!Avatar) co_return;
    for (PartList& list : lists) Fill(list);
    if (inputNameCollider) inputNameCollider->SetEnabled(true);
    // The routine stays unfinished for one more frame. OnPartSelected ignores the cells until
    // then, which covers toggle changes that come from the filling and not from the player.
    co_await NextFrame();
}

// Needs a live Avatar. SetupUI therefore calls it before its first wait, right after Initialize
// has set the avatar.
void UIAvatarSetup::ShowCharacter()
{
    const NewAccountSettingData& setting = Avatar->Setting;
    PlayVoice(AvatarSetup1);
    if (zoomCamera) {
        zoomCamera->Distance = setting.focusDistance;
        zoomCamera->Height = setting.focusHeight;
        zoomCamera->SetPositionLerpSpeed(setting.positionLerpSpeed);
    }
    HideBalloons();
    // An unknown skill gives an empty record, so the balloon doesn't keep the text of the avatar
    // shown before.
    const SkillData skill = OrEmpty(SkillTableHelper::GetSkillData(setting.skillCode));
    UIUtility::SetLabelText(avatarDescription, std::string(setting.description));
    UIUtility::SetLabelText(balloonRoleLabel, std::string(setting.roleDescription));
    UIUtility::SetLabelText(balloonSkillLabel, std::string(skill.description));
    if (roleIcon) roleIcon->SetRoll(static_cast<UIRollIcon::Roll>(OrEmpty(Avatar->Data()).roll));
    if (skillIcon) skillIcon->Set(IconOf(skill.icon));
    // The arrows are for browsing the avatars on offer. A customizable avatar is edited by itself,
    // so they are hidden.
    UIUtility::SetActive(nextAvatarButton, !Avatar->IsCustomizableAvatar());
    UIUtility::SetActive(previousAvatarButton, !Avatar->IsCustomizableAvatar());
    // On a first creation the field is left alone, so a name that the player has typed survives a
    // change to another avatar.
    if (!isFirstCreate) ShowName();
}

/// Shows the avatar's name. An unnamed avatar has the name of its NPC in the story.
void UIAvatarSetup::ShowName()
{
    if (!InputName) return;
    std::string name = Avatar->Params.name;
    if (name.empty()) {
        const std::uint32_t person = OrEmpty(Avatar->Data()).personCode;
        name = OrEmpty(First(Master().FieldNpcTable, Is(&FieldNpcData::personCode, person))).name;
    }
    InputName->SetValue(name);
}

void UIAvatarSetup::Fill(PartList& list)
{
    const AvatarParameters& look = Avatar->Params;
    const bool isOwned = Avatar->IsCustomizableAvatar();
    const auto items = AvatarItemTableHelper::GetAvatarItemData(list.part, look.gender, look.species, !isOwned);
    // Cells for one part share a toggle group, numbered by the list's position plus one: 1 for
    // hairstyles, 2 for faces, 3 for hair colours and 4 for eye colours. Choosing a face thus
    // doesn't deselect a hairstyle.
    const int toggleGroup = 1 + static_cast<int>(&list - lists.data());
    list.cells.Fill(list.grid, AvatarItemCellPrefab, items, [&](auto& cell, Row<AvatarItemData> item) {
        const auto other = ForOtherGender(*item);
        const std::uint64_t chosen = look.*list.chosen;
        // Params may hold the code of the counterpart for the other gender. If this cell has code
        // 10, its counterpart 20 and Params holds 20, the cell still appears as chosen.
        cell.SetUp(*item, toggleGroup, chosen == item->code || (other && chosen == other->code));
        // Locks are shown just for a customizable avatar; on the others the looks can be tried and
        // confirmed without them.
        cell.SetLocked(isOwned && !IsUnlocked(*item));
        // Cells are reused, so the handler replaces the previous one instead of joining it.
        // Capturing the list by reference works because lists is a fixed array that lives as long
        // as the window.
        cell.OnItemSelectedAction.SetOnly(
            *this, [this, &list](const UIAvatarItemCell& selected) { OnPartSelected(list, selected); });
        cell.OnClickCell.SetOnly(*this, std::bind_front(&UIAvatarSetup::ShowUnlockAvatarItemFormIfNecessary, this));
    });
    // A position exists once the player has changed this part on this avatar. Until then the list
    // isn't moved.
    if (const auto scrolled = list.scrolled.find(Avatar->Setting.index);
        list.scrollView && scrolled != list.scrolled.end())
        list.scrollView->MoveRelative(Vec2(scrolled->second, 0));
}

void UIAvatarSetup::OnPartSelected(PartList& list, const UIAvatarItemCell& cell)
{
    const auto& manager = AvatarSetupBlockManager::GetInstance();
    // The toggle event also comes from the cell that is being deselected, and from cells that
    // SetupUI is just filling. Neither is a choice by the player.
    if (!setupCoroutine.Done() || !cell.IsOn() || !Avatar || !manager) return;
    if (zoomCamera) zoomCamera->ZoomInUpShot();
    if (list.part == AVATAR_PART::FACE) PlayVoice(AvatarSetup2);
    if (list.part == AVATAR_PART::HAIRSTYLE) SoundManager::OneShotSE(Sound::SEID::WindowClose);
    std::uint64_t& chosen = Avatar->Params.*list.chosen;
    // The camera and the sounds have already reacted, but the model is updated just for a code
    // that differs from the stored one.
    if (chosen == cell.ItemData().code) return;
    chosen = cell.ItemData().code;
    // Stored under the avatar's index, so that Fill can restore the position when the player comes
    // back to this avatar.
    if (list.scrollView) list.scrolled[Avatar->Setting.index] = list.scrollView->transform.LocalPosition().x;
    switch (list.part) {
    case AVATAR_PART::FACE:
        manager->ReplaceAvatarFaceModel(*Avatar);
        return AvatarSetupBlockManager::ChangeAvatarHairColor(*Avatar); // the new face's eyebrows need the colour too
    case AVATAR_PART::HAIRSTYLE:
        return manager->ReplaceAvatarHairModel(*Avatar);
    case AVATAR_PART::HAIRCOLOR:
        return AvatarSetupBlockManager::ChangeAvatarHairColor(*Avatar);
    // Of the four parts in lists, the eye colour is the one that remains.
    default:
        return manager->ReplaceAvatarEyeTexture(*Avatar);
    }
}

void UIAvatarSetup::PlayVoice(std::uint32_t kind) const
{
    // An avatar without master data stays silent.
    if (const auto data = Avatar->Data()) RealTimeTalkManager::Request(OrEmpty(data->personData).series, kind);
}

// One balloon replaces the other, and a new tap restarts the full display time.
void UIAvatarSetup::ShowBalloon(bool ofRole)
{
    UIUtility::SetActive(objBalloonRole, ofRole);
    UIUtility::SetActive(objBalloonSkill, !ofRole);
    balloonTimer = baloonDeleteMaxTime;
}
void UIAvatarSetup::HideBalloons()
{
    UIUtility::SetActive(objBalloonRole, false);
    UIUtility::SetActive(objBalloonSkill, false);
    balloonTimer = 0;
}

// Doesn't change Avatar itself. It asks the manager to move the focus from this avatar's index,
// and the window shows another avatar once Initialize is called with it.
void UIAvatarSetup::OnClickNextAvatar()
{
    if (zoomCamera) zoomCamera->Stop();
    const auto& manager = AvatarSetupBlockManager::GetInstance();
    if (manager && Avatar) manager->SetFocusNextIndexAvatar(Avatar->Setting.index);
}
void UIAvatarSetup::OnClickPreviousAvatar()
{
    if (zoomCamera) zoomCamera->Stop();
    const auto& manager = AvatarSetupBlockManager::GetInstance();
    if (manager && Avatar) manager->SetFocusPreviousIndexAvatar(Avatar->Setting.index);
}

// Looks that the player hasn't bought.

void UIAvatarSetup::ShowUnlockAvatarItemFormIfNecessary(UIAvatarItemCell& cell)
{
    if (!Avatar || !Avatar->IsCustomizableAvatar()) return;
    const AvatarItemData& item = cell.ItemData();
    if (IsUnlocked(item)) {
        // Once the cell is forgotten, a tap on the locked look that was offered before opens the
        // panel again instead of stopping at the check for the same cell.
        selectedLockedAvatarItemCell = nullptr;
        if (lockedAvatarItemTween) return lockedAvatarItemTween->PlayReverse();
        return UIUtility::SetActive(lockedAvatarItemRoot, false);
    }
    // A second tap on the same cell would just restart the panel's animation.
    if (selectedLockedAvatarItemCell.Get() == &cell) return;
    selectedLockedAvatarItemCell = &cell;
    shopItem = ShopTabLineUpItemTableHelper::GetByItemCode(item.code);
    // A look that the shop doesn't sell has no price to show. Its cell stays selected, so
    // OnFlagUpdated still refreshes the lock if the look is unlocked in another way.
    if (!shopItem) return UIUtility::SetActive(lockedAvatarItemRoot, false);
    const auto other = ForOtherGender(item);
    if (lockedAnotherGenderAvatarItemIcon) {
        // OnClickPurchase reads this active state to decide whether to pass the second icon to the
        // dialog, so it has to be set for looks without a counterpart too.
        UIUtility::SetActive(Ref<SceneObject>(&lockedAnotherGenderAvatarItemIcon->object), bool(other));
        if (other) lockedAnotherGenderAvatarItemIcon->Set(IconOf(other->icon));
    }
    UIUtility::SetLabelText(lockedAvatarItemName, std::string(shopItem->name));
    if (lockedAvatarItemIcon) lockedAvatarItemIcon->Set(IconOf(item.icon));
    if (lockedAvatarItemCurrencyIcon)
        lockedAvatarItemCurrencyIcon->Set(ItemTableHelper::GetItemData(shopItem->priceCode).Icon);
    UIUtility::SetLabelText(lockedAvatarItemPriceLabel, std::to_string(shopItem->priceCount));
    UIUtility::SetActive(lockedAvatarItemRoot, true);
    if (!lockedAvatarItemTween) return;
    // The panel may still be open for another look, so the animation starts from its beginning.
    lockedAvatarItemTween->ResetToBeginning();
    lockedAvatarItemTween->PlayForward();
}

// Relies on shopItem as the last tap on a locked look left it. The panel with the offer is shown
// just when that row exists.
void UIAvatarSetup::OnClickPurchase()
{
    const bool hasOther = lockedAnotherGenderAvatarItemIcon && lockedAnotherGenderAvatarItemIcon->object.Active();
    OpenAvatarItemPurchaseDialog(
        shopItem, hasOther ? lockedAnotherGenderAvatarItemIcon->NowIconData() : std::optional<IconData>());
}

void UIAvatarSetup::OnFlagUpdated(UserFlagCategory& category)
{
    if (category.Category != UserFlagModel::KeyToCategory(UserFlagKey::CategoryAvatarItem)) return;
    // A copy, because the call at the end empties the member once the look is unlocked.
    const Ref<UIAvatarItemCell> cell = selectedLockedAvatarItemCell;
    if (!cell) return;
    cell->SetLocked(!IsUnlocked(cell->ItemData()));
    // After a purchase the look counts as unlocked, so this hides the panel and forgets the cell.
    // If the look is still locked, the call stops at the check for the same cell and the panel
    // stays.
    ShowUnlockAvatarItemFormIfNecessary(*cell);
}

// Checks the codes in Params, not the cells, so a locked look that was set before the lists were
// filled counts too.
bool UIAvatarSetup::HasLockedPart() const
{
    return std::ranges::any_of(
        lists, [this](const PartList& list) { return !IsUnlockedPart(Avatar->Params.*list.chosen); });
}

/// Replaces locked looks with those that the avatar has on the server.
void UIAvatarSetup::RevertSelectedLockedAvatarItem()
{
    using enum enum_avatar_index::type;
    AvatarParameters& look = Avatar->Params;
    const CharacterInventoryInfo& owned = *Avatar->InventoryInfo;
    // Each part is treated by itself: with an unlocked face and a locked hairstyle, the chosen
    // face stays and the hairstyle alone goes back.
    if (!IsUnlockedPart(look.face)) look.face = owned.Avatar(face);
    if (!IsUnlockedPart(look.hairStyle)) look.hairStyle = owned.Avatar(hair_style);
    if (!IsUnlockedPart(look.hairColor)) look.hairColor = OwnedHairColor(look, owned.Avatar(hair_color));
    if (!IsUnlockedPart(look.eyeColor)) look.eyeColor = owned.Avatar(eye_color);
}

// Naming and confirming the avatar.

void UIAvatarSetup::OnUpdateNameField()
{
    if (InputName) NgwordTableHelper::OnUpdateNameField(*InputName);
}
void UIAvatarSetup::OnClickNameInfoButton() { Tell("DIC_AVATAR_SETUP_NAME_MESSAGE_1"); }

void UIAvatarSetup::OnClickOK()
{
    // A press during a running request is ignored, so the same avatar isn't handed over twice.
    if (isWaitingCreateAccount || !Avatar || !InputName) return;
    const std::string name = InputName->Value();
    if (name.empty()) {
        const std::string text = TextOf("DIC_AVATAR_SETUP_NAME_INPUT_IS_EMPTY_DIALOG");
        return CommonDialogManager::Open_Ok(Format(text, std::uint32_t(GameSettingsHelper::PlayerAvatarNameLengthMax)));
    }
    // Angle brackets are refused with the same message as a forbidden word.
    if (NgwordTableHelper::IsNameContainNGWord(name) || name.find_first_of("<>") != std::string::npos)
        return Tell("DIC_AVATAR_SETUP_NAME_INPUT_INCLUDE_NGWORD_DIALOG");
    // Comes after the checks of the name, so the player isn't asked to give up looks for a name
    // that is then refused.
    if (Avatar->IsCustomizableAvatar() && HasLockedPart()) {
        // Cancelling changes nothing, so the player can still buy the look or choose another.
        return CommonDialogManager::Open_OkCancel(
            TextOf("DIC_AVATAR_SETUP_LOCKED_AVATAR_ITEM_SELECTED"), WhileAlive(*this, [this] {
                // Has to come first, since Complete hands over Params as they stand.
                RevertSelectedLockedAvatarItem();
                Complete();
            }));
    }
    Complete();
}

void UIAvatarSetup::Complete()
{
    // Checked again, because the avatar may have gone while the dialog was open.
    if (!Avatar) return;
    if (const auto& owned = Avatar->InventoryInfo) {
        using enum enum_avatar_index::type;
        // This screen doesn't edit these three values, so they are taken from the inventory before
        // Params is handed on.
        Avatar->Params.Slot1 = owned->Avatar(slot1);
        Avatar->Params.Slot2 = owned->Avatar(slot2);
        Avatar->Params.IsHeadInvisible = owned->Avatar(head_invisible) != 0;
    }
    Avatar->Params.name = InputName->Value();
    // Set before the action is called. A subscriber that finishes at once can then reset the flag;
    // in the other order the window would go on waiting.
    SetWaitingCreateAccount(true);
    OnAvatarSetupCompletedAction(*Avatar);
    SoundManager::ChangeMixerSnapshot("Non_AmbBgm_Default", 5);
}

} // namespace yondel
