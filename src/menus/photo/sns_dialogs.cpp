/*
 * Runs two dialogs for sharing a screenshot. The first hands picture and text to another app, or
 * uploads the picture and opens the address that the site returns. The second leads through pages:
 * choose diary or event, type the text, check it, then wait while it is sent. SetUp supplies the
 * picture for both and must come before anything is shared. Network work runs in routines held by
 * a member, so that a new start or SetUp can stop the old one.
 */
#include "menus/photo/sns_dialogs.h"

#include "core/game_time.h"
#include "field/field_scene.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/waiting.h"

#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/ui/tween.h"

namespace yondel {

UISnsConfirmDialog::UISnsConfirmDialog() = default;

void UISnsConfirmDialog::Open()
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    WindowBase::Open();
}

void UISnsConfirmDialog::Opened()
{
    WindowBase::Opened();
    Sharing::RequestStoragePermission();
}

void UISnsConfirmDialog::Close()
{
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    WindowBase::Close();
}

void UISnsConfirmDialog::SetUp(
    SnsType type, Screenshot newTexture, const std::string& title, const std::string& description)
{
    snsType = type;
    texture = std::move(newTexture);
    titleStr = title;
    descriptionStr = description;
    Sharing::ShowScreenshot(*screenShotTexture, texture);
    SetTextKey(titleLabel, type == SnsType::Twitter ? "DIC_SNS_TWITTER_TITLE" : "DIC_SNS_FACEBOOK_TITLE");
    SetTextKey(infoLabel, "DIC_SNS_SHARE_QUESTION");
}

void UISnsConfirmDialog::Share(const Screenshot& picture)
{
    Sharing::Share(snsType, titleStr, descriptionStr, picture);
    Close();
}

void UISnsConfirmDialog::OnClickPC()
{
    // A second click drops the upload in progress instead of running two side by side.
    upload.Stop();
    if (texture) upload = StartRoutine(Upload());
}

Routine UISnsConfirmDialog::Upload()
{
    // Lives as long as the routine's body, so the waiting state ends after success and failure
    // alike.
    const Waiting waiting;
    const auto reply = co_await FellarySite::Post("temporary_images", {}, FellarySite::PicturePart("image", *texture));
    if (reply.IsSuccess())
        Platform::Current().device->OpenUrl(reply.url);
    else
        CommonDialogManager::Open_Ok(reply.message);
}

UISnsFellaryDialog::UISnsFellaryDialog() = default;

void UISnsFellaryDialog::Open()
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    WindowBase::Open();
}

void UISnsFellaryDialog::Close()
{
    if (!inputSecondMessage->Value().empty()) return;
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    WindowBase::Close();
}

void UISnsFellaryDialog::SetUp(Screenshot newTexture)
{
    // A submission still running reads the texture member, which is about to be replaced.
    sending.Stop();
    texture = std::move(newTexture);
    Sharing::ShowScreenshot(*screenShotTexture, texture);
    // Suggests a title from the area's name and the local time. Without a current area the name is
    // empty.
    inputSecondTitleMessage->SetValue(
        TextOf("DIC_FELLARY_SUBMIT_FILE_PREFIX", OrEmpty(FieldScene::GetCurrentAreaData()).name) +
        Calendar(LocalTime::Now(), Zone::Local).Text(TextOf("DIC_FELLARY_SUBMIT_FILE_SURFIX")));
    inputSecondMessage->SetValue("");
    objHideRoot->SetActive(true);
    ChangeDialog(DialogType::Select);
}

void UISnsFellaryDialog::ChangeDialog(DialogType newType)
{
    phase = newType;
    // The page's number is its index in rootObjects, so DialogType and that list must keep the
    // same order.
    const auto shown = static_cast<std::size_t>(phase);
    for (std::size_t i = 0; i < rootObjects.size(); ++i) rootObjects[i]->object.SetActive(i == shown);
    // Rewinding first makes the fade start from the beginning each time a page comes back.
    rootObjects.at(shown)->Rewind();
    rootObjects.at(shown)->PlayForward();
    if (phase == DialogType::View) scrThird->ResetPosition();
}

void UISnsFellaryDialog::Choose(InputType type)
{
    const bool isDiary = type == InputType::Dialy;
    inputType = type;
    SetTextKey(LabelSecondTitle, isDiary ? "DIC_FELLARY_SECOND_TITLE_TRIP" : "DIC_FELLARY_SECOND_TITLE_EVENT");
    // Only a diary entry has a title, so an event comment hides the title on both the input and
    // the preview page.
    UIUtility::SetActiveObjects({objSecondOnTitle, objThirdOnTitle}, isDiary);
    spriteCheckMark->SetActive(true);
    spriteCheckDark->SetActive(!isDiary); // a comment is always public
    ChangeDialog(DialogType::Input);
}

void UISnsFellaryDialog::OnClickPublicCheck()
{
    if (inputType == InputType::Dialy) spriteCheckMark->SetActive(!spriteCheckMark->ActiveSelf());
}

