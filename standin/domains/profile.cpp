#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// The player himself: looks, currencies, what he may wear.
namespace standin {

using namespace DataPacket;
using boost::json::array;

void AddProfile(Game& game) {
    game.AtLogin([](Player& player) {
        const int now = Now();
        enum { Race = 1, Picture = 1, Frame = 1, Title = 1, Language = 0, Option = 0 };
        array record = {
            player.guid,           player.name,           Race,     player.gender, Picture,       Frame, Title,
            player.Has("IT00002"), player.Has("IT00001"), Language, Option,        now - 30 * day};
        for (const auto& part : player.look) record.push_back(boost::json::value(part));
        player.Send<CCharScore>(record);
        player.Send<CPropLong>(client::CPropLongType::Timestamp, now);
        player.Send<CPropStr>(client::CPropStrType::PictureList, "E0");
        player.Send<CPropStr>(client::CPropStrType::AnimationList, "F0");
        player.Send<CPropMix>(client::CPropMixType::CommandSkill, array{"CS001"});
    });
}

}  // namespace standin
