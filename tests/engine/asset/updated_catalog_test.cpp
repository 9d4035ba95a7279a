/*
 * Plays out updates between a local server, which offers files under the hash of their content,
 * and a catalog that downloads them beside an installed folder. A test publishes files, applies
 * the index that FindUpdates found, downloads bundles and reads the text behind an address. The
 * rule behind most checks is that a reader gets either the old state or the complete new one.
 * Start stands for a new run, which has to rely on what is on disk.
 */
#include "engine/asset/updated_catalog.h"

#include <random>

#include "engine/base/sha256.h"
#include "engine/device/device.h"
#include "engine/device/saved_file.h"
#include "standin/server.h"
#include "tests/support/engine_test.h"
#include "tests/support/loopback.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

/// A player's device and a publisher's server, with a folder each.
class UpdatedCatalogTest : public EngineTest {
 protected:
    UpdatedCatalogTest() {
        SavedFile::Write(installed / "Table.json", "old");
        SavedFile::Write(installed / "Icon/egg.png", "egg");
        Start();
    }
    ~UpdatedCatalogTest() override { fs::remove_all(folder); }

    /// What was there is as good as killed.
    void Start() {
        // DropAll comes first so that the new catalog cannot pick up process state left by the one
        // before.
        ProcessStateBase::DropAll();
        catalog = std::make_shared<UpdatedCatalog>(places);
    }

    /// Each file's bundle is the first part of its address.
    void Publish(const std::map<std::string, std::string>& files) {
        std::string index;
        for (const auto& [address, content] : files) {
            const std::string hash = Keep(content);
            // An address without a slash is its own bundle, as find gives npos and substr then
            // takes it whole: Icon/egg.png goes into Icon, Table.json into Table.json.
            index += CatalogIndex::LineOf({address.substr(0, address.find('/')), hash, address, std::ssize(content)});
        }
        PublishIndex(index);
    }
    void PublishIndex(const std::string& index) {
        // The index is kept under its hash like the other files, and newest holds just that hash
        // and the size, so what arrives can be checked against both.
        SavedFile::Write(published / "newest", fmt::format("{} {}\n", Keep(index), index.size()));
    }
    std::string Keep(const std::string& content) {
        const std::string hash = Sha256::Of(content);
        SavedFile::Write(published / "files" / hash, content);
        return hash;
    }

    template <class T>
    static T Await(const Task<T>& task) {
        if (!StepUntil([&] { return task.IsDone(); })) throw std::runtime_error("it does not end");
        return task.Result();
    }
    bool Apply() { return Await(catalog->ApplyUpdates(Await(catalog->FindUpdates()))); }
    bool Download(const std::string& bundle) { return Await(catalog->Download(bundle, {})); }
    std::string Text(const std::string& address) { return catalog->ReadNow(address).value_or("none"); }
    size_t FilesKept() const {
        const auto kept = fs::directory_iterator(places.downloads / "files");
        return size_t(std::distance(begin(kept), end(kept)));
    }

    const fs::path folder = Device::MakeTemporaryFolder(), installed = folder / "installed", published = folder / "web";
    standin::Server server{{.content = published}};
    UpdatedCatalog::Places places{server.ContentUrl(), installed, folder / "downloads", "1.0.0"};
    std::shared_ptr<UpdatedCatalog> catalog;
};

TEST_F(UpdatedCatalogTest, ReadsAnUpdateOnceAllOfItIsHere) {
    Publish({{"Icon/egg.png", "egg"}, {"Icon/moon.png", "moon"}, {"Table.json", "newer"}});
    ASSERT_TRUE(Apply());
    EXPECT_EQ(catalog->MissingBytes("Icon"), 4) << "the egg is installed";
    EXPECT_TRUE(Download("Icon"));
    // Icon is complete here, yet its new picture stays hidden until Table.json, the other bundle
    // of the same update, has come too.
    EXPECT_EQ(Text("Icon/moon.png"), "none");
    EXPECT_EQ(Text("Table.json"), "old");
    EXPECT_TRUE(Download("Table.json"));
    for (const char* when : {"at once", "after a new start"}) {
        SCOPED_TRACE(when);
        EXPECT_EQ(Text("Table.json"), "newer");
        EXPECT_EQ(Text("Icon/moon.png"), "moon");
        EXPECT_EQ(Text("Icon/egg.png"), "egg");
        EXPECT_EQ(catalog->MissingBytes("Icon"), 0);
        EXPECT_THAT(Await(catalog->FindUpdates()), testing::IsEmpty());
        Start();
    }

    Publish({{"Icon/moon.png", "full moon"}, {"Table.json", "newer"}});
    ASSERT_TRUE(Apply());
    EXPECT_EQ(catalog->MissingBytes("Table.json"), 0);
    EXPECT_TRUE(Download("Icon"));
    EXPECT_EQ(Text("Icon/moon.png"), "full moon");
    // Kept are full moon and newer; the egg was not downloaded because the installed copy has the
    // same content.
    EXPECT_EQ(FilesKept(), 2u) << "nobody reads the old moon";
}

