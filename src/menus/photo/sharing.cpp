/*
 * Turns pictures into files and sends them to the system's gallery, to other apps or to the
 * players' site. Post is the core: it gets a token for the linked account, builds the request with
 * RequestFor, waits for the answer and has ReplyIn translate it. Failures come back as a Reply
 * with an empty code and a message for the player, so callers need only one path for errors.
 */
#include "menus/photo/sharing.h"

#include "account_kit/link_auth.h"
#include "boot/game_main_object.h"
#include "core/game_time.h"
#include "core/object_helpers.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

#include "engine/graphics/picture_file.h"
#include "engine/json.h"
#include "engine/platform/gallery.h"
#include "engine/platform/platform.h"
#include "engine/scene.h"
#include "engine/screen.h"

namespace yondel {
namespace {

using FellarySite::Reply;

HttpRequest RequestFor(const std::string& path, const TextPairs& fields, std::optional<HttpFormPart> file)
{
    const auto* world = GameMainObject::SelectedWorld();
    const std::string url = (world ? world->AccountSvUrl : "") + "/api/" + path;
    // Without a file the fields are posted as a plain form. With one they become parts of a
    // multipart form, the file last: two fields and a picture give three parts.
    HttpRequest request = file ? HttpRequest{.url = url} : HttpRequest::PostFields(url, fields);
    request.stallLimit = std::chrono::minutes(2); // the callers stop waiting earlier
    if (!file) return request;
    for (const auto& [name, value] : fields) request.form.push_back({name, value});
    request.form.push_back(std::move(*file));
    return request;
}

Reply ReplyIn(const HttpResponse& response)
{
    try {
        const Json json = Json::Parse(response.body);
        // Only a reply with a code counts as an answer from the site. Otherwise the code stays
        // empty and the message is the transfer's error, or the status if there is none, such as
        // "HTTP 502".
        if (!json["code"].Text().empty()) return {json["code"].Text(), json["message"].Text(), json["url"].Text()};
    } catch (const Error&) { // no JSON: the transfer's own error says more
    }
    return {.message = response.error.empty() ? Format("HTTP {0}", response.status) : response.error};
}

} // namespace

std::string Sharing::PhotoFileName()
{
    return TextOf("DIC_PHOTO_FILENAME_PREFIX") +
           Calendar(LocalTime::Now(), Zone::Local).Text(TextOf("DIC_PHOTO_FILENAME_TIME"));
}

std::string Sharing::PngOf(const Texture& picture)
{
    Image image(picture.width, picture.height);
    image.pixels = PixelsOf(picture);
    const auto png = EncodePng(image);
    return {png.begin(), png.end()};
}

void Sharing::ShowScreenshot(UITexture& widget, const Screenshot& picture)
{
    widget.SetTexture(picture);
    // The height stays fixed and the width follows: a widget 360 high on a 1920 x 1080 screen
    // becomes 640 wide.
    widget.SetWidth(static_cast<int>(static_cast<float>(widget.Height()) * ScreenSize().x / ScreenSize().y));
}

void Sharing::RequestStoragePermission()
{
    const auto request = [] { Platform::Current().gallery->RequestPermission(); };
    const Gallery::Permission permission = Platform::Current().gallery->GetPermission();
    // The system's question waits until the player has seen the reason. In states other than these
    // two nothing happens.
    if (permission == Gallery::Permission::NeedsReason) Tell("DIC_SNS_REQUEST_PERMISSION", {.then = request});
    if (permission == Gallery::Permission::NotAsked) request();
}

void Sharing::Share(SnsType app, const std::string& caption, const std::string& message, const Screenshot& picture)
{
    // Sharing without a picture passes an empty string in its place.
    Platform::Current().gallery->Share(
        {app == SnsType::Twitter ? "twi" : "facebook.katana", caption, message, picture ? PngOf(*picture) : ""});
}

HttpFormPart FellarySite::PicturePart(std::string name, const Texture& picture)
{
    return {std::move(name), Sharing::PngOf(picture), Sharing::PhotoFileName() + ".png", "image/png"};
}

TextPairs::value_type FellarySite::WorldNumber()
{
    const auto* world = GameMainObject::SelectedWorld();
    return {"world_number", std::to_string(world ? world->WorldId : 0)};
}

// The parameters are taken by value because the routine goes on after the caller's arguments are
// gone.
RoutineOf<Reply> FellarySite::Post(std::string path, TextPairs fields, std::optional<HttpFormPart> file)
{
    const Time& time = Scene::Current().time;
    // One deadline covers both waits. If the token uses up 50 of the 60, the transfer has 10 left.
    const auto isLate = [&time, limit = time.realNow + connectTimeOut] { return time.realNow >= limit; };
    const Reply timedOut{.message = TextOf("DIC_FELLARY_FAILES_TIMEOUT")};

    Answer<std::pair<ZumbrelLink::LinkResult, std::string>> granted;
    // Without a linked session there is nothing to ask a token for, so the routine ends before any
    // request.
    if (ZumbrelLink::LinkAuth::GetLinkSessionToken().empty()) co_return Reply{.message = "FAILED. Error = Failure"};
    ZumbrelLink::LinkAuth::CreateLinkExportToken([tell = granted.Callback()](const ZumbrelLink::LinkResult& result,
                                                     const std::string& token) { tell({result, token}); });
    co_await Until([&] { return granted.Ready() || isLate(); });
    if (!granted.Ready()) co_return timedOut;
    const auto [result, token] = co_await granted;
    if (!result.IsSuccess()) co_return Reply{.message = "FAILED. Error = " + result.CodeName()};

    HttpRequest request = RequestFor(path, fields, std::move(file));
    request.headers.emplace_back("Authorization", "Bearer " + token);
    const HttpCall call = Platform::Current().http.Start(std::move(request));
    co_await Until([&] { return call.Done() || isLate(); });
    // Done is asked again rather than the clock, so a reply that arrives just as the time runs out
    // still counts.
    co_return call.Done() ? ReplyIn(call.Response()) : timedOut;
}

} // namespace yondel
