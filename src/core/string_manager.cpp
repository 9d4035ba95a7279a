/*
 * Fills one table of texts by id, from a built-in file that starts loading on awake and from the
 * catalog's file when LoadQQData is awaited. Both pass through AddRows, where the row that came
 * first wins. Lookups need doneInitialize and take the column of the language read on awake, so a
 * later change of the setting does not reach this object.
 */
#include "core/string_manager.h"

#include "core/colorize.h"
#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/base/record.h"
#include "engine/scene/register.h"

namespace client {
namespace {

constexpr const char* languageSystemPathName = "preQQ_data";

}  // namespace

REGISTER(StringManager)

void StringManager::OnAwake() {
    // A second manager gets this call too, although its scene object is being destroyed; it must
    // not start a load.
    if (Instance() != this) return;
    Log::Info("StringManager awake");
    languageSettingType = static_cast<LanguageSettingType>(PlayerSetting::Localization::Language());
    Log::Info(" languageSettingType: {}", NameOf(languageSettingType));
    LoadResourcesTextAssetAsyncPro(languageSystemPathName).Forget();
}

// All rows are read before the first is added, so a malformed text throws and leaves the table as
// it was. The count returned includes rows that were skipped as known.
size_t StringManager::AddRows(const std::string& text, bool tellsDoubles) {
    std::string error = "not a list of rows";
    const auto json = ParseJson(text, &error);
    std::vector<qq_data> rows;
    if (!json || !ReadValue(*json, rows)) throw std::runtime_error(error);
    for (const auto& row : rows)
        if (!languages.emplace(row.QQ_ID, row).second && tellsDoubles)
            Log::Error("text id {} is there twice", row.QQ_ID);
    return rows.size();
}

Task<> StringManager::LoadResourcesTextAssetAsyncPro(std::string name) {
    Log::Info(" >> 初始化多語系並載入本地端PreQQ");
    if (IsInvalid(name)) name = languageSystemPathName;
    const auto text = co_await Assets::GetCatalog().Read("Resources/" + name + ".json");
    try {
        if (text)
            LogIn(Colorize::Green, "[load addressable 多語系] 多語系完成 line: {}", AddRows(*text, true));
        else
            Log::Error("載入失敗，找不到 TextAsset: {}", name);
    } catch (const std::exception& wrong) {
        Log::Error("{}: {}", name, wrong.what());  // the program starts without these texts rather than not at all
    }
    // Reached after a failed read as well, so DoneInitialize means the attempt is over, not that
    // the texts are there.
    doneInitialize = true;
}

Task<> StringManager::LoadQQData() {
    if (hasQQData) co_return;
    co_await LoadAddressableDataAsync(languageAddressableName);
    // An exception from the load skips this line, so the next call tries again.
    hasQQData = true;
}

Task<> StringManager::LoadAddressableDataAsync(std::string address) {
    constexpr int mostFailures = 4;
    auto text = co_await Assets::Load<TextAsset>(address);
    // From a count of 0 this makes four reads at most: the first, then three more, each after the
    // cache is cleaned. The fourth failure brings the count to 4 and ends the loop.
    while (!text && ++readAddressableError < mostFailures) {
        co_await Assets::GetCatalog().CleanCache();
        text = co_await Assets::Load<TextAsset>(address);
    }
    if (!text) {
        LogIn(Colorize::Red, "[多語系] 讀取 {} 失敗", address);
        throw std::runtime_error("Failed to load language data: " + address);
    }
    readAddressableError = 0;
    LogIn(Colorize::Green, "[多語系] 讀取 {} 成功", address);
    // Copied because the asset is released before the rows are parsed.
    const std::string content = text->text;
    Assets::Release(text);
    const size_t count = AddRows(content, false);
    doneInitialize = true;
    LogIn(Colorize::Green, "[load addressable 多語系] 多語系完成 line: {}", count);
}

void StringManager::ClearAddressablesData() {
    // The built-in texts go too. Until a load sets doneInitialize again, each lookup gives the
    // starred id.
    languages.clear();
    doneInitialize = hasQQData = false;
}

bool StringManager::IsString(const std::string& id) const {
    return doneInitialize && IsValid(id) && languages.contains(id);
}

std::string StringManager::GetString(const std::string& id) const {
    if (!IsString(id)) return "*" + id;
    // IsString has just found the id, so this cannot throw.
    const auto& row = languages.at(id);
    return languageSettingType == LanguageSettingType::EN ? row.US : row.TW;
}

std::string StringManager::GetLanguageSettingTypeName(LanguageSettingType type) const {
    switch (type) {
        case LanguageSettingType::TW:
            return GetString("settings00005");
        case LanguageSettingType::EN:
            return GetString("settings00006");
    }
    return {};
}

}  // namespace client
