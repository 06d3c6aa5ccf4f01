/*
 * Keeps the parsed settings and a separate map of overrides, both for the life of the process. Get
 * looks among the overrides first and then follows the dotted path through the JSON, while GetAll
 * reads the JSON alone. Parsing replaces the JSON but leaves the overrides in place.
 */
#include "core/platform/deployment.h"

#include "core/common.h"

#include "engine/json.h"
#include "engine/log.h"
#include "engine/platform/files.h"
#include "engine/text.h"

#include <map>

namespace yondel::Deployment {
namespace {
Json& Settings()
{
    static Json& settings = *new Json;
    return settings;
}
// The transparent comparison lets Get search with a string_view, without building a string.
std::map<std::string, std::string, std::less<>>& Own()
{
    static auto& own = *new std::map<std::string, std::string, std::less<>>;
    return own;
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
    // Emptied first, so that a broken text doesn't leave the former settings in force.
    Settings() = {};
    try {
        Settings() = Json::Parse(json);
    } catch (const Error&) { // the error isn't logged: its text may quote a secret
        Log(LogKind::Error, "the deployment settings are not valid JSON");
    }
}

namespace {
const Json& At(std::string_view path)
{
    const Json* place = &Settings();
    // "tokenCipher.password" takes two steps: from the root to "tokenCipher", then to its
    // "password".
    for (const std::string_view name : Split(path, ".")) place = &(*place)[name];
    return *place;
}
} // namespace

std::string Get(std::string_view path)
{
    const auto own = Own().find(path);
    return own == Own().end() ? At(path).Text() : own->second;
}

std::vector<std::string> GetAll(std::string_view path)
{
    std::vector<std::string> texts;
    for (const Json& item : At(path).Items()) texts.push_back(item.Text());
    return texts;
}

void Set(std::string path, std::string text) { Own()[std::move(path)] = std::move(text); }

} // namespace yondel::Deployment
