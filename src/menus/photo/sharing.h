#pragma once
#include "core/common.h"
#include "ui/forward.h"

#include "engine/platform/http.h"
#include "engine/routine.h"

#include <memory>

namespace engine {
class Texture;
}

namespace yondel {

using Screenshot = std::shared_ptr<Texture>;
enum class SnsType { Twitter, Facebook };

/// Saves and shares the player's pictures.
namespace Sharing {

/// Contains the current time. Has no file extension.
std::string PhotoFileName();
std::string PngOf(const Texture& picture);
/// Shows the picture in the screen's proportions, as high as the widget.
void ShowScreenshot(UITexture& widget, const Screenshot& picture);
/// Asks for the permission unless the game has it, and explains the reason first if the system advises that.
void RequestStoragePermission();
void Share(SnsType app, const std::string& caption, const std::string& message, const Screenshot& picture);

} // namespace Sharing

/// The web site where players share pictures.
namespace FellarySite {

constexpr float connectTimeOut = 60;

struct Reply {
    std::string code;    // empty: the reply had none
    std::string message; // shown to the player
    std::string url;
    bool IsSuccess() const { return code == "success"; }
};
HttpFormPart PicturePart(std::string name, const Texture& picture);
/// Posts a form in the player's name. Ends after a time limit at the latest; a reply that arrives later has no effect.
RoutineOf<Reply> Post(std::string path, TextPairs fields, std::optional<HttpFormPart> file = {});
/// The field that names the player's world.
TextPairs::value_type WorldNumber();

} // namespace FellarySite

} // namespace yondel
