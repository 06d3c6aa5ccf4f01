#include "core/platform/deployment.h"

#include "core/common.h"

#include "engine/json.h"
#include "engine/log.h"
#include "engine/platform/files.h"
#include "engine/text.h"

namespace yondel::Deployment {
namespace {
Json& Settings()
{
    static Json& settings = *new Json;
    return settings;
}
} // namespace

void Load(const std::filesystem::path& file)
{
    if (const auto text = ReadFile(file))
        Parse(*text);
    else
        Log(LogKind::Error, "no deployment settings at " + file.string());
}

void Parse(std::string_view json)
{
    Settings() = {};
    try {
        Settings() = Json::Parse(json);
    } catch (const Error&) { // its text may quote a secret
        Log(LogKind::Error, "the deployment settings are no JSON");
    }
}

std::string Get(std::string_view path)
{
    const Json* place = &Settings();
    for (const std::string_view name : Split(path, ".")) place = &(*place)[name];
    return place->Text();
}

} // namespace yondel::Deployment