TEST_F(UpdatedCatalogTest, GoesOnAfterTheProgramWasKilled) {
    const std::string film(3 << 20, 'f');
    Publish({{"Film/a.mp4", film}, {"Film/b.png", "b"}});
    server.Change({.content = published, .contentCut = 1 << 20});
    ASSERT_TRUE(Apply());
    int64_t arrived = 0;
    const auto download = catalog->Download("Film", [&](DownloadProgress progress) { arrived = progress.bytes; });
    ASSERT_TRUE(StepUntil([&] { return arrived > 1 << 20; }));
    Start();
    EXPECT_EQ(Text("Film/b.png"), "none");
    ASSERT_TRUE(Apply());
    // The bundle holds 3145728 + 1 bytes; less than 3145728 missing shows that pieces from before
    // the restart count and need not come again.
    EXPECT_LT(*catalog->MissingBytes("Film"), 3 << 20);
    EXPECT_TRUE(Download("Film")) << "each new connection brings a piece";
    EXPECT_EQ(Text("Film/a.mp4"), film);
}

TEST_F(UpdatedCatalogTest, WhateverGoesWrongTheOldOneStays) {
    const std::string hash = Sha256::Of("newer");
    // The size defaults to 5, the length of newer. The largest one tried, 9000000000000000000,
    // still fits a signed 64-bit integer, so a check for overflow while parsing would let it pass.
    const auto line = [&](std::string_view address, std::string_view size = "5") {
        return fmt::format("Icon {} {} {}\n", hash, size, address);
    };
    struct Case {
        const char* what;
        std::function<void()> publish;
        DownloadResult trouble;
    };
    // The order matters at the end: the missing file is missing only because nothing has been
    // stored under that hash yet, and the two cases after it write there.
    const std::vector<Case> cases = {
        {"no index", [&] { fs::remove(published / "newest"); }, DownloadResult::Refused},
        {"something else", [&] { SavedFile::Write(published / "newest", "<html>"); }, DownloadResult::Damaged},
        {"too large an index", [&] { PublishIndex(std::string(9 << 20, 'x')); }, DownloadResult::Damaged},
        {"half a line", [&] { PublishIndex(line("Table.json").substr(0, 40)); }, DownloadResult::Damaged},
        {"no size", [&] { PublishIndex(line("Table.json", "-5")); }, DownloadResult::Damaged},
        {"a size beyond all devices", [&] { PublishIndex(line("Table.json", "9000000000000000000")); },
         DownloadResult::Damaged},
        {"a name that is no hash", [&] { PublishIndex("Icon ../../../Table.json 5 Table.json\n"); },
         DownloadResult::Damaged},
        {"a missing file", [&] { PublishIndex(line("Table.json")); }, DownloadResult::Refused},
        {"another file",
         [&] {
             PublishIndex(line("Table.json"));
             // The word other is five bytes long like newer, so the size agrees and only the hash
             // gives it away.
             SavedFile::Write(published / "files" / hash, "other");
         },
         DownloadResult::Damaged},
        {"a longer file",
         [&] {
             PublishIndex(line("Table.json"));
             // The first five bytes are exactly newer, so a download that stopped at the promised
             // size would find the right hash.
             SavedFile::Write(published / "files" / hash, "newer and longer");
         },
         DownloadResult::Damaged},
    };
    for (const auto& [what, publish, trouble] : cases) {
        SCOPED_TRACE(what);
        publish();
        bool isWhole = false;
        try {
            // Either way of failing will do, a false result or a runtime_error; Trouble must name
            // the cause in both.
            isWhole = Apply() && Download("Icon");
        } catch (const std::runtime_error&) {
        }
        EXPECT_FALSE(isWhole);
        EXPECT_EQ(catalog->Trouble(), trouble);
        EXPECT_EQ(Text("Table.json"), "old");
        Start();
        EXPECT_EQ(Text("Table.json"), "old");
    }
}

TEST_F(UpdatedCatalogTest, TwoWhoAskAtOnceGetTheSameUpdate) {
    Publish({{"Film/a.mp4", std::string(1 << 20, 'f')}, {"Film/b.png", "b"}});
    const auto updates = Await(catalog->FindUpdates());
    const auto apply = catalog->ApplyUpdates(updates), applyToo = catalog->ApplyUpdates(updates);
    ASSERT_TRUE(Await(apply) && Await(applyToo));
    const auto download = catalog->Download("Film", {}), downloadToo = catalog->Download("Film", {});
    EXPECT_TRUE(Await(download) && Await(downloadToo));
    EXPECT_EQ(Text("Film/b.png"), "b");
}

