#pragma once
#include "boot/avatar/character_avatar.h"

#include "engine/event.h"
#include "engine/math.h"
#include "engine/routine.h"

#include <optional>

namespace yondel {

class CharacterObjectRootController;
class MotionController;
class UIModelLoader;
class UserFlagCategory;

/// The stage on which the player chooses an avatar and sets its look, with one model for each available avatar. It
/// exists while the player is there.
class AvatarSetupBlockManager final : public ManagerBase<AvatarSetupBlockManager> {
public:
    using SelectMode = AvatarSelectMode;
    enum class AvatarSelectionResult { // the numbers are part of the texts' keys
        Success,
        NoAreaDefined,
        AlreadyCreated,
        NotCreated,
        CustomizableAvatar,
        CanNotSelectSpecies = 10
    };

    /// The avatars to choose from, keyed by the index of their NewAccountSettingData.
    std::map<std::uint32_t, std::shared_ptr<CharacterAvatar>> AvatarList;
    /// Whether the player has no avatar yet.
    bool IsFirstCreate = false;
    const Ref<CharacterAvatar>& CurrentFocusedCharacter() const { return currentFocusedCharacter; }
    /// Called when the player has confirmed. Passes whether it is their first avatar.
    Event<bool, CharacterAvatar&> OnAvatarSetupCompletedAction;

    // Call these functions in this order.
    void InitializeManager(SelectMode selectMode);
    Routine InitializeAvatarSetupBlockCharacter();
    Routine WaitAllAvatarLoad();
    void InitializeAvatarSetupBlockCamera();
    void FinalizeManager();

    AvatarSelectionResult GetAvatarSelectionResult(const CharacterAvatar& avatar) const;
    /// Called when the player taps an avatar's model.
    void OnAvatarSelected(const SceneObject& model);
    void FocusAvatar(CharacterAvatar& target);
    void UnfocusCharacter();
    /// Aims the camera at the avatar from the front, so that all of it is visible.
    static void AimCameraAt(const CharacterAvatar& avatar);
    /// Focuses the next avatar that can be chosen. After the last one comes the first.
    void SetFocusNextIndexAvatar(std::uint32_t currentIndex) { FocusFrom(currentIndex, 1); }
    void SetFocusPreviousIndexAvatar(std::uint32_t currentIndex) { FocusFrom(currentIndex, -1); }
    /// Makes the avatars that stand still look at the camera.
    void AttentionToCamera();
    /// Calls AttentionToCamera once a second. Windows call this in every frame and store `timeInterval` between the
    /// calls.
    static void AttentionNowAndThen(float& timeInterval, float frameTime);

    // Apply the chosen look to the model.
    void ReplaceAvatarHairModel(CharacterAvatar& avatar);
    void ReplaceAvatarFaceModel(CharacterAvatar& avatar);
    void ReplaceAvatarEyeTexture(CharacterAvatar& avatar);
    static void ChangeAvatarHairColor(CharacterAvatar& avatar);

private:
    void MakeCandidate(const NewAccountSettingData& preset);
    void LoadAvatar(const CharacterAvatar& avatar);
    void OnLoadEnd(std::uint32_t index, SceneObject& model, MotionController* motion);
    void SetAvatarMaterialColor(CharacterAvatar& avatar) const;
    void OnFlagUpdated(UserFlagCategory& category);
    void OnScreenTapped(SceneObject* ui, Vec2 positionOnScreen);
    void OnDragged(SceneObject* startUi, SceneObject* hoverUi, Vec2 delta, Vec2 position);
    void OpenSetupWindow(CharacterAvatar& avatar);
    void OnAvatarSetupCanceled();
    void OnAvatarSetupCompleted(CharacterAvatar& avatar);
    void FocusFrom(std::uint32_t currentIndex, int step);
    static Routine AvatarSelectedMotion(Ref<CharacterAvatar> avatar);

    SelectMode avatarState = SelectMode::Initial;
    Ref<SceneObject> FieldObjectRoot;
    Ref<CharacterObjectRootController> CharacterRoot;
    Ref<UIModelLoader> Loader;
    Ref<SceneObject> centerObject; // the camera's target while no avatar is focused
    Ref<CharacterAvatar> currentFocusedCharacter;
    Running avatarSelectedMotionRoutine;
    Vec2 dragAmount{0}; // the total since the avatars last looked at the camera
    std::vector<std::shared_ptr<const void>> openBundles;
};

/// Offers to buy a locked look, if a shop sells it. After the purchase, requests the player's looks again.
void OpenAvatarItemPurchaseDialog(Row<ShopTabLineUpItemData> lineUpItem, const std::optional<IconData>& subIcon);

} // namespace yondel
