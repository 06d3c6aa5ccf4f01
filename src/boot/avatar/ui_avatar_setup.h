/*
 * Keeps the state behind the avatar screen: the focused avatar, the lists of looks and the offer
 * for a locked one. Each list ties a member of AvatarParameters to the grid that offers codes for
 * it, so the same methods can fill and store the different parts. The user of the window
 * subscribes to its events, opens it and passes an avatar to Initialize. After a confirmation the
 * window stays open and waits until it is told that the request has ended.
 */
#pragma once
#include "boot/avatar/character_avatar.h"
#include "boot/avatar/ui_avatar_item_cell.h"
#include "ui/layout/cell_list.h"
#include "ui/window/window_base.h"

#include "engine/physics/physics.h"
#include "engine/ui/tween.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_input.h"

#include <array>

namespace yondel {

class CharacterZoomCamera;
class UserFlagCategory;

/// Lets the player name the focused avatar and set its look. For an avatar that the player owns, it also offers looks
/// that they haven't bought yet.
class UIAvatarSetup final : public WindowBase {
public:
    // Close clears this, so it has to be subscribed to anew for each opening.
    Event<CharacterAvatar&> OnAvatarSetupCompletedAction;
    // Emptied before it is called, so a subscriber hears of one closing. It is also called when
    // the window closes after a confirmation, unless it has been cleared by then.
    Event<> OnAvatarSetupCanceledAction;
    // Can be called again to show another avatar, which restarts the filling of the lists.
    void Initialize(CharacterAvatar& avatar);

    /// Whether the server is creating the avatar. The code that sent the request must reset this.
    bool IsWaitingCreateAccount() const { return isWaitingCreateAccount; }
    // Also shows or hides the waiting dialog. While the flag is set, OnClickOK does nothing.
    void SetWaitingCreateAccount(bool isWaiting);

    void Open() override;
    void Close() override;
    void OnClickOK();
    void OnClickClose();
    void OnClickPurchase();
    void OnClickNextAvatar();
    void OnClickPreviousAvatar();
    void OnClickNameInfoButton();
    void OnClickRoleIcon() { ShowBalloon(true); }
    void OnClickSkillIcon() { ShowBalloon(false); }
    void OnUpdateNameField();
    WindowTag GetTags() const override { return WindowTag::Field; }

private:
    /// The cells for one part of the look, of which one is selected.
    struct PartList {
        AVATAR_PART part;
        // Points to the member that holds this part's code, so that Params.*chosen reads and
        // writes it.
        std::uint64_t AvatarParameters::* chosen;
        // A reference, so that the list sees what the window's field holds after construction.
        const Ref<UIGrid>& grid;
        const Ref<UIScrollView>& scrollView;
        CellList<UIAvatarItemCell> cells{};
        std::map<std::uint32_t, float> scrolled{}; // scroll positions by the avatar's index
    };

    void OnCreate() override;
    void OnDestroy() override;
    void OnAppear() override;
    void OnDisappear() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void Opened() override;
    Routine SetupUI();
    void ShowCharacter();
    void ShowName();
    void Fill(PartList& list);
    void OnPartSelected(PartList& list, const UIAvatarItemCell& cell);
    void ShowUnlockAvatarItemFormIfNecessary(UIAvatarItemCell& cell);
    void OnFlagUpdated(UserFlagCategory& category);
    bool HasLockedPart() const;
    void RevertSelectedLockedAvatarItem();
    void Complete();
    void PlayVoice(std::uint32_t kind) const;
    void ShowBalloon(bool ofRole);
    void HideBalloons();

