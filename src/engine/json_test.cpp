#include "engine/error.h"
#include "engine/json.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Json, KeepsOrderNumbersAndTexts)
{
    const std::string text = R"({"b":18446744073709551615,"a":[-1,2.5,true,null],"t":"é\n\"","e":{},"f":[]})";
    const Json json = Json::Parse(text);
    EXPECT_EQ(json.Dump(), text);
    EXPECT_EQ(json["b"].Unsigned(), UINT64_MAX);
    EXPECT_EQ(json["b"].Int(-7), -7);
    EXPECT_EQ(json["a"].Items()[1].Int(), 2);
    EXPECT_EQ(json["missing"]["deeper"].Text("none"), "none");
}

TEST(Json, NamesThePlaceOfAnError)
{
    for (const std::string& broken : {std::string("{\"a\":\n 1,}"), std::string("[1] 2"), std::string(""), std::string(100000, '[')}) {
        try {
            Json::Parse(broken, "window.json");
            ADD_FAILURE() << broken.substr(0, 20);
        } catch (const Error& error) {
            EXPECT_EQ(error.kind, ErrorKind::Format);
            EXPECT_NE(std::string(error.what()).find("window.json"), std::string::npos);
        }
    }
}

} // namespace
} // namespace engine
