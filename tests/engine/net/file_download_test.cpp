/*
 * Downloads a short text from a local server whose answers are written by hand, and checks the
 * result, the final file and what remains of the partial one. Bytes gather in a ".part" file,
 * which becomes the wanted file once its size and digest are right. A cut connection keeps the
 * part for the next try, while a wrong or refused answer leaves nothing behind.
 */
#include "engine/net/file_download.h"

#include "engine/base/sha256.h"
#include "engine/device/device.h"
#include "engine/device/saved_file.h"
#include "tests/support/engine_test.h"
#include "tests/support/http_peer.h"

namespace engine {
namespace {

namespace fs = std::filesystem;
using Result = DownloadResult;

class FileDownloadTest : public EngineTest {
 protected:
    ~FileDownloadTest() override { fs::remove_all(folder); }

    static std::string Answer(std::string_view status, std::string_view body) {
        return fmt::format("HTTP/1.1 {}\r\nContent-Length: {}\r\n\r\n{}", status, body.size(), body);
    }
    /// What a try ends with when the server answers this; `request` is what it was asked.
    Result Try(const std::string& answer) {
        const auto download = DownloadFile(wanted, std::make_shared<std::atomic<int64_t>>(0));
        // The request is taken in before the answer goes out, and it is kept for tests that look
        // at its headers.
        request = peer.Receive();
        peer.Answer(answer);
        if (!StepUntil([&] { return download.IsDone(); })) throw std::runtime_error("the download does not end");
        return download.Result();
    }
    std::string Content() const { return SavedFile::Read(wanted.file).value_or("none"); }

    HttpPeer peer;
    std::string request;
    const fs::path folder = Device::MakeTemporaryFolder();
    const fs::path part = folder / "film.part";
    const std::string text = "once upon a time";
    // Must come last: it is built from the peer, the folder and the text, and members are
    // initialised in the order of their declaration.
    FileDownload wanted{peer.Url("/film"), folder / "film", std::ssize(text), Sha256::Of(text)};
};

TEST_F(FileDownloadTest, GoesOnWhereItWasCut) {
    const std::string head = fmt::format("HTTP/1.1 200 OK\r\nContent-Length: {}\r\n\r\n", text.size());
    // Promises 16 bytes but sends 5. That counts as a lost connection and not as damage, so the 5
    // bytes are kept and 11 are missing.
    EXPECT_EQ(Try(head + text.substr(0, 5)), Result::NoConnection);
    EXPECT_EQ(Content(), "none");
    EXPECT_EQ(wanted.MissingBytes(), wanted.size - 5);
    EXPECT_EQ(Try(Answer("206 Partial Content", text.substr(5))), Result::Done);
    // The second try asks from byte 5 on and adds the answer to the part.
    EXPECT_THAT(request, testing::HasSubstr("Range: bytes=5-"));
    EXPECT_EQ(Content(), text);
    EXPECT_FALSE(fs::exists(part));
}

TEST_F(FileDownloadTest, TakesAllOfItFromAServerThatKnowsNoParts) {
    SavedFile::Write(part, text.substr(0, 5));
    // Status 200 means the body starts from the beginning again. Added to the 5 bytes already
    // there it would make 21, so the part must be replaced.
    EXPECT_EQ(Try(Answer("200 OK", text)), Result::Done);
    EXPECT_EQ(Content(), text);
}

TEST_F(FileDownloadTest, FinishesOneThatHadComeWhole) {
    SavedFile::Write(part, text);
    // All 16 bytes are there but the file was never finished. The server sends only the last byte
    // once more, and it must not end up as a seventeenth.
    EXPECT_EQ(Try(Answer("206 Partial Content", "e")), Result::Done);
    EXPECT_EQ(Content(), text);
}

TEST_F(FileDownloadTest, KeepsNothingElse) {
    // The first body has the right length and only its digest differs; the next two are too long
    // and too short, though each arrives complete.
    const std::vector<std::pair<std::string, Result>> cases = {
        {Answer("200 OK", "once upon a TIME"), Result::Damaged},
        {Answer("200 OK", text + " there was more"), Result::Damaged},
        {Answer("200 OK", "short"), Result::Damaged},
        {"\x01garbage\r\n\r\n", Result::Damaged},
        {Answer("404 Not Found", text), Result::Refused},
        {Answer("416 Range Not Satisfiable", ""), Result::Refused},
    };
    for (const auto& [answer, result] : cases) {
        SCOPED_TRACE(answer);
        EXPECT_EQ(Try(answer), result);
        EXPECT_EQ(Content(), "none");
        // Nothing may be kept as a part either, or the next try would go on from wrong bytes.
        EXPECT_EQ(wanted.MissingBytes(), wanted.size);
    }
}

TEST_F(FileDownloadTest, TellsOfAFullDevice) {
    // Opening the link works but writing to it fails for lack of space, which must be told apart
    // from a network failure.
    fs::create_symlink("/dev/full", part);
    EXPECT_EQ(Try(Answer("200 OK", text)), Result::DeviceFull);
    EXPECT_EQ(Content(), "none");
}

}  // namespace
}  // namespace engine
