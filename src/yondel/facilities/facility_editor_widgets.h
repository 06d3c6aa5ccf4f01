/*
 * Binds the widgets of the facility editor to the names that they have in the layout. Each Field
 * gets its layout name in braces, and the code then reaches the widget through the member. Single
 * widgets are held as a Ref, and the ones that follow objects on the floor as a Template.
 */
#pragma once
#include "core/common.h"
#include "ui/forward.h"

#include "engine/field.h"
#include "engine/object_template.h"

namespace yondel {

// Forward declarations are enough here because the struct holds these types only through Ref and
// Template. Code that uses the widgets has to include their headers.
class SelectedMenu;
class UINotificationBadgeController;
class UIYondelFacilityListingShopInfo;
class UIYondelFacilityNpcInfo;
class UIYondelFacilityObjectPartsInfo;
class UIYondelFacilityRecommendationInfo;
class UIYondelFacilitySpeechBalloon;
class UIYondelPartsReinforcedMenu;

/// The widgets that the facility editor and its parts get from the layout.
struct FacilityEditorWidgets {
    // The constructor is only declared here, so the initializers below are compiled where it is
    // defined and this header doesn't need the complete widget types.
    FacilityEditorWidgets();

    /// Touches on interactiveColliderObject are meant for the floor. While invalidInteractiveColliderObject is active,
    /// it blocks all touches.
    Field<Ref<SceneObject>> interactiveColliderObject{"interactiveColliderObject"},
        invalidInteractiveColliderObject{"invalidInteractiveColliderObject"};
    Field<Ref<SceneObject>> facilityUiRoot{"facilityUiRoot"}, TopMenu{"TopMenu"};
    // The text in braces is the key and may differ from the member's name, as with
    // AdventureGuideButton. Renaming a member is harmless to the lookup, but changing the text,
    // even its spelling, has to go together with the layout.
    Field<Ref<UIButton>> buttonExteriorEdit{"buttonExteriorEdit"}, AdventureGuideButton{"buttonAdbentureGuide"},
        buttonRazuzGuide{"buttonRazuzGuide"};
    Field<Ref<UINotificationBadgeController>> adventurerBadgeController{"adventurerBadgeController"};

    Field<Ref<UILabel>> floorLabel{"floorLabel"};
    Field<Ref<UIButton>> upFloorButton{"upFloorButton"}, downFloorButton{"downFloorButton"},
        beastFloorButton{"beastFloorButton"};
    Field<Ref<SceneObject>> beastFloorSprite{"beastFloorSprite"}, normalFloorSprite{"normalFloorSprite"};

    Field<Ref<SceneObject>> FacilityCoreMenu{"FacilityCoreMenu"};
    Field<Ref<UIButton>> FacilityCoreShopButton{"FacilityCoreShopButton"}, lumpCollectButton{"lumpCollectButton"};
    Field<Ref<UINotificationBadgeController>> facilityCoreShopButtonBadgeController{
        "facilityCoreShopButtonBadgeController"};

    // One name stands for a list of menus here. Its length comes from the layout, so an index has
    // to be checked against the size.
    Field<std::vector<Ref<SelectedMenu>>> SelectedMenuData{"SelectedMenuData"};
    Field<Ref<SceneObject>> ReinforcedMenuPanel{"ReinforcedMenuPanel"};
    Field<Ref<UIYondelPartsReinforcedMenu>> ReinforcedEditMenu{"ReinforcedEditMenu"};
    Field<Ref<UILabel>> ReinforcedFacilityNameLabel{"ReinforcedFacilityNameLabel"};

    Field<Ref<SceneObject>> FacilityMoveMenu{"FacilityMoveMenu"};
    Field<Ref<UILabel>> MoveFacilityNameLabel{"MoveFacilityNameLabel"};
    Field<Ref<UIButton>> buttonDecision{"buttonDecision"}, FacilityMoveMenuCancelButton{"FacilityMoveMenuCancelButton"},
        FacilityMoveMenuStoreButton{"FacilityMoveMenuStoreButton"};

    // Widgets that follow objects on the floor.
    Field<Ref<SceneObject>> ObjectPartsUIRoot{"ObjectPartsUIRoot"};
    // These are patterns for copies and not single widgets, since the number of objects on a floor
    // isn't fixed by the layout.
    Field<Template<UIYondelFacilityObjectPartsInfo>> ObjectPartsTemplate{"ObjectPartsTemplate"};
    Field<Template<UIYondelFacilityRecommendationInfo>> RecommendationTemplate{"RecommendationTemplate"};
    Field<Template<UIYondelFacilitySpeechBalloon>> SpeechBalloonTemplate{"SpeechBalloonTemplate"};
    Field<Template<UIYondelFacilityListingShopInfo>> ListingShopTemplate{"ListingShopTemplate"};
    Field<Template<UIYondelFacilityNpcInfo>> NpcInfoTemplate{"NpcInfoTemplate"};
};

} // namespace yondel
