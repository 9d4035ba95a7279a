#include "engine/base/array_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// The player himself: looks, currencies, what he may wear.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

struct Lessons {
    std::set<int> done;
};

/// Four in each digit, the first one being the highest bit.
void TellLessons(Player& player) {
    constexpr int count = 64;
    std::string digits;
    for (int first = 1; first <= count; first += 4) {
        int digit = 0;
        for (int lesson = first; lesson < first + 4; ++lesson)
            digit = 2 * digit + int(player.Of<Lessons>().done.contains(lesson));
        digits += fmt::format("{:X}", digit);
    }
    player.Send<CPropStr>(client::CPropStrType::NewbieCourse, digits);
}

}  // namespace

void AddProfile(Game& game) {
    game.AtBirth([](Player& player) {
        for (int lesson = 1; player.isTaught && lesson <= 64; ++lesson) player.Of<Lessons>().done.insert(lesson);
    });
    enum { FinishLesson = 1 };
    game.On<SSet>(FinishLesson, [](Player& player, const SSet& request) {
        player.Of<Lessons>().done.insert(engine::ArrayReader(request.data.Json().as_array()).Get<int>(0));
        TellLessons(player);
    });
    game.AtLogin([](Player& player) {
        const int now = Now();
        enum { Picture = 1, Frame = 1, Title = 1, Language = 0, Option = 0 };
        array record = {player.guid, player.name,   player.race,           player.gender,         Picture,
                        Frame,       Title,         player.Has("IT00002"), player.Has("IT00001"), Language,
                        Option,      now - 30 * day};
        for (const auto& part : player.look) record.push_back(boost::json::value(part));
        player.Send<CCharScore>(record);
        player.Send<CPropLong>(client::CPropLongType::Timestamp, now);
        TellLessons(player);
        player.Send<CPropStr>(client::CPropStrType::PictureList, "E0");
        player.Send<CPropStr>(client::CPropStrType::AnimationList, "F0");
        player.Send<CPropMix>(client::CPropMixType::CommandSkill, array{"CS001"});
    });
}

}  // namespace standin
