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

/// The stage on which the player chooses an avatar and gives it its look: one model for each that there is. It exists
/// as long as the player is there.
class AvatarSetupBlockManager final : public ManagerBase<AvatarSetupBlockManager> {
public:
    using SelectMode = AvatarSelectMode;
    enum class AvatarSelectionResult { // the numbers are in the keys of the texts
        Success,
        NoAreaDefined,
        AlreadyCreated,
        NotCreated,
        CustomizableAvatar,
        CanNotSelectSpecies = 10
    };

    /// By the presets' numbers.
    std::map<std::uint32_t, std::shared_ptr<CharacterAvatar>> AvatarList;
    /// The player has no avatar yet.
    bool IsFirstCreate = false;
    const Ref<CharacterAvatar>& CurrentFocusedCharacter() const { return currentFocusedCharacter; }
    /// The player has decided; told whether it is his first avatar.
    Event<bool, CharacterAvatar&> OnAvatarSetupCompletedAction;

    // In this order.
    void InitializeManager(SelectMode selectMode);
    Routine InitializeAvatarSetupBlockCharacter();
    Routine WaitAllAvatarLoad();
    void InitializeAvatarSetupBlockCamera();
    void FinalizeManager();

    AvatarSelectionResult GetAvatarSelectionResult(const CharacterAvatar& avatar) const;
    /// By a tap.
    void OnAvatarSelected(const SceneObject& model);
    void FocusAvatar(CharacterAvatar& target);
    void UnfocusCharacter();
    /// From the front, so that all of it is seen.
    static void AimCameraAt(const CharacterAvatar& avatar);
    /// The next one that can be chosen, from the last to the first.
    void SetFocusNextIndexAvatar(std::uint32_t currentIndex) { FocusFrom(currentIndex, 1); }
    void SetFocusPreviousIndexAvatar(std::uint32_t currentIndex) { FocusFrom(currentIndex, -1); }
    /// Those who stand still look at the camera.
    void AttentionToCamera();
    /// Once a second, for windows that count the time down in their frames.
    static void AttentionNowAndThen(float& timeInterval, float frameTime);

    // Show on the model what has been chosen.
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
    Ref<SceneObject> centerObject; // the camera's target while nobody is in focus
    Ref<CharacterAvatar> currentFocusedCharacter;
    Running avatarSelectedMotionRoutine;
    Vec2 dragAmount{0}; // since the models last looked at the camera
    std::vector<std::shared_ptr<const void>> openBundles;
};

/// Offers a locked look where a shop has it. The player's looks are asked for again when he has bought it.
void OpenAvatarItemPurchaseDialog(Row<ShopTabLineUpItemData> lineUpItem, const std::optional<IconData>& subIcon);

} // namespace yondel
