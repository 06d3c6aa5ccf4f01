#pragma once
#include "ui/window/field_window.h"
#include "yondel/parts/windows/item_sheet.h"

namespace yondel {

class YondelPartsFieldData;

/// Describes a facility, a part or a body.
class UIYondelPartsInfo : public FieldWindow, protected ItemSheet {
public:
    UIYondelPartsInfo();

    /// Does nothing if the item is neither a part nor a facility.
    void Set(std::uint64_t itemCode, bool isEquip);
    void Set(const YondelPartsFieldData& part, bool isEquip);
    virtual void Set(const YondelPartsData& part, bool isEquip);
    virtual void Set(const YondelFacilityData& facility, bool isEquip);
    virtual void Set(const YondelLevelTableData& level, const YondelTableData& body);

    UIButton* GetCloseButton() const;
    void SetActiveCloseButton(bool active);
    void OnClickHelp() { OpenHelpPage(webViewHelpPage); }
    void OnClickDescription();
    /// Without a page, the general page about parts is opened.
    static void OpenHelpPage(std::string_view page);

protected:
    void OnAppear() override { HideWhileOpen({WindowIndex::PackItemDetailWindow}); }
    virtual void UpdateFavoriteButtonStatus(std::optional<std::uint32_t> /*serial*/) {}

private:
    void SetHelp(std::string_view page, std::uint64_t bundleId);

    Field<Ref<UIButton>> closeButton{"closeButton"}, descriptionButton{"descriptionButton"};
    Handlers<&UIYondelPartsInfo::OnClickHelp, &UIYondelPartsInfo::OnClickDescription> handlers;
    std::string webViewHelpPage;
    std::uint64_t descriptionBundleId = 0;
};

/// Describes a part with its skill. Parts that the player owns can be locked and upgraded here.
class UIYondelPartsExteriorInfo : public UIYondelPartsInfo, protected PartSheet {
public:
    UIYondelPartsExteriorInfo();

    static void Open(Row<YondelPartsData> part);
    void Open() override;
    using UIYondelPartsInfo::Set;
    void Set(const YondelPartsData& part, bool isEquip) override;
    /// Closes the window if the player has no such part.
    void SetReinforce(std::uint32_t serial, bool isEquip);

    void OnClickLockedFavoriteButton() { RequestFavorite(false); }
    void OnClickUnlockedFavoriteButon() { RequestFavorite(true); }
    void OnClickReinforceButton();

protected:
    void OnAppear() override;
    void UpdateFavoriteButtonStatus(std::optional<std::uint32_t> serial) override;

private:
    using This = UIYondelPartsExteriorInfo;
    void SetButtons(bool isReinforce);

    Field<Ref<UIButton>> reinforceButton{"reinforceButton"};
    Handlers<&This::OnClickLockedFavoriteButton, &This::OnClickUnlockedFavoriteButon, &This::OnClickReinforceButton>
        partHandlers;
    bool isEquipped = false;
};

} // namespace yondel
