#pragma once
#include "yondel/parts/windows/ui_yondel_parts_info.h"

namespace yondel {

/// Shows a facility or a yondel part that was just bought, with its large picture.
class UIPurchaseYondelPartsInfo : public UIYondelPartsExteriorInfo {
public:
    /// Opens the window and ends when the player has closed it.
    static Routine Present(WindowIndex window, std::uint64_t itemCode);
    void OpenAtYondelFacility() { OpenWith(openYondelFacilityAnimationClipName); }
    void OpenAtYondelPart() { OpenWith(openYondelPartAnimationClipName); }

    using UIYondelPartsExteriorInfo::Set;
    void Set(const YondelPartsData& part, bool isEquip) override;
    void Set(const YondelFacilityData& facility, bool isEquip) override;

private:
    void OnAppear() override;
    void OpenWith(const std::string& clipName);
    void ShowProduction(Row<IconData> picture, bool isPart);

    Field<Ref<UIIcon>> productionIcon{"productionIcon"};
    Field<Ref<SceneObject>> partOnlyRoot{"partOnlyRoot"};
    Field<std::string> openYondelFacilityAnimationClipName{"openYondelFacilityAnimationClipName"},
        openYondelPartAnimationClipName{"openYondelPartAnimationClipName"};
};

} // namespace yondel
