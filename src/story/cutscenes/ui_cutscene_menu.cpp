#include "story/cutscenes/ui_cutscene_menu.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/database_asset.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"

namespace yondel {

void UICutsceneMenu::OnAppear()
{
    HideWhileOpen({WindowIndex::EventSceneMenu, WindowIndex::EventBonusWindow, WindowIndex::FieldPartyWindow});
    TalkEnd();
}

void UICutsceneMenu::SetEnableSkipButton(bool enable) { UIUtility::SetActive(skipObject, enable); }

void UICutsceneMenu::OnClickSkip()
{
    AskYesNo("DIC_CUTSCENE_SKIP_DIALOG", WhileAlive(*this, [this] { SafeInvoke(OnRequestSkip); }));
}

void UICutsceneMenu::TalkStart(const CutsceneTalkTableData& line, float voiceVolume, SceneObject& voiceCharacter)
{
    UIUtility::SetActive(captionObject, true);
    UIUtility::SetLabelText(talkTextLavel, UITextAnalysis::Analysis(line.text));
    if (const auto& sound = SoundManager::GetInstance())
        sound->PlayVoice(static_cast<int>(line.voiceID), voiceVolume, &voiceCharacter);
}

void UICutsceneMenu::TalkEnd() { UIUtility::SetActive(captionObject, false); }

} // namespace yondel
