/*
 * Puts the rules of a stage into words on a panel. Show by id finds the stage and hands it to the
 * other Show, which needs loaded stage data and otherwise hides the panel and logs. The text
 * helpers each turn raw table fields into one label, with the deciding value in colour.
 */
#include "game/stages/screens/stage_detail_info.h"

#include "core/game_values.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/beast_data.h"
#include "game/stages/episode.h"
#include "world/maps/world_state.h"

namespace client {

REGISTER(StageDetailInfo)

namespace {

std::string Marked(const std::string& text) {
    return StringTool::Color(text, "#D93F1D");
}

std::string EffectText(const StageData& stage, int type) {
    const auto& scenery = *Player().sceneryData;
    // The episode type decides the source: either the effect of the current world weather or the
    // one in the stage's own row.
    const auto id = WeatherTool::IsWeatherEffectToWorld(type) ? scenery.weatherData.Effect() : stage->stage_effect_1;
    return IsValid(id) ? Text(StageEffectData(id).Description()) : "";
}

std::string VictoryText(const StageData& stage) {
    // A round_end of 0 means no limit is named: the sentence then begins with 210013 instead of
    // 210014 and its number.
    const int rounds = stage->round_end;
    return (rounds ? Text("210014", Marked(ToText(rounds))) : Text("210013")) + Text("210015");
}

}  // namespace

std::string RestrictionText(const StageData& stage) {
    enum { OnePet = 110, OneKind = 111 };
    const auto &type = stage->stage_res_type, &variable = stage->stage_res_variable;
    // Either field being empty is enough for the general text; both are needed to name a
    // restriction.
    if (type.empty() || variable.empty()) return Text("410021");
    switch (ToNumber<int>(type).value_or(0)) {
        case OnePet: {
            // Here the variable is a pet's id, and level 1 merely serves to look up the name. An
            // unknown pet gives an empty text.
            const PetData pet(variable, 1);
            return pet.Name().empty() ? "" : Text("QQ211008", Marked(Text(pet.Name())));
        }
        case OneKind: {
            constexpr const char* kinds[] = {"410494", "410495", "410496"};
            const int kind = ToNumber<int>(variable).value_or(0);
            // The kind counts from 1: a variable of "2" takes kinds[1], which is 410495. Text that
            // isn't a number becomes 0 and, like 4, names no kind.
            return Text("210035", Marked(kind >= 1 && kind <= 3 ? Text(kinds[kind - 1]) : ""));
        }
        default:
            return {};
    }
}

void StageDetailInfo::Show(const std::string& stageId, int type) {
    const auto stage = Player().GetStage(stageId);
    if (stage) return Show(stage, type);
    Log::Error("StageDetailInfo 顯示失敗：DataCenter.GetStage 回傳 null，stageId:{}", stageId);
    Object().SetActive(false);
}

void StageDetailInfo::Show(const std::shared_ptr<const Stage>& stage, int type) {
    const bool isKnown = stage && stage->data.HasData();
    Object().SetActive(isKnown);
    if (!isKnown) return Log::Error("StageDetailInfo 顯示失敗：缺少有效關卡資料");
    stageEffectDesc->SetText(EffectText(stage->data, type));
    stageResDesc->SetText(RestrictionText(stage->data));
    winCondDesc->SetText(VictoryText(stage->data));
    ShowMissions(*stage);
}

void StageDetailInfo::ShowMissions(const Stage& stage) {
    const auto count = stage.missions.size();
    missions->SetActive(count > 0);
    // Labels and stars have separate loops because their numbers may differ. Those beyond the
    // missions are switched off, and missions beyond the labels aren't shown.
    for (size_t i = 0; i < missionTexts.size(); ++i) {
        missionTexts[i]->Object().SetActive(i < count);
        if (i < count) missionTexts[i]->SetText(Text(stage.missions[i].row->challenge_id));
    }
    for (size_t i = 0; i < missionStars.size(); ++i)
        missionStars[i]->SetActive(i < count && stage.IsDone(stage.missions[i]));
}

}  // namespace client