TEST_F(UpdatedCatalogTest, TwoProgramsThatRunAtOnceGetItWhole) {
    std::string film(3 << 20, 'f');
    // Every 1000th byte carries a changing mark, since in a film of equal bytes a misplaced piece
    // would go unnoticed. A shift by one cut, 1048576 bytes, is no multiple of 1000, so the marks
    // would not line up.
    for (size_t i = 0; i < film.size(); i += 1000) film[i] = char(i / 1000);
    Publish({{"Film/a.mp4", film}});
    server.Change({.content = published, .contentCut = 1 << 20});
    const std::unique_ptr<Catalog> other = std::make_unique<UpdatedCatalog>(places);
    const auto updates = Await(catalog->FindUpdates());
    ASSERT_TRUE(Await(catalog->ApplyUpdates(updates)) && Await(other->ApplyUpdates(updates)));
    const auto download = catalog->Download("Film", {}), downloadToo = other->Download("Film", {});
    EXPECT_TRUE(Await(download) && Await(downloadToo));
    EXPECT_TRUE(Text("Film/a.mp4") == film && other->ReadNow("Film/a.mp4") == film);
}

/// The publisher changes his mind, the connection breaks, files are damaged or taken back, and the program is killed.
TEST_F(UpdatedCatalogTest, NobodyEverReadsHalfAnUpdate) {
    // Zero means that no seed was asked for. The trace prints the flag that repeats the random
    // numbers, though not the timing of the steps.
    const unsigned seed = GTEST_FLAG_GET(random_seed) ? unsigned(GTEST_FLAG_GET(random_seed)) : std::random_device()();
    SCOPED_TRACE(fmt::format("--gtest_random_seed={}", seed));
    std::mt19937 random(seed);
    const auto publish = [&](char edition) {
        // One letter fills the three files, so a mixture of editions shows up as soon as two of
        // them differ.
        Publish({{"Film/a.mp4", std::string(1 << 20, edition)},
                 {"Icon/egg.png", std::string(3, edition)},
                 {"Table.json", std::string(3, edition)}});
    };
    // The catalog comes in as a parameter, not a capture: the coroutine holds its own shared_ptr,
    // so that catalog lives on after Start has replaced the member.
    const auto update = [](std::shared_ptr<UpdatedCatalog> of) -> Task<> {
        try {
            co_await of->ApplyUpdates(co_await of->FindUpdates());
            for (const char* bundle : {"Film", "Icon", "Table.json"}) co_await of->Download(bundle, {});
        } catch (const std::runtime_error&) {  // no index
        }
    };
    const auto oneOf = [&](const fs::path& files) {
        // With the error code, a folder that does not exist yet counts as empty. The name none
        // that then comes back is harmless: remove ignores it, and it has no .part extension.
        std::error_code none;
        std::vector<fs::path> found;
        for (const auto& entry : fs::directory_iterator(files, none)) found.push_back(entry.path());
        return found.empty() ? files / "none" : found[random() % found.size()];
    };
    // The installed egg must say old like the table, as the loop compares the two even before the
    // first update.
    SavedFile::Write(installed / "Icon/egg.png", "old");
    Start();
    for (int i = 0; i < 60 && !HasFailure(); ++i) {
        switch (random() % 5) {
            case 0:
                publish(char('a' + random() % 4));
                break;
            case 1:
                Start();
                if (const auto file = oneOf(places.downloads / "files"); file.extension() == ".part")
                    SavedFile::Write(file, "dust");
                break;
            case 2:
                // This may hit the index as well, since it lies among the files.
                fs::remove(oneOf(published / "files"));
                break;
            case 3:
                server.Change({.content = published, .contentCut = random() % 2 * 300000});
                break;
            default:
                update(catalog).Forget();
        }
        for (auto left = random() % 60; left > 0; --left) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Step(0.1);
        }
        const auto film = Text("Film/a.mp4"), table = Text("Table.json");
        EXPECT_EQ(Text("Icon/egg.png"), table);
        // The film is not installed, so before an update it reads none, whose first three letters
        // are non; afterwards it must carry the table's edition.
        EXPECT_EQ(film.substr(0, 3), table == "old" ? "non" : table);
    }
    server.Change({.content = published});
    publish('z');
    Start();
    const auto last = update(catalog);
    ASSERT_TRUE(StepUntil([&] { return last.IsDone(); }));
    EXPECT_EQ(Text("Film/a.mp4"), std::string(1 << 20, 'z'));
}

