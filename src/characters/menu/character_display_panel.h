/*
 * Declares the panel with which the character window displays one character. Its state has three
 * parts that can differ for a while: the character last shown, the costume last built and the
 * fitting that is being tried on. The window writes the fitting directly, and the panel reads it
 * when it refreshes the buttons or loads the model.
 */
#pragma once
#include "core/shared.h"
#include "core/ui_utility.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

class CharacterInventoryInfo;
class CharacterWindow;
class EquipmentSlotsController;
class UIAvatarComponent;

/// In the character window: the model of one character, its name and stars, and the buttons around it.
class CharacterDisplayPanel : public YondelBehaviour {
public:
    using Character = Shared<CharacterInventoryInfo>;
    /// Costume and equipment that the player is trying on.
    struct Fitting {
        // 0 means that no costume is tried on. The window resets it whenever a tab is entered.
        std::uint64_t costumeCode = 0;
        // When empty, the character's own equipment is shown. Otherwise it must be a complete
        // list, since it isn't merged with the worn one.
        std::vector<std::uint64_t> avatarData;
    };
    // A change has no visible effect until the next call of Show or LoadAvatar.
    Fitting fitting;

    // Must be called before Show and LoadAvatar, which read the window's modes and current tab.
    void Connect(CharacterWindow& owner);
    /// Shows everything except for the model.
    void Show(const Character& character);
    /// Without `isForceLoad` a model that is already shown isn't loaded again.
    void LoadAvatar(const Character& character, bool isForceLoad, bool resetCam);
    void UnloadAvatar();
    // True if there is no avatarDisplay or its object is inactive. LoadAvatar then does nothing,
    // even with isForceLoad.
    bool UnChangeableModel() const;
    /// The object below which the model is shown; none before the first model.
    Transform* ModelRoot() const;
    void ShowLeftButtons(bool show) { UIUtility::SetActive(leftButtonsRoot, show); }

    void OnClickStory();
    void OnClickCrossStory();
    void OnClickTestVoice();
    void OnClickChangeName();
    void OnClickFavorite();
    void OnClickInvisibleCap();
    void OnClickCommonAccessory();
    void OnClickStyleButton();
    void OnClickLookEnhanceValue();
    void OnClickOutfit();

private:
    void RefreshStoryStatus();
    void ShowVoice();
    void ShowButtons();
    void OnModelLoaded(Transform& modelRoot, const Character& character);
    void OpenStory(bool isCross);
    // The index is a position in the list that CloneAvatars returns and must lie within it.
    void FlipAvatarEntry(std::size_t index);

    Field<Ref<UILabel>> characterNameLabel{"characterNameLabel"}, cvLabel{"cvLabel"};
    Field<Ref<UITable>> rarityStarsTable{"rarityStarsTable"}, favorabilityStarsTable{"favorabilityStarsTable"};
    Field<std::vector<Ref<UISprite>>> rarityStars{"rarityStars"}, favorabilityStars{"favorabilityStars"};
    Field<Ref<SceneObject>> cvObject{"cvObject"}, beastVoiceObject{"beastVoiceObject"},
        leftButtonsRoot{"LeftButtonsRoot"};
    Field<Ref<UIButton>> cvButton{"cvButton"}, beastVoiceButton{"beastVoiceButton"},
        storyButton{"CharacterStoryButton"}, crossStoryButton{"CharacterCrossStoryButton"},
        selectCharacterStyleButton{"selectCharacterStyleButton"}, changeNameButton{"CharacterChangeNameButton"},
        favoriteButton{"CharacterFavoriteButton"}, outfitButton{"CharacterOutfitButton"},
        invisibleCapButton{"InvisibleCapButton"}, invisibleCommonAccessoryButton{"invisibleCommonAccessoryButton"};
    Field<Ref<UISprite>> favoriteSprite{"CharacterFavoriteSprite"}, invisibleCapSprite{"InvisibleCapSprite"},
        invisibleCommonAccessorySprite{"invisibleCommonAccessorySprite"};
    Field<Ref<UINotificationBadgeController>> characterStoryNotification{"characterStoryNotification"},
        characterCrossStoryNotification{"characterCrossStoryNotification"};
    Field<Ref<EquipmentSlotsController>> equipmentSlotsController{"equipmentSlotsController"};
    Field<Ref<UIAvatarComponent>> avatarDisplay{"avatarDisplay"};
    using Self = CharacterDisplayPanel;
    Handlers<&Self::OnClickStory, &Self::OnClickCrossStory, &Self::OnClickTestVoice, &Self::OnClickChangeName,
        &Self::OnClickFavorite, &Self::OnClickInvisibleCap, &Self::OnClickCommonAccessory, &Self::OnClickStyleButton,
        &Self::OnClickLookEnhanceValue, &Self::OnClickOutfit>
        handlers;

    Ref<CharacterWindow> window;
    // Set only by Show. The handlers act on this character even if LoadAvatar was last given
    // another one.
    Character shown;
    // Costume code of the last build that was started, which may still be loading. UnloadAvatar
    // doesn't reset it.
    std::uint64_t builtCostume = 0;
};

} // namespace yondel
