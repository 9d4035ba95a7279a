/*
 * Keeps what a player shows of himself and tells the client about it: name, picture, frame, title,
 * clothes and finished lessons. AddProfile fills in a new player at birth, sends the record at
 * login and binds the requests that change single parts. Lessons and decorations live in state
 * reached by player.Of, while name, title and look are fields of the player; the handlers change
 * either and then send the new value. Sets of ids go out as strings of hexadecimal digits made by
 * FlagsOf.
 */
#include <algorithm>
#include <map>

#include "core/string_tool.h"
#include "data/tables/rows/item_data.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/story.h"
#include "standin/game.h"
#include "standin/tables.h"

// The player himself: his name, how he looks, what he has learned.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

/// Four in each digit, the first one being the highest bit.
std::string FlagsOf(const std::set<int>& ids, int count) {
    std::string digits;
    // Ids start at 1, and those above count leave no trace. With ids 1, 2, 3, 5 and a count of 32
    // the first digit grows 1, 3, 7, 14 and becomes E, the second is 1000 in bits, or 8, and the
    // result is "E8000000".
    for (int first = 1; first <= count; first += 4) {
        int digit = 0;
        for (int id = first; id < first + 4; ++id) digit = 2 * digit + int(ids.contains(id));
        digits += fmt::format("{:X}", digit);
    }
    return digits;
}

// ---- lessons

struct Lessons {
    std::set<int> done;
};
// This makes sixteen digits in FlagsOf; a taught player starts with this many lessons done.
constexpr int lessonCount = 64;

void TellLessons(Player& player) {
    player.Send<CPropStr>(client::CPropStrType::NewbieCourse, FlagsOf(player.Of<Lessons>().done, lessonCount));
}

// ---- what stands beside his name

struct Decorations {
    std::set<int> pictures{1, 2, 3, 5}, frames{1, 2, 3}, titles{1, 2};
    bool hasRenamed = false;
};

void TellDecorations(Player& player) {
    using enum client::CPropStrType;
    constexpr int count = 32;
    const auto& own = player.Of<Decorations>();
    player.Send<CPropStr>(PictureList, FlagsOf(own.pictures, count));
    player.Send<CPropStr>(FrameList, FlagsOf(own.frames, count));
    player.Send<CPropStr>(TitleList, FlagsOf(own.titles, count));
    player.Send<CPropByte>(client::CPropByteType::Rename, int(own.hasRenamed));
}

/// He chooses one that he owns, or no title.
void Choose(Player& player, int& worn, const std::set<int>& owned, const SSet& request, client::CPropShortType kind) {
    const int id = DataOf(request).Get<int>(0);
    // The owned ids begin at 1, so taking a title off needs a case of its own; a picture or a
    // frame can be replaced but not removed.
    const bool takesOff = id == 0 && kind == client::CPropShortType::Title;
    if (!takesOff && !owned.contains(id)) return player.Refuse("activity_10028");
    // worn refers to the player's own picture, frame or title, so this stores the choice.
    worn = id;
    player.Send<CPropShort>(kind, worn);
    constexpr int wearsTitle = 21;
    if (kind == client::CPropShortType::Title && worn > 0) Count(player, wearsTitle);
}

/// The first time costs nothing.
void Rename(Player& player, const SSet& request) {
    const auto name = DataOf(request).Get<std::string>(0);
    bool& hasRenamed = player.Of<Decorations>().hasRenamed;
    // The order matters: an empty name ends here before Pay can take something, and while
    // hasRenamed is false Pay is not called at all, which makes the first change free.
    if (name.empty() || (hasRenamed && !player.Pay(Money::mobi, Arg("VA00019")))) return;
    hasRenamed = true;
    player.name = name;
    player.Send<CPropByte>(client::CPropByteType::Rename, 1);
    player.Send<CPropStr>(client::CPropStrType::NewbieCourse, name);
}

// ---- clothes

