/*
 * Ties the buttons, pages and texts of the legal documents together. Callers start with one of the
 * two Request functions and not with Open: these set the callbacks and the category on which the
 * answers and the way back depend, and they open the page to show.
 */
#pragma once
#include "ui/window/window_base.h"

#include "engine/ui/ui_label.h"

namespace yondel {

/// The game's legal documents. The player has to agree to them at the first login, and can read single ones later.
class UITermOfServiceWindow final : public WindowBase {
public:
    enum class DisplayCategory {
        Basic, // asks the player to agree
        TermOfService,
        PrivacyPolicy,
        StoneTermOfService,
        PrivacyProtection,
        FundSettlementLaw,
        License,
        Credit
    };
    void Request(std::function<void()> accept, std::function<void()> decline);
    void Request(DisplayCategory category);
    void OpenConfirmWindow(DisplayCategory category);
    void OcClickGoToTos() { OpenConfirmWindow(DisplayCategory::TermOfService); }
    void OcClickGoToPp() { OpenConfirmWindow(DisplayCategory::PrivacyPolicy); }
    void OcClickGoToTop();
    void OnClickAccept() { Answer(OnAccept); }
    void OnClickDecline() { Answer(OnDecline); }
    void OnBackKey();
    WindowTag GetTags() const override { return WindowTag::Field; }
    void Open() override;
    void Close() override;

private:
    using LabelField = Field<Ref<UILabel>>;
    struct Document {
        DisplayCategory category;
        const char* titleKey;
        // A pointer to a member, so one static table serves every window; it is resolved with
        // this->*.
        LabelField UITermOfServiceWindow::* text;
    };
    static const Document documents[];
    void OnCreate() override;
    void Answer(std::function<void()> answer);
    Routine FetchLicenses();
    Routine FinishClosing();
    void HideActiveText();

    // They take turns: OpenConfirmWindow closes the top page before it opens the other, and
    // OcClickGoToTop does the reverse.
    Field<Ref<WindowBase>> topWindow{"topWindow"}, confirmWindow{"confirmWindow"};
    LabelField confirmTitleLabel{"confirmTitleLabel"};
    LabelField termOfServiceMainText{"termOfServiceMainText"}, privacyPolicyMainText{"privacyPolicyMainText"},
        stoneTermOfServiceMainText{"stoneTermOfServiceMainText"},
        privacyProtectionMainText{"privacyProtectionMainText"}, fundSettlementLawMainText{"fundSettlementLawMainText"},
        licenseMainText{"licenseMainText"}, creditMainText{"creditMainText"};
    Handlers<&UITermOfServiceWindow::OcClickGoToTos, &UITermOfServiceWindow::OcClickGoToPp,
        &UITermOfServiceWindow::OcClickGoToTop, &UITermOfServiceWindow::OnClickAccept,
        &UITermOfServiceWindow::OnClickDecline>
        handlers;
    BackKey<&UITermOfServiceWindow::OnBackKey> backKey;
    // Set by Request and emptied by Close. Both are empty while a single document is shown.
    std::function<void()> OnAccept, OnDecline;
    // What was requested, not what is on screen: it stays Basic while the player reads a document
    // opened from the top page.
    DisplayCategory Category = DisplayCategory::Basic;
    // The text now visible on the confirm page; null if there is none.
    Ref<UILabel> activeConfirmMainTextLabel;
    // Concerns the common licence text alone; the system's own may still be loading or have
    // failed.
    bool hasLicenses = false;
};

} // namespace yondel
