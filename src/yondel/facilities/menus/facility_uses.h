#pragma once
#include "net/hearing.h"
#include "yondel/facilities/floor/facility_object_data.h"

namespace yondel {

class UIYondelFacilityEdit;

/// What the player can do at a facility, by its kind: mostly open the window of what it unlocks.
class FacilityUses : public Hearing {
public:
    explicit FacilityUses(UIYondelFacilityEdit& editor) : editor(editor) {}

    struct Button {
        std::string_view labelKey; // empty: the layout's caption
        std::string spriteName;
        bool isLocked = false;
    };
    /// None when the facility has no such button. Only the world map has more than the first.
    static std::optional<Button> ButtonOf(const FacilityObjectData& facility, std::size_t index);
    void Use(const FacilityObjectData& facility, std::size_t index);
    /// An answer that is still to come leads nowhere.
    void Forget() { EndHearing(); }

private:
    void UseWorldMap(std::size_t index);
    void UseFirst(const FacilityObjectData& facility);
    template <class Answer> void UseWhenAnswered(const FacilityObjectData& facility);
    void UseWorkplace(const FacilityObjectData& facility);

    UIYondelFacilityEdit& editor;
};

} // namespace yondel
