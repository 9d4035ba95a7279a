#include <gmock/gmock.h>

#include <cstdlib>
#include <string>

#include "engine/asset/assets.h"
#include "engine/asset/slow_loads.h"
#include "engine/asset/texture.h"

/// Runs all tests, or with `--folder=engine/task` those whose source lies in that folder.
namespace {

std::string TestsOf(const std::string& folder) {
    std::string filter;
    const auto& program = *testing::UnitTest::GetInstance();
    const std::string place = "tests/" + folder + "/";
    for (int i = 0; i < program.total_test_suite_count(); ++i) {
        const auto& suite = *program.GetTestSuite(i);
        for (int j = 0; j < suite.total_test_count(); ++j) {
            const auto& test = *suite.GetTestInfo(j);
            const std::string file = test.file();
            const auto start = file.rfind(place);
            const bool here = start != std::string::npos && file.find('/', start + place.size()) == std::string::npos;
            if (here) filter.insert(0, std::string(suite.name()) + "." + test.name() + ":");
        }
    }
    return filter == "-" ? "-*" : filter;  // a folder without tests runs none, not all
}

}  // namespace

/// The leak checker guesses where libraries keep the storage of their threads, and crashes where it guesses wrong.
extern "C" const char* __asan_default_options() {
    return "intercept_tls_get_addr=0";
}

int main(int count, char** words) {
    testing::InitGoogleMock(&count, words);
    const std::string option = "--folder=";
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        if (word.starts_with(option)) GTEST_FLAG_SET(filter, TestsOf(word.substr(option.size())));
    }
    if (std::getenv("SLOW_LOADS"))
        engine::HandOverSlowly();
    else
        engine::Assets::HandOverWithoutHaste();
    engine::Texture::PrepareWithoutHaste();
    return RUN_ALL_TESTS();
}