    Field<Ref<UIInput>> InputName{"InputName"};
    // Switched on once SetupUI has filled the lists, and off as soon as the player closes the
    // window.
    Field<Ref<Collider>> inputNameCollider{"inputNameCollider"};
    Field<Ref<UIGrid>> HairStyleList{"HairStyleList"}, FacesList{"FacesList"}, HairColorList{"HairColorList"},
        EyeColorList{"EyeColorList"};
    Field<Ref<UIScrollView>> hairStyleScrollView{"hairStyleScrollView"}, facesScrollView{"facesScrollView"},
        hairColorScrollView{"hairColorScrollView"}, eyeColorScrollView{"eyeColorScrollView"};
    Field<Template<UIAvatarItemCell>> AvatarItemCellPrefab{"AvatarItemCellPrefab"};
    Field<Ref<UITweener>> alpha{"alpha"}, scale{"scale"}; // hide the window when played forward
    Field<Ref<UILabel>> avatarDescription{"avatarDescription"};
    Field<Ref<UIRollIcon>> roleIcon{"roleIcon"};
    Field<Ref<UIIcon>> skillIcon{"skillIcon"};
    Field<Ref<SceneObject>> objBalloonRole{"objBalloonRole"}, objBalloonSkill{"objBalloonSkill"};
    Field<Ref<UILabel>> balloonRoleLabel{"balloonRoleLabel"}, balloonSkillLabel{"balloonSkillLabel"};
    // Seconds for which a balloon stays open after the last tap.
    Field<float> baloonDeleteMaxTime{"baloonDeleteMaxTime", 5};
    Field<Ref<SceneObject>> nameInfoButton{"nameInfoButton"};
    Field<Ref<SceneObject>> lockedAvatarItemRoot{"lockedAvatarItemRoot"};
    // May be missing; the panel is then shown and hidden through lockedAvatarItemRoot alone.
    Field<Ref<UITweener>> lockedAvatarItemTween{"lockedAvatarItemTween"};
    Field<Ref<UIIcon>> lockedAvatarItemIcon{"lockedAvatarItemIcon"},
        lockedAnotherGenderAvatarItemIcon{"lockedAnotherGenderAvatarItemIcon"},
        lockedAvatarItemCurrencyIcon{"lockedAvatarItemCurrencyIcon"};
    Field<Ref<UILabel>> lockedAvatarItemName{"lockedAvatarItemName"},
        lockedAvatarItemPriceLabel{"lockedAvatarItemPriceLabel"};
    Field<Ref<SceneObject>> waitCreateAccountDialog{"waitCreateAccountDialog"}, nextAvatarButton{"nextAvatarButton"},
        previousAvatarButton{"previousAvatarButton"};
    using Self = UIAvatarSetup;
    Handlers<&Self::OnClickOK, &Self::OnClickClose, &Self::OnClickPurchase, &Self::OnClickNextAvatar,
        &Self::OnClickPreviousAvatar, &Self::OnClickNameInfoButton, &Self::OnClickRoleIcon, &Self::OnClickSkillIcon,
        &Self::OnUpdateNameField>
        handlers;
    BackKey<&Self::OnClickClose> backKey;

    // Set by Initialize alone. It may become empty later, so code that runs after a wait or on a
    // click tests it first.
    Ref<CharacterAvatar> Avatar;
    // The order decides the toggle groups that Fill derives from a list's position. The entries
    // refer to fields declared above, which therefore have to stay before this member.
    std::array<PartList, 4> lists{{
        {AVATAR_PART::HAIRSTYLE, &AvatarParameters::hairStyle, HairStyleList, hairStyleScrollView},
        {AVATAR_PART::FACE, &AvatarParameters::face, FacesList, facesScrollView},
        {AVATAR_PART::HAIRCOLOR, &AvatarParameters::hairColor, HairColorList, hairColorScrollView},
        {AVATAR_PART::EYECOLOR, &AvatarParameters::eyeColor, EyeColorList, eyeColorScrollView},
    }};
    // Stays empty if there was no main camera in OnCreate.
    Ref<CharacterZoomCamera> zoomCamera;
    // Whether it is done also tells OnPartSelected if a toggle change can come from the player.
    Running setupCoroutine;
    bool isFirstCreate = false, isWaitingCreateAccount = false;
    // balloonTimer holds the seconds left for the open balloon; 0 means that no countdown runs.
    float balloonTimer = 0, timeInterval = 0;
    // The shop's row for the last locked look that was tapped, or empty if it isn't sold. Hiding
    // the panel doesn't reset it.
    Row<ShopTabLineUpItemData> shopItem;
    // Emptied when an unlocked look is tapped and when the lists are filled again.
    Ref<UIAvatarItemCell> selectedLockedAvatarItemCell;
};

} // namespace yondel
