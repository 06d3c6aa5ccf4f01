#pragma once
#include "core/common.h"

#include "engine/physics/physics.h"
#include "engine/routine.h"
#include "masterdata/records.h"

namespace yondel {

class UIYondelFacilityEdit;
struct DramaRequest;

/// What the characters on the floors say when they are tapped.
class NpcTalks {
public:
    explicit NpcTalks(UIYondelFacilityEdit& editor) : editor(editor) {}

    // They answer whether the tap is taken, which ends a selection.
    bool OnScreenTappedForNpc(const Collider& collider);
    bool OnScreenTappedForScholarRazuz(const Collider& collider);
    /// With `isRequestRemake` the characters are chosen anew afterwards.
    void ShowNpcTapEvent(const YondelFacilityTalkData& talk, bool isRequestRemake);
    /// Without the editor's controls meanwhile.
    void PlayDrama(DramaRequest drama, std::function<void()> then = {});

private:
    bool OfferChoice(std::uint32_t series);
    bool Talk(const CharacterData& character);
    void SendNpcTalkEnd(const YondelFacilityTalkData& talk, bool isRequestRemake);
    void ShowNpcAnniversaryTapEvent(const DailyPresentData& present);
    Routine ShowHeroTapFavoriteDrama();

    UIYondelFacilityEdit& editor;
};

} // namespace yondel
