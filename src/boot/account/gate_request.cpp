/*
 * Downloads a file, parses it and lets `read` take its values. Errors from parsing and from `read`
 * are logged with the address and end in `failed`, like a failed download.
 */
#include "boot/account/gate_request.h"

#include "boot/game_main_object.h"

#include "engine/error.h"
#include "engine/log.h"

namespace yondel {
namespace {

/// The parser's error isn't passed on, since its text may quote secrets from the file.
Json Parsed(const std::string& file)
{
    try {
        return Json::Parse(file);
    } catch (const Error&) {
        throw Error(ErrorKind::Format, "no valid JSON");
    }
}

} // namespace

void RequestGateFile(const std::string& url, std::function<void(const Json&)> read, std::function<void()> done,
    std::function<void(const std::string&)> failed)
{
    GameMainObject::GetInstance()->SimpleWebRequest(
        url,
        [read = std::move(read), done = std::move(done), failed, url](const HttpResponse& response) {
            try {
                read(Parsed(response.body));
            } catch (const Error& error) {
                Log(LogKind::Error, url + ": " + error.what());
                return SafeInvoke(failed, "unreadable");
            }
            // Stands outside the try block, so an error thrown by `done` isn't mistaken for an
            // unreadable file and doesn't call `failed` as well.
            SafeInvoke(done);
        },
        failed);
}

} // namespace yondel
