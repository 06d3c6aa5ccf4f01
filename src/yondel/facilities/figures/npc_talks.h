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

    /// An offer is a choice of talks or an anniversary's present. A facility stays selected during it.
    enum class Answer { None, Talk, Offer };
    Answer OnTapped(const CharacterData& character);
    /// Returns whether the scholar was hit and reacts.
    bool OnScreenTappedForScholarRazuz(const Collider& collider);
    /// With `isRequestRemake`, new characters are chosen afterwards.
    void ShowNpcTapEvent(const YondelFacilityTalkData& talk, bool isRequestRemake);
    /// The editor's controls are hidden during the drama.
    void PlayDrama(DramaRequest drama, std::function<void()> then = {});

private:
    bool OfferChoice(std::uint32_t series);
    Answer Talk(const CharacterData& character);
    void SendNpcTalkEnd(const YondelFacilityTalkData& talk, bool isRequestRemake);
    void ShowNpcAnniversaryTapEvent(const DailyPresentData& present);
    Routine ShowHeroTapFavoriteDrama();

    UIYondelFacilityEdit& editor;
};

} // namespace yondel
