/*
 * Registers the component types of the yondel features in one call. Parts, battle lobby and battle
 * HUD bring their own functions, the stamp and marker inputs are registered singly, and the edit
 * and character classes are grouped by window.
 */
#include "yondel/register.h"

#include "resources/resources_manager.h"
#include "shop/listing/ui_yondel_facility_listing_shop_info.h"
#include "yondel/exterior/ui_yondel_character.h"
#include "yondel/exterior/ui_yondel_exterior_edit.h"
#include "yondel/exterior/ui_yondel_exterior_slot_info.h"
#include "yondel/facilities/figures/figure_overlays.h"
#include "yondel/facilities/floor/ui_yondel_facility_event_balloon.h"
#include "yondel/facilities/menus/selected_menu.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/facilities/ui_yondel_facility_select_talk_cell.h"
#include "yondel/hud/register.h"
#include "yondel/lobby/register.h"
#include "yondel/parts/register.h"
#include "yondel/parts/ui_yondel.h"
#include "yondel/parts/ui_yondel_facility_object_parts_info.h"
#include "yondel/stamp_inputs.h"

namespace yondel {

void RegisterYondelComponents()
{
    RegisterYondelPartsComponents();
    RegisterYondelBattleLobby();
    RegisterYondelBattleHud();
    // The three inputs are registered without a WindowIndex, unlike the groups below.
    RegisterComponent<SelectStampInput>();
    RegisterComponent<OpenStampMenuButtonInput>();
    RegisterComponent<MapMarkerInput>();
    // The window and the smaller pieces used with it share one index, so a new piece of the
    // facility editor belongs in this list.
    RegisterFor<UIYondelFacilityEdit, SelectedMenu, UIYondelFacilityObjectPartsInfo, UIYondelFacilityEventBalloon,
        UIYondelFacilityRecommendationInfo, UIYondelFacilitySpeechBalloon, UIYondelFacilityNpcInfo,
        UIYondelFacilityListingShopInfo, UIYondelFacilitySelectTalkCell>(WindowIndex::YondelFacilityEdit);
    // UIYondel is grouped with the exterior editor, while UIYondelCharacter has an index of its
    // own.
    RegisterFor<UIYondelExteriorEdit, UIYondel, UIYondelExteriorSlotInfo>(WindowIndex::YondelExteriorEdit);
    RegisterFor<UIYondelCharacter>(WindowIndex::YondelCharacterWindow);
}

} // namespace yondel
