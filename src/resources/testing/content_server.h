#pragma once
#include "core/common.h"
#include "resources/bundles/content_packer.h"

#include "engine/platform/loopback_http.h"

#include <string>

namespace yondel {

/// Serves packed content on this machine, like a world's content server.
class ContentServer {
public:
    /// The content base URL that a world sends to the client.
    std::string Url() const { return server.Url("/content"); }
    /// Can be called again for a later build; files of earlier builds stay available.
    void Publish(const PackedContent& content)
    {
        for (const auto& [name, bytes] : content.files) Answer(name, {.body = bytes});
    }
    /// Sets the response for one file: an answer, or a handler.
    template <class T = ServedAnswer> void Answer(const std::string& file, T answer)
    {
        server.Answer("/content/assetbundles/Android/normal/" + file, std::move(answer));
    }
    /// Sets a text file outside the bundles, such as "licences/NAME.txt".
    void AnswerText(const std::string& file, std::string text)
    {
        server.Answer("/content/" + file, {.body = std::move(text)});
    }
    /// The number of requests for a file.
    int Count(const std::string& file) const
    {
        int count = 0;
        for (const ServedRequest& request : server.Requests()) count += request.path.ends_with("/normal/" + file);
        return count;
    }

private:
    LoopbackHttp server;
};

} // namespace yondel