/// Others see it, too.
void ChangeClothes(Player& player, int place, const std::string& id) {
    // Places count from 1, the array from 0; at throws for a place outside it, so the place has to
    // be tested before.
    player.look.at(size_t(place - 1)) = id;
    for (const auto& [login, other] : player.game.Players())
        if (other.get() != &player && other->send) other->Send<CAvatarChange>(player.guid, place, id);
}

void Wear(Player& player, const SAvatarWear& request) {
    const auto* item = Find(&client::item_data::IT_ID, request.guid);
    constexpr int firstCategory = 20;
    // Category and place must agree: place 3 takes items of category 23. An id that the table
    // lacks has no name, so the refusal shows the id itself.
    if (!item || item->IT_CATEGORY != firstCategory + request.idx || !player.clothes.contains(request.guid))
        return player.Refuse("no_item001", "<" + (item ? item->IT_NAME : request.guid) + ">");
    ChangeClothes(player, request.idx, request.guid);
    player.Send<CAvatarWear>(request.guid, request.idx);
    constexpr int dressesUp = 8;
    Count(player, dressesUp);
}

/// Below it he wears what he began with.
void TakeOff(Player& player, const SAvatarUnload& request) {
    if (request.idx < 1 || request.idx > player.look.size()) return;
    const auto below = Player::FirstLook(player.gender)[size_t(request.idx - 1)];
    ChangeClothes(player, request.idx, below);
    player.Send<CAvatarUnload>(request.idx);
    // Where the first look has no valid item for this place, the client hears of the unloading
    // alone.
    if (client::IsValid(below)) player.Send<CAvatarWear>(below, request.idx);
}

}  // namespace

void AddProfile(Game& game) {
    game.AtBirth([](Player& player) {
        for (int lesson = 1; player.isTaught && lesson <= lessonCount; ++lesson)
            player.Of<Lessons>().done.insert(lesson);
        if (player.IsSettled()) player.title = 1;
    });
    game.AtLogin([](Player& player) {
        const int now = Now();
        enum { Language = 0, Option = 0 };
        // The fields go by position, and the clothes follow these twelve in the order of their
        // places, so a field put in or left out here shifts whatever comes after it.
        array record = {player.guid,
                        player.name,
                        player.race,
                        player.gender,
                        player.picture,
                        player.frame,
                        player.title,
                        player.Has(Money::coins),
                        player.Has(Money::mobi),
                        Language,
                        Option,
                        now - 30 * day};
        for (const auto& part : player.look) record.push_back(boost::json::value(part));
        player.Send<CCharScore>(record);
        player.Send<CPropLong>(client::CPropLongType::Timestamp, now);
        TellLessons(player);
        TellDecorations(player);
        player.Send<CPropStr>(client::CPropStrType::AnimationList, "F0");
        player.Send<CPropMix>(client::CPropMixType::CommandSkill, array{"CS001"});
    });

    enum { FinishLesson = 1, NewName = 2, ChoosePicture = 7, ChooseFrame = 8, ChooseTitle = 9 };
    game.On<SSet>(FinishLesson, [](Player& player, const SSet& request) {
        player.Of<Lessons>().done.insert(DataOf(request).Get<int>(0));
        TellLessons(player);
    });
    game.On<SSet>(NewName, Rename);
    using enum client::CPropShortType;
    game.On<SSet>(ChoosePicture, [](Player& player, const SSet& request) {
        Choose(player, player.picture, player.Of<Decorations>().pictures, request, Picture);
    });
    game.On<SSet>(ChooseFrame, [](Player& player, const SSet& request) {
        Choose(player, player.frame, player.Of<Decorations>().frames, request, Frame);
    });
    game.On<SSet>(ChooseTitle, [](Player& player, const SSet& request) {
        Choose(player, player.title, player.Of<Decorations>().titles, request, Title);
    });
    game.On<SAvatarWear>(Wear);
    game.On<SAvatarUnload>(TakeOff);
}

}  // namespace standin
