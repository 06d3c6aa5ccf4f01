/*
 * Two account windows that are filled through their setup methods and then act on the player's
 * clicks. The first reports a new name through an event, so its opener need not watch the server's
 * answer. The second remembers the benchmark result between being set up and being clicked.
 */
#pragma once
#include "boot/account/benchmark_tester.h"
#include "items/icons/ui_item_data_icon.h"
#include "ui/window/window_base.h"

#include "engine/ui/ui_input.h"
#include "engine/ui/ui_label.h"

namespace protocol {
// A declaration is enough, since the handler takes the message by reference.
struct A2C_response_name_update;
}

namespace yondel {

class CharacterInventoryInfo;

/// Changes the player's name.
class UIAccountChangeNameWindow final : public WindowBase {
public:
    Event<const std::string&> OnChangeName; // the server has accepted the name
    // Call this before the player can send, as it fills the field and sets its length limit.
    void SetUp(const CharacterInventoryInfo& inventoryInfo, const std::string& name);
    void OnClickSend();
    void OnClickCancel() { Close(); }
    void OnUpdateNameField();
    WindowTag GetTags() const override { return WindowTag::Field; }

private:
    void OnAppear() override;
    void OnResponceNameUpdate(const A2C_response_name_update& answer);
    Field<Ref<UILabel>> currentNameLabel{"currentNameLabel"};
    Field<Ref<UIInput>> nameInput{"nameInput"};
    Field<Ref<UIItemDataIcon>> characterIcon{"characterIcon"};
    Handlers<&UIAccountChangeNameWindow::OnClickSend, &UIAccountChangeNameWindow::OnClickCancel,
        &UIAccountChangeNameWindow::OnUpdateNameField>
        handlers;
    // The back key cancels, so a name typed but not sent is dropped.
    BackKey<&UIAccountChangeNameWindow::OnClickCancel> backKey;
    // The name given to SetUp, later replaced by the one the server accepted. OnChangeName passes
    // a reference to it.
    std::string changeName;
};

/// Tells the player how well this device runs the game, and where to get the edition for computers.
class UIStandaloneRecommendationWindow final : public WindowBase {
public:
    using BenchmarkResult = BenchmarkTester::BenchmarkResult;
    void Setup(); // for a player who has skipped the benchmark
    void Setup(BenchmarkResult result, float averageFrameRate);
    void OnClickDownload();
    void OnClickFellarySite();
    WindowTag GetTags() const override { return WindowTag::Common; }

private:
    // Both Setup overloads end here; isSupported selects the texts and the visible root together.
    void Show(const std::string& text, bool isSupported);
    Field<Ref<UILabel>> resultLabel{"resultLabel"}, additionalExplanationLabel{"additionalExplanationLabel"},
        additionalExplanationLabel2{"additionalExplanationLabel2"};
    Field<Ref<SceneObject>> supportRoot{"supportRoot"}, notSupportRoot{"notSupportRoot"};
    Handlers<&UIStandaloneRecommendationWindow::OnClickDownload, &UIStandaloneRecommendationWindow::OnClickFellarySite>
        handlers;
    BackKey<&UIStandaloneRecommendationWindow::OnClickDownload> backKey;
    // Starts as Normal, so that a player without a benchmark result is not sent to the page for
    // unsuitable devices.
    BenchmarkResult benchmarkResult = BenchmarkResult::Normal;
};

} // namespace yondel