TEST_F(UpdatedCatalogTest, AnUpdateThatNeverGotWholeMakesRoomForTheNext) {
    Publish({{"Film/a.mp4", "long film"}, {"Table.json", "newer"}});
    ASSERT_TRUE(Apply() && Download("Film"));
    Start();
    Publish({{"Table.json", "newest"}});
    // Four wrong bytes stand where newest, six bytes long, should begin. Carrying on from them
    // gives a wrong hash, so the file has to come from the start.
    SavedFile::Write(places.downloads / "files" / (Sha256::Of("newest") + ".part"), "dust");
    ASSERT_TRUE(Apply());
    EXPECT_EQ(FilesKept(), 1u) << "what has come of the next";
    EXPECT_TRUE(Download("Table.json")) << "that was damaged, and comes anew";
    EXPECT_EQ(Text("Table.json"), "newest");
}

TEST_F(UpdatedCatalogTest, AWithdrawnUpdateLeavesNothing) {
    Publish({{"Table.json", "newer"}});
    ASSERT_TRUE(Apply() && Download("Table.json"));
    Publish({{"Icon/moon.png", "moon"}, {"Table.json", "wrong"}});
    ASSERT_TRUE(Apply() && Download("Table.json"));
    EXPECT_EQ(FilesKept(), 2u);
    Publish({{"Table.json", "newer"}});
    // What is published equals what is in use, so there is no news, but the search still clears
    // away the unfinished update's file.
    EXPECT_THAT(Await(catalog->FindUpdates()), testing::IsEmpty());
    EXPECT_EQ(FilesKept(), 1u);
    EXPECT_EQ(Text("Table.json"), "newer");
}

TEST_F(UpdatedCatalogTest, ADamagedFileIsFetchedAnew) {
    Publish({{"Icon/moon.png", "moon"}, {"Table.json", "newer"}});
    ASSERT_TRUE(Apply() && Download("Icon") && Download("Table.json"));
    // The first damage changes the length, the second keeps it at five bytes and alters only the
    // content.
    for (const char* damaged : {"", "NEWER"}) {
        SCOPED_TRACE(damaged);
        SavedFile::Write(places.downloads / "files" / Sha256::Of("newer"), damaged);
        EXPECT_EQ(Text("Table.json"), "old");
        Start();
        ASSERT_TRUE(Apply());
        EXPECT_EQ(catalog->MissingBytes("Icon"), 0);
        EXPECT_TRUE(Download("Table.json"));
        EXPECT_EQ(Text("Table.json"), "newer");
    }
}

TEST_F(UpdatedCatalogTest, NoAddressLeadsOutOfItsFolder) {
    // Bundles are cut at the first slash, which gives .. and an empty name for the first two.
    Publish({{"../../out.json", "out"}, {"/tmp/out.json", "out"}, {"Table.json", "newer"}});
    ASSERT_TRUE(Apply());
    for (const char* bundle : {"..", "", "Table.json"}) EXPECT_TRUE(Download(bundle));
    EXPECT_EQ(Text("Table.json"), "newer");
    std::vector<std::string> written;
    for (const auto& entry : fs::recursive_directory_iterator(places.downloads))
        if (entry.is_regular_file()) written.push_back(entry.path().filename());
    // Files are stored under their hash and not their address, so the two with the content out
    // share one.
    EXPECT_THAT(written, testing::UnorderedElementsAre("current", Sha256::Of("out"), Sha256::Of("newer")));
}

TEST_F(UpdatedCatalogTest, ANewerProgramBeginsWithWhatItBrings) {
    Publish({{"Table.json", "newer"}});
    ASSERT_TRUE(Apply());
    ASSERT_TRUE(Download("Table.json"));
    // Start builds the catalog from places, so the version and the installed file have to change
    // before it.
    places.program = "1.1.0";
    SavedFile::Write(installed / "Table.json", "newest");
    Start();
    EXPECT_EQ(Text("Table.json"), "newest");
}

TEST_F(UpdatedCatalogTest, ThePlayerMayThrowEverythingAway) {
    Publish({{"Table.json", "newer"}});
    ASSERT_TRUE(Apply());
    ASSERT_TRUE(Download("Table.json"));
    Await(catalog->ClearCache());
    EXPECT_EQ(Text("Table.json"), "old");
    ASSERT_TRUE(Apply());
    EXPECT_EQ(catalog->MissingBytes("Table.json"), 5);
}

TEST_F(UpdatedCatalogTest, ASilentServerHasNoNews) {
    const LoopbackPort silent;
    places.server = "http://" + silent.Address();
    Start();
    // The answer has to be an empty list within three seconds, not an error or a long wait.
    const auto begin = std::chrono::steady_clock::now();
    EXPECT_THAT(Await(catalog->FindUpdates()), testing::IsEmpty());
    EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(3));
}

}  // namespace
}  // namespace engine
