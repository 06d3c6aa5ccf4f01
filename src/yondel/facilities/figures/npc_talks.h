#pragma once
#include "core/common.h"

#include "engine/physics/physics.h"
#include "engine/routine.h"
#include "masterdata/records.h"

namespace yondel {

class UIYondelFacilityEdit;
struct DramaRequest;

/// The conversations with characters on the floors.
class NpcTalks {
public:
    explicit NpcTalks(UIYondelFacilityEdit& editor) : editor(editor) {}

    // Both methods return whether a talk begins, which ends the selection of a facility. A choice of talks and an
    // anniversary's present return false.
    bool OnScreenTappedForNpc(const Collider& collider);
    bool OnScreenTappedForScholarRazuz(const Collider& collider);
    /// With `isRequestRemake`, new characters are chosen afterwards.
    void ShowNpcTapEvent(const YondelFacilityTalkData& talk, bool isRequestRemake);
    /// The editor's controls are hidden during the drama.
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
