#pragma once

#include <unordered_map>

#include "core/singleton_base.h"
#include "data/tables/rows/qq_data.h"
#include "engine/task/task.h"

namespace client {

enum class LanguageSettingType { TW = 0, EN = 1 };
ENUM_NAMES(LanguageSettingType, TW, EN)

/// Every text that players read, by id, in both languages. The first ones are built into the program, the rest comes
/// with the catalog. Ask through StringTool.
class StringManager : public SingletonBase<StringManager> {
    DESCRIBE(StringManager, SingletonBase<StringManager>, FIELDS(languageAddressableName))

 public:
    /// In the language that was chosen when the program began; "*" and the id for a text that is missing.
    std::string GetString(const std::string& id) const;
    bool IsString(const std::string& id) const;
    LanguageSettingType GetLanguageSettingType() const { return languageSettingType; }
    std::string GetLanguageSettingTypeName(LanguageSettingType type) const;

    /// Adds the catalog's texts, unless they are there already.
    Task<> LoadQQData();
    /// Adds the texts of that file, with new tries if need be; raises when all fail.
    Task<> LoadAddressableDataAsync(std::string address);
    /// Texts that are built into the program.
    Task<> LoadResourcesTextAssetAsyncPro(std::string name);
    void ClearAddressablesData();

    bool DoneInitialize() const { return doneInitialize; }
    const std::unordered_map<std::string, qq_data>& Languages() const { return languages; }

 private:
    void OnAwake() override;
    /// Returns how many rows the text held. Rows that are known already stay as they are.
    size_t AddRows(const std::string& text, bool tellsDoubles);

    LanguageSettingType languageSettingType = LanguageSettingType::TW;
    std::string languageAddressableName = "Language/qq_data.json";
    std::unordered_map<std::string, qq_data> languages;
    bool doneInitialize = false, hasQQData = false;
    int readAddressableError = 0;
};

}  // namespace client
