#pragma once
#include "net/hearing.h"
#include "yondel/facilities/floor/facility_object_data.h"

namespace yondel {

class UIYondelFacilityEdit;

/// What the player can do with each kind of facility; mostly opens the window of the feature that it unlocks.
class FacilityUses : public Hearing {
public:
    explicit FacilityUses(UIYondelFacilityEdit& editor) : editor(editor) {}

    struct Button {
        std::string_view labelKey; // empty: the general caption for using a facility
        std::string spriteName;
        bool isLocked = false;
    };
    /// None if the facility has no such button. Only the world map has more than one.
    static std::optional<Button> ButtonOf(const FacilityObjectData& facility, std::size_t index);
    void Use(const FacilityObjectData& facility, std::size_t index);
    /// Ignores an answer that is still expected.
    void Forget() { EndHearing(); }

private:
    void UseWorldMap(std::size_t index);
    void UseFirst(const FacilityObjectData& facility);
    template <class Answer> void UseWhenAnswered(const FacilityObjectData& facility);
    void UseWorkplace(const FacilityObjectData& facility);

    UIYondelFacilityEdit& editor;
};

} // namespace yondel
