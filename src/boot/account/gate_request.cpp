#include "boot/account/gate_request.h"

#include "boot/game_main_object.h"

#include "engine/error.h"
#include "engine/log.h"

namespace yondel {

void RequestGateFile(const std::string& url, std::function<void(const Json&)> read, std::function<void()> done,
    std::function<void(const std::string&)> failed)
{
    GameMainObject::GetInstance()->SimpleWebRequest(
        url,
        [read = std::move(read), done = std::move(done), failed, url](const HttpResponse& response) {
            try {
                read(Json::Parse(response.body));
            } catch (const Error&) { // the error's text may quote secrets from the file
                Log(LogKind::Error, url + " can't be read");
                return SafeInvoke(failed, "unreadable");
            }
            SafeInvoke(done);
        },
        failed);
}

} // namespace yondel