void UISnsFellaryDialog::OnClickChangeNextPhase()
{
    if (phase == DialogType::Select) return ChangeDialog(DialogType::Input);
    // Submit may already have changed the phase to Connect when this returns. The next line leaves
    // in either case, as neither View nor Connect is Input.
    if (phase == DialogType::View && texture) sending = StartRoutine(Submit());
    if (phase != DialogType::Input) return;
    // Send reads the text and the privacy mark from the preview page, so what is sent is what the
    // player has just checked.
    LabelThirdTitle->SetText(inputSecondTitleMessage->Value());
    LabelThirdMessage->SetText(inputSecondMessage->Value());
    spriteThirdCheckMark->SetActive(spriteCheckMark->ActiveSelf());
    ChangeDialog(DialogType::View);
}

void UISnsFellaryDialog::OnClickChangeBackPhase()
{
    if (phase == DialogType::Select) return OnClickClose();
    // Goes from View to Input and from Input to Select. During Connect the step back is ignored,
    // because a request is under way.
    if (phase != DialogType::Connect) ChangeDialog(phase == DialogType::View ? DialogType::Input : DialogType::Select);
}

void UISnsFellaryDialog::OnClickClose()
{
    if (inputSecondMessage->Value().empty()) return Close();
    AskYesNo("DIC_FELLARY_CLOSE_CHECK", WhileAlive(*this, [this] {
        // The text must go first, since Close refuses as long as a message is there.
        inputSecondMessage->SetValue("");
        Close();
    }));
}

// The dry run leaves out the privacy and the picture and adds dry_run. For an event the real
// picture goes into "topic_comments[attachments_attributes][0][image]".
RoutineOf<FellarySite::Reply> UISnsFellaryDialog::Send(bool isDryRun) const
{
    const bool isDiary = inputType == InputType::Dialy;
    const std::string path = isDiary ? "posts" : "topic_comments";
    TextPairs fields;
    if (isDiary) fields.emplace_back("posts[title]", LabelThirdTitle->Text());
    fields.emplace_back(isDiary ? "posts[body]" : "topic_comments[content]", LabelThirdMessage->Text());
    if (isDiary && !isDryRun)
        fields.emplace_back(
            "posts[privacy]", spriteThirdCheckMark->ActiveSelf() ? "privacy_public" : "privacy_private");
    fields.push_back(FellarySite::WorldNumber());
    if (!isDryRun)
        return FellarySite::Post(
            path, fields, FellarySite::PicturePart(path + "[attachments_attributes][0][image]", *texture));
    fields.emplace_back("dry_run", "1");
    return FellarySite::Post(path, fields);
}

/// Sends a dry run first, so that no picture is uploaded in vain.
Routine UISnsFellaryDialog::Submit()
{
    ChangeDialog(DialogType::Connect);
    FellarySite::Reply reply = co_await Send(true);
    // From here on, reply holds the result of the last step that ran, so one check covers a failed
    // dry run and a failed upload.
    if (reply.IsSuccess()) reply = co_await Send(false);
    if (reply.IsSuccess()) co_return TellOfSuccess(reply.url);

    // Returning to the preview keeps the text and lets the player send again.
    ChangeDialog(DialogType::View);
    // This code alone leads to the offer to make a character; with others the player gets the
    // reply's own message.
    if (reply.code != "require_character") co_return CommonDialogManager::Open_Ok(reply.message);
    // The answer comes later, so it starts the routine only if the dialog is still open then.
    AskYesNo("DIC_FELLARY_SELECT_MAKECHARACTER",
        WhileAlive(WhileOpen(), [this] { sending = StartRoutine(MakeCharacter()); }));
}

Routine UISnsFellaryDialog::MakeCharacter()
{
    ChangeDialog(DialogType::Connect);
    const TextPairs fields{FellarySite::WorldNumber()};
    const auto reply = co_await FellarySite::Post("my/characters", fields);
    ChangeDialog(DialogType::View);
    // An empty code means that the site gave no usable answer, so the transfer's message is shown.
    // With a code, one of two fixed texts follows. Even after success the post isn't sent by
    // itself; the player has to confirm the preview again.
    if (reply.code.empty()) co_return CommonDialogManager::Open_Ok(reply.message);
    Tell(reply.IsSuccess() ? "DIC_FELLARY_SUCCESS_MAKECHARACTER" : "DIC_FELLARY_FAILES_MAKECHARACTER");
}

void UISnsFellaryDialog::TellOfSuccess(const std::string& url)
{
    // Clearing the message lets Close succeed from either button below.
    inputSecondMessage->SetValue("");
    ChangeDialog(DialogType::Select);
    const std::function<void()> close = WhileAlive(*this, [this] { Close(); });
    const auto look = [url, close] {
        Platform::Current().device->OpenUrl(url);
        close();
    };
    CommonDialogManager::Open_TwoEditedText(TextOf("DIC_FELLARY_SUCCESS_MESSAGE"),
        TextOf("DIC_FELLARY_SUCCESS_BUTTON_CHECK"), TextOf("DIC_FELLARY_SUCCESS_BUTTON_BACK"), look, close);
}

} // namespace yondel
