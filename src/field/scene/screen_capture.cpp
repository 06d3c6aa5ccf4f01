/*
 * Saves what is on the screen as PNG files in the device's data folder: single screenshots for the
 * player, and numbered series for recordings. A screenshot is a routine of its own that ends with
 * a message in the chat. A recording is a loop that runs while the component is enabled and looks
 * at Type after each frame, while the function keys change Type. Both wait for the end of the
 * frame, so that the picture is complete.
 */
#include "field/scene/screen_capture.h"

#include "field/field_scene.h"
#include "input_sound/input/key_input.h"
#include "masterdata/helpers/string_table_helper.h"
#include "social/chat/chat_log_model.h"

#include "engine/device_clock.h"
#include "engine/graphics/drawing.h"
#include "engine/input/raw_input.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_input.h"

namespace yondel {

namespace {

/// Throws if the file can't be written.
void SaveScreen(const std::filesystem::path& file)
{
    std::filesystem::create_directories(file.parent_path());
    SavePng(Scene::Current().Service<Drawing>().Capture(), file);
}

/// Makes a downloaded text safe as the name of a file or folder: it can't lead out of the parent folder.
std::string PlainName(std::string text)
{
    // A time such as 12:30 becomes 12-30, for example.
    std::ranges::replace_if(text, [](char c) { return c == '/' || c == '\\' || c == ':'; }, '-');
    // This name holds none of the replaced characters, but would still lead to the parent folder.
    return text == ".." ? "-" : text;
}

// The chat message comes after the file has been written, so a failed save, which throws, is not
// announced as a success.
Routine CallScreenShotRoutine()
{
    co_await FrameEnd();
    const std::string time = Calendar(DeviceNow(), Zone::Local).Text(StringTableHelper::Get("DIC_PHOTO_FILENAME_TIME"));
    const auto file = Platform::Current().device->DataFolder() /
                      PlainName(StringTableHelper::Get("DIC_PHOTO_FOLDER_NAME")) /
                      PlainName(StringTableHelper::Get("DIC_PHOTO_FILENAME_PREFIX") + time + ".png");
    SaveScreen(file);
    ChatLogModel::GetChatLog().AddChatLog({.type = enum_chattype::system,
        .nickName = StringTableHelper::Get("DIC_PHOTO_CHAT_NAME"),
        .message = Format(StringTableHelper::Get("DIC_PHOTO_CHAT_SAVE"), file.string())});
}

// Relies on the function keys having consecutive values: 10 gives F1 + 9, which is F10.
constexpr Key FunctionKey(int number) { return static_cast<Key>(static_cast<int>(Key::F1) + number - 1); }

} // namespace

// The method is static and has no component of its own, so FieldScene runs the routine and must
// exist.
void ScreenCaptureObject::CallScreenShot() { FieldScene::GetInstance()->StartRoutine(CallScreenShotRoutine()); }

void ScreenCaptureObject::CallScreenShotFromShortcutKey()
{
    KeyInputTransfer& keys = KeyInputTransfer::Instance();
    const SceneObject* focus = Scene::Current().Service<TouchInput>().Selected();
    // While a text field has the focus, the key belongs to what the player is typing.
    if (!keys.GetKeyOnHeatTime(ShortcutKeyCode::ScreenShot) || (focus && focus->Get<UIInput>())) return;
    CallScreenShot();
    // Restarts the key's waiting time, so that holding it down doesn't take a picture in each
    // frame.
    keys.ResetHeatTime();
}

void ScreenCaptureObject::OnUpdate()
{
    const RawInput& input = object.GetScene().Service<RawInput>();
    if (input.WentDown(FunctionKey(10))) Toggle(eType::FixedFrameRate);
    if (input.WentDown(FunctionKey(11))) Toggle(eType::FixedFrameRate_And_Capture);
}

void ScreenCaptureObject::Toggle(eType mode)
{
    // A mode ends only with its own key: during a recording with F11, F10 does nothing.
    if (Type != eType::None && Type != mode) return;
    Type = Type == mode ? eType::None : mode;
    object.GetScene().time.captureFps = Type == eType::None ? 0 : 60;
    if (Type != eType::FixedFrameRate_And_Capture) return;
    // Each recording gets the next folder, "movie/00", then "movie/01", and its pictures count
    // from 000000.png again.
    CurrentSaveFolder = Platform::Current().device->DataFolder() / "movie" / Format("{0:d2}", CutCount++);
    FrameCount = 0;
}

// Never ends by itself; OnDisable stops it. In the other modes it just waits for the next frame.
Routine ScreenCaptureObject::Capture()
{
    for (;;) {
        co_await FrameEnd();
        if (Type == eType::FixedFrameRate_And_Capture)
            SaveScreen(CurrentSaveFolder / Format("{0:d6}.png", FrameCount++));
    }
}

} // namespace yondel
