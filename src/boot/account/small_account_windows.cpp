/*
 * Runs two small windows, one for changing the player's name and one for the advice after the
 * benchmark. The name is checked here, sent to the server and taken over only when the server's
 * answer arrives. The advice is built from the benchmark result, or from the current graphics
 * setting if there is none, and the same result later decides which web page opens.
 */
#include "boot/account/small_account_windows.h"

#include "characters/character_inventory_info.h"
#include "core/platform/ui_web_view.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "masterdata/helpers/ngword_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "net/messages.h"
#include "player/user_info_model.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "ui/dialog/common_dialog_manager.h"

#include "core/text/text_analysis.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "ui/dialog/notices.h"
#include "ui/widget/label_text.h"

namespace yondel {

// OnClickSend leaves the window open, and the server's answer arrives here later.
void UIAccountChangeNameWindow::OnAppear() { Hear<&UIAccountChangeNameWindow::OnResponceNameUpdate>(); }

void UIAccountChangeNameWindow::SetUp(const CharacterInventoryInfo& inventoryInfo, const std::string& name)
{
    // The label and the icon are optional in a layout; nameInput is required.
    if (currentNameLabel) currentNameLabel->SetText(name);
    changeName = name;
    nameInput->characterLimit = static_cast<int>(GameSettingsHelper::PlayerAvatarNameLengthMax.Value());
    nameInput->SetDefaultText(name);
    nameInput->SetValue(name);
    if (characterIcon) characterIcon->Setup(IYondelItemData(inventoryInfo.Data()));
}

void UIAccountChangeNameWindow::OnUpdateNameField() { NgwordTableHelper::OnUpdateNameField(*nameInput); }

// An empty name gets its own message, which states the maximum length. Banned words and characters
// of text commands share another. The length is not tested here, as SetUp gives the field its
// limit.
void UIAccountChangeNameWindow::OnClickSend()
{
    const std::string& name = nameInput->Value();
    if (name.empty()) {
        Tell("DIC_AVATAR_SETUP_NAME_INPUT_IS_EMPTY_DIALOG", GameSettingsHelper::PlayerAvatarNameLengthMax.Value());
    } else if (NgwordTableHelper::IsNameContainNGWord(name) || TextAnalysis::IsContainAnalysisCommandChars(name)) {
        Tell("DIC_AVATAR_SETUP_NAME_INPUT_INCLUDE_NGWORD_DIALOG");
    } else {
        Sender().Send(C2A_request_name_update{.updatename = name});
    }
}

void UIAccountChangeNameWindow::OnResponceNameUpdate(const A2C_response_name_update& answer)
{
    // The window stays open after a refusal, so the player can try another name.
    if (answer.result != 0) return Tell("DIC_PLAYER_DETAIL_NAME_CHANGE_NG");
    // Takes the name as the server returns it, not as typed. UserInfoModel is updated before the
    // event, so listeners that read it there find the new name.
    changeName = UserInfoModel::Get().Name = answer.updatename;
    OnChangeName(changeName);
    CommonDialogManager::Open_Ok(TextOf("DIC_PLAYER_DETAIL_NAME_CHANGE_OK"), WhileAlive(*this, [this] { Close(); }));
}

// Exactly one of the two roots is shown, and both explanations follow the same choice.
void UIStandaloneRecommendationWindow::Show(const std::string& text, bool isSupported)
{
    UIUtility::SetLabelText(resultLabel, text);
    SetTextKey(additionalExplanationLabel, isSupported ? "DIC_STANDALONE_RECOMMENDATION_SUPPORT_ADDITIONAL"
                                                       : "DIC_STANDALONE_RECOMMENDATION_NOT_SUPPORT_ADDTIONAL");
    SetTextKey(additionalExplanationLabel2, isSupported ? "DIC_STANDALONE_RECOMMENDATION_SUPPORT_ADDTIONAL_2"
                                                        : "DIC_STANDALONE_RECOMMENDATION_NOT_SUPPORT_ADDTIONAL_2");
    UIUtility::SetActive(supportRoot, isSupported);
    UIUtility::SetActive(notSupportRoot, !isSupported);
}

void UIStandaloneRecommendationWindow::Setup()
{
    // With no result to go by, this names the quality now set. benchmarkResult keeps its value, so
    // its initial Normal leads to the page for suitable devices.
    const auto quality = BenchmarkTester::GraphicsQuality(Config::GetGameConfig().GlobalGraphicsSettingData.Value());
    Show(TextOf("DIC_STANDALONE_RECOMMENDATION_BENCHMARK_SKIP", BenchmarkTester::GetSettingLabel(quality)), true);
}

void UIStandaloneRecommendationWindow::Setup(BenchmarkResult result, float averageFrameRate)
{
    // Stored before the early return, because OnClickFellarySite needs to know about Worst too.
    benchmarkResult = result;
    if (result == BenchmarkResult::Worst) return Show(TextOf("DIC_STANDALONE_RECOMMENDATION_NOT_SUPPORT"), false);
    const auto quality = BenchmarkTester::GetRecommendGraphicsSettings(result);
    // The frame rate is cut, not rounded: 59.9 is shown as 59.
    Show(TextOf("DIC_STANDALONE_RECOMMENDATION_SUPPORT", TruncateTo<int>(averageFrameRate),
             BenchmarkTester::GetSettingLabel(quality)),
        true);
}

// Also serves the back key. It closes the window and lets go of the previous one without reopening
// it.
void UIStandaloneRecommendationWindow::OnClickDownload()
{
    Close();
    previousWindow.reset();
}

void UIStandaloneRecommendationWindow::OnClickFellarySite()
{
    // Only Worst selects the NG row; the other results share the OK row.
    Platform::Current().device->OpenUrl(
        UIWebView::GetUrl(UIWebView::UrlType::Community, {}, false) +
        GameSettingRows::Read(benchmarkResult == BenchmarkResult::Worst ? "RECOMMENDATION_STANDALONE_SPEC_NG_URL"
                                                                        : "RECOMMENDATION_STANDALONE_SPEC_OK_URL",
            0, ""));
}

} // namespace yondel
